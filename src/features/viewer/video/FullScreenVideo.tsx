import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { colors } from '@/components/theme/colors';
import { useOnChange } from '@/components/useOnChange';
import { APP_STATE } from '@/config/constants';
import { useSoundOfPhone, VideoSurface } from '@/platform/playback';
import {
  getCurrentAppState,
  getIsOnline,
  getIsPasscodeVisible,
  getPlayVideoState,
  getUrlType,
} from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { Still } from '../pages/FinerPreview';
import { getVideoDetailProperties } from '../state/items';
import { FullScreenVideoControls } from './FullScreenVideoControls';
import { VideoLoader } from './parts';
import { createPlayer, isOnItsWay } from './player';

/** Plays the viewer's video over all else, from the moment it is shown. */
export function FullScreenVideo({ shown }: { readonly shown: FileRecord }) {
  const [file] = useState(shown);
  const [player] = useState(() => createPlayer(file));
  const state = useSyncExternalStore(player.subscribe, player.getState);
  const itemOf = useSelector(getVideoDetailProperties);
  const isPaused = !useSelector(getPlayVideoState);
  const isOnline = useSelector(getIsOnline);
  const isLocked = useSelector(getIsPasscodeVisible);
  const appState = useSelector(getCurrentAppState);

  useSoundOfPhone();
  useEffect(() => player.open(), [player]);
  // In the background it loads nothing: the next press does, from the address of that moment.
  useOnChange(useSelector(getUrlType), () => appState === APP_STATE.ACTIVE && player.onAddressChange());
  useOnChange(appState, (now) => now === APP_STATE.BACKGROUND && player.suspend());
  // An iPhone that shows its notifications, or a call, over the app.
  useOnChange(appState, (now) => now === APP_STATE.INACTIVE && player.pause());
  useOnChange(!isPaused && !isLocked, (isHeard) => isHeard && player.goOn());
  // The end of a call, or a headset's button, would start it beneath the lock.
  useOnChange(isLocked && !isPaused, (isHeard) => isHeard && player.suspend());
  useOnChange(isOnline, () => !isOnline && player.lose());
  // The video has left the viewer's list, as after a deletion elsewhere.
  useOnChange(shown.id, player.close);

  const hasPicture = state.source && !(state.phase === 'loading' && state.progress === 0);
  return (
    <ModalLayer isPage label={file.name} onEscape={player.close} style={styles.screen}>
      {state.source && <VideoSurface ref={player.view} source={state.source} paused={isPaused} {...player.events} />}
      {!hasPicture && (
        <View style={StyleSheet.absoluteFill}>
          <Still isShown hasLingered item={itemOf(file)} />
        </View>
      )}
      <FullScreenVideoControls player={player} state={state} isPaused={isPaused} isOnline={!!isOnline} />
      <VideoLoader isLoading={isOnItsWay(state) || (state.isBuffering && !isPaused)} />
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: colors.black },
});
