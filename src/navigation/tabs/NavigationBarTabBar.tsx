import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { useNextName } from '@/components/dialogs/layers';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { files } from '@/store/actions/content/files';
import { backupActions } from '@/store/actions/content/uploads';
import { getBreadcrumbsDrawerIsEnabled, getSelectModeVisible } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { drawerClose, drawerOpen, getCurrentScene, getIsDrawerOpenedFromRouter, jump, navToScene } from '../nav';
import { PathTitle } from '../path/PathTitle';
import { getHistoryPath, getIsShowHistoryPath } from '../path/selectors';
import type { Route } from '../router/route';
import type { RouteName } from '../scenes';
import { FamilyTabHeader } from './FamilyTabHeader';
import {
  getHasFamily,
  getHasMenuNews,
  getIsBelowTop,
  getIsNavigationBarHidden,
  getTabTitle,
  isExplorer,
} from './selectors';

const REOPEN_AFTER = 200;

/** The bar over the tabs: the side menu or the way up, the title of the tab in front, and the search. */
export function NavigationBarTabBar({ tab }: { readonly tab: Route }) {
  const isActivity = tab.routeName === 'activity';
  const isHidden = useSelector((state: RootState) => getIsNavigationBarHidden(state, tab.routeName));
  const isSelecting = useSelector(getSelectModeVisible);
  const leadsUp = useSelector(getIsBelowTop) && isActivity;
  const showsFamily = useSelector(getHasFamily) && IS_ULO && isActivity;
  if (isHidden) return null;

  const button = leadsUp ? <UpButton /> : <MenuButton />;
  return (
    <NavigationBar
      left={isSelecting ? <View style={styles.cancel} /> : <WithNews>{button}</WithNews>}
      middle={showsFamily ? <FamilyTabHeader /> : <Title tab={tab.routeName} />}
      right={isSelecting ? <CancelButton /> : <SearchButton />}
      style={isActivity && !!tab.params?.hideTabBarProp && styles.raised}
      noBorder
    />
  );
}

function Title({ tab }: { readonly tab: RouteName }) {
  const title = useSelector((state: RootState) => getTabTitle(state, tab));
  const path = useSelector((state: RootState) =>
    IS_PVO && tab === 'activity' && getIsShowHistoryPath(state) ? getHistoryPath(state) : '',
  );
  const isSelecting = useSelector(getSelectModeVisible);
  const isName = useSelector(getIsBelowTop) && !isSelecting;
  useNextName(isExplorer(tab) && !isSelecting ? title : undefined);
  return <PathTitle title={title} path={path} isName={isName} />;
}

const WithNews = ({ children }: { readonly children: ReactNode }) => (
  <View>
    {children}
    {useSelector(getHasMenuNews) && <Breadcrumb position={styles.dot} />}
  </View>
);

interface BarButtonProps {
  readonly name: 'menu' | 'back' | 'search';
  readonly label: string;
  readonly note?: string;
  readonly testID?: string;
  readonly onPress: () => void;
}

const BarButton = ({ name, label, note, testID = label, onPress }: BarButtonProps) => (
  <IconButton
    name={name}
    iconStyle={useTheme().tintClr.secondary}
    accessibilityLabel={label}
    spokenNote={note}
    testID={testID}
    onPress={onPress}
  />
);

const MenuButton = memo(() => {
  const hasBackupNews = useSelector(getBreadcrumbsDrawerIsEnabled);
  const note = noteOfNews(useSelector(getHasMenuNews));
  const openMenu = () => {
    if (hasBackupNews) store.dispatch(backupActions.onAutoBackupToggleBreadcrumbs('drawer', false));
    if (!getIsDrawerOpenedFromRouter()) return drawerOpen();
    // The button was reached, so the menu is not on the screen, whatever the router believes.
    drawerClose();
    setTimeout(drawerOpen, REOPEN_AFTER);
  };
  return <BarButton name="menu" label={t('nav-drawer')} note={note} onPress={leading(openMenu)} />;
});

export const UpButton = () => (
  <BarButton
    name="back"
    label={t('link-to-parent-folder-a11y')}
    testID="link-to-parent-folder-list"
    onPress={() => store.dispatch(files.onBackSelected())}
  />
);

const SearchButton = memo(() => {
  const activateSearch = () => {
    store.dispatch(files.onSearchShowed(getCurrentScene()));
    if (IS_ULO) navToScene('fileExplorer');
    else jump('activity');
  };
  const press = leading(activateSearch);
  return <BarButton name="search" label={t('search-button')} testID="search-button" onPress={press} />;
});

/** Takes the place of a list's own bar while its items are being selected. */
export const SelectionBar = ({ title, path = '' }: { readonly title?: string; readonly path?: string }) => (
  <NavigationBar
    noBorder
    title={path ? undefined : title}
    middle={!!path && <PathTitle title={title ?? ''} path={path} isName={false} />}
    titleStyles={styles.count}
    left={<View style={styles.cancel} />}
    right={<CancelButton />}
  />
);

function CancelButton() {
  const { textClr } = useTheme();
  const endSelection = () => {
    store.dispatch(ui.onSelectButtonPressed(true));
    store.dispatch(ui.onClearSelectedDetail());
  };
  return <BarTextButton text={t('cancel')} color={textClr.theme.color} onPress={endSelection} style={styles.cancel} />;
}

const styles = StyleSheet.create({
  raised: { zIndex: 1, boxShadow: '0 2px 6px rgba(0, 0, 0, 0.15)' },
  dot: { top: 3, right: 1, pointerEvents: 'none' },
  count: { fontSize: 17 },
  // The other side is as wide as the button, so that the title stands in the middle.
  cancel: { minWidth: 80 },
});
