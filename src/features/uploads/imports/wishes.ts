// A person has asked for an album or a post. The box may take its time to make it, and the app may end before that. So the
// wish is stored until its files are on their way, and what is still stored at a start is taken up.
import { call, delay, fork, race, select, take } from 'typed-redux-saga';
import { IS_PVO } from '@/config/flags';
import { transfers } from '@/platform/transfers';
import { fillings, type StoredWish, wishes } from '@/storage/fillings';
import type { ActionRecord } from '@/store/actions/action';
import type { Carried } from '@/store/match';
import { memory, RESETS } from '@/store/memory';
import { getCurrentDeviceID, getRootFolderId, getSelectedUploadFolder, getUserId } from '@/store/selectors';
import type { FileGroupRecord } from '@/store/state/content/records';
import { UPLOADS } from '@/store/types/content/uploads';
import { every, guarded } from '@/store/workflows/watch';
import { untilBoxIsKnown } from '../queue/signIn';
import { preparing } from '../queue/starting';
import { removeIfEmpty, watchUploadsEnded } from './leftovers';
import { BOX_REACHED, getOwnBox, lookLater, type OwnBox } from './ownBox';

/** A box with network shares has no root to write to, so there the person has chosen a folder. */
export const getFolderForGroups = IS_PVO ? getSelectedUploadFolder : getRootFolderId;

/** The id; false when there is none, and nothing when the box does not say. */
export type Found = string | false | undefined;

interface Kind<Asked extends ActionRecord> {
  /** What two wishes for the same have in common. */
  readonly nameOf: (asked: Asked) => string;
  /** Nothing shows that it is being made, so whoever asks for the same again meanwhile means this one. */
  readonly isUnseen?: boolean;
  /** Its pictures are still on the phone. */
  readonly isOfPhone: (asked: Asked) => boolean;
  readonly grant: (wish: Wish<Asked>) => Generator;
}

type Group = Pick<FileGroupRecord, 'id' | 'cTime'>;

export interface Wish<Asked extends ActionRecord = ActionRecord> extends StoredWish {
  readonly action: Asked;
  readonly box: OwnBox;
  /** An earlier run of the app has asked the box for it. */
  readonly isTakenUp: boolean;
  /**
   * Has the box make the album or the post, and gives its id. `create` tells the person when that has failed. `find` looks
   * for what the box has made though the answer was lost. `hear` waits for an answer that comes late.
   */
  obtain(
    create: () => Generator<unknown, Found>,
    find: () => Generator<unknown, Found>,
    hear?: () => Promise<string | undefined>,
  ): Generator<unknown, Found>;
  /** These were there before it. */
  setAside(groupIds: readonly string[]): void;
  /** Whether the box may have made this group for it. */
  mayBe(group: Group): boolean;
  /** From now on the album is as the box tells. */
  end(): void;
}

/** A wish that is being granted. */
interface Making {
  /** That of the stored wish. */
  readonly key: string;
  readonly name: string;
  /** As `note` keeps it, also where the phone has no room for that. */
  stored: StoredWish;
  readonly box: OwnBox;
  readonly isTakenUp: boolean;
  /** That in which the person has asked. The box goes on once they have left. */
  readonly session: Session;
  /** The box has told the id by a late answer, and not by what was found on it. */
  isHeard?: boolean;
}

interface Session {
  readonly running: Set<Making>;
  /** The ids of what the box has made since the app has started. */
  readonly made: Set<string>;
}

const session = memory<Session>(() => ({ running: new Set(), made: new Set() }));

/** Until an album is filled, it looks like an empty one that was left behind. */
export const isBeingMade = (album: Pick<FileGroupRecord, 'id'> & { readonly name?: string }) =>
  [...session.current.running].some(({ stored: { groupId }, name }) =>
    groupId ? groupId === album.id : name === album.name,
  );

/** How long after it was asked the box may still make something. */
const LATEST = 3_600_000;
/** The clocks of phone and box may differ. */
const CLOCKS = 24 * LATEST;

