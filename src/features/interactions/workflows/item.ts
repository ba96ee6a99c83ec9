// Where the calls about an album, a post or one of their files go.
import { getDeviceUri } from '@/net/binder';
import * as calls from '@/net/endpoints/content/interactions';
import { inTurn } from '@/storage/inTurn';
import { memory } from '@/store/memory';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedAlbumData } from '@/store/state/content/interactions';
import type { ItemRecord } from '@/store/state/content/records';
import type { CommentsPage } from '../state';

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

/** Counts the comments that have been written, changed or deleted. */
const writings = memory(() => ({ ended: 0 }));

export const endWriting = () => void writings.current.ended++;

/** A list that was read while a writing ended may be of before it, so it is read again. */
export async function listComments(...question: Parameters<typeof readComments>): Promise<CommentsPage> {
  const { ended } = writings.current;
  const page = await readComments(...question);
  return ended === writings.current.ended ? page : listComments(...question);
}

const readRecord = byItem<{ msgid: string }, [], ItemRecord, ItemRecord>(
  calls.getFileGroupById,
  calls.getFileInFileGroup,
);

/** Counts the likes that the person gives or takes back, and those of them that the box has answered. */
const likes = memory(() => ({ begun: 0, ended: 0 }));

export const isLiking = () => likes.current.begun > likes.current.ended;

const likeTurn = ({ fileGroupID, fileID }: Item) => `reaction ${fileGroupID} ${fileID ?? ''}`;

/** Sends a like after the earlier ones of its item. */
export function sendLike<Result>(item: Item, send: () => Promise<Result>): Promise<Result> {
  const { current } = likes;
  current.begun++;
  return inTurn(likeTurn(item), send).finally(() => {
    current.ended++;
  });
}

/** The person's own like is newer than what the box answers meanwhile, so the item is read after it. */
export async function readItem(...question: Parameters<typeof readRecord>): Promise<ItemRecord> {
  await inTurn(likeTurn(question[1]), async () => {});
  const { begun } = likes.current;
  const item = await readRecord(...question);
  return begun === likes.current.begun ? item : readItem(...question);
}
