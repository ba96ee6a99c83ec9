import GoogleCast, { CastButton, type Device, type MediaStatus, RemoteMediaClient } from 'react-native-google-cast';
import { type Casting, type CastListeners, type CastState, PLAYER_STATE, type SystemButton } from './types';

const CAST_STATES: Readonly<Record<string, CastState>> = {
  notConnected: 'NotConnected',
  connecting: 'Connecting',
  connected: 'Connected',
};

const PLAYER_STATES: Readonly<Record<string, number>> = {
  idle: PLAYER_STATE.IDLE,
  playing: PLAYER_STATE.PLAYING,
  paused: PLAYER_STATE.PAUSED,
};

const sessions = GoogleCast.getSessionManager();
/** It speaks to whichever session there is. */
const client = new RemoteMediaClient();

/** Of the video that was sent last. */
let hasStarted = false;
let hasEnded = false;
/** What the television has not answered yet. It still tells of the place where it was before. */
let unanswered: Promise<void> | undefined;
let isStopAwaited = false;
/** After a start of the app, that of the video which still plays. */
let address: string | undefined;
/** Known once the television has named that address. From then on any other is that of another phone's video. */
let owner: 'this phone' | 'another phone' | undefined;

const ignore = () => {};

const deviceOf = ({ deviceId, friendlyName, modelName }: Device) => ({
  id: deviceId,
  name: friendlyName,
  model: modelName,
});

/** A television chooses its player by the type. It takes every stored file that is cast for an MP4. */
function contentTypeOf(address: string) {
  if (address.includes('/video/playlist?')) return 'application/x-mpegURL';
  return address.includes('container=matroska') ? 'video/x-matroska' : 'video/mp4';
}

/** The phones that have joined a session all hear of whatever plays in it. */
function learnOwner(listeners: CastListeners, info: MediaStatus['mediaInfo']) {
  const named = info?.contentId;
  if (!named || owner === 'another phone') return;
  address ??= named;
  if (named === address) owner = 'this phone';
  else if (owner) {
    owner = 'another phone';
    tellEnd(listeners, true);
  }
}

function tellEnd(listeners: CastListeners, hasFailed = false) {
  hasEnded = true;
  listeners.onMediaPlaybackEnded({ playerState: PLAYER_STATE.IDLE, ...(hasFailed && { hasFailed }) });
}

/** Nobody hears of an end that comes while the phone sleeps. Later the television only says that it has no video. */
async function learnEnd(listeners: CastListeners) {
  await client.requestStatus();
  const status = await client.getMediaStatus();
  if (!status && !unanswered && !hasEnded) tellEnd(listeners);
}

/** The package's own event for the end leaves out a video that fails, or is stopped at the television. */
function tellStatus(listeners: CastListeners, given: MediaStatus | null) {
  if (given) unanswered = undefined;
  learnOwner(listeners, given?.mediaInfo);
  if (owner === 'another phone') return;
  const status = { playerState: PLAYER_STATES[given?.playerState ?? ''] };
  listeners.onMediaStatusUpdated(status);
  if (status.playerState === PLAYER_STATE.PLAYING && !hasStarted) {
    hasStarted = true;
    isStopAwaited = false;
    listeners.onMediaPlaybackStarted();
  }
  const reason = status.playerState === PLAYER_STATE.IDLE && given?.idleReason;
  if (reason === 'finished' || reason === 'error' || (reason === 'cancelled' && !isStopAwaited))
    tellEnd(listeners, reason === 'error');
}

export const casting: Casting = {
  getCastState: async () => CAST_STATES[(await GoogleCast.getCastState()) ?? ''] ?? 'NoDevicesAvailable',
  getDevices: async () => (await GoogleCast.getDiscoveryManager().getDevices()).map(deviceOf),
  async getCastDevice() {
    const device = await (await sessions.getCurrentCastSession())?.getCastDevice();
    return device ? deviceOf(device) : undefined;
  },
  startSession: (deviceId) => sessions.startSession(deviceId),
  endSession: (stopsPlayback) => sessions.endCurrentSession(stopsPlayback),
  castMedia({ mediaUrl: contentUrl, title, imageUrl, playPosition }) {
    hasStarted = hasEnded = false;
    [address, owner] = [contentUrl, undefined];
    const metadata = { type: 'movie' as const, title, images: [{ url: imageUrl }] };
    // An iPhone hands no address back, only the id.
    const mediaInfo = { contentUrl, contentId: contentUrl, contentType: contentTypeOf(contentUrl), metadata };
    const sent = client.loadMedia({ mediaInfo, startTime: playPosition, autoplay: true });
    unanswered = sent;
    // A television that does not take it plays on without a word. What takes its place may be on its way by then.
    sent.catch(() => {
      if (unanswered === sent) unanswered = undefined;
    });
    return sent;
  },
  play: () => client.play(),
  pause: () => client.pause(),
  stop() {
    isStopAwaited = true;
    return client.stop();
  },
  listen(listeners) {
    // Progress has to be asked of every session anew. Android reports a null when the video is over.
    const followProgress = () =>
      client.onMediaProgressUpdated((progress: number | null) => {
        if (progress === null || unanswered || owner === 'another phone') return;
        listeners.onMediaProgressUpdated(progress);
      });
    const join = () => {
      followProgress();
      listeners.onSessionStarted();
    };
    sessions.onSessionStarting(() => listeners.onSessionStarting());
    sessions.onSessionStarted(join);
    sessions.onSessionResumed(() => {
      join();
      learnEnd(listeners).catch(ignore);
    });
    sessions.onSessionStartFailed(() => listeners.onSessionStartFailed());
    sessions.onSessionEnded(() => listeners.onSessionEnded());
    client.onMediaStatusUpdated((status) => tellStatus(listeners, status));
    // A session may have outlived the last run of the app. A phone that cannot cast refuses the question.
    sessions.getCurrentCastSession().then((session) => session && followProgress(), ignore);
  },
};

export const SystemCastButton: SystemButton = ({ label, color }) => (
  <CastButton accessibilityLabel={label} style={{ width: 44, height: 44, tintColor: color }} />
);
