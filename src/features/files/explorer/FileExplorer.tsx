import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { useUsedUp } from '@/components/list/useUsedUp';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { ListTop } from '@/components/rows/ListTop';
import type { Place as ListPlace } from '@/components/rows/types';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { FS_ROOT, PULL_TO_REFRESH_TOAST_FILES, ROOT_FOLDER } from '@/config/constants';
import { IS_CRH, IS_PVO } from '@/config/flags';
import { RemoteMessageCard } from '@/features/remoteConfig/message/views';
import { endSearch } from '@/navigation/back/search';
import { useIsFocused } from '@/navigation/screens';
import { DESKTOP_WIDTH } from '@/platform/device/desktop';
import { store } from '@/store/access';
import { fileSystems, files } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FILE_SYSTEMS } from '@/store/types/content/files';
import { useActions } from '@/store/useActions';
import { type Bookmarks, FileExplorerListHolder } from '../list/FileExplorerListHolder';
import { useCollapse } from '../list/useCollapse';
import { IndexingFilesystemsBar, PullToRefreshToast } from '../listNotices';
import { CreateFolderModal } from '../naming/CreateFolderModal';
import { setSelectMode } from '../selectMode';
import { AddButton, getHasAddButton, getIsFileSystemsRoot } from './AddButton';
import { showItemSheet } from './commands';
import { type AskToDelete, useDeleteDialog } from './confirmations';
import { ExplorerBar } from './ExplorerBar';
import { explorerHost } from './menuHost';
import { Place } from './places';
import { SearchArea } from './SearchArea';
import { SelectModeFooter } from './SelectModeFooter';
import { isExplorerScene } from './scene';

const MESSAGE_CARD = <RemoteMessageCard />;

/** The files and folders of the box: a scene of its own, and the first tab where there is no family feed. */
export function FileExplorer() {
  const { askToDelete, deleteDialog } = useDeleteDialog();
  const { isCollapsed, onScroll, expand } = useCollapse();
  const trouble = useSelector(select.getConnectionTrouble);
  const isOffline = useSelector(select.getIsOffline);
  const isSearch = useSelector(select.getSearchActiveState);
  const isSelectMode = useSelector(select.getSelectModeVisible);
  const hasSelection = useSelector(select.getNumberOfSelectedFiles) > 0;
  const listsShares = useSelector(getIsFileSystemsRoot);
  const isEmpty = !useSelector(select.getValidFilesAndFolders)?.length;
  const hasAddButton = useSelector(getHasAddButton);
  const hasHint = useSelector(select.getPullToRefreshToastVisibilityFiles);
  const needsFirmware = useSelector(select.getIsFirmwareUpgradeNeededModalVisible);
  const isExporting = useSelector(select.getPrepareToExport);
  const isCreatingFolder = useSelector(select.getCreateFolderSelected);
  const asksForName = useIsFocused(isCreatingFolder);
  const [bookmarks] = useState<Bookmarks>(() => new Map());
  const [isTooShort, setIsTooShort] = useState(false);
  const [isReadingAll, setIsReadingAll] = useState(false);
  if (isTooShort && !isSearch) setIsTooShort(false);

  useEffect(() => {
    if (isOffline && isSelectMode) setSelectMode('files', false);
  }, [isOffline, isSelectMode]);
  // Without a list to scroll up, the tab bar would never come back.
  useEffect(() => {
    if (isEmpty || trouble) expand();
  }, [isEmpty, trouble, expand]);
  useEffect(() => endSearch, []);

  const list = (
    <FolderOnShow
      {...{ askToDelete, bookmarks }}
      onReadingAll={setIsReadingAll}
      onScroll={isSearch ? undefined : onScroll}
    />
  );
  return (
    <Page edges={OPEN_BOTTOM}>
      <ExplorerBar />
      {isSearch && !isSelectMode && <Place name="searchInput" onTooShort={setIsTooShort} />}
      {!isSelectMode && <Place name="castBar" />}
      {!listsShares && <IndexingFilesystemsBar />}
      {IS_CRH && needsFirmware && !isSelectMode && trouble !== 'offline' && <Place name="firmwareCard" />}
      <Place name="uploadBar" />
      <View style={styles.fill}>
        {hasHint && !isSearch && trouble !== 'unreachable' && (
          <PullToRefreshToast currentScene={PULL_TO_REFRESH_TOAST_FILES} />
        )}
        <ListTop value={MESSAGE_CARD}>
          {trouble === 'offline' && <Offline />}
          {trouble === 'unreachable' && <CannotConnectToDeviceScreen />}
          {!trouble && (isSearch ? <SearchArea isTooShort={isTooShort}>{list}</SearchArea> : list)}
        </ListTop>
        {isSelectMode && hasSelection && <SelectModeFooter host={explorerHost} {...{ askToDelete, isReadingAll }} />}
        {hasAddButton && <AddButton {...{ isCollapsed, listsShares }} />}
      </View>
      {isExporting && <Place name="exportOverlay" />}
      {asksForName && <CreateFolderModal />}
      {deleteDialog}
    </Page>
  );
}

