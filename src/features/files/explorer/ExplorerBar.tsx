import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { useNextName } from '@/components/dialogs/layers';
import { NavigationBar } from '@/components/page/NavigationBar';
import { overflowVisible } from '@/components/prompts/showOverflowSheet';
import { isAndroid } from '@/config/checks';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { cancelSearch } from '@/navigation/back/search';
import { pop } from '@/navigation/nav';
import { RouteContext } from '@/navigation/screens';
import { SelectionBar, UpButton } from '@/navigation/tabs/NavigationBarTabBar';
import { countTitle, getHasExplorerDialog } from '@/navigation/tabs/selectors';
import { RoomOfBars } from '@/navigation/tabs/TabBar';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { files } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { isExplorerScene } from './scene';

/** A folder among the results of a search has been opened. */
const getIsFromSearch = (state: RootState) =>
  !IS_ULO && !!select.getSearchFromPage(state) && !!select.getSearchString(state);

/** In the first tab the bar over all tabs serves, except during a search. */
const getNeedsBarInTab = (state: RootState) =>
  select.getSearchActiveState(state) || (getIsFromSearch(state) && !!select.getSelectedFolderName(state));

function getNavTitle(state: RootState) {
  const deviceName = select.getSelectedDeviceName(state);
  if (select.getSelectModeVisible(state)) return countTitle(select.getNumberOfSelectedFiles(state));
  if (select.getSearchActiveState(state)) return IS_PVO ? `${t('search-in-title')} ${deviceName}` : t('search-title');
  return select.getIsRoot(state) ? deviceName || t('files-page-title') : select.getTitle(state);
}

const close = leading(() => isExplorerScene() && pop());

function openSearch() {
  if (isAndroid && overflowVisible()) return;
  if (select.getCreateFolderSelected(store.getState())) store.dispatch(ui.onCreateFolderCancelled());
  store.dispatch(files.onSearchShowed());
}

export function ExplorerBar() {
  const route = useContext(RouteContext);
  const isInTab = route.routeName === 'activity';
  const hasDialog = useSelector(getHasExplorerDialog);
  const needsBarInTab = useSelector(getNeedsBarInTab);
  const title = useSelector(getNavTitle);
  const isRoot = useSelector(select.getIsRoot);
  const isSearch = useSelector(select.getSearchActiveState);
  const isFromSearch = useSelector(getIsFromSearch);
  const isSelectMode = useSelector(select.getSelectModeVisible);
  const isElsewhere = isInTab && !needsBarInTab;
  useNextName(isElsewhere || isSelectMode ? undefined : title);
  if (isElsewhere) return hasDialog && <RoomOfBars tab={route} />;

  if (isSelectMode) return <SelectionBar title={title} />;
  if (isSearch) {
    const back = <IconButton name="back" accessibilityLabel={t('search-button-cancel')} onPress={cancelSearch} />;
    return <NavigationBar noBorder title={title} titleStyles={styles.search} left={back} />;
  }
  return (
    <NavigationBar
      noBorder
      title={title}
      ellipsizeMode="middle"
      defaultLeft={isRoot}
      closeButton
      leftOnPress={close}
      left={!isRoot && <UpButton />}
      right={
        !isFromSearch && (
          <IconButton
            name="search"
            accessibilityLabel={t('search-button')}
            testID="search-button"
            onPress={openSearch}
          />
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  // In pvo it names the box, and may take two lines.
  search: IS_PVO ? { fontSize: 18, lineHeight: 24 } : { fontSize: 24, lineHeight: 32 },
});
