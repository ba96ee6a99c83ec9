// What the app asks of the television, and how the store follows what it answers.
import { CHROMECAST_MSGID } from '@/config/constants';
import { chromecastSumoMessage } from '@/net/logs/records';
import { casting } from '@/platform/casting';
import { PLAYER_STATE } from '@/platform/casting/types';
import { store } from '@/store/access';
import { chromecast } from '@/store/actions/content/viewer';

/** Nobody waits for an answer or hears of a failure: the store follows the television's events alone. */
export async function ask(request: () => Promise<unknown>) {
  try {
    await request();
  } catch {}
}

export const connectToChromecast = () =>
  ask(async () => {
    const device = await casting.getCastDevice();
    if (!device) return;
    store.dispatch(chromecast.onConnectedChromecast(device));
    store.dispatch(chromecast.onChromecastConnected(true));
    chromecastSumoMessage(CHROMECAST_MSGID.CONNECTED);
  });

export function disconnectChromecast() {
  chromecastSumoMessage(CHROMECAST_MSGID.DISCONNECTED);
  store.dispatch(chromecast.onDisconnectChromecast());
  store.dispatch(chromecast.onChromecastConnected(false));
}

/** Tells the store whether a television is connected, or lets go of the one that is. */
export const checkChromecastState = (end = false) =>
  ask(async () => {
    const isConnected = (await casting.getCastState()) === 'Connected';
    if (isConnected && end) await casting.endSession(false);
    else store.dispatch(chromecast.onChromecastConnected(isConnected));
  });

export const addCastEventListeners = () =>
  casting.listen({
    onSessionStarting: () => store.dispatch(chromecast.onSessionStarting()),
    onSessionStarted: connectToChromecast,
    onSessionStartFailed: disconnectChromecast,
    onSessionEnded: disconnectChromecast,
    onMediaPlaybackStarted: () => store.dispatch(chromecast.onChromecastMediaLoaded(true)),
    onMediaPlaybackEnded: (status) => store.dispatch(chromecast.onChromecastReset(status)),
    onMediaProgressUpdated: (progress) => store.dispatch(chromecast.onChromecastProgress(progress)),
    onMediaStatusUpdated({ playerState }) {
      const isPaused = playerState === PLAYER_STATE.PAUSED;
      if (isPaused || playerState === PLAYER_STATE.PLAYING) store.dispatch(chromecast.onChromecastPaused(isPaused));
    },
  });

/** Ends the session, and the video with it. */
export const stopCastScan = () => ask(() => casting.endSession(true));

export const castVideo = (mediaUrl: string, title: string, imageUrl: string, playPosition: number) =>
  ask(() => casting.castMedia({ mediaUrl, title, imageUrl, playPosition }));

/** Ends the video. The store does not wait for the television. */
export function seekToEnd() {
  store.dispatch(chromecast.onChromecastReset({ playerState: PLAYER_STATE.IDLE }));
  ask(casting.stop);
}

/** The store does not wait for the television, so that the button answers at once. */
export function togglePauseCast(pause: boolean) {
  ask(pause ? casting.pause : casting.play);
  store.dispatch(chromecast.onChromecastPaused(pause));
}
