import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ActionButton } from '@/components/button/ActionButton';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useOnChange } from '@/components/useOnChange';
import { ACTION_BUTTON_IMAGE, FOLDER_MIME_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { UnavailableDialog } from '@/features/albums/tab/listStates';
import { useDeleteDialog } from '@/features/files/explorer/confirmations';
import type { Bookmarks } from '@/features/files/list/FileExplorerListHolder';
import { useCollapse } from '@/features/files/list/useCollapse';
import { NewFolderDialog } from '@/features/files/naming/CreateFolderModal';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import * as select from '@/store/selectors';
import { showAddSheet } from './commands';
import { SharedWithMeList } from './SharedWithMeList';
import { getCurrentSWMFolderId, getSharedWithMePageInputs } from './selectors';

const openFolderId = () => getCurrentSWMFolderId(store.getState());

/** What others share with the person, from all their boxes. It lists the open folder anew each time that it comes. */
export function SharedWithMe({ bookmarks }: { readonly bookmarks: Bookmarks }) {
  const { askToDelete, deleteDialog } = useDeleteDialog();
  const { isCollapsed, onScroll, expand } = useCollapse();
  const inputs = useSelector(getSharedWithMePageInputs);
  const isCreatingFolder = useSelector(select.getCreateSharedFolderSelected);

  const deviceId = useSelector(select.getCurrentDeviceID);
  // A switch to another box cuts short what is on its way, also from the boxes of others.
  useEffect(() => void store.dispatch(sharedWithMe.onRefreshShareTabFolder(openFolderId())), [deviceId]);
  useOnChange(inputs.folderID, expand);

  return (
    <View style={styles.fill}>
      <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
        <SharedWithMeList {...inputs} {...{ askToDelete, bookmarks, onScroll }} />
      </View>
      {inputs.isEditingAllowed && (
        <ActionButton
          src={ACTION_BUTTON_IMAGE}
          text={t('add-something')}
          accessibilityLabel={t('share-tab-action-button')}
          testID="share-tab-action-button"
          isCollapsed={!IS_PVO || isCollapsed}
          onPress={showAddSheet}
        />
      )}
      {isCreatingFolder && <SharedWithMeCreateFolder />}
      {deleteDialog || <UnavailableDialog />}
    </View>
  );
}

function SharedWithMeCreateFolder() {
  const [parentId] = useState(openFolderId);
  return (
    <NewFolderDialog
      title={t('create-folder')}
      parentId={parentId}
      getIsBusy={select.getCreateSharedFolderStartRequest}
      onSubmit={(name) => store.dispatch(sharedWithMe.onCreateSharedFolder(parentId, name, FOLDER_MIME_TYPE))}
      onCancel={() => store.dispatch(ui.onCreateSharedFolderCancelled())}
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