/** The steps in which the list of network shares comes. */
const getIsReadingShares = (state: RootState) =>
  select.isAnyOf(select.getOnGoingRequests(state), 'fileSystems', 'volumes', FILE_SYSTEMS.GET_FILE_SYSTEMS_PERMS);

/**
 * Only on pvo do the rights depend on the list of network shares, which comes only with their volumes. While it is asked
 * for again it has not failed: whoever saw no answer to their press would press once more, and so begin anew.
 */
function getLacksRights(state: RootState) {
  if (!IS_PVO || select.getFileSystems(state)) return false;
  if (!getIsFileSystemsRoot(state)) return select.getHasFolderErrored(state);
  return !getIsReadingShares(state) && (select.getHasFolderErrored(state) || select.getFileSystemsErrored(state));
}

const getPageToken = (state: RootState) => select.getFolderPageToken(state, select.getSelectedFolder(state));
const getHasFailed = (state: RootState) => select.getHasListingFailed(state, select.getSelectedFolder(state));

/** News of others have brought another root, as of a box that was set up anew, and nobody has asked for that yet. */
function getIsRootUnread(state: RootState) {
  const root = select.getSelectedFolder(state);
  const isKnown = root === ROOT_FOLDER || select.getFolders(state).has(root);
  return !IS_PVO && select.getIsRoot(state) && !isKnown && !select.getIsFolderLoading(state) && !getHasFailed(state);
}

function toggleRow(id: string) {
  const state = store.getState();
  const listed = select.getValidFilesAndFolders(state) ?? [];
  store.dispatch(files.onRowSelected(id, { selectedFileIds: select.getSelectedFileIdsAsJS(state), files: listed }));
}

interface FolderProps {
  readonly askToDelete: AskToDelete;
  readonly bookmarks: Bookmarks;
  readonly onReadingAll: (isReading: boolean) => void;
  readonly onScroll?: (place: ListPlace) => void;
}

/** Hands the explorer's folder and selection to the list. */
function FolderOnShow({ askToDelete, bookmarks, onReadingAll, onScroll }: FolderProps) {
  const { onFilesSelectAll, onFolderSelected, onRefreshRequested, onScrollThresholdReached } = useActions(files);
  const { onRefreshFileSystems, onSelectFileSystem } = useActions(fileSystems);
  const isSearch = useSelector(select.getSearchActiveState);
  const searched = useSelector(select.getSearchStringRequested).trim();
  const shares = useSelector(select.getFileSystems);
  const listsShares = useSelector(getIsFileSystemsRoot) && !isSearch;
  const isRefreshing = useSelector(select.getIsFolderRefreshing);
  const isSearchRefreshing = useSelector(select.getSearchRefreshing);
  const isOnDesktop = useWindowDimensions().width >= DESKTOP_WIDTH;
  const lacksRights = useSelector(getLacksRights);
  useUsedUp(useSelector(getIsRootUnread), () => onRefreshRequested(ROOT_FOLDER));

  function refresh(folderId: string, isManual: boolean) {
    // What is listed here has come, and waits for the shares.
    if (lacksRights && folderId !== FS_ROOT) onRefreshFileSystems();
    onRefreshRequested(folderId, isManual);
  }

  return (
    <View style={[styles.fill, (!isSearch || isOnDesktop) && styleAtoms.tabletLandscapeWidth]}>
      <FileExplorerListHolder
        folderId={useSelector(select.getSelectedFolder)}
        historySize={useSelector(select.getFilesHistory).size}
        bookmarks={bookmarks}
        isRoot={useSelector(select.getIsRoot)}
        filesAndFolders={useSelector(select.getValidFilesAndFolders)}
        shares={listsShares ? shares : undefined}
        searched={isSearch ? searched : undefined}
        loading={useSelector(select.getIsFolderLoading)}
        hasFailed={useSelector(getHasFailed)}
        lacksRights={lacksRights}
        pageToken={useSelector(getPageToken)}
        refreshing={isRefreshing || isSearchRefreshing}
        paginationInProcess={useSelector(select.getIsNextPageLoading)}
        selectModeVisible={useSelector(select.getSelectModeVisible)}
        selected={useSelector(select.getSelectedFileIds)}
        actionButtonVisible={useSelector(getHasAddButton)}
        isOnShow={isExplorerScene}
        onFolderSelected={onFolderSelected}
        onRowSelected={toggleRow}
        onFilesSelectAll={onFilesSelectAll}
        onReadingAll={onReadingAll}
        showActionSheet={(item) => showItemSheet(explorerHost, item, askToDelete)}
        onRefresh={refresh}
        onScrollThresholdReached={onScrollThresholdReached}
        onSelectFileSystem={onSelectFileSystem}
        onScroll={onScroll}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