/** What seems to be made twice may be another phone's, whose first picture is on its way. */
const PATIENCE = 60_000;

function note(making: Making, changes: Partial<StoredWish>) {
  making.stored = { ...making.stored, ...changes };
  wishes.change(making.box.userId, (wish, id) => (id === making.key ? { ...wish, ...changes } : wish));
}

const forget = ({ key, box }: Making) => wishes.change(box.userId, (wish, id) => (id === key ? undefined : wish));

function mayBe({ session: { made }, stored }: Making, { id, cTime = '' }: Group) {
  const { askedAt, sentAt = askedAt, others = [] } = stored;
  // After a while what another phone has begun since would be mistaken for it.
  const span = Date.now() - sentAt < LATEST ? CLOCKS : LATEST;
  return !made.has(id) && !others.includes(id) && Math.abs(Date.parse(cTime) - sentAt) < span;
}

function isLaterOneDue(making: Making) {
  const running = [...making.session.running];
  return running.slice(running.indexOf(making) + 1).some(({ stored }) => !stored.groupId);
}

/** The ways to have the box make it, and to learn of that. */
interface Ways {
  readonly create: () => Generator<unknown, Found>;
  readonly find: () => Generator<unknown, Found>;
  readonly hear: () => Promise<string | undefined>;
}

/** One look for what the box has made without an answer. */
function* findOwn(making: Making, { find, hear }: Ways) {
  // What it makes for a later wish looks just the same, so that one is waited for.
  if (isLaterOneDue(making)) return undefined;
  const heard = yield* call(hear);
  making.isHeard = !!heard;
  const id = heard ?? (yield* find());
  return id && making.session.made.has(id) ? false : id;
}

/** How often the box has to deny that it has made something, before that is believed. */
const DENIALS = { atStart: 3, afterFailure: 15 };

function* findLater(making: Making, ways: Ways, denials: number) {
  let left = denials;
  function* look() {
    const id = yield* findOwn(making, ways);
    return id === false && --left > 0 ? undefined : id;
  }
  return (yield* look()) ?? (yield* lookLater(making.box, look));
}

function* make(making: Making, ways: Ways) {
  note(making, { sentAt: Date.now() });
  const id = yield* making.stored.uploadFolder ? preparing(ways.create)() : ways.create();
  if (id !== undefined) return id;
  // The person knows that it has failed, and may ask for it again.
  if (making.box.isHere()) note(making, { hasFailed: true });
  return yield* findLater(making, ways, DENIALS.afterFailure);
}

/** The box may have made what an earlier run of the app has asked for. What the person knows to have failed is not made anew. */
function* findOrMake(making: Making, ways: Ways) {
  if (making.isTakenUp) {
    const { hasFailed } = making.stored;
    const id = yield* findLater(making, ways, hasFailed ? DENIALS.afterFailure : DENIALS.atStart);
    if (id !== false || hasFailed) return id;
  }
  return yield* make(making, ways);
}

/** The person is to have it once. */
function* takeBack({ box, isHeard, session: { made } }: Making, id: string) {
  if (!isHeard) yield* delay(PATIENCE);
  yield* removeIfEmpty(box, id, function* () {
    return made.has(id);
  });
}

function* obtain(making: Making, ways: Ways) {
  if (making.stored.groupId) return making.stored.groupId;
  const id = yield* findOrMake(making, ways);
  // The next start asks again.
  if (id === undefined) return undefined;
  const { hasFailed, isReplaced } = making.stored;
  if (id && !(hasFailed && isReplaced)) {
    making.session.made.add(id);
    note(making, { groupId: id });
    return id;
  }
  if (id) yield* takeBack(making, id);
  forget(making);
  return false;
}

/** The keys of the stored wishes that this run of the app sees to. */
const underWay = new Set<string>();
let count = 0;

