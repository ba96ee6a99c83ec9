import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { ActionButton } from '@/components/button/ActionButton';
import { IconButton } from '@/components/button/IconButton';
import { Offline } from '@/components/connection/screens';
import { ToastNoInternet } from '@/components/connection/toasts';
import { openURL } from '@/components/links/openURL';
import { ListState } from '@/components/list/ListState';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { ListTop } from '@/components/rows/ListTop';
import type { Bookmark } from '@/components/rows/types';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { ACTION_BUTTON_IMAGE, WHATS_NEW_WEB_PAGE_URL } from '@/config/constants';
import { IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { ChromecastRemote } from '@/features/casting/ChromecastRemote';
import { useCollapseOnTab } from '@/features/files/list/useCollapse';
import { MAKERS_CARDS } from '@/features/remoteConfig/cards';
import { UploadProgressBar } from '@/features/uploads/queue/UploadProgressBar';
import { t } from '@/i18n/t';
import { TabLeft } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import { useDeviceStateBody } from '../deviceState';
import { ADDING_TO_ALBUM } from '../workflows/editing';
import { AlbumsList } from './AlbumsList';
import { closeChoice } from './choice';
import { ListStateUpgradeNeeded, UnavailableDialog } from './listStates';

const { importItems, whatsNew } = actions;

const getTab = structured({
  isChoosing: (state) => !!select.getSelectAlbumMode(state),
  isAdding: (state) => select.getSelectAlbumMode(state) === ADDING_TO_ALBUM,
  hasAlbums: (state) => !!select.getAllAlbums(state)?.length,
  needsUpgrade: (state) => !IS_ULO && !!select.getDeviceFirmwareVersion(state) && !select.areAlbumsAvailable(state),
  isOffline: select.getIsOffline,
  isMigrating: select.getIsDeviceMigrating,
});

function createAlbum() {
  if (!select.getIsMediaSelectMode(store.getState()))
    store.dispatch(importItems.onShowChooseImportSource({ isImportAndCreateAlbum: true }));
}

function showUpgradeDetails() {
  if (select.getWhatsNewPopUpBody(store.getState())?.whatsNew) store.dispatch(whatsNew.onShowWhatsNew());
  else openURL(select.getWebViewUrl() + WHATS_NEW_WEB_PAGE_URL);
}

/** The albums of the box. While items wait to be put into one, it is where that album is chosen. */
export function AlbumsTab() {
  const { isChoosing, isAdding, hasAlbums, needsUpgrade, isOffline, isMigrating } = useSelector(getTab);
  const trouble = useDeviceStateBody(hasAlbums);
  const { isCollapsed, onScroll, expand } = useCollapseOnTab('albumsTab');
  const [bookmark] = useState<Bookmark>({});
  const hasList = hasAlbums && !trouble;
  // Any change of these brings the tab bar and the button back.
  useEffect(expand, [expand, hasList, isChoosing]);

  const upgradeText = `firmware-upgrade.upgrade-details.${PROJECT_TYPE}` as const;
  return (
    <Page edges={OPEN_BOTTOM}>
      <TabLeft onLeft={closeChoice} />
      {isChoosing && (
        <NavigationBar
          noBorder
          title={t('choose-album')}
          left={<IconButton name="close" accessibilityLabel={t('cancel')} testID="cancel" onPress={closeChoice} />}
        />
      )}
      {!isChoosing && !isOffline && <ChromecastRemote />}
      {!isMigrating && <UploadProgressBar />}
      <ListTop value={isMigrating ? undefined : MAKERS_CARDS}>
        {(isMigrating ? <Offline /> : trouble) ?? (
          <View style={styleAtoms.flx1}>
            {isOffline && <ToastNoInternet />}
            {needsUpgrade && <ListStateUpgradeNeeded />}
            {!needsUpgrade && (isAdding ? <ListState loading /> : <AlbumsList {...{ onScroll, bookmark }} />)}
            {needsUpgrade && (
              <ActionButton
                text={t(upgradeText)}
                accessibilityLabel={t(upgradeText)}
                testID={upgradeText}
                onPress={showUpgradeDetails}
              />
            )}
            {!needsUpgrade && !isChoosing && (
              <ActionButton
                text={t('create-an-album')}
                accessibilityLabel={t('create-an-album')}
                testID="albums-action-button-tabs"
                src={ACTION_BUTTON_IMAGE}
                isCollapsed={isCollapsed}
                onPress={createAlbum}
              />
            )}
          </View>
        )}
      </ListTop>
      <UnavailableDialog />
    </Page>
  );
}
