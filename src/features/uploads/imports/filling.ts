// Puts files of the box into a new album or post.
import { call, fork, select } from 'typed-redux-saga';
import { ID_FIELDS } from '@/config/constants';
import { addFilesToAlbum, deleteFilesFromAlbum, getMediaAlbumFiles } from '@/net/endpoints/content/albums';
import { isSuccess } from '@/net/http';
import { isRefusal, UNAVAILABLE } from '@/net/http/errors';
import { fillings, fulfilWish } from '@/storage/fillings';
import { succeeded } from '@/store/requests/outcomes';
import { getUserId } from '@/store/selectors';
import { ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB } from '@/store/types/content/family';
import { every, guarded } from '@/store/workflows/watch';
import { type Answer, BOX_REACHED, getOwnBox, lookLater, type OwnBox } from './ownBox';

const CHUNK = 1000;
const SILENCES = 5;
const NOT_FOUND = 404;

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
      getMediaAlbumFiles(base, token, query, ALBUMS.GET_ALBUM_FILES, ID_FIELDS),
    );
    if (!('result' in answer)) return isRefusal(answer.error) ? held : undefined;
    for (const { id } of answer.result.files ?? []) held.add(id);
    pageToken = answer.result.pageToken;
  } while (pageToken);
  return held;
}

/** By album or post that is being filled, what the person has taken out of it meanwhile. */
const running = new Map<string, Set<string>>();

/** The box takes files in their order. What it lacks before one that it holds has been taken out since. */
const leftOf = (fileIds: readonly string[], held: ReadonlySet<string>) =>
  fileIds.slice(fileIds.findLastIndex((id) => held.has(id)) + 1);

/** What the box has made of the files, and what it may still take. Nothing when it has refused them as a whole. */
function outcomeOf(answer: Answer<Parts>, fileIds: readonly string[]) {
  if (!('result' in answer)) return isRefusal(answer.error) ? undefined : { settled: [], open: fileIds };
  const statuses = answer.result.results.map(({ _status }) => _status);
  if (!statuses.some(isSuccess)) return undefined;
  // Nobody misses what somebody has deleted meanwhile.
  const isSettled = (status = 0) => isSuccess(status) || status === NOT_FOUND;
  return {
    settled: fileIds.filter((_, index) => isSettled(statuses[index])),
    open: fileIds.filter((_, index) => statuses[index] === UNAVAILABLE),
  };
}

/** What was refused as a whole is sent once more. What was not answered is looked up before. */
function* addChunk(filling: Filling, fileIds: readonly string[]) {
  const isTakenOut = (id: string) => !!running.get(filling.groupId)?.has(id);
  // The person does not miss what they have taken out before its turn came.
  const added = fileIds.filter(isTakenOut);
  let missing: readonly string[] = fileIds.filter((id) => !isTakenOut(id));
  let [refusals, silences] = [0, 0];
  while (missing.length > 0 && refusals < 2) {
    const outcome = outcomeOf(yield* filling.add(missing), missing);
    if (!outcome) {
      refusals++;
      continue;
    }
    added.push(...outcome.settled);
    missing = outcome.open;
    if (missing.length === 0) break;
    const held = silences++ < SILENCES ? yield* lookLater(filling.box, () => readHeld(filling)) : undefined;
    if (!held) return undefined;
    added.push(...missing.filter((id) => held.has(id)));
    missing = leftOf(missing, held).filter((id) => !isTakenOut(id));
  }
  return added;
}

/** What the person has taken out while the box was putting it in may have come back. */
function* keepOut({ box, groupId }: Filling, fileIds: readonly string[]) {
  const taken = fileIds.filter((id) => running.get(groupId)?.has(id));
  if (taken.length === 0) return;
  yield* box.ask((base, token) => deleteFilesFromAlbum(base, token, groupId, taken, ALBUMS.DELETE_FILES_FROM_ALBUM));
}

