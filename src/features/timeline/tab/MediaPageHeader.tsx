import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { NavigationBar } from '@/components/page/NavigationBar';
import { ProgressBar } from '@/components/page/ProgressBar';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { IS_MTG_ON } from '@/config/flags';
import { t } from '@/i18n/t';
import { getCurrentScene, pop, popTo, prevScene, refresh } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import {
  getAddPostViewOpened,
  getCreatingAnAlbumMode,
  getIsAlbumAddPhotoMode,
  getIsMediaSelectMode,
  getIsOffline,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getCanJumpToMonth, getIsMediaLoading, getShownMedia } from '../selectors';
import { TimeLineButton } from './MediaTabBar';

const { albums, familyTab, media } = actions;

/** Ends select mode, and with it whatever the photos were being picked for. */
function cancelSelection() {
  const state = store.getState();
  const isSelectMode = getIsMediaSelectMode(state);
  if (!isSelectMode && getCurrentScene() !== 'mediaViewSelect') return;
  const isForPost = getAddPostViewOpened(state);
  const isForNewAlbum = getCreatingAnAlbumMode(state);
  const isForAlbum = getIsAlbumAddPhotoMode(state);

  if (isSelectMode) {
    refresh();
    store.dispatch(media.onSelectMode());
  }
  if (isForPost) {
    store.dispatch(familyTab.onAddMemoryOpened(false));
    popTo('activity');
  }
  if (isForNewAlbum) {
    store.dispatch(media.onMediaRefreshAlbums());
    store.dispatch(albums.onCreatingAlbumMode(false));
    if (prevScene() === 'albumsTab') popTo('albumsTab');
    else pop();
  }
  if (isForAlbum) {
    popTo('albumPage');
    store.dispatch(media.onAlbumAddPhotoMode());
  }
  if (!isForPost && !isForNewAlbum && !isForAlbum && getCurrentScene() === 'mediaViewSelect') pop();
}

const getCanOpenTimeLine = (state: RootState) =>
  IS_MTG_ON &&
  getIsMediaSelectMode(state) &&
  !!getShownMedia(state)?.length &&
  !getIsOffline(state) &&
  getCanJumpToMonth(state);

/** How many photos are selected. It counts from none on. */
export const titleOfSelection = (numberOfSelectedFiles: number) =>
  numberOfSelectedFiles === 1
    ? t('one-item-selected')
    : t('select-mode-title-items-selected', { numberOfSelectedFiles });

interface Props {
  /** How many photos are selected. */
  readonly count: number;
  /** The list below has a progress bar of its own. */
  readonly hideBar?: boolean;
  /** A whole month is being read, and a jump to another one would cut it short. */
  readonly isReading?: boolean;
  /** While it answers true the list is still scrolling, and the close button does nothing. */
  readonly getIsAndroidSwitchModeLocked?: () => boolean;
}

/** The bar over the timeline in select mode. */
export function MediaPageHeader({ count, hideBar, isReading, getIsAndroidSwitchModeLocked }: Props) {
  const canOpenTimeLine = useSelector(getCanOpenTimeLine);
  const isLoading = useSelector(getIsMediaLoading);
  const close = () => {
    if (!getIsAndroidSwitchModeLocked?.()) cancelSelection();
  };

  return (
    <View>
      <NavigationBar
        noBorder
        title={titleOfSelection(count)}
        titleStyles={styleAtoms.font16}
        left={<IconButton name="close" accessibilityLabel={t('cancel')} onPress={close} />}
        right={<TimeLineButton disabled={!canOpenTimeLine || !!isReading} />}
      />
      {isLoading && !hideBar && <ProgressBar height={3} top={2} />}
    </View>
  );
}
