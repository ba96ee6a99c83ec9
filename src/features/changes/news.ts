// Sorts the entries of one page of the feed by what they mean for each of the app's lists. Nothing is dispatched here.
import { FILE_PERMISSION, FS_ROOT, PRIVATE_SHARE_ROOT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { ActionRecord } from '@/store/actions/action';
import type { SharedChanges } from '@/store/actions/content/changes';
import { fileSystems, files } from '@/store/actions/content/files';
import { getFileSystems, getSelectedFileSystem, getUserId, isFolder } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ChangeRecord } from '@/store/state/content/changes';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileGroupRecord, FileRecord, PostRecord } from '@/store/state/content/records';

/** A post is an album with this name. */
export const POST_NAME = ' ';

/** How long the share service takes to learn of a file, or of an album, that was shared. */
const SHARED_FILE_DELAY = 15_000;
const SHARED_ALBUM_DELAY = 5000;

const noNews = () => ({
  /** What cannot wait for the end of a selection. */
  urgent: [] as ActionRecord[],
  /** The whole list, when a right on one of them has changed. */
  fileSystems: undefined as readonly FileSystemRecord[] | undefined,
  permissions: { add: [] as ChangeRecord[], remove: [] as ChangeRecord[] },
  shareTab: { add: [] as SharedChanges['add'][number][], remove: [] as SharedChanges['remove'][number][] },
  isShareTabStale: false,
  shareTabDelay: 0,
  albums: { add: [] as FileGroupRecord[], remove: [] as string[] },
  posts: { add: [] as ChangeRecord[], remove: [] as string[] },
  albumShares: [] as ChangeRecord[],
  media: new Map<string, FileRecord>(),
  added: new Map<string, FileRecord>(),
  updated: [] as ChangeRecord[],
  /** By id, the folder that each lay in, as far as that is known. */
  deleted: new Map<string, string>(),
  foldersToLeave: [] as string[],
});

export type News = ReturnType<typeof noNews>;

/** An entry that tells of a permission on a file comes without the file, which is there all the same. */
const tellsGone = ({ fileID, file, filePerm }: ChangeRecord) =>
  !!fileID && (file ? !file.id || !!file.trashed : !filePerm);

export const getOpenSharedFolder = (state: RootState) => state.sharedWithMe.history.at(-1) ?? '';

function surveyOf(state: RootState, entries: readonly ChangeRecord[]) {
  const lastWord = new Map(
    entries.filter((entry) => entry.file || tellsGone(entry)).map((each) => [each.fileID, each]),
  );
  const told = new Set(entries.map(({ fileID }) => fileID));
  const loaded = (!IS_PVO && state.media.files) || [];
  const onTimeline = new Set(loaded.filter(({ id }) => told.has(id)).map(({ id }) => id));
  // The timeline keeps a deleted photo in its place, and has to be told when that photo is back.
  for (const id of state.media.removedItems) onTimeline.delete(id);
  return {
    state,
    onTimeline,
    /** Of several entries for one file the last decides. */
    gone: new Set([...lastWord.values()].filter(tellsGone).map(({ fileID }) => fileID)),
    postIds: new Set(entries.filter(({ fileGroup }) => fileGroup?.post).map(({ fileGroupID }) => fileGroupID)),
  };
}

type Survey = ReturnType<typeof surveyOf>;

const listedSystems = (news: News, state: RootState) => news.fileSystems ?? getFileSystems(state) ?? [];

/** True when the person may now do more or less on a network share than the list says. */
function noteRightOnSystem(news: News, { filePermID, filePerm }: ChangeRecord, state: RootState): boolean {
  // The feed tells of everybody's rights, and the list holds the person's own.
  const holder = filePerm?.entity;
  const isOwn = !holder || holder.type === 'device' || holder.id === getUserId(state);
  if (!filePermID || !isOwn) return false;
  const rootID = filePerm?.fileID ?? filePerm?.fileId;
  const listed = listedSystems(news, state);
  const changed = listed.find((system) => system.rootID === rootID && system.permValue !== filePerm?.value);
  if (!changed) return false;

  const open = getSelectedFileSystem(state);
  const wasOwned = changed.id === open?.id && open.permValue === FILE_PERMISSION.OWNER;
  if (wasOwned) news.urgent.push(fileSystems.onFileSystemPermAccessChanged());
  news.fileSystems = listed.map((each) => (each === changed ? { ...each, permValue: filePerm?.value } : each));
  return true;
}

