// What comes between a person and the viewer: a telephone call, the lock, and the keyboard of a password prompt.
import { Keyboard } from 'react-native';
import { delay, put, select } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { videoPlayer } from '@/store/actions/content/viewer';
import { when } from '@/store/match';
import {
  getFiles,
  getPassCodeSet,
  getPasswordPdfOverlay,
  getPlayVideoState,
  getSelectedFileId,
} from '@/store/selectors';
import { TELEPHONY } from '@/store/types/app/connection';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { every, latest } from '@/store/workflows/watch';

/** A call stops the video. After the call it plays, even if the person had paused it. */
export const watchTelephonyStateChanged = latest(
  TELEPHONY.LISTEN_CALL_STATE,
  function* onTelephonyStateChanged({ payload }) {
    const call = payload.data?.state;
    const isPlaying = yield* select(getPlayVideoState);
    const shown = (yield* select(getFiles)).get((yield* select(getSelectedFileId)) || '');
    if (call === 0 && shown?.video && !isPlaying) yield* put(videoPlayer.onVideoPlay(true));
    else if (call && isPlaying) yield* put(videoPlayer.onVideoPlay(false));
  },
);

/** The keyboard would stay above the lock screen. */
const watchPasswordPdfKeyboardOpen = every(
  when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload === 'inactive'),
  function* hideKeyboard() {
    if ((yield* select(getPasswordPdfOverlay)) && (yield* select(getPassCodeSet))) Keyboard.dismiss();
  },
);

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