function* grant<Asked extends ActionRecord>(
  { nameOf, grant: fulfil }: Kind<Asked>,
  key: string,
  stored: StoredWish & { readonly action: Asked },
  isTakenUp = false,
) {
  const box = yield* getOwnBox();
  const { running } = session.current;
  const making: Making = { key, name: nameOf(stored.action), stored, box, isTakenUp, session: session.current };
  const end = () => void running.delete(making);

  underWay.add(key);
  running.add(making);
  try {
    yield* fulfil({
      ...stored,
      box,
      isTakenUp,
      obtain: (create, find, hear = async () => undefined) => obtain(making, { create, find, hear }),
      setAside: (ids) => note(making, { others: [...(making.stored.others ?? []), ...ids] }),
      mayBe: (group) => mayBe(making, group),
      end,
    });
  } finally {
    end();
    underWay.delete(key);
  }
}

// biome-ignore lint/suspicious/noExplicitAny: each kind knows its own action.
const kinds = new Map<string, Kind<any>>();

/** A watcher for the action by which a person asks for an album or a post. */
export function granting<const Type extends string>(type: Type, kind: Kind<Carried<Type>>) {
  kinds.set(type, kind);
  return every(type, function* (action) {
    const { hasLeft } = yield* race({ isKnown: call(untilBoxIsKnown), hasLeft: take(RESETS) });
    if (hasLeft) return;
    const isSame = (old: StoredWish) =>
      old.action.type === type && kind.nameOf(old.action as never) === kind.nameOf(action);
    const same = [...session.current.running].filter(({ stored }) => isSame(stored));
    if (kind.isUnseen && same.some(({ stored }) => !stored.hasFailed)) return;
    const key = `${Date.now()}-${count++}`;
    const [userId = '', deviceId = ''] = [yield* select(getUserId), yield* select(getCurrentDeviceID)];
    const uploadFolder = kind.isOfPhone(action) ? yield* select(getFolderForGroups) : undefined;
    const wish = { action, deviceId, askedAt: Date.now(), uploadFolder };
    for (const making of same) note(making, { isReplaced: true });
    // An earlier run of the app may have left others.
    wishes.change(userId, (old) => (isSame(old) ? { ...old, isReplaced: true } : old));
    wishes.keep(userId, key, wish);
    yield* grant(kind, key, wish);
  });
}

/** What earlier runs of the app have made and still fill may look as empty as what a wish is looking for. */
function* noteMade(userId: string, old: readonly StoredWish[]) {
  const pending = yield* call(transfers.getPendingFiles);
  const ids = [
    ...old.map(({ groupId }) => groupId),
    ...Object.keys(yield* call(fillings.of, userId)),
    ...Object.values(pending).map(({ fileGroupId }) => fileGroupId),
  ];
  for (const id of ids) if (id) session.current.made.add(id);
}

/** The end of the app may have come before the box could answer. */
const watchOldWishes = every(BOX_REACHED, function* () {
  const [userId = '', current] = [yield* select(getUserId), yield* select(getCurrentDeviceID)];
  const old = yield* call(wishes.of, userId);
  if (Object.keys(old).length > 0) yield* noteMade(userId, Object.values(old));
  for (const [key, wish] of Object.entries(old)) {
    const kind = kinds.get(wish.action.type);
    if (!kind || wish.isHandedOver || wish.deviceId !== current || underWay.has(key)) continue;
    yield* fork(guarded(grant), kind, key, wish, true);
  }
});

/** The uploads of the phone's pictures end with the session, and the person has been warned of that. */
const watchUploadsCancelled = every(UPLOADS.ALL_CANCELLED, function* () {
  const userId = yield* select(getUserId);
  if (!userId) return;
  const cancelled = (wish: StoredWish) => (wish.groupId ? { ...wish, isHandedOver: true } : undefined);
  yield* call(() => wishes.change(userId, (wish) => (wish.uploadFolder ? cancelled(wish) : wish)));
});

export const wishWatchers = [watchOldWishes, watchUploadsCancelled, watchUploadsEnded];