/** True when a network share has come or gone. */
function noteSystem(news: News, entry: ChangeRecord, state: RootState): boolean {
  const root = entry.filePerm?.file;
  const isNew = root?.storageType === 'filesystem' && root.name === root.storageID;
  const lost = tellsGone(entry) && listedSystems(news, state).find(({ rootID }) => rootID === entry.fileID);
  if (!isNew && !lost) return false;

  // A search leads into a share without its top.
  const isOnShow = (share: FileSystemRecord) =>
    state.history.includes(share.rootID) || state.files.get(state.history.last(''))?.storageID === share.id;
  if (lost && isOnShow(lost)) {
    news.urgent.push(fileSystems.onFileSystemCloudAccessDisabled(), files.onFolderSelected(FS_ROOT, true));
  }
  news.urgent.push(files.onRefreshRequested(FS_ROOT));
  return true;
}

function notePermission({ permissions }: News, entry: ChangeRecord) {
  if (!entry.filePermID) return;
  if (!entry.filePerm) permissions.remove.push(entry);
  else if (!IS_PVO) permissions.add.push(entry);
}

function noteAlbumOrPost(news: News, entry: ChangeRecord, { state, postIds }: Survey) {
  const { fileGroupID, fileGroup: group, fileGroupPermID, fileGroupPerm } = entry;
  if (fileGroupPermID && !postIds.has(fileGroupID ?? fileGroupPerm?.fileGroupID)) news.albumShares.push(entry);
  if (group?.post && group.files?.length) news.posts.add.push(entry);
  if (!fileGroupID) return;
  if (group?.id && group.name && group.name !== POST_NAME) {
    const { cTime: _, estMaxTime: _max, estMinTime: _min, ...album } = group as FileGroupRecord & Partial<PostRecord>;
    news.albums.add.push({ ...album, description: album.description ?? '' });
    return;
  }
  // An entry that tells of a permission comes without the album or the post, which is there all the same.
  if (fileGroupPermID) return;
  news.albums.remove.push(fileGroupID);
  // A post that is empty from the start is still to be filled. One that has been on show has lost its last photo.
  const isShown = () => state.familyTab.posts.posts?.some(({ id }) => id === fileGroupID);
  if (!group || (group.count === 0 && isShown())) news.posts.remove.push(fileGroupID);
}

/** A file in the open folder of somebody else's box has to know the way to that box. */
function withItsBox(entry: ChangeRecord, { state }: Survey): ChangeRecord {
  const folder = getOpenSharedFolder(state);
  const { deviceId, network } = state.sharedWithMe.sharedFilesInfo[folder] ?? {};
  if (!entry.fileID || entry.file?.parentID !== folder || !deviceId || !network || tellsGone(entry)) return entry;
  return { ...entry, file: { ...entry.file, deviceId, network } };
}

/** It is deleted, or lies elsewhere now. At the top stands what is shared, wherever that lies. */
const hasLeft = (entry: ChangeRecord, folder: string) =>
  tellsGone(entry) || (folder !== PRIVATE_SHARE_ROOT && !!entry.file?.parentID && entry.file.parentID !== folder);

