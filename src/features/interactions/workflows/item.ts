// Where the calls about an album, a post or one of their files go.
import { getDeviceUri } from '@/net/binder';
import * as calls from '@/net/endpoints/content/interactions';
import { inTurn } from '@/storage/inTurn';
import { createChanges } from '@/store/lists/pages';
import { memory } from '@/store/memory';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedAlbumData } from '@/store/state/content/interactions';
import type { ItemRecord } from '@/store/state/content/records';
import type { CommentsPage } from '../state';
import { addReaction, removeReaction } from '../talk';

export interface Item {
  readonly fileGroupID?: string | null;
  readonly fileID?: string | null;
}

export const keyOf = ({ fileGroupID, fileID }: Item) => select.getObjectKey(fileGroupID, fileID);

export const getActiveItem = (state: RootState): Item => ({
  fileGroupID: select.getActiveFileGroupID(state),
  fileID: select.getActiveFileIDInFileGroup(state),
});

export interface ItemBox {
  readonly base: string;
  readonly token: string;
  /** It is not the selected box, and is reached through its relay. */
  readonly isRelay: boolean;
  readonly sharedAlbumData?: SharedAlbumData;
}

interface Whereabouts {
  /** That of the active item, unless it is given. */
  readonly shared?: SharedAlbumData | null;
  readonly fileGroupURL?: string;
}

/** The box to ask about an item. Undefined when that is another box, whose address is unknown. */
export function getItemBox(state: RootState, whereabouts: Whereabouts = {}): ItemBox | undefined {
  const { shared = select.getActiveSharedAlbumData(state), fileGroupURL } = whereabouts;
  const token = select.getToken(state) ?? '';
  if (shared && shared.deviceId !== select.getCurrentDeviceID(state)) {
    const base = shared.network?.proxyURL;
    return base ? { base, token, isRelay: true, sharedAlbumData: shared } : undefined;
  }
  if (!shared && fileGroupURL) return { base: fileGroupURL, token, isRelay: true };
  return { base: getDeviceUri(state) ?? '', token, isRelay: false };
}

export const metaOf = (activity: string, { fileGroupID, fileID }: Item, { sharedAlbumData }: ItemBox) => ({
  activity,
  path: activity,
  fileGroupID,
  ...(fileID && { fileID }),
  ...(sharedAlbumData && { sharedAlbumData }),
});

type Ids = { readonly fileGroupID: string; readonly fileID: string };

/** Makes one call of the pair that the box has for groups and for the files in them. */
export const byItem =
  <Options, Rest extends unknown[], OfGroup, OfFile>(
    ofGroup: (
      base: string,
      token: string,
      options: Options & Pick<Ids, 'fileGroupID'>,
      ...rest: Rest
    ) => Promise<OfGroup>,
    ofFile: (base: string, token: string, options: Options & Ids, ...rest: Rest) => Promise<OfFile>,
  ) =>
  ({ base, token }: ItemBox, item: Item, options: Options, ...rest: Rest): Promise<OfGroup | OfFile> => {
    const group = { ...options, fileGroupID: item.fileGroupID ?? '' };
    return item.fileID
      ? ofFile(base, token, { ...group, fileID: item.fileID }, ...rest)
      : ofGroup(base, token, group, ...rest);
  };

const readComments = byItem<{ limit: number; pageToken?: string }, [msgid: string], CommentsPage, CommentsPage>(
  calls.getCommentsForFileGroupCall,
  calls.getCommentsForFileInFileGroupCall,
);

/** Those of comments. */
export const writings = createChanges();

export const listComments = (...question: Parameters<typeof readComments>) =>
  writings.readSettled(() => readComments(...question));

interface Like {
  readonly reactionName: string;
  readonly currentUserId?: string;
}

/** Counts the likes and texts that boxes have taken. */
const taken = memory(() => ({ count: 0 }));

/** To be read before a box is asked. Its answer may not know of what it takes after that. */
export const countTaken = () => taken.current.count;

