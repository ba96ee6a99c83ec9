import { isIOS } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { type TextKey, t } from '@/i18n/t';
import { getColorScheme } from '@/platform/appearance';
import { systemSheet } from '@/platform/prompts';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { getCurrentScene } from '@/store/scenes';
import { getAutoDarkMode, getThemeColor } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { colors } from '../theme/colors';
import { drawnSheet } from './drawn';
import { MENUS, type SheetEntry } from './menus';

type BuiltInKind = keyof typeof MENUS;

/** The sheets whose entries a screen brings along. */
type ScreenKind =
  | 'albumShare'
  | 'albumView'
  | 'chromeCast'
  | 'copyFromUSB'
  | 'copyToUSB'
  | 'createPrivateShare'
  | 'documentView'
  | 'familyTab'
  | 'fileExplorer'
  | 'fileSlider'
  | 'helpFeedback'
  | 'importFrom'
  | 'importTo'
  | 'interactionsComment'
  | 'interactionsCommentDelete'
  | 'mediaPage'
  | 'mediaSelectAllPhotosVideos'
  | 'mediaSelectCreator'
  | 'mediaSelectCreatorSingleUser'
  | 'retryOrDismissImport'
  | 'selectEmailOverflowSheet'
  | 'selectMode'
  | 'shareTab'
  | 'stopImporting';

type SheetKind = BuiltInKind | ScreenKind;

const TITLES: { readonly [Kind in SheetKind]?: () => string } = {
  multiSort: () => t('sort-by'),
  mediaSelectCreator: () => t('media-select-creator-title', { productName: DEFAULT_DEVICE_NAME }),
  mediaSelectCreatorSingleUser: () => t(`media-viewing-shared-content.${PROJECT_TYPE}`),
  interactionsCommentDelete: () => t('delete-comment-title'),
};

const DESTRUCTIVE: readonly TextKey[] = [
  'delete',
  'delete-album',
  'delete-comment',
  'family-tab.remove-memory',
  'remove-photo',
  'private-share-delete-btn',
  'remove-from-my-account',
];

function tintOf(state: RootState) {
  if (!getAutoDarkMode(state)) return colors.actionSheetBlue;
  return getColorScheme() === 'dark' ? colors.white : colors[getThemeColor(state)];
}

const sheet = systemSheet ?? drawnSheet;
let isOpen = false;

export const overflowVisible = () => isOpen;

export const clearOverflowVisibilityOnDismiss = () => {
  isOpen = false;
};

/** Closes the open sheet without a choice, as when what it was about has gone. */
export function dismissOverflowSheet() {
  if (isOpen) sheet.dismiss();
  clearOverflowVisibilityOnDismiss();
}

async function perform({ action }: SheetEntry) {
  try {
    await action();
  } catch (caught) {
    store.dispatch(error.onCatch(caught));
  }
}

/**
 * The one way to open a menu: a built-in one by its kind, any other with its entries. The cancel option of iOS is added
 * here. While a sheet is open, or the app is locked, a call does nothing.
 */
export function showOverflowSheet(kind: BuiltInKind): void;
export function showOverflowSheet(kind: ScreenKind, entries: readonly SheetEntry[]): void;
export function showOverflowSheet(kind: SheetKind, given?: readonly SheetEntry[]): void {
  if (isOpen || getCurrentScene() === sceneKeys.passcodeVerify) return;
  const state = store.getState();
  const all: readonly SheetEntry[] = given ?? MENUS[kind as BuiltInKind](state);
  const entries = all.filter((entry) => !('condition' in entry) || entry.condition);
  const texts = entries.map(({ text }) => text);
  const destructive = DESTRUCTIVE.map((key) => t(key));
  const request = {
    options: isIOS ? [...texts, t('cancel')] : texts,
    cancelButtonIndex: entries.length,
    destructiveButtonIndex: texts.findIndex((text) => destructive.includes(text)),
    tintColor: tintOf(state),
    title: TITLES[kind]?.(),
  };

  isOpen = true;
  sheet.show(request, (index) => {
    // First, because the chosen entry may open the next sheet.
    isOpen = false;
    const chosen = index === undefined ? undefined : entries[index];
    if (chosen) perform(chosen);
  });
}
