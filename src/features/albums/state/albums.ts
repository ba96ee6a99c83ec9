// An answer may come late, or be about an album that the change feed named. Only one about the open album touches
// what the album page shows; any other changes its album's record and nothing else.
import type { RequestMeta } from '@/store/actions/app/requests';
import { withNewPictures } from '@/store/lists/pictures';
import { type Ask, joined, type PageToken } from '@/store/lists/rules';
import { carrying } from '@/store/match';
import { changed, on, type Rule, reducer } from '@/store/reducer';
import { ended, errored, failed, started, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { getObjectKey, getUserId } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import { type AlbumsState, albums as initial } from '@/store/state/content/albums';
import type { ChangeRecord } from '@/store/state/content/changes';
import type { FileGroupRecord, FileRecord, PermissionRecord } from '@/store/state/content/records';
import type { UploadedFile } from '@/store/state/content/uploads';
import { REHYDRATE } from '@/store/types/app/session';
import { ALBUM_SHARE, ALBUMS } from '@/store/types/content/albums';
import { CHANGES } from '@/store/types/content/changes';
import { FILES } from '@/store/types/content/files';
import { ACCESS_ANSWERS, NOTIFICATIONS } from '@/store/types/content/notifications';
import { MEDIA } from '@/store/types/content/timeline';
import { IMPORT } from '@/store/types/content/uploads';
import { isLink, isPost } from '../album';
import {
  type AlbumsAsk,
  type AlbumsPage,
  mergeNews,
  mergePage,
  mergeRecord,
  withFields,
  withListed,
  withLook,
  withOwnDeletion,
  withoutAlbum,
  withoutOwnDeletion,
  withRestored,
} from './list';
import { talkRules } from './talk';

type Rules = readonly Rule<AlbumsState>[];
type Meta = RequestMeta & { readonly id?: string };

/**
 * For actions that mark a step of a request: they bring no payload, and their meta may name the
 * album.
 */
const phase = carrying<undefined, Meta>;

/** Sets the fields only when the request was about the open album, as one is that names none. */
const ifOpen = (state: AlbumsState, id: unknown, fields: Partial<AlbumsState>): AlbumsState =>
  (id ?? state.selectedAlbumId) === state.selectedAlbumId ? { ...state, ...fields } : state;

/** The loading flags go too: the answers that would have ended them are no longer about the open album. */
const CLOSED = {
  selectedAlbumId: '',
  selectedAlbumName: '',
  selectedAlbumFiles: initial.selectedAlbumFiles,
  selectedAlbumPageToken: undefined,
  selectedAlbumPreviewID: '',
  selectedAlbumPreviewFile: initial.selectedAlbumPreviewFile,
  albumFilesErrored: false,
  moreFilesErrored: false,
  albumCreationErrored: false,
  albumsDataLoadingErrored: false,
  albumDataRefreshing: false,
  albumsDataLoading: false,
  albumRefreshing: false,
  albumsFilesLoading: false,
  showSpinner: false,
} satisfies Partial<AlbumsState>;

/**
 * Prepares the state for another album. Opening the one that is already open returns the same
 * state, so its files, page token and flags survive. An empty id matches no album and in effect
 * closes the page.
 */
function opened(state: AlbumsState, id: string): AlbumsState {
  if (id === state.selectedAlbumId) return state;
  // These fields are not part of CLOSED, so they are reset here. For the users, null means that
  // they are not known yet, and an empty array that the lookup found nobody or failed.
  const sharing = { albumShared: false, albumAccessRequests: 0, albumSharedWithUsers: null };
  // To whoever has lost their right to it an album counts as deleted. They may have that right again.
  const deletedAlbums = state.deletedAlbums.filter((each) => each !== id);
  // The list alone still holds one whose cover has been deleted.
  const album = state.allAlbums?.[id] ?? state.albums?.find((listed) => listed.id === id);
  // Puts the list's entry among the records too, where other rules look for the open album. When
  // neither place has it, the records stay as they are.
  const allAlbums = album ? { ...state.allAlbums, [id]: album } : state.allAlbums;
  // The id must come after CLOSED, which would otherwise blank it.
  return { ...state, ...CLOSED, ...sharing, deletedAlbums, allAlbums, selectedAlbumId: id };
}

/**
 * Loading the list over one that is already held sets no loading flag unless the request asks for
 * the spinner. An answer with add or delete is merged as changes, any other as a page of the list.
 */
const list: Rules = [
  on(ALBUMS.AVAILABLE, (state, { payload }) => ({ ...state, available: payload })),
  on(phase(MEDIA.GET_MEDIA_ALBUMS_STARTED), (state, { meta }) => ({
    ...state,
    albumsTabDataLoading: !state.albums || !!meta.showSpinner,
  })),
  on(MEDIA.GET_MEDIA_ALBUMS_ERRORED, (state) => ({ ...state, albumsTabDataLoading: false, albumsErrored: true })),
  // Another request takes its place.
  on(MEDIA.GET_MEDIA_ALBUMS_CANCELLED, (state) => ({ ...state, albumsTabDataLoading: false })),
  on(carrying<AlbumsPage, AlbumsAsk>(MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED), (state, { payload, meta }, before) =>
    payload.add || payload.delete ? mergeNews(state, payload, getUserId(before)) : mergePage(state, payload, meta),
  ),
  on(carrying<{ album?: FileGroupRecord }, Meta>(IMPORT.ALBUM_OPTIMISTIC_CREATE), (state, { payload: { album } }) => {
    if (!album) return state;
    // The held records are spread last, so one that already exists under this id wins over the
    // optimistic one.
    return { ...withListed(state, album), allAlbums: { [album.id]: album, ...state.allAlbums } };
  }),
  // What has arrived is no upload any more, and without a count its album would leave the list until it is read.
  on(succeeded<readonly UploadedFile[]>({ activity: FILES.FILES_UPLOADED }), (state, { payload }) => {
    const places = payload.map(({ fileGroupId }) => fileGroupId);
    // Picks the listed albums without a count that have received a file. If uploads went to a, a
    // and b, where a has count 0 and b has 4, only a is picked and gets count 1. The 1 keeps it
    // listed and does not tell how many files arrived.
    const filled = state.albums?.filter(({ id, count }) => !count && places.includes(id)) ?? [];
    return filled.reduce((next, { id }) => withLook(next, id, { count: 1 }), state);
  }),
  on(started({ activity: ALBUMS.DELETE_ALBUM }), (state, { meta }) =>
    withOwnDeletion(state, String(meta.selectedAlbumId)),
  ),
  on(errored({ activity: ALBUMS.DELETE_ALBUM }), (state, { meta }, before) => {
    // The request carries the deleted record so that a failure can put it back. Without that
    // record only the note of the deletion is undone.
    const album = meta.deletedAlbum as FileGroupRecord | undefined;
    const kept = withoutOwnDeletion(state, String(meta.selectedAlbumId));
    return album ? withRestored(kept, album, getUserId(before)) : kept;
  }),
  on(ALBUMS.UNAVAILABLE, (state, { payload: id }) => ifOpen(withoutAlbum(state, id), id, CLOSED)),
  on(REHYDRATE.DONE, (state, { payload }) => {
    if (!payload?.albums) return state;
    // Only these three fields are taken from what was stored; the open album and the flags keep
    // their present values. A missing list becomes null, which the loading rule above treats as no
    // list yet.
    const { albumAvatarsEnabled, albums = null, allAlbums = null } = payload.albums;
    return { ...state, albumAvatarsEnabled, albums, allAlbums };
  }),
  on(NOTIFICATIONS.LISTED, (state, { payload }) => {
    // An unread request for access that names its album yields a pair of id and true, and any
    // other entry yields nothing. Two requests for one album end up as one mark, because they
    // share the key.
    const marks = payload.flatMap((entry) => {
      const { eventType, fileGroupId } = entry.payload?.additionalData ?? {};
      return !entry.read && eventType === 'PRIVATE_SHARE_AUTHORIZATION_REQUEST' && fileGroupId
        ? [[fileGroupId, true]]
        : [];
    });
    if (marks.length === 0) return state;
    // New marks join those already held. A listing that no longer mentions an album does not clear
    // its mark; withoutMark does.
    return { ...state, albumsBreadcrumbs: { ...state.albumsBreadcrumbs, ...Object.fromEntries(marks) } };
  }),
];

const withoutMark = ({ albumsBreadcrumbs, ...state }: AlbumsState, id: string): AlbumsState => {
  const { [id]: _seen, ...others } = albumsBreadcrumbs;
  return { ...state, albumsBreadcrumbs: others };
};

/**
 * OPEN_ALBUM takes the mark away even when the album is already open and opened changes nothing.
 * When data starts to load, isRefresh chooses which of the two loading flags is set, while
 * doNotRefresh leaves both alone and resets the number of access requests. A cancelled request is
 * handled like a failed one.
 */
const record: Rules = [
  on(ALBUMS.OPEN_ALBUM, (state, { payload: id = '' }) => withoutMark(opened(state, id), id)),
  // Others may wait for the same album. The notifications are listed anew, and mark it again.
  on(succeeded({ activity: ACCESS_ANSWERS }), (state, { meta }) => withoutMark(state, String(meta.fileGroupId))),
  on(ALBUMS.CLEAR_SELECTED_ALBUM_DATA, (state) => ({ ...state, ...CLOSED })),
  on(ALBUMS.TOGGLE_AVATARS, (state) => ({ ...state, albumAvatarsEnabled: !state.albumAvatarsEnabled })),
  on(phase(ALBUMS.GET_ALBUM_DATA_STARTED), (state, { meta: { id, isRefresh, doNotRefresh } }) =>
    ifOpen(state, id, {
      albumsDataLoadingErrored: false,
      ...(doNotRefresh
        ? { albumAccessRequests: 0 }
        : { albumDataRefreshing: !!isRefresh, albumsDataLoading: !isRefresh }),
    }),
  ),
  on(phase([ALBUMS.GET_ALBUM_DATA_ERRORED, ALBUMS.GET_ALBUM_DATA_CANCELLED]), (state, { meta }) =>
    ifOpen(state, meta.id, { albumDataRefreshing: false, albumsDataLoading: false, albumsDataLoadingErrored: true }),
  ),
  on(
    carrying<FileGroupRecord, Meta | undefined>(ALBUMS.GET_ALBUM_DATA_SUCCEEDED),
    (state, { payload, meta }, before) => {
      // The feed asks for whatever was shared with the person, which may be a post.
      if (!payload?.id || isPost(payload)) return state;
      // An album that has just been made comes without a request, and takes the place of its draft.
      const isNew = !meta && state.creatingAnAlbumMode;
      // A new album has to be opened before the merge. Only then does ifOpen below find its id
      // selected and fill in the name and cover. For an album that is not open, the merged record
      // is all that changes.
      const merged = mergeRecord(isNew ? opened(state, payload.id) : state, payload, getUserId(before));
      return ifOpen(merged, payload.id, {
        albumDataRefreshing: false,
        albumsDataLoading: false,
        albumsDataLoadingErrored: false,
        selectedAlbumName: payload.name ?? '',
        selectedAlbumPreviewFile: payload.previewFile ?? initial.selectedAlbumPreviewFile,
        selectedAlbumPreviewID: payload.previewFile?.id ?? '',
      });
    },
  ),
];

/**
 * Success has no rule in this group, since the edit already shows from its start.
 */
const EDIT = requestTypes(ALBUMS.EDIT_ALBUM);

/**
 * The name and the cover are each optional, as an edit may concern just one of them.
 */
interface Edit extends RequestMeta {
  readonly id: string;
  readonly name?: string;
  readonly previewFileID?: string;
  /** As it was before. */
  readonly held?: Pick<FileGroupRecord, 'name' | 'previewFile'>;
}

/** A new name or cover shows at once, and is taken back when the box refuses it. */
const editing: Rules = [
  on(carrying<undefined, Edit>(EDIT.started), (state, { meta: { id, name, previewFileID } }) => {
    // The cover is looked up among the files held in the album's record. If it is not there, the
    // old cover stays for now.
    const previewFile = state.allAlbums?.[id]?.files?.find((file) => file.id === previewFileID);
    return withLook(state, id, { ...(name && { name }), ...(previewFile && { previewFile }) });
  }),
  on(carrying<undefined, Edit>(EDIT.errored), (state, { meta: { id, name, previewFileID, held } }) => {
    // Without the former values there is nothing to go back to.
    if (!held) return state;
    // Only what this edit set is taken back. A refused renaming restores held.name and leaves the
    // cover alone, which another edit may have changed meanwhile.
    return withLook(state, id, {
      ...(name && { name: held.name }),
      ...(previewFileID && { previewFile: held.previewFile }),
    });
  }),
];

/**
 * Ends the three loading flags that the start of reading files sets, whether the files arrive or
 * not.
 */
const NOT_LOADING = { albumRefreshing: false, albumsFilesLoading: false, showSpinner: false };
const MORE_FILES = requestTypes(ALBUMS.GET_MORE_ALBUM_FILES);

type FilesPage = { readonly files?: readonly FileRecord[]; readonly pageToken?: PageToken };

/**
 * The files are kept twice: in the album's record and, for the open album, in selectedAlbumFiles.
 * Writing both here keeps them in step.
 */
const withFiles = (state: AlbumsState, id: string, files: readonly FileRecord[]) =>
  ifOpen(withFields(state, id, { files }), id, { selectedAlbumFiles: files });

/**
 * Gives undefined when the album is not the open one, which differs from an open album whose items
 * are empty.
 */
export const getOpenFiles = ({ selectedAlbumId, ...state }: AlbumsState, id?: string) =>
  id === selectedAlbumId ? { items: state.selectedAlbumFiles, pageToken: state.selectedAlbumPageToken } : undefined;

/**
 * Serves both the first page and further ones. What is left of the meta after taking out the id is
 * the ask, which tells joined how the page relates to the files held.
 */
function withFilesPage(state: AlbumsState, { files = [], pageToken = '' }: FilesPage, { id, ...ask }: Meta & Ask) {
  const held = getOpenFiles(state, id);
  // Of an album that was left meanwhile, a further page alone would pass for all of it.
  if (!id || (!held && ask.pageToken)) return state;
  const leaving = new Set(state.leavingFiles);
  // Files that are being taken out of the album are dropped from the page before it is joined, as
  // the box may still list them.
  const items = leaving.size > 0 ? files.filter((file) => !leaving.has(getObjectKey(id, file.id) ?? '')) : files;
  const after = joined(held, { items, pageToken }, ask);
  // The record gets its files whichever album this is. The flags and the page token belong to the
  // page and change only for the open album.
  return ifOpen(withFiles(state, id, after.items), id, {
    ...NOT_LOADING,
    albumFilesErrored: false,
    moreFilesErrored: false,
    selectedAlbumPageToken: after.pageToken,
  });
}

function withoutFiles(state: AlbumsState, albumId: string, fileIds: readonly string[]) {
  // The shown files count only once some are there. Until then the open album is treated like any
  // other, and the files come from its record.
  const isLoaded = albumId === state.selectedAlbumId && state.selectedAlbumFiles.length > 0;
  const held = isLoaded ? state.selectedAlbumFiles : state.allAlbums?.[albumId]?.files;
  const gone = new Set(fileIds);
  const files = held?.filter(({ id }) => !gone.has(id));
  // Equal length means that nothing was removed, and the same state goes back. With files 1, 2 and
  // 3 held, removing 2 and 9 leaves 1 and 3, which is written; removing only 9 leaves all three,
  // and nothing is. This matters when a deletion is run over all the albums held.
  return files && files.length !== held?.length ? withFiles(state, albumId, files) : state;
}

/**
 * The album is part of the key, so a file that is leaving one album still shows in another.
 */
const keysOf = (albumId: string, fileIds: readonly string[]) => fileIds.map((id) => getObjectKey(albumId, id) ?? '');

/** Until the box has answered, no page that it sends brings them back. */
function withLeaving(state: AlbumsState, albumId: string, fileIds: readonly string[]): AlbumsState {
  // Keys are added to those already there, because several removals may be under way at once.
  const leavingFiles = [...state.leavingFiles, ...keysOf(albumId, fileIds)];
  return { ...withoutFiles(state, albumId, fileIds), leavingFiles };
}

function withoutLeaving(state: AlbumsState, albumId: string, fileIds: readonly string[]): AlbumsState {
  // Only the keys of this removal are released. The files are not put back here; those that the
  // album still has return with a later page.
  const settled = new Set(keysOf(albumId, fileIds));
  return { ...state, leavingFiles: state.leavingFiles.filter((key) => !settled.has(key)) };
}

/**
 * Taking files out acts on the open album, but the end of that request reads the album's id from
 * the meta, because another album may be open by then. An answer with files but no meta is
 * ignored, since it could not be tied to an album. A file that is deleted altogether is removed
 * from each album's record in turn.
 */
const files: Rules = [
  on(phase(ALBUMS.GET_ALBUM_FILES_STARTED), (state, { meta: { id, isRefreshing, showSpinner } }) =>
    ifOpen(state, id, {
      albumRefreshing: !!isRefreshing,
      albumsFilesLoading: !isRefreshing,
      showSpinner: !!showSpinner,
      albumFilesErrored: false,
    }),
  ),
  on(phase([ALBUMS.GET_ALBUM_FILES_ERRORED, ALBUMS.GET_ALBUM_FILES_CANCELLED]), (state, { meta }) =>
    ifOpen(state, meta.id, { ...NOT_LOADING, albumCreationStarted: false, albumFilesErrored: true }),
  ),
  on(
    carrying<FilesPage, Meta & Ask>([ALBUMS.GET_ALBUM_FILES_SUCCEEDED, MORE_FILES.succeeded], ({ meta }) => !!meta),
    (state, { payload, meta }) => withFilesPage(state, payload, meta),
  ),
  on(phase(MORE_FILES.started), (state, { meta }) => ifOpen(state, meta.id, { moreFilesErrored: false })),
  on(phase(MORE_FILES.errored), (state, { meta }) => ifOpen(state, meta.id, { moreFilesErrored: true })),
  on(ALBUMS.DELETE_FILES_FROM_ALBUM, (state, { payload = [] }) => withLeaving(state, state.selectedAlbumId, payload)),
  on(ended({ activity: ALBUMS.DELETE_FILES_FROM_ALBUM }), (state, { meta: { selectedAlbumId, fileIds = [] } }) =>
    withoutLeaving(state, String(selectedAlbumId), fileIds as string[]),
  ),
  on(FILES.DELETE_SUCCEEDED, (state, { meta }) =>
    Object.keys(state.allAlbums ?? {}).reduce((next, albumId) => withoutFiles(next, albumId, meta.ids), state),
  ),
  on(CHANGES.FILES_UPDATED, (state, { payload }) => {
    const { ofFiles, ofGroup, ofGroups } = withNewPictures(payload);
    // The same pictures may be held in three places: the list, the open album's record and the
    // files shown. All three are updated, or the page and the list would differ. A list that is
    // still null stays null.
    const { albums, allAlbums, selectedAlbumFiles } = state;
    // The others are read again when they are opened.
    const open = allAlbums?.[state.selectedAlbumId];
    return changed(state, {
      albums: albums && ofGroups(albums),
      allAlbums: open ? changed(allAlbums, { [open.id]: ofGroup(open) }) : allAlbums,
      selectedAlbumFiles: ofFiles(selectedAlbumFiles),
    });
  }),
];

/**
 * Turning the mode on clears an earlier error, while turning it off keeps it. The end of adding
 * files resets the flag only if it names the album in addingFilesTo, so an earlier request cannot
 * end the state of a later one.
 */
const composing: Rules = [
  on(ALBUMS.CREATING_ALBUM_MODE, (state, { payload: isOn }) => ({
    ...state,
    creatingAnAlbumMode: isOn,
    albumCreationErrored: state.albumCreationErrored && !isOn,
  })),
  on(ALBUMS.ALBUM_CREATION_STARTED, (state, { payload }) => ({ ...state, albumCreationStarted: payload })),
  on(ALBUMS.ALBUM_CREATION_ERROR, (state) => ({ ...state, albumCreationErrored: true })),
  on(ALBUMS.SAVE_SELECTED_FILES, (state, { payload }) => ({ ...state, filesToAdd: payload })),
  on(ALBUMS.SEEN_ALBUM_FTUE_MODAL, (state) => ({ ...state, seenFtueModal: true })),
  on(started({ activity: ALBUMS.ADD_FILES_TO_ALBUM }), (state, { meta }) => ({
    ...state,
    addFilesStarted: true,
    addingFilesTo: String(meta.albumId),
  })),
  on(ended({ activity: ALBUMS.ADD_FILES_TO_ALBUM }), (state, { meta }) =>
    state.addingFilesTo === String(meta.albumId) ? { ...state, addFilesStarted: false, addingFilesTo: '' } : state,
  ),
];

type Permissions = { readonly fileGroupPerms?: readonly PermissionRecord[] };

function withPermissions(state: AlbumsState, permissions: readonly PermissionRecord[] = []): AlbumsState {
  // The album is read from the first permission, so all of them must belong to the same one. An
  // empty list names no album and changes nothing.
  const id = permissions[0]?.fileGroupID;
  return id ? { ...state, albumsShares: { ...state.albumsShares, [id]: permissions } } : state;
}

/** An entry without its permission tells that this was taken away, and need not say from which album. */
function withChangedPermission(state: AlbumsState, entry: ChangeRecord): AlbumsState {
  const { albumsShares } = state;
  // A removed permission is known by fileGroupPermID alone. For a fresh one, its own id serves
  // when the entry gives none.
  const { fileGroupPerm: fresh, fileGroupPermID: id = fresh?.id } = entry;
  // A function, so that the search through all albums runs only when neither the permission nor
  // the entry names the album.
  const holder = () => Object.keys(albumsShares).find((album) => albumsShares[album]?.some((held) => held.id === id));
  const albumId = fresh?.fileGroupID ?? entry.fileGroupID ?? holder();
  // The removal of a permission that is held nowhere ends here.
  if (!albumId) return state;
  // Taking out the same id first lets a fresh permission replace its older form. With 1 and 2
  // held, a fresh 2 gives 1 and the new 2; a removal of 2 gives just 1.
  const others = albumsShares[albumId]?.filter((held) => held.id !== id) ?? [];
  return { ...state, albumsShares: { ...albumsShares, [albumId]: fresh ? [...others, fresh] : others } };
}

const SHARES = MEDIA.GET_MEDIA_ALBUMS_SHARES;
/** Who has access is looked up for the album's page, and also before its links are removed. */
const SEARCH = { activity: ALBUMS.GET_ALBUM_SHARE_IDS };
/**
 * The path tells the page's own lookup from the other. SEARCH names no path, so its rule receives
 * both and compares meta.path.
 */
const PAGE_SEARCH = { ...SEARCH, path: 'getAlbumShared' };
const USERS = { activity: ALBUMS.GET_ALBUM_SHARE_USERS };

/**
 * While the page's lookup runs, albumSharedWithUsers is null. A failure of either lookup sets an
 * empty array, so that it does not stay null.
 */
const sharing: Rules = [
  on(succeeded<readonly (Permissions | undefined)[]>({ activity: SHARES, path: 'mediaAlbums' }), (state, { payload }) =>
    payload.reduce((next, reply) => withPermissions(next, reply?.fileGroupPerms), state),
  ),
  on(succeeded<readonly ChangeRecord[]>({ activity: SHARES, path: 'mediaAlbumsDelta' }), (state, { payload }) =>
    payload.reduce(withChangedPermission, state),
  ),
  on(ALBUMS.GET_ALBUM_SHARE_IDS, (state) => ({ ...state, albumSharedWithUsers: null })),
  on(started(PAGE_SEARCH), (state, { meta }) => ifOpen(state, meta.fileGroupID, { albumSharedWithUsers: null })),
  on(succeeded<Permissions>(SEARCH), (state, { payload: { fileGroupPerms: found = [] }, meta }) => {
    // One link is enough. Permissions of people alone do not make albumShared true.
    const albumShared = found.some(isLink);
    // The links that were found are about to go, and stay until they have.
    if (albumShared && meta.path !== PAGE_SEARCH.path) return state;
    // When nothing was found, nobody has access and the users are settled at once. Otherwise they
    // are left to the answer of USERS.
    return ifOpen(withPermissions(state, found), meta.fileGroupID, {
      albumShared,
      ...(found.length === 0 && { albumSharedWithUsers: [] }),
    });
  }),
  on(succeeded<readonly UserRecord[] | undefined>(USERS), (state, { payload, meta }) =>
    ifOpen(state, meta.fileGroupID, { albumSharedWithUsers: payload ?? [] }),
  ),
  ...[PAGE_SEARCH, USERS].map((lookup) =>
    on(failed(lookup), (state: AlbumsState, { meta }) => ifOpen(state, meta.fileGroupID, { albumSharedWithUsers: [] })),
  ),
  on(
    succeeded<{ invitations?: readonly unknown[] } | undefined>({ activity: ALBUMS.GET_ALBUM_ACCESS_REQUESTS }),
    (state, { payload, meta }) =>
      payload?.invitations
        ? ifOpen(state, meta.fileGroupID, { albumAccessRequests: payload.invitations.length })
        : state,
  ),
  on(succeeded({ activity: ALBUMS.GET_ALBUM_SHARE_LINK }), (state, { meta }) =>
    ifOpen(state, meta.fileGroupID, { albumShared: true }),
  ),
  on(succeeded({ activity: ALBUMS.REMOVE_ALBUM_SHARE_LINKS }), (state, { meta: { fileGroupID } }) => {
    // Permissions of people are kept. They may still have access afterwards, though albumShared
    // becomes false, because that flag speaks of links only.
    const others = state.albumsShares[String(fileGroupID)]?.filter((permission) => !isLink(permission));
    return ifOpen(withPermissions(state, others), fileGroupID, { albumShared: false });
  }),
  on(ALBUM_SHARE.ADD_USERS_STARTED, (state, { payload }) => ({ ...state, albumShareStarted: !!payload })),
];

/**
 * The groups all work on one state. A field that more than one of them writes, such as
 * albumAccessRequests in record and sharing, has to keep the same meaning in each.
 */
export const albums = reducer(
  initial,
  ...list,
  ...record,
  ...editing,
  ...files,
  ...composing,
  ...sharing,
  ...talkRules,
);
