// Where the calls about an album, a post or one of their files go.
import { getDeviceUri } from '@/net/binder';
import { readOfGroup } from '@/net/endpoints/content/albums';
import * as calls from '@/net/endpoints/content/interactions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedAlbumData } from '@/store/state/content/interactions';
import type { ItemRecord } from '@/store/state/content/records';
import type { CommentsPage } from '../state';
import { readWithOwn, withOwn, writings } from './own';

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

export const listComments = (...question: Parameters<typeof readComments>) => {
  const [{ base, token }, { fileGroupID }, , msgid] = question;
  const read = () => readComments(...question);
  return writings.readSettled(() => readOfGroup(base, token, fileGroupID ?? '', msgid, read));
};

interface Wanted {
  readonly msgid: string;
  /** All details, if none are named. */
  readonly fields?: readonly string[];
}

const readRecord = byItem<Wanted, [], ItemRecord, ItemRecord>(calls.getFileGroupById, calls.getFileInFileGroup);

export const readItem = (box: ItemBox, item: Item, options: Wanted) =>
  readWithOwn(
    () => readOfGroup(box.base, box.token, item.fileGroupID ?? '', options.msgid, () => readRecord(box, item, options)),
    (record, known) => withOwn(record, known, keyOf(item)),
  );
