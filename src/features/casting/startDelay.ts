/*
 * Measures the time from the hand-over to the television's load event. `castMedia` dispatches the
 * message, its reducer stamps it with the time, and the saga here logs the difference and clears
 * it.
 */
import { put, select } from 'typed-redux-saga';
import { CHROMECAST_MSGID } from '@/config/constants';
import { chromecastSumoMessage } from '@/net/logs/records';
import { chromecast } from '@/store/actions/content/viewer';
import { getChromecastSumoMessage, getChromecastSumoStartTime } from '@/store/selectors';
import { CHROMECAST } from '@/store/types/content/viewer';
import { latest } from '@/store/workflows/watch';

/** Logs how many seconds the television took from the hand-over to the first picture. */
function* sendChromecastPlaybackStartDelayMessage() {
  const message = yield* select(getChromecastSumoMessage);
  // Once cleared, a further load event ends here until the next hand-over.
  if (!message) return;
  const delay = (Date.now() - ((yield* select(getChromecastSumoStartTime)) ?? 0)) / 1000;
  const { VIDEO_PLAYER_CHROMECAST, PLAYBACK_START_DELAY: type } = CHROMECAST_MSGID;
  // `type` comes after the spread, so that it replaces the message's own.
  chromecastSumoMessage(VIDEO_PLAYER_CHROMECAST, { ...message, type, delay });
  yield* put(chromecast.onChromecastSumoMessageClear());
}

export const watchChromecastMediaLoaded = latest(CHROMECAST.MEDIA_LOADED, sendChromecastPlaybackStartDelayMessage);
