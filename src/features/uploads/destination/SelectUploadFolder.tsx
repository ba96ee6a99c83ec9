import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Dialog } from '@/components/dialogs/Dialog';
import { useNextName } from '@/components/dialogs/layers';
import { DialogButton, DialogText } from '@/components/dialogs/ModalDialog';
import { ListEnd, ListState } from '@/components/list/ListState';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { FS_ROOT, PULL_TO_REFRESH_TOAST_FILES } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { ListStateErrored, ListStateLoading } from '@/features/files/list/listStates';
import { useWholeFolder } from '@/features/files/move/useWholeFolder';
import { statusPathOf } from '@/features/files/workflows/listing';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { navToScene, popTo } from '@/navigation/nav';
import { type ScreenProps, useSceneClosed } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FolderList, NoFolders } from './FolderList';
import { getDestinations, getHistoryPath, getIsFileSystemsRoot, getTitle } from './state';

const { albums, files, importItems, media, selectUploadFolder, ui } = actions;
const { dispatch } = store;

/** The way that was walked stays in the store, where the import of the album looks for its folder. */
function uploadHere(origin: SceneKey | null, albumId: string) {
  if (origin === 'albumsTab') navToScene('albumPageCameraRoll');
  if (origin !== 'albumPage') return;
  const picked = select.getSelectedMediaFiles(store.getState()).filter((item) => typeof item !== 'string');
  dispatch(importItems.onAlbumOptimisticUpdate(picked, albumId));
  // As long as photos are chosen for an album, a notification opens no other.
  dispatch(albums.onSaveSelectedFiles([]));
  popTo(origin);
}

function cancel(origin: SceneKey | null) {
  dispatch(selectUploadFolder.onClearUploadFolderHistory());
  if (origin !== 'albumsTab' && origin !== 'albumPage') return;
  if (origin === 'albumsTab') dispatch(media.onMediaRefreshAlbums());
  dispatch(albums.onSaveSelectedFiles([]));
  popTo(origin);
  if (origin === 'albumsTab') setTimeout(() => dispatch(albums.onCreatingAlbumMode(false)), 100);
}

/** A tapped notification can take the page away. An album that stays begun would keep everybody from the tabs. */
function giveUpAlbum() {
  if (!select.getCreatingAnAlbumMode(store.getState())) return;
  dispatch(albums.onSaveSelectedFiles([]));
  dispatch(albums.onCreatingAlbumMode(false));
}

const goUp = leading(() => dispatch(selectUploadFolder.onBackFromFolder()));
const openShare = (rootID: string) => dispatch(selectUploadFolder.onFileSystemSelected({ rootID }));
const openFolder = (folderId: string) => dispatch(selectUploadFolder.onFolderSelected({ folderId }));

/** A box with network shares has no one place for the photos of an album, so the person chooses a folder. */
export function SelectUploadFolder({ params }: ScreenProps) {
  const { textClr } = useTheme();
  // Whoever is led away may pick other photos there before they come back.
  const [origin] = useState(() => select.getPrevImagePickerScene(store.getState()));
  const [showSelectLocationModal, setShowSelectLocationModal] = useState(true);
  const isFileSystemsRoot = useSelector(getIsFileSystemsRoot);
  const folderId = useSelector(select.getSelectedUploadFolder) ?? FS_ROOT;
  const title = useSelector(getTitle);
  const historyPath = useSelector(getHistoryPath);
  const here = upperCase(t('cirrova-extension.upload-here'));
  useNextName(showSelectLocationModal ? undefined : title);
  useSceneClosed(giveUpAlbum);

  const up = (
    <IconButton
      name="back"
      accessibilityLabel={t('link-to-parent-folder-a11y')}
      testID="link-to-parent-folder-list"
      onPress={goUp}
    />
  );
  return (
    <View style={styles.fill}>
      <Page>
        {showSelectLocationModal ? (
          <NavigationBar noBorder />
        ) : (
          <NavigationBar
            title={title}
            ellipsizeMode="middle"
            isShowHistoryPath={!!historyPath}
            historyPath={historyPath}
            left={!isFileSystemsRoot && up}
            right={<BarTextButton text={t('cancel')} color={textClr.theme.color} onPress={() => cancel(origin)} />}
            noBorder
          />
        )}
        <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
          <FoldersList key={folderId} folderId={folderId} isFileSystemsRoot={isFileSystemsRoot} />
          {!isFileSystemsRoot && (
            <View style={styles.floating}>
              <Button
                largeButton
                text={here}
                accessibilityLabel={here}
                testID="album-page-edit"
                onPress={leading(() => uploadHere(origin, params.albumId as string))}
                style={styleAtoms.w_100_responsive}
              />
            </View>
          )}
        </View>
      </Page>
      {showSelectLocationModal && <SelectLocationModal onClose={() => setShowSelectLocationModal(false)} />}
    </View>
  );
}

const SelectLocationModal = ({ onClose }: { readonly onClose: () => void }) => (
  <Dialog role="alertdialog" title={t('import.select-upload-location')} onEscape={onClose}>
    <DialogText paragraphs={[t('import.choose-share-or-folder-to-upload')]} />
    <DialogButton label={t('import.on-it')} testID="on-it" onPress={onClose} />
  </Dialog>
);

function FoldersList({
  folderId,
  isFileSystemsRoot,
}: {
  readonly folderId: string;
  readonly isFileSystemsRoot: boolean;
}) {
  const { isLoading, isWhole, hasFailed, onRetry } = useWholeFolder(folderId);
  const rows = useSelector(getDestinations);
  const isRefreshing = useSelector((state: RootState) =>
    select.isAnyOf(select.getOnGoingRequests(state), `${statusPathOf(folderId)}.refresh`, 'fileSystems.refresh'),
  );
  const haveSharesFailed = !!useSelector(select.getErroredRequests).fileSystems;
  const hasHint = useSelector(select.getPullToRefreshToastVisibilityFiles);
  const pull = { refreshing: isRefreshing, onRefresh: () => dispatch(files.onRefreshRequested(folderId, true)) };

  if (rows?.length) {
    return (
      <FolderList
        {...pull}
        rows={rows}
        onChoose={isFileSystemsRoot ? openShare : openFolder}
        footer={
          <View style={styles.belowRows}>
            <ListEnd {...{ isLoading, hasFailed, onRetry }} />
          </View>
        }
      />
    );
  }
  if (hasFailed || haveSharesFailed) {
    return (
      <ListStateErrored
        {...pull}
        currentScene={PULL_TO_REFRESH_TOAST_FILES}
        pullToRefreshVisibility={hasHint}
        onPullToRefreshToastClose={() => dispatch(ui.onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_FILES))}
      />
    );
  }
  if (isFileSystemsRoot ? !rows : !isWhole) return <ListStateLoading />;
  if (!isFileSystemsRoot) return <NoFolders />;
  return <ListState {...pull} fileExplorerEmpty headerText={t('empty-file-systems.first-line')} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  floating: { position: 'absolute', left: space[2], right: space[2], bottom: space[3], alignItems: 'center' },
  belowRows: { minHeight: 110, paddingBottom: 110 },
});
