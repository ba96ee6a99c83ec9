// The two questions of an import: where the photos come from, and what is to become of them.
import { call, select } from 'typed-redux-saga';
import { cancelEntry, pickPhotosToUpload, type SheetEntry } from '@/components/prompts/menus';
import { showAlert } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { FAMILY_SHARE_SOURCE, FILE_PERMISSION, MEDIA_TYPES } from '@/config/constants';
import { IS_IMPORT_DISABLED, IS_PVO, IS_ULO } from '@/config/flags';
import { PRODUCT_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { isExplorerScene } from '@/features/files/explorer/scene';
import { setSelectMode } from '@/features/files/selectMode';
import { t } from '@/i18n/t';
import { getCurrentScene, jump, navToScene, pop } from '@/navigation/nav';
import { store } from '@/store/access';
import { type ActionOf, actions } from '@/store/actions';
import { getCurrentSceneWithDrawerOpened } from '@/store/scenes';
import { areAlbumsAvailable, getFileSystems, getIsOnline, getRootFolderId } from '@/store/selectors';
import type { LibraryItem } from '@/store/state/content/uploads';
import { IMPORT } from '@/store/types/content/uploads';
import { every } from '@/store/workflows/watch';
import { getUploadTarget } from './selectors';

const { albums, familyTab, imagePicker, importItems, media } = actions;
const { dispatch } = store;

type SourceRequest = ActionOf<typeof IMPORT.CHOOSE_SOURCE_OVERFLOW_SHEET_SHOW>;
type TargetRequest = ActionOf<typeof IMPORT.CHOOSE_IMPORT_TO_OVERFLOW_SHEET_SHOW>;

const showAlertOffline = () =>
  showAlert({ title: t('offline-toast-header'), message: t('offline-alert-universal'), noCancelButton: true });

/**
 * Reads the state at the press, not when the sheet is built. An entry pressed after the network
 * has gone shows the alert, and its action does not run.
 */
const checkIsOnlineAndRun = (action: () => unknown) => () =>
  getIsOnline(store.getState()) ? action() : showAlertOffline();

/** The network may go while the sheet is open. */
const showSheet = (kind: 'importFrom' | 'importTo', entries: readonly SheetEntry[]) =>
  showOverflowSheet(kind, [
    ...entries.map((entry) => ({ ...entry, action: checkIsOnlineAndRun(entry.action) })),
    cancelEntry(),
  ]);

/**
 * The current scene is read before the navigation, which would change it, and goes along as a
 * parameter. The mode for a new album is set only when the request asks for one.
 */
function importFromDevice(isForNewAlbum?: boolean) {
  const scene = getCurrentSceneWithDrawerOpened(false, true);
  dispatch(media.onSelectType(MEDIA_TYPES.ALL));
  setSelectMode('photos', true);
  navToScene(sceneKeys.mediaViewSelect, { scene });
  if (isForNewAlbum) dispatch(albums.onCreatingAlbumMode(true));
}

function showSelectModeActionSheet(purpose: SourceRequest['payload']) {
  const state = store.getState();
  // True as soon as one field of the request is set: { isImportAndCreateAlbum: true } has a
  // purpose, while {} or a request with only false fields has none.
  const hasPurpose = Object.values(purpose).some(Boolean);
  // Outside IS_PVO this is always true. With it, one file system with more than READ_1 is enough,
  // and a list that is empty or not loaded yet counts as no right to write.
  const mayWrite = !IS_PVO || !!getFileSystems(state)?.some(({ permValue }) => permValue !== FILE_PERMISSION.READ_1);
  showSheet('importFrom', [
    {
      text: t('import.from-device', { deviceType: PRODUCT_NAME }),
      condition: (IS_ULO || !!areAlbumsAvailable(state)) && getCurrentScene() !== sceneKeys.sharedAlbumPage,
      action: () => importFromDevice(purpose.isImportAndCreateAlbum),
    },
    {
      text: t('import.from-mobile-device'),
      condition: mayWrite && !(IS_IMPORT_DISABLED && hasPurpose),
      action: pickPhotosToUpload,
    },
  ]);
}

/** The albums tab then lets the person pick an album, and goes back to `from` if they do not. */
function chooseAlbumFor(items: readonly (string | LibraryItem)[], from: 'imagePicker' | 'mediaViewSelect') {
  // The picker or the selection has to leave the stack first, so that the albums tab does not open
  // on top of it.
  pop();
  navToScene(sceneKeys.albumsTab);
  dispatch(media.onMediaRefreshAlbums());
  // The items wait in the store while the person looks for an album, since the entry that was
  // pressed is gone by then.
  dispatch(albums.onSaveSelectedFiles(items));
  // Only the selection of box photos has turned this mode on, so coming from the phone's picker
  // there is nothing to end.
  if (from === 'mediaViewSelect') setSelectMode('photos', false);
  dispatch(media.onOpenAlbumsFromSelectMode(from));
}

function entriesForPhoneItems(items: readonly LibraryItem[], hasAlbums: boolean): SheetEntry[] {
  /** The picker takes no second press while it slides away. */
  const once = (action: () => void) => () => {
    // Set before the action, so that the button is already off when the action closes the picker.
    dispatch(imagePicker.onAddButtonDisabled(true));
    action();
  };
  const post = {
    text: t('import.post-to-kinfold'),
    condition: !IS_IMPORT_DISABLED,
    action: once(() => {
      dispatch(importItems.onImportAndCreatePost({ items }));
      pop();
    }),
  };
  const addToAlbum = {
    text: t('album-add-to-existing'),
    condition: hasAlbums && !IS_IMPORT_DISABLED,
    action: once(() => chooseAlbumFor(items, 'imagePicker')),
  };
  const importOnly = {
    text: t('import.import-only'),
    action: once(() => {
      // Read before the pop, while the state still tells from where the picker was opened. The
      // scene is asked for only after it, when the picker no longer covers the screen below.
      const target = getUploadTarget(store.getState());
      pop();
      // The side menu opens over any tab, and the folder that was last open in the files may be one that others see.
      const isAnywhere = !isExplorerScene();
      // With folder 'a' open in the explorer the upload goes to 'a'. From any other scene it goes
      // to the root folder, even if 'a' was the last one open.
      const selectedFolder = isAnywhere ? getRootFolderId(store.getState()) : target.selectedFolder;
      // selectedFolder has to follow the spread, or the folder in target would win. deviceId and
      // isShared stay as target has them.
      const upload = { ...target, selectedFolder, items, isCamera: false };
      dispatch(imagePicker.onLibraryItemsSelected(upload, { isAnywhere }));
    }),
  };
  // The order here is the order on the sheet. Without IS_ULO there is no post entry, and the plain
  // import comes first.
  return IS_ULO ? [post, addToAlbum, importOnly] : [importOnly, addToAlbum];
}

/**
 * These files are on the box already, so their ids are enough and nothing is uploaded. That is
 * also why there is no entry for a plain import.
 */
const entriesForDeviceFiles = (ids: readonly string[], hasAlbums: boolean): SheetEntry[] => [
  {
    text: t('import.post-to-kinfold'),
    condition: IS_ULO,
    action() {
      dispatch(familyTab.onPostToFamily(FAMILY_SHARE_SOURCE.FAB, ids));
      setSelectMode('photos', false);
      dispatch(familyTab.onAddMemoryOpened(false));
      jump(sceneKeys.activity);
    },
  },
  { text: t('album-add-to-existing'), condition: hasAlbums, action: () => chooseAlbumFor(ids, 'mediaViewSelect') },
];

/**
 * A request with isFromCameraRoll has to carry whole library items, because the cast below does
 * not check them. Otherwise strings and items may be mixed: ['7', { id: '8' }] becomes ['7', '8'].
 * Without items the list is empty, and the sheet is shown all the same.
 */
function showImportImagePickerActionSheet({ items = [], isFromCameraRoll }: TargetRequest['payload']) {
  const hasAlbums = !!areAlbumsAvailable(store.getState());
  const ids = items.map((item) => (typeof item === 'string' ? item : item.id));
  showSheet(
    'importTo',
    isFromCameraRoll ? entriesForPhoneItems(items as LibraryItem[], hasAlbums) : entriesForDeviceFiles(ids, hasAlbums),
  );
}

/**
 * Checks the network before the sheet opens, and showSheet checks it again at the press. Offline,
 * the person gets the alert in place of the sheet.
 */
const whenOnline = <Payload>(show: (payload: Payload) => void) =>
  function* ({ payload }: { readonly payload: Payload }) {
    if (yield* select(getIsOnline)) yield* call(show, payload);
    else yield* call(showAlertOffline);
  };

export const watchOnShowChooseImportSource = every(
  IMPORT.CHOOSE_SOURCE_OVERFLOW_SHEET_SHOW,
  whenOnline(showSelectModeActionSheet),
);

export const watchOnShowSourceImportTo = every(
  IMPORT.CHOOSE_IMPORT_TO_OVERFLOW_SHEET_SHOW,
  whenOnline(showImportImagePickerActionSheet),
);