function noteSharedFile(news: News, entry: ChangeRecord, { state }: Survey) {
  const { fileID: id = '', file, filePerm } = entry;
  const folder = getOpenSharedFolder(state);
  const known = state.sharedWithMe.sharedFilesInfo[id];
  const isListed = known && state.sharedWithMe.folders[folder]?.has(id);

  // Whoever is in a folder that has gone is led out as it is read. Else it would only seem to be empty.
  if (tellsGone(entry) && state.sharedWithMe.history.includes(id)) news.isShareTabStale = true;
  if (filePerm?.file?.sharedWithMe) news.shareTabDelay = SHARED_FILE_DELAY;
  else {
    if (isListed && hasLeft(entry, folder)) news.shareTab.remove.push({ id, folder });
    if (!tellsGone(entry)) news.isShareTabStale ||= !!known?.name && !!file?.name && known.name !== file.name;
  }
  if (file?.network) news.shareTab.add.push({ id, file: entry, folder });
}

function noteSharedAlbum(news: News, entry: ChangeRecord, { state }: Survey) {
  const { fileGroupID, fileGroup, fileGroupPermID, fileGroupPerm } = entry;
  if (!fileGroupPermID) return;
  const isForMe = !!fileGroupPerm?.fileGroupID && fileGroupPerm.entity?.id === getUserId(state);
  if (isForMe) news.shareTabDelay = SHARED_ALBUM_DELAY;
  else if (!fileGroup && !fileGroupID) news.isShareTabStale = true;
}

function noteShareTab(news: News, entry: ChangeRecord, survey: Survey) {
  // It is read anew both at once and later, which brings all the rest.
  if (news.isShareTabStale && news.shareTabDelay) return;
  noteSharedFile(news, entry, survey);
  noteSharedAlbum(news, entry, survey);
}

/** What lies on a USB drive is no part of it. Whoever saw each copied photo twice might delete the box's own. */
const isForTimeline = ({ mimeType, storageType }: FileRecord) =>
  /^(image|video)/.test(mimeType) && storageType !== 'usb';

function noteFile(news: News, entry: ChangeRecord, { state, onTimeline, gone }: Survey) {
  const { fileID = '', filePerm } = entry;
  const stored = state.files.get(fileID);
  const isKnown = !!stored || onTimeline.has(fileID);
  if (gone.has(fileID)) {
    if (isKnown) news.deleted.set(fileID, stored?.parentID ?? '');
    if (state.history.includes(fileID)) news.foldersToLeave.push(fileID);
    return;
  }

  const ifThere = (file?: FileRecord) => (file?.id && !file.trashed && !gone.has(file.id) ? file : undefined);
  const [file, permitted] = [ifThere(entry.file), ifThere(filePerm?.file)];
  const told = file ?? permitted;
  if (told && !onTimeline.has(fileID) && isForTimeline(told)) news.media.set(told.id, told);
  if (file && !stored) news.added.set(file.id, file);
  if (permitted) news.added.set(permitted.id, permitted);
  if (file && isKnown) news.updated.push(entry);
}

export function newsOf(state: RootState, entries: readonly ChangeRecord[]): News {
  const [news, survey] = [noNews(), surveyOf(state, entries)];
  for (const told of entries) {
    notePermission(news, told);
    // What is about a network share as a whole is about nothing else.
    if (IS_PVO && (noteRightOnSystem(news, told, state) || noteSystem(news, told, state))) continue;
    const entry = withItsBox(told, survey);
    noteAlbumOrPost(news, entry, survey);
    noteShareTab(news, entry, survey);
    noteFile(news, entry, survey);
  }
  return news;
}

/** How many of the newly shared items lie under a folder that the share tab does not know. */
export function getIsFreshIdsThatRequireRefresh(
  entries: readonly ChangeRecord[],
  deviceFolders: readonly { readonly fileID?: string }[],
): number {
  const shared = entries.flatMap(({ filePerm }) => filePerm?.file ?? []);
  const known = new Set(deviceFolders.flatMap(({ fileID }) => fileID ?? []));
  // The loop also visits the ids that it adds, and so follows new folders to any depth.
  for (const id of known) {
    for (const file of shared) if (file.parentID === id && isFolder(file.mimeType)) known.add(file.id);
  }
  return shared.filter(({ parentID }) => parentID && !known.has(parentID)).length;
}
