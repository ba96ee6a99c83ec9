// What stands above either list: the bar, and on pvo the row with the switcher or the order.
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { useNextName } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { NavigationBar } from '@/components/page/NavigationBar';
import { cancelEntry } from '@/components/prompts/menus';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { MultiSort } from '@/features/files/list/MultiSort';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { PathTitle } from '@/navigation/path/PathTitle';
import { getPathBarState, getShareTabFolderName } from '@/navigation/path/selectors';
import { SelectionBar } from '@/navigation/tabs/NavigationBarTabBar';
import { countTitle } from '@/navigation/tabs/selectors';
import { store } from '@/store/access';
import { sharedByMe, sharedWithMe, shareTab } from '@/store/actions/content/shareTab';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getFilesAndFoldersList } from './byMe/selectors';
import { getSWMFolderItems } from './withMe/selectors';

export const getShowsSharedByMe = (state: RootState) => IS_PVO && select.getIsSharedByMeTab(state);

/** The explorer beneath has the same flag, and only what the person shares can be selected here. */
export const getIsSelecting = (state: RootState) => getShowsSharedByMe(state) && select.getSelectModeVisible(state);

function getTitle(state: RootState) {
  if (getIsSelecting(state)) return countTitle(select.getNumberOfSBMSelectedFiles(state));
  if (!select.getIsShareTabRoot(state)) return getShareTabFolderName(state);
  return t(IS_PVO ? 'share-tab-nav-bar' : 'share-with-me-tab-title');
}

/** At the top of what the person shares it tells, while they select, which list they are in. */
function getPath(state: RootState): string {
  if (!IS_PVO) return '';
  const bar = getPathBarState(state);
  if (!getShowsSharedByMe(state)) return bar.isShowHistoryPathSWM ? bar.historyPathSWM : '';
  return bar.isShowHistoryPathSBM || bar.isShowHistorySBMSelectMode ? bar.historyPathSBM : '';
}

const leave = leading(() => close('shareTab'));

/** A second tap on the arrow must neither go up twice nor hit the cross that takes its place. */
const goUp = leading(() => {
  const state = store.getState();
  const parent = select.getSWMHistory(state).at(-2);
  if (getShowsSharedByMe(state)) store.dispatch(sharedByMe.onGoBack());
  else if (parent) store.dispatch(sharedWithMe.onBackToParentFolder(parent));
});

export function ShareTabBar() {
  const title = useSelector(getTitle);
  const isRoot = useSelector(select.getIsShareTabRoot);
  const path = useSelector(getPath);
  const isSelecting = useSelector(getIsSelecting);
  useNextName(isSelecting ? undefined : title);
  if (isSelecting) return <SelectionBar title={title} path={path} />;
  return (
    <NavigationBar
      noBorder
      title={path ? undefined : title}
      ellipsizeMode="middle"
      middle={!!path && <PathTitle title={title} path={path} />}
      defaultLeft={isRoot}
      closeButton
      leftOnPress={leave}
      right={<View style={styles.balance} />}
      left={!isRoot && <IconButton name="back" accessibilityLabel={t('link-to-parent-folder-a11y')} onPress={goUp} />}
    />
  );
}

const COVERS = [
  select.getDeleteModalVisible,
  select.getCreateFolderSelected,
  select.getCreateSharedFolderSelected,
  select.getSWMIsErrorDialogVisible,
  select.getPrepareToExport,
];

function getChoice(state: RootState) {
  if (COVERS.some((isOpen) => isOpen(state))) return undefined;
  if (select.getIsShareTabRoot(state)) return 'list';
  const rows = getShowsSharedByMe(state) ? getFilesAndFoldersList(state) : getSWMFolderItems(state);
  return rows?.length && select.getIsMultiSortAvailable(state) ? 'order' : undefined;
}

/** It keeps its room while it offers nothing, so that the list does not jump under a dialog. */
export function ChoiceRow() {
  const choice = useSelector(getChoice);
  return (
    <View style={[styles.row, styleAtoms.tabletLandscapeWidth]}>
      {choice === 'list' && <ShareTabSwitcher />}
      {choice === 'order' && <MultiSort />}
    </View>
  );
}

function ShareTabSwitcher() {
  const { textClr } = useTheme();
  const [withMe, byMe] = [t('shared-with-me'), t('shared-by-me')];
  const showSheet = () =>
    showOverflowSheet('shareTab', [
      { text: withMe, action: () => store.dispatch(shareTab.onSetSWM()) },
      { text: byMe, action: () => store.dispatch(shareTab.onSetSBM()) },
      cancelEntry(),
    ]);
  return (
    <Touchable testID="share-tab-switcher" onPress={showSheet} style={styles.switcher}>
      <Label text={useSelector(getShowsSharedByMe) ? byMe : withMe} truncate style={[styles.label, textClr.primary]} />
      <Icon name="chevron-down" size={16} bold />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // As wide as the button on the other side, so that the title stands in the middle.
  balance: { width: MIN_TOUCH_SIZE },
  row: { height: 48, justifyContent: 'center' },
  switcher: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    maxWidth: '90%',
    minHeight: MIN_TOUCH_SIZE,
    paddingHorizontal: space[2],
    borderRadius: 22,
  },
  label: { flexShrink: 1, fontWeight: '600' },
});
