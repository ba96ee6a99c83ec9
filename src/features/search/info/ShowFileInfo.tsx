import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { ToastNoInternet } from '@/components/connection/toasts';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isIOS } from '@/config/checks';
import { IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { isExplorerScene } from '@/features/files/explorer/scene';
import { getFileInfoDetails } from '@/features/files/selectors';
import { t } from '@/i18n/t';
import { close, jump, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import { getFileInfoFolderName, getShownFile } from './facts';
import { InfoRow, PeopleRow } from './rows';
import { Sections } from './Sections';

const { albums, fileInfo, files } = actions;

/** Lets the scene begin to leave before the search opens. */
const SEARCH_DELAY = 100;
/** The album page keeps its pictures until it is out of sight. */
const CLEAR_ALBUM_DELAY = 1000;

function closeInfo() {
  store.dispatch(fileInfo.onCloseFileInfo());
  close(sceneKeys.fileInfo);
}

function searchFor(tag: string) {
  closeInfo();
  store.dispatch(files.onTagSelected(tag));
  setTimeout(() => {
    // What is shared is listed on a page of its own, which has no search.
    if (!isExplorerScene()) IS_ULO ? navToScene('fileExplorer') : jump('activity');
    store.dispatch(files.onSearchShowed(select.getSearchFromPage(store.getState())));
    store.dispatch(files.onSearchStringChanged(tag));
  }, SEARCH_DELAY);
}

const onSceneTag = leading((tag: string) =>
  whenOnline(() => searchFor(tag), 'offline-alert-tag-search-text', 'offline-alert-tag-search-title'),
);

/** The page as a scene of its own, opened from a list. */
export const FileInfoScene = () => (
  <View style={styles.page}>
    <ShowFileInfo onTagSelected={onSceneTag} />
  </View>
);

interface ShowFileInfoProps {
  /** From the viewer: the scene that it was opened from. */
  readonly targetScene?: SceneKey | null;
  readonly onTagSelected?: (tag: string) => void;
}

/** All that is known of one item. It covers its host, and is white on black in every theme. */
export function ShowFileInfo({ targetScene, onTagSelected }: ShowFileInfoProps) {
  const isOnline = useSelector(select.getIsOnline);
  const isInAlbum = targetScene === sceneKeys.albumPage;

  function onTag(tag: string) {
    onTagSelected?.(tag);
    // Offline the viewer stays open, and needs its album.
    if (isInAlbum && isOnline) store.dispatch(albums.onClearSelectedAlbumDataLater(CLEAR_ALBUM_DELAY));
  }

  return (
    <ModalLayer isPage label={t('file-info.title')} onEscape={closeInfo}>
      <LightStatusBar hidden={false} />
      <SafeAreaView style={styles.page}>
        <View style={styles.header}>
          <IconButton name="close" color={colors.white} accessibilityLabel={t('close')} onPress={closeInfo} />
          <BaseText truncate role="heading" text={t('file-info.title')} style={styles.title} />
        </View>
        {!isOnline && <ToastNoInternet />}
        <ScrollView contentContainerStyle={styles.content}>
          <InfoRows />
          <PeopleRow isInAlbum={isInAlbum} />
          <Sections onTag={onTag} />
        </ScrollView>
      </SafeAreaView>
    </ModalLayer>
  );
}

function InfoRows() {
  const file = useSelector(getShownFile);
  const path = useSelector(getFileInfoFolderName);
  const isPathLoading = useSelector(select.getFileAncestorsSpinner);
  const hasPathFailed = useSelector(select.getFileAncestorsErrored);
  if (!file.id) return null;

  const { name, cTime, mTime, size, dimensions } = getFileInfoDetails(file);
  return (
    <>
      <InfoRow infoLabel={t('file-info.name')} value={name} />
      {!select.isAlbum(file.mimeType) && (
        <InfoRow
          infoLabel={t('file-info.file-location')}
          value={hasPathFailed ? t('file-info.file-location-error') : path}
          withSpinner={isPathLoading}
        />
      )}
      <InfoRow infoLabel={t('file-info.c-time')} value={cTime} />
      <InfoRow infoLabel={t('file-info.m-time')} value={mTime} />
      <InfoRow infoLabel={t('file-info.size')} value={size} />
      <InfoRow infoLabel={t('file-info.dimensions')} value={dimensions} />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.black },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: isIOS ? 64 : 56, paddingHorizontal: space[1] },
  // The margin is as wide as the close button, and keeps the title in the middle of the screen.
  title: { flex: 1, marginRight: 44, color: colors.white, fontSize: 20, fontWeight: '600', textAlign: 'center' },
  content: { alignSelf: 'center', width: '100%', maxWidth: 840, padding: space[2] },
});
