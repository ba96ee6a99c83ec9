// An album or a post is made in several steps. They go on with the address and the token of the box where they began,
// also after a sign-out or a switch to another box, and then tell the store nothing.
import { call, delay, fork, select } from 'typed-redux-saga';
import { getDeviceUri } from '@/net/binder';
import { addFilesToAlbum, getMediaAlbumFiles } from '@/net/endpoints/content/albums';
import { isSuccess } from '@/net/http';
import { isRefusal } from '@/net/http/errors';
import { beginFilling, endFilling, getFillings } from '@/storage/fillings';
import { memory } from '@/store/memory';
import { getCurrentDeviceID, getIsOnline, getSelectedDeviceProxyUrl, getToken, getUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SETTINGS } from '@/store/types/app/settings';
import { ALBUMS } from '@/store/types/content/albums';
import { every, guarded } from '@/store/workflows/watch';

const session = memory(() => ({}));

const getAccess = (state: RootState) => ({ base: getDeviceUri(state) ?? '', token: getToken(state) ?? '' });

type Answer<Result> = { readonly result: Result } | { readonly error: unknown };

const settled = <Result>(reply: Promise<Result>): Promise<Answer<Result>> =>
  reply.then(
    (result) => ({ result }),
    (error) => ({ error }),
  );

/** The box of this moment. */
export function* getOwnBox() {
  const own = session.current;
  const { base, token } = yield* select(getAccess);
  const relay = (yield* select(getSelectedDeviceProxyUrl)) || base;
  const [userId = '', deviceId = ''] = [yield* select(getUserId), yield* select(getCurrentDeviceID)];
  const isHere = () => own === session.current;

  /** `tell` runs the call within request phases, which end early when the person leaves. The answer is awaited all the same. */
  function* ask<Result>(
    send: (base: string, token: string) => Promise<Result>,
    tell?: (send: () => Promise<Result>) => Generator,
  ) {
    let reply: Promise<Result> | undefined;
    if (isHere()) {
      const access = yield* select(getAccess);
      const sendOnce = () => {
        reply = send(access.base, access.token);
        return reply;
      };
      if (tell) yield* tell(sendOnce);
      else sendOnce();
    }
    reply ??= send(relay, token);
    const answer = settled(reply);
    return yield* call(() => answer);
  }
  return { userId, deviceId, isHere, ask };
}

export type OwnBox = ReturnType<typeof getOwnBox> extends Generator<unknown, infer Box> ? Box : never;

const CHUNK = 1000;
const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 60_000;
/** For about an hour. */
const LOOKS = 60;
const SILENCES = 5;

type Parts = { readonly results: readonly { readonly _status: number }[] };

interface Filling {
  readonly box: OwnBox;
  readonly groupId: string;
  readonly add: (fileIds: readonly string[]) => Generator<unknown, Answer<Parts>>;
}

/** Which files a group holds; nothing when the box does not say. */
function* readHeld({ box, groupId }: Filling) {
  const held = new Set<string>();
  let pageToken: string | undefined = '';
  do {
    const query: { id: string; pageToken?: string } = { id: groupId, pageToken };
    const answer = yield* box.ask((base, token) =>
      getMediaAlbumFiles(base, token, query, ALBUMS.GET_ALBUM_FILES, ['id']),
    );
    if (!('result' in answer)) return isRefusal(answer.error) ? held : undefined;
    for (const { id } of answer.result.files ?? []) held.add(id);
    pageToken = answer.result.pageToken;
  } while (pageToken);
  return held;
}

/** Waits until the box tells what has become of an addition that it has not answered. */
function* lookLater(filling: Filling) {
  for (let look = 0; look < LOOKS; look++) {
    yield* delay(Math.min(FIRST_PAUSE * 2 ** look, LONGEST_PAUSE));
    const isOffline = filling.box.isHere() && !(yield* select(getIsOnline));
    const held = isOffline ? undefined : yield* readHeld(filling);
    if (held) return held;
  }
  return undefined;
}

/** What was refused as a whole is sent once more. What was not answered is looked up before. */
function* addChunk(filling: Filling, fileIds: readonly string[]) {
  const added: string[] = [];
  let missing = fileIds;
  for (let [refusals, silences] = [0, 0]; missing.length > 0 && refusals < 2; ) {
    const answer = yield* filling.add(missing);
    if ('result' in answer) {
      const { results } = answer.result;
      const arrived = missing.filter((_, index) => isSuccess(results[index]?._status ?? 0));
      if (arrived.length > 0) return [...added, ...arrived];
    }
    if ('result' in answer || isRefusal(answer.error)) {
      refusals++;
      continue;
    }
    const held = silences++ < SILENCES ? yield* lookLater(filling) : undefined;
    if (!held) return undefined;
    added.push(...missing.filter((id) => held.has(id)));
    missing = missing.filter((id) => !held.has(id));
  }
  return added;
}

function* addAll(filling: Filling, fileIds: readonly string[]) {
  const added: string[] = [];
  for (let start = 0; start < fileIds.length; start += CHUNK) {
    const arrived = yield* addChunk(filling, fileIds.slice(start, start + CHUNK));
    if (!arrived) return undefined;
    added.push(...arrived);
  }
  return added;
}

/** The groups that are being filled since the app has started. */
const running = new Set<string>();

/** Puts files into a new album or post. Gives those that the box has taken, or nothing where it has never told. */
export function* fillGroup(filling: Filling, fileIds: readonly string[]) {
  const { groupId, box } = filling;
  running.add(groupId);
  // A phone without room for the note does not keep the files from the box.
  beginFilling(box.userId, groupId, { deviceId: box.deviceId, fileIds }).catch(() => {});
  const added = yield* addAll(filling, fileIds);
  running.delete(groupId);
  if (added) endFilling(box.userId, groupId).catch(() => {});
  return added;
}

function* finishFilling(box: OwnBox, groupId: string, fileIds: readonly string[]) {
  const add = (ids: readonly string[]) =>
    box.ask((base, token) => addFilesToAlbum(base, token, groupId, ids, ALBUMS.ADD_FILES_TO_ALBUM));
  const filling = { box, groupId, add };
  const held = yield* readHeld(filling);
  yield* fillGroup(
    filling,
    fileIds.filter((id) => !held?.has(id)),
  );
}

/** The end of the app may have cut the filling of an album or a post short. */
export const watchUnfinishedFillings = every(SETTINGS.APP_LAUNCHED, function* () {
  const box = yield* getOwnBox();
  for (const [groupId, { deviceId, fileIds }] of Object.entries(yield* call(getFillings, box.userId))) {
    if (deviceId !== box.deviceId || running.has(groupId)) continue;
    running.add(groupId);
    yield* fork(guarded(finishFilling), box, groupId, fileIds);
  }
});
