import { useEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { colors } from '@/components/theme/colors';
import { isAndroid } from '@/config/checks';
import { useHardwareBack, useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { detailView } from '@/store/actions/content/viewer';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { Confirmation } from './actions/removal';
import { Toolbar } from './bars/Toolbar';
import { TopBar } from './bars/TopBar';
import { getShowsInteractions, Panels, Question, Tips } from './Layers';
import { closeViewer } from './leaving';
import { turnTo, useArrivals, useCloseWhenEmpty, useFreeOrientation, usePage, useTidyingUp } from './lifecycle';
import { useKeys } from './pager/desk';
import { Slider } from './pager/Slider';
import { FileViewer } from './pages/FileViewer';
import { places } from './places';
import { getCurrentFiles, getSelectedFile } from './state/currentFiles';
import { askForNewer, useMore } from './state/more';
import { getOnShow } from './state/onShow';
import { FullScreenVideo } from './video/FullScreenVideo';

/** Whether a cast is paused outlives its session, so it counts only while there is one. */
const getIsPlayingOnTv = (state: RootState) =>
  select.getChromecastConnected(state) &&
  !select.getChromecastPaused(state) &&
  select.getCastMediaInfo(state).videoId === getSelectedFile(state).id;

const getIsPagingLocked = (state: RootState) => select.getMediaZoomed(state).isZoomed || getIsPlayingOnTv(state);

/** Something lies over the item, and has the keys. */
const getIsCovered = (state: RootState) =>
  getShowsInteractions(state) ||
  select.getShowFileInfo(state) ||
  select.getFullScreenOpen(state) ||
  select.getIsShowWhatsNewPopUp(state) ||
  !!select.getNotificationDetailedViewFileGroupID(state);

/** How many items before an end of what is loaded more is asked for. */
const AHEAD = 10;

function setBars(areVisible: boolean) {
  if (select.getAreActionsVisible(store.getState()) !== areVisible) store.dispatch(detailView.onMediaTap());
}

const showBars = () => setBars(true);

/** The picture is meant to show through the comments, and the bars are not. */
function useNoBarsUnderComments() {
  const showsInteractions = useSelector(getShowsInteractions);
  useEffect(() => {
    if (!showsInteractions) return;
    setBars(false);
    return showBars;
  }, [showsInteractions]);
}

/** The viewer: one item of a list at a time, as large as the screen. */
export function FileSlider() {
  const files = useSelector(getCurrentFiles);
  const page = usePage(files, useSelector(select.getSelectedFileIndex));
  const shown = files[page];
  const onShow = useSelector(getOnShow);
  const isLocked = useSelector(getIsPagingLocked);
  const isCovered = useSelector(getIsCovered);
  const isPlayerOpen = useSelector(select.getFullScreenOpen);
  const isExporting = useSelector(select.getPrepareToExport);
  const isFocused = useIsFocused();
  const [question, setQuestion] = useState<Confirmation>();

  useCloseWhenEmpty(isFocused && files.length === 0);
  useFreeOrientation(isFocused);
  useArrivals(shown);
  useMore(page >= files.length - AHEAD, files, shown?.id);
  useMore(page < AHEAD, files, shown?.id, askForNewer);
  useTidyingUp();
  useNoBarsUnderComments();

  useHardwareBack(closeViewer);
  const hasKeys = isFocused && !isCovered && !question;
  useKeys(hasKeys && { Escape: closeViewer, Tab: showBars });

  return (
    <View testID="file-slider" style={styles.viewer}>
      {isFocused && <StatusBar hidden={isAndroid} barStyle="dark-content" />}
      {page >= 0 && (
        <Slider
          media={files}
          page={page}
          enabled={!isLocked}
          hasKeys={hasKeys}
          onPageChanged={turnTo}
          renderItem={(file, isShown) => <FileViewer file={file} isShown={isShown} hasKeys={hasKeys && isShown} />}
        />
      )}
      <TopBar onShow={onShow} />
      {onShow && <Toolbar onShow={onShow} ask={setQuestion} />}
      {isExporting && places.PrepareToExport && <places.PrepareToExport />}
      {question && <Question question={question} onAnswered={setQuestion} />}
      {onShow && <Panels onShow={onShow} />}
      {isPlayerOpen && shown && <FullScreenVideo shown={shown} />}
      {onShow && <Tips onShow={onShow} />}
    </View>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, backgroundColor: colors.black },
});
