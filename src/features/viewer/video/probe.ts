// Asks the box how a video can be played, and tells the person when it cannot.
import { call, put, select } from 'typed-redux-saga';
import { DEFAULT_DEVICE_NAME, VIDEO_PLAYER_MSGID } from '@/config/constants';
import { t } from '@/i18n/t';
import { getVideoTranscoded } from '@/net/endpoints/content/bytes/video';
import { UNAVAILABLE } from '@/net/http/errors';
import { renewIfExpired } from '@/net/http/tokens';
import { wait } from '@/platform/clock';
import { store } from '@/store/access';
import type { ActionOf } from '@/store/actions';
import { ui } from '@/store/actions/app/ui';
import { videoPlayer } from '@/store/actions/content/viewer';
import { getDeviceType } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { PLAYBACK } from '@/store/types/content/viewer';
import { every } from '@/store/workflows/watch';
import { showNotFound } from '../leaving';
import { getVideoDetailProperties } from '../state/items';
import { decidePlayback, type Playback, type Preference } from './decision';
import { type Logged, sendVideoPlayBackLogs } from './logs';

/** The token has run out, or the relay has no word from the box: nothing is said about the video. */
const NO_ANSWER: readonly unknown[] = [401, 502, UNAVAILABLE, 504];

/** In ms. A line that has just failed may swallow the question as well, whose answer then only decides what is said. */
const PATIENCE = 2000;

interface Inquiry extends Preference {
  readonly file: FileRecord;
  readonly player: Logged;
  /** Asked when the reply is in. A reply that nobody waits for any more changes nothing. */
  readonly isWanted: () => boolean;
  /** The video waits at its place for another press, and its player stays open. */
  readonly isPaused?: boolean;
}

const showVideoNotFound = (player: Logged) =>
  showNotFound({
    title: t('video-not-found-title'),
    message: t('video-not-found-body', { productName: DEFAULT_DEVICE_NAME }),
    onConfirm() {
      sendVideoPlayBackLogs(player, 'ON_ERROR', 'Video not found');
      store.dispatch(videoPlayer.onFullVideoOpen(false));
    },
  });

function* reportNoStream({ player, isFurtherAttempt }: Inquiry, refusal?: Playback['refusal']) {
  if (isFurtherAttempt) sendVideoPlayBackLogs(player, 'ON_ERROR_RETRY_ONE_MORE_TIME');
  const error = isFurtherAttempt ? VIDEO_PLAYER_MSGID.ON_ERROR_RETRY_ONE_MORE_TIME : refusal;
  if (error) sendVideoPlayBackLogs(player, 'ON_ERROR', error);
  yield* put(videoPlayer.onVideoError());
  if (!isFurtherAttempt) yield* put(ui.onUnsupportedVideoOrAudio(t(refusal ?? 'video-on-play-error')));
  yield* put(videoPlayer.onVideoPlay(false));
}

/** Says nothing about the video, so its page stays as it is, and a press tries again. */
function* reportNoAnswer({ isPaused }: Inquiry) {
  if (!isPaused) yield* put(videoPlayer.onFullVideoOpen(false));
  yield* put(ui.onUnsupportedVideoOrAudio(t('something-went-wrong')));
}

const reportFailure = (inquiry: Inquiry, refusal?: Playback['refusal']) =>
  inquiry.isForLine ? reportNoAnswer(inquiry) : reportNoStream(inquiry, refusal);

/** Yields nothing when there is nothing to play. The person has been told why by then. */
function* choosePlayback(inquiry: Inquiry) {
  const { file, player, isWanted } = inquiry;
  // The token is part of the address here, so a refused request is not sent again with the next one.
  yield* call(renewIfExpired);
  if (!isWanted()) return undefined;
  const { source } = (yield* select(getVideoDetailProperties))(file);
  const reply = yield* call(() => {
    const answer = getVideoTranscoded(source, file.video).catch(() => undefined);
    return inquiry.isForLine && inquiry.hasFailed
      ? Promise.race([answer, wait(PATIENCE).then(() => undefined)])
      : answer;
  });
  if (!isWanted()) return undefined;
  if (reply?.status === 404) return void showVideoNotFound(player);
  if (!reply || NO_ANSWER.includes(reply.status)) return void (yield* reportNoAnswer(inquiry));
  if (inquiry.hasFailed) return void (yield* reportFailure(inquiry));

  const playback = decidePlayback(file, reply, yield* select(getDeviceType), inquiry);
  if (!playback.stream) return void (yield* reportFailure(inquiry, playback.refusal));
  if (playback.hasUnsupportedAudio) yield* put(ui.onUnsupportedVideoOrAudio());
  return playback;
}

interface Request extends Inquiry {
  readonly onAnswer: (playback?: Playback) => void;
}

/** The way from a player to the workflow. */
export const askForPlayback = (request: Request) => void store.dispatch(videoPlayer.onVideoProbe(request));

export const watchVideoProbe = every(PLAYBACK.PROBE, function* ({ meta }: ActionOf<typeof PLAYBACK.PROBE>) {
  const request = meta as Request;
  const playback = yield* choosePlayback(request);
  if (request.isWanted()) request.onAnswer(playback);
});
