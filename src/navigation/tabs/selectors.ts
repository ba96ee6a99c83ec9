// What the two bars over the tabs show. They are asked with the tab in front, which the router knows and the store does not.
import { FS_ROOT } from '@/config/constants';
import { IS_CRH, IS_OFFLINE_ENABLED, IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { getHasConnectNews, getHasSettingsNews, hasBreadcrumb } from '../drawer/selectors';
import { titleOf } from '../router/sceneTable';
import type { RouteName } from '../scenes';

export const isExplorer = (tab: RouteName) => !IS_ULO && tab === 'activity';

/** Without a way to the box, a notice stands in place of the comments, and the bars stay. */
export const getShowsFamilyComments = (state: RootState) =>
  !!select.getInteractionsViewVisibilityFamilyTab(state) &&
  !select.getFamilyTabErrored(state) &&
  (select.getIsCutOff(state) ? IS_OFFLINE_ENABLED : !!select.getDeviceCloudConnectedStatus(state));

const getIsSearching = (state: RootState) =>
  !!select.getSearchActiveState(state) || !!(select.getSearchFromPage(state) && select.getSearchString(state));

/** A dialog of the explorer lies over its whole tab. */
export const getHasExplorerDialog = (state: RootState) =>
  !!(select.getDeleteModalVisible(state) || select.getCreateFolderSelected(state) || select.getPrepareToExport(state));

/** Something has taken over the whole screen. */
export const getIsNavigationBarHidden = (state: RootState, tab: RouteName): boolean =>
  !!select.getIsMediaSelectMode(state) ||
  !!select.getSelectAlbumMode(state) ||
  getShowsFamilyComments(state) ||
  (isExplorer(tab) && (getIsSearching(state) || getHasExplorerDialog(state)));

export const getIsTabBarHidden = (state: RootState, tab: RouteName): boolean =>
  getIsNavigationBarHidden(state, tab) || (isExplorer(tab) && !!select.getSelectModeVisible(state));

/** The explorer in the first tab has a folder to go up to. Before its first listing it has no path at all. */
export function getIsBelowTop(state: RootState): boolean {
  const history = select.getFilesHistory(state);
  return !IS_ULO && (history.size > 1 || (IS_PVO && history.size === 1 && history.first() !== FS_ROOT));
}

export function countTitle(numberOfSelectedFiles: number) {
  if (numberOfSelectedFiles === 0) return t('select-mode-title');
  if (numberOfSelectedFiles === 1) return t('select-mode-title-item-selected');
  return t('select-mode-title-items-selected', { numberOfSelectedFiles });
}

export function getTabTitle(state: RootState, tab: RouteName): string {
  if (!isExplorer(tab)) return titleOf(tab);
  if (select.getSelectModeVisible(state)) return countTitle(select.getNumberOfSelectedFiles(state));
  const isBelowTop = getIsBelowTop(state);
  if (IS_CRH && !isBelowTop) return titleOf(tab);
  const fileSystem = isBelowTop && select.getIsRoot(state) ? select.getSelectedFileSystem(state) : undefined;
  return fileSystem?.name ?? select.getTitle(state)?.trim() ?? '';
}

/** An owner who is still alone with an empty feed has no family to look at. */
export const getHasFamily = (state: RootState): boolean =>
  !!select.getFamilyPostsSelector(state)?.length ||
  select.getIsFTFPassed(state) ||
  (select.getFamilyTabDeviceUsersCount(state) ?? 0) > 1 ||
  select.getFamilyTabInvitesCount(state) > 0 ||
  !select.getDeviceOwnerAccess(state);

/** Something in the side menu waits to be seen. */
export const getHasMenuNews = (state: RootState): boolean =>
  (hasBreadcrumb(state, 'USB') && !!select.getUsbDevice(state)) ||
  hasBreadcrumb(state, 'users') ||
  getHasSettingsNews(state) ||
  getHasConnectNews(state) ||
  select.getBreadcrumbsDrawerIsEnabled(state) ||
  (!!select.getDdBrdcrmb(state) && !select.getDdBrdcrmbStatus(state));

export const getTabBarState = structured({
  hasActivityNews: (state) => hasBreadcrumb(state, 'activity'),
  hasAlbumNews: (state) => Object.keys(select.getFileGroupBreadcrumbs(state)).length > 0,
  isCreatingAnAlbum: select.getCreatingAnAlbumMode,
});

/** False while a tab may show, in place of its list, why there is none. */
export const getHasList = (state: RootState, tab: string) =>
  !select.getConnectionTrouble(state) && !(tab === 'mediaView' && select.getMediaErrored(state));
