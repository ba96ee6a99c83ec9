// What comes between a person and the viewer: a telephone call, the lock, and the keyboard of a password prompt.
import { Keyboard } from 'react-native';
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { APP_STATE } from '@/config/constants';
import { videoPlayer } from '@/store/actions/content/viewer';
import { anyOf, appBecomes, when } from '@/store/match';
import {
  getChromecastConnected,
  getCurrentAppState,
  getPassCodeSet,
  getPasswordPdfOverlay,
  getPlayVideoState,
} from '@/store/selectors';
import { TELEPHONY } from '@/store/types/app/connection';
import { UI } from '@/store/types/app/ui';
import { VIDEO } from '@/store/types/content/viewer';
import { accepts, every } from '@/store/workflows/watch';

const callOver = when(TELEPHONY.LISTEN_CALL_STATE, ({ payload }) => !payload.data?.state);

/** The person has gone on by themselves, or has left the video. */
const movedOn = anyOf(
  VIDEO.FULL_SCREEN_VIDEO_OPEN,
  when(VIDEO.PLAY, ({ payload }) => payload),
);

/** The app may still lie behind the call when that ends, and stops every video as it comes back. */
function* callToEnd() {
  yield* take(accepts(callOver));
  if ((yield* select(getCurrentAppState)) !== APP_STATE.ACTIVE) yield* take(accepts(appBecomes('active')));
  return true;
}

/** A call stops the video on show, and its end starts that again. */
export const watchTelephonyStateChanged = every(
  TELEPHONY.LISTEN_CALL_STATE,
  function* onTelephonyStateChanged({ payload }) {
    const isPlaying = (yield* select(getPlayVideoState)) && !(yield* select(getChromecastConnected));
    if (!payload.data?.state || !isPlaying) return;
    yield* put(videoPlayer.onVideoPlay(false));
    const { isOver } = yield* race({ isOver: call(callToEnd), isLeft: take(accepts(movedOn)) });
    if (isOver) yield* put(videoPlayer.onVideoPlay(true));
  },
);

/** The keyboard would stay above the lock screen. */
const watchPasswordPdfKeyboardOpen = every(appBecomes('inactive'), function* hideKeyboard() {
  if ((yield* select(getPasswordPdfOverlay)) && (yield* select(getPassCodeSet))) Keyboard.dismiss();
});

const DISMISS_PAUSE = 50;

/** Twice, because Android may bring the keyboard back while the prompt closes. */
const watchPasswordPdfViewNotVisible = every(
  when(UI.PASSWORD_PDF_OVERLAY, ({ payload }) => isAndroid && payload === false),
  function* dismissKeyboardWithTimeout() {
    for (let turn = 0; turn < 2; turn++) {
      yield* delay(DISMISS_PAUSE);
      Keyboard.dismiss();
    }
  },
);

export const passwordPdfWatchers = [watchPasswordPdfKeyboardOpen, watchPasswordPdfViewNotVisible];