/** Which of those taken it is. Infinite while it is on its way. */
interface Sent {
  place: number;
}

/** By item, the person's last like: whether it was given or taken back. */
const ownLikes = memory(() => new Map<string, Like & { readonly isGiven: boolean } & Sent>());

/** Notes what is being sent, unless the box refuses it. */
async function noted<Own>(notes: Map<string, Own & Sent>, key: string, what: Own, send: () => Promise<unknown>) {
  const own = { ...what, place: Infinity };
  notes.set(key, own);
  try {
    const result = await send();
    own.place = ++taken.current.count;
    return result;
  } catch (refusal) {
    if (notes.get(key) === own) notes.delete(key);
    throw refusal;
  }
}

/** Sends a like after the earlier ones of its item. */
export function sendLike(item: Item, like: Like & { readonly isGiven: boolean }, send: () => Promise<unknown>) {
  const key = keyOf(item) ?? '';
  return noted(ownLikes.current, key, like, () => inTurn(`reaction ${key}`, send));
}

/** By kind and id, the texts that the person has given to albums, posts and files. */
const ownTexts = memory(() => new Map<string, { readonly text: string } & Sent>());

/** Sends a new name or description after the earlier ones. */
export function sendText(kind: 'name' | 'description', id: string, text: string, send: () => Promise<unknown>) {
  const key = `${kind} ${id}`;
  return noted(ownTexts.current, key, { text }, () => inTurn(key, send));
}

function withOwnTexts<Told extends ItemRecord>(record: Told, known: number): Told {
  const ownOf = (kind: string) => {
    const own = ownTexts.current.get(`${kind} ${record.id}`);
    return own && own.place > known ? own : undefined;
  };
  const [name, description] = [ownOf('name'), ownOf('description')];
  if (!name && !description) return record;
  return {
    ...record,
    ...(name && { name: name.text }),
    ...(description && { description: description.text }),
    // The box may yet refuse it.
    ...(description?.place === Infinity && { previousDescription: record.description ?? '' }),
  };
}

/**
 * What a box tells of an item, with the person's own like and texts, of which it may not have heard when it was asked.
 * `known` is what `countTaken` gave by then.
 */
export function withOwnLike<Told extends ItemRecord>(told: Told, known: number, key = told.id): Told {
  const record = withOwnTexts(told, known);
  const like = ownLikes.current.get(key);
  if (!like || like.place <= known) return record;
  const { reactionName: name, currentUserId = '', isGiven } = like;
  if (!!record.myReactions?.includes(name) === isGiven) return record;
  return { ...record, ...(isGiven ? addReaction : removeReaction)(name, currentUserId)(record) };
}

/** The same for the files of an album or a post. */
export const withOwnFileLikes =
  (fileGroupID: string, known: number) =>
  <Page extends { readonly files?: readonly ItemRecord[] }>(page: Page): Page =>
    page.files
      ? {
          ...page,
          files: page.files.map((file) => withOwnLike(file, known, keyOf({ fileGroupID, fileID: file.id }))),
        }
      : page;

/** The same for an album or a post and the files that come with it. */
export const withAllOwnLikes = <Group extends ItemRecord>(group: Group, known: number): Group =>
  withOwnFileLikes(group.id, known)(withOwnLike(group, known));

export async function readWithOwnLikes<Page extends { readonly fileGroups: readonly ItemRecord[] }>(
  read: () => Promise<Page>,
): Promise<Page> {
  const known = countTaken();
  const page = await read();
  return { ...page, fileGroups: page.fileGroups.map((group) => withAllOwnLikes(group, known)) };
}

const readRecord = byItem<{ msgid: string }, [], ItemRecord, ItemRecord>(
  calls.getFileGroupById,
  calls.getFileInFileGroup,
);

export async function readItem(box: ItemBox, item: Item, options: { readonly msgid: string }) {
  const known = countTaken();
  return withOwnLike(await readRecord(box, item, options), known, keyOf(item));
}