function* addAll(filling: Filling, fileIds: readonly string[]) {
  const added: string[] = [];
  for (let start = 0; start < fileIds.length; start += CHUNK) {
    const chunk = fileIds.slice(start, start + CHUNK);
    const arrived = yield* addChunk(filling, chunk);
    yield* keepOut(filling, chunk);
    if (!arrived) return undefined;
    added.push(...arrived);
  }
  return added;
}

/** The next start does not go on with it. */
export const forgetFilling = ({ userId }: OwnBox, groupId: string) =>
  void fillings.change(userId, (note, id) => (id === groupId ? undefined : note));

/** Puts files into a new album or post. Gives those that the box has taken, or nothing where it has never told. */
export function* fillGroup(filling: Filling, fileIds: readonly string[]) {
  const { groupId, box } = filling;
  running.set(groupId, new Set());
  fillings
    .keep(box.userId, groupId, { deviceId: box.deviceId, fileIds })
    .then((isKept) => (isKept ? fulfilWish(box.userId, groupId) : undefined));
  const added = yield* addAll(filling, fileIds);
  running.delete(groupId);
  if (added) forgetFilling(box, groupId);
  return added;
}

function* finishFilling(box: OwnBox, groupId: string, fileIds: readonly string[]) {
  const add = (ids: readonly string[]) =>
    box.ask((base, token) => addFilesToAlbum(base, token, groupId, ids, ALBUMS.ADD_FILES_TO_ALBUM));
  const filling = { box, groupId, add };
  const read = () => readHeld(filling);
  const held = (yield* read()) ?? (yield* lookLater(box, read));
  if (held) yield* fillGroup(filling, leftOf(fileIds, held));
  else running.delete(groupId);
}

/** The end of the app may have cut the filling of an album or a post short. */
const watchUnfinishedFillings = every(BOX_REACHED, function* () {
  const box = yield* getOwnBox();
  for (const [groupId, { deviceId, fileIds }] of Object.entries(yield* call(fillings.of, box.userId))) {
    if (deviceId !== box.deviceId || running.has(groupId)) continue;
    running.set(groupId, new Set());
    yield* fork(guarded(finishFilling), box, groupId, fileIds);
  }
});

interface Removal {
  readonly selectedAlbumId?: string;
  readonly fileIds?: readonly string[];
  readonly postId?: string;
  readonly itemId?: string;
}

const takenOut = succeeded({ activity: [ALBUMS.DELETE_FILES_FROM_ALBUM, FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST] });

/** What a person takes out of an album or a post does not come back with the rest of its files. */
const watchTakenOut = every(takenOut, function* ({ meta }) {
  const { selectedAlbumId, postId, itemId = '', fileIds = [itemId] } = meta as Removal;
  const groupId = selectedAlbumId ?? postId ?? '';
  for (const id of fileIds) running.get(groupId)?.add(id);
  const userId = (yield* select(getUserId)) ?? '';
  const isWanted = (id: string) => !fileIds.includes(id);
  yield* call(() =>
    fillings.change(userId, (note, id) =>
      id === groupId ? { ...note, fileIds: note.fileIds.filter(isWanted) } : note,
    ),
  );
});

interface Addition {
  readonly albumId?: string;
  readonly fileIds?: readonly string[];
  /** It is the filling itself. */
  readonly onCreateAlbum?: boolean;
}

const putIn = succeeded({ activity: [ALBUMS.ADD_FILES_TO_ALBUM, ALBUMS.ADD_FILES_TO_EXISTING_ALBUM] });

/** Unless the person has put it back. */
const watchPutBack = every(putIn, function* ({ meta }) {
  const { albumId = '', fileIds = [], onCreateAlbum } = meta as Addition;
  if (!onCreateAlbum) for (const id of fileIds) running.get(albumId)?.delete(id);
});

export const fillingWatchers = [watchUnfinishedFillings, watchTakenOut, watchPutBack];
