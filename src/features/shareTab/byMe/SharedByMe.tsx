import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useOnChange } from '@/components/useOnChange';
import { PULL_TO_REFRESH_TOAST_FILES, SBM_ROOT } from '@/config/constants';
import { AddButton } from '@/features/files/explorer/AddButton';
import { showItemSheet } from '@/features/files/explorer/commands';
import { useDeleteDialog } from '@/features/files/explorer/confirmations';
import { getAbilities, isMediaFile, type MenuHost } from '@/features/files/explorer/menuHost';
import { SelectModeFooter } from '@/features/files/explorer/SelectModeFooter';
import { type Bookmarks, FileExplorerListHolder } from '@/features/files/list/FileExplorerListHolder';
import { useCollapse } from '@/features/files/list/useCollapse';
import { PullToRefreshToast } from '@/features/files/listNotices';
import { CreateFolderModal } from '@/features/files/naming/CreateFolderModal';
import { PrepareToExport } from '@/features/search/PrepareToExport';
import { getCurrentScene } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { files } from '@/store/actions/content/files';
import { sharedByMe } from '@/store/actions/content/shareTab';
import * as select from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { menus } from './menus';
import * as page from './selectors';

const isOnShow = () => getCurrentScene() === 'shareTab';

const host: MenuHost = {
  scene: 'shareTab',
  menus,
  isOnShow,
  getFolderId: page.getCurrentSBMFolderId,
  getSelectedIds: select.getSBMSelected,
  getLinkedIds: (state) => page.getSelectedItems(state).flatMap(({ id, publiclyShared }) => (publiclyShared ? id : [])),
  getItemFacts: (state, item) => ({
    isSearch: false,
    isWritable: select.getIsWriteFilePermission(item, select.getFileSystems(state)),
    isShared: true,
  }),
  getSelectionFacts(state) {
    const items = page.getSelectedItems(state);
    const isWritable = items.every((item) => select.getIsWriteFilePermission(item, select.getFileSystems(state)));
    return {
      ...getAbilities(state),
      count: items.length,
      isMedia: items.every(isMediaFile),
      isFolder: select.isFolder(items[0]?.mimeType),
      hasLink: items.some(({ publiclyShared }) => publiclyShared),
      isSearch: false,
      isOnUsb: false,
      isWritable,
      isReadOnly: !isWritable,
    };
  },
  getDoomed: (state) => ({ isShared: true, isMedia: page.getSelectedItems(state).some(isMediaFile) }),
  onSelect: ({ id }) => sharedByMe.onSBMRowSelected(id),
  onDelete: (state, { id, parentID }) => files.onDeleteSelected(id, parentID, null, page.getIsRoot(state)),
};

const refresh = (id: string, isManual: boolean) =>
  store.dispatch(id === SBM_ROOT ? sharedByMe.onRefreshSMBRoot(isManual) : files.onRefreshRequested(id, isManual));

function loadMore(id: string) {
  if (!isOnShow()) return;
  store.dispatch(
    id === SBM_ROOT ? sharedByMe.onScrollThresholdReachedSBMRoot() : files.onScrollThresholdReached(id, true),
  );
}

/** What the person shares from the selected box, in the explorer's list. It loads nothing by itself. */
export function SharedByMe({ bookmarks }: { readonly bookmarks: Bookmarks }) {
  const { onOpenFolder, onSBMRowSelected, onSBMSelectAll } = useActions(sharedByMe);
  const { askToDelete, deleteDialog } = useDeleteDialog();
  const { isCollapsed, onScroll, expand } = useCollapse();
  const isInFront = useIsFocused();
  const list = useSelector(page.getSharedByMeList);
  const hasAddButton = useSelector(page.getIsFolderPermWrite) && !list.selectModeVisible;
  const hasHint = useSelector(select.getPullToRefreshToastVisibilityFiles);
  const isExporting = useSelector(select.getPrepareToExport);
  const isCreatingFolder = useSelector(select.getCreateFolderSelected);
  const [isReadingAll, setIsReadingAll] = useState(false);

  // A folder opens with the button in full, and an empty list could not be scrolled to bring it back.
  useOnChange(list.filesAndFolders?.length ? list.folderId : undefined, expand);

  return (
    <>
      <View style={styles.fill}>
        {hasHint && <PullToRefreshToast currentScene={PULL_TO_REFRESH_TOAST_FILES} />}
        <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
          <FileExplorerListHolder
            {...list}
            isSharedByMe
            bookmarks={bookmarks}
            isOnShow={isOnShow}
            actionButtonVisible={hasAddButton}
            onFolderSelected={onOpenFolder}
            onRowSelected={onSBMRowSelected}
            onFilesSelectAll={onSBMSelectAll}
            onReadingAll={setIsReadingAll}
            showActionSheet={(item) => showItemSheet(host, item, askToDelete)}
            onRefresh={refresh}
            onScrollThresholdReached={loadMore}
            onScroll={list.isRoot ? undefined : onScroll}
          />
        </View>
        {list.selectModeVisible && list.selected.size > 0 && (
          <SelectModeFooter {...{ host, askToDelete, isReadingAll }} />
        )}
        {hasAddButton && <AddButton isCollapsed={isCollapsed} />}
      </View>
      {isExporting && <PrepareToExport />}
      {isCreatingFolder && isInFront && <CreateFolderModal />}
      {deleteDialog}
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
