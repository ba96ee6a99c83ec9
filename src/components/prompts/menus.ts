// The menus that several screens open alike.
import { isIOS } from '@/config/checks';
import { _MULTI_SORT, MEDIA_TYPES, MULTI_SORT_FILE_GROUPS } from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { pickCropped } from '@/platform/crop-picker';
import { NoImageDataError, type PictureSource } from '@/platform/crop-picker/types';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { getCurrentScene } from '@/store/scenes';
import {
  getAlbumsAvailable,
  getCreateFolderSelected,
  getFilesHistory,
  getIsMediaSelectMode,
  getMediaFiles,
  getRemovedItems,
  getSearchActiveState,
  getSelectedMediaType,
  getUser,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import {
  checkMediaLocationPermission,
  offerMorePhotos,
  showPhotosAlert,
  withCameraPermission,
  withPhotoPermission,
} from './permissionSteps';
import { showAlert } from './showAlert';

export interface SheetEntry {
  readonly text: string;
  /** Left out, the entry always shows. */
  readonly condition?: boolean;
  readonly action: () => unknown;
}

/** For sheets that offer it on each phone. On an iPhone every sheet brings its own. */
export const cancelEntry = (): SheetEntry => ({ text: t('cancel'), condition: !isIOS, action() {} });

const { albums, files, imagePicker, media, multiSort, session, settingsActions, ui } = actions;
const { dispatch } = store;

/** Opens the phone's photos for an upload, after asking for what that needs. */
export async function pickPhotosToUpload() {
  // It names the scene. By the end of the phone's questions the lock may lie over that, and the side menu be closed.
  const picking = imagePicker.onStartedPickingImages();
  const person = getUserId(store.getState());
  // A sign-out closes the questions, too.
  const pick = () => getUserId(store.getState()) === person && dispatch(picking);
  await offerMorePhotos().catch(() => {});
  return withPhotoPermission({ onGranted: () => checkMediaLocationPermission().finally(pick) });
}

/** Deleted photos keep their places in the timeline, but no album can be made of them. */
function hasPhotos(state: RootState) {
  const removed = new Set(getRemovedItems(state));
  return !!getMediaFiles(state)?.some(({ id }) => !removed.has(id));
}

function addMenu(state: RootState): SheetEntry[] {
  const scene = getCurrentScene();
  const leaveFolderDialog = () => getCreateFolderSelected(state) && dispatch(ui.onCreateFolderCancelled());
  const entries: SheetEntry[] = [
    {
      text: t('action-upload-photos-videos'),
      action() {
        leaveFolderDialog();
        return pickPhotosToUpload();
      },
    },
    {
      text: t('action-take-photo'),
      action() {
        leaveFolderDialog();
        const taking = imagePicker.onStartedTakingPhoto(getFilesHistory(state).last());
        return withCameraPermission({ onGranted: () => dispatch(taking) });
      },
    },
    {
      text: t('create-folder'),
      condition: scene === 'fileExplorer' || (scene === 'activity' && !IS_ULO) || (scene === 'shareTab' && IS_PVO),
      action: () => dispatch(ui.onCreateFolderSelected()),
    },
    {
      text: t('album-create-new'),
      condition: scene === 'mediaView' && hasPhotos(state) && !!getAlbumsAvailable(state),
      action() {
        if (getSelectedMediaType(state) !== MEDIA_TYPES.ALL) dispatch(media.onSelectType(MEDIA_TYPES.ALL));
        if (!getIsMediaSelectMode(state)) dispatch(media.onSelectMode());
        dispatch(albums.onCreatingAlbumMode(true));
      },
    },
  ];
  return entries.map((entry) => ({
    ...entry,
    action() {
      if (getSearchActiveState(state)) dispatch(files.onSearchToggled());
      return entry.action();
    },
  }));
}

/** In pixels, for the sharpest screens on which anybody sees it. */
const PROFILE_PICTURE_SIDE = 400;

async function changeProfilePicture(source: PictureSource) {
  const picture = await pickCropped(source, PROFILE_PICTURE_SIDE).catch((error) => {
    if (source === 'library' && error instanceof NoImageDataError) {
      dispatch(settingsActions.onChangeProfileImageErrored());
    }
  });
  if (!picture) return;
  const address = `data:${picture.mime};base64,${picture.data}`;
  dispatch(session.onAccountChanged('profile_picture_data', address));
  dispatch(session.onUpdateUserAccount('profile_picture_data', address));
}

const accountMenu = (state: RootState): SheetEntry[] => [
  {
    text: t('take-photo'),
    action: () =>
      withCameraPermission({
        onGranted: () => changeProfilePicture('camera'),
        onRefused: () => dispatch(imagePicker.onCancelled()),
      }),
  },
  {
    text: t('choose-photo'),
    action: () => withPhotoPermission({ onGranted: () => changeProfilePicture('library'), onRefused: showPhotosAlert }),
  },
  {
    text: t('remove-photo'),
    condition: !!getUser(state)?.user_metadata?.profile_picture_data,
    action: () =>
      showAlert({
        title: t('remove-profile-photo'),
        approveLabel: t('remove'),
        action: () => dispatch(session.onDeleteUserAvatar()),
        cancelable: true,
      }),
  },
];

const { FILE_EXPLORER, ORDER_BY_DATE, ORDER_BY_NAME, ORDER_BY_SIZE } = _MULTI_SORT;
const { ALBUM_PAGE, ALBUM_TAB, ORDER_BY_ADDED_DATE, ORDER_BY_CREATION_DATE, ORDER_BY_MODIFICATION_DATE } =
  MULTI_SORT_FILE_GROUPS;

const sortFiles = (key: Parameters<typeof multiSort.onOrderByChanged>[0]) => () =>
  dispatch(multiSort.onOrderByChanged(key, FILE_EXPLORER));
const sortAlbums =
  (...order: Parameters<typeof multiSort.onAlbumsOrderByChanged>) =>
  () =>
    dispatch(multiSort.onAlbumsOrderByChanged(...order));

/** Each is given the state of the moment at which it opens, and goes by that also when an entry is chosen. */
export const MENUS = {
  actionSheet: addMenu,
  accountPage: accountMenu,
  multiSort: () => [
    { text: t('name'), action: sortFiles(ORDER_BY_NAME) },
    { text: t('albums-sorting.date-modified'), action: sortFiles(ORDER_BY_DATE) },
    { text: t('size'), action: sortFiles(ORDER_BY_SIZE) },
  ],
  sortAlbumsTab: () => [
    { text: t('albums-sorting.date-created'), action: sortAlbums(ORDER_BY_CREATION_DATE, ALBUM_TAB) },
    { text: t('albums-sorting.date-modified'), action: sortAlbums(ORDER_BY_MODIFICATION_DATE, ALBUM_TAB) },
  ],
  sortAlbumsPage: () => [
    { text: t('albums-sorting.date-created'), action: sortAlbums(ORDER_BY_CREATION_DATE, ALBUM_PAGE) },
    { text: t('albums-sorting.date-added'), action: sortAlbums(ORDER_BY_ADDED_DATE, ALBUM_PAGE) },
  ],
} satisfies Record<string, (state: RootState) => SheetEntry[]>;
