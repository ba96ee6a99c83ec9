// Which address a television gets for a video, and the record of it.
import {
  CONNECTION_TYPE,
  DEFAULT_CAST_EXTERNAL_URL_RES,
  DEFAULT_CAST_THUMBNAIL_PARAMS,
  DEFAULT_CAST_TRANSCODE_PARAMS,
  EXTERNAL_CAST_BITRATE_THRESHOLD,
  OPTIMIZED,
  ORIGINAL,
  VIDEO_CAST_PLAY_MIME_TYPES,
} from '@/config/constants';
import { getVideoDetailProperties } from '@/features/viewer/state/items';
import type { Playback } from '@/features/viewer/video/decision';
import { getThumbnailURL } from '@/net/endpoints/content/bytes/sources';
import {
  getTranscodedURL,
  getVideoDirectUri,
  getVideoUri,
  resolutions,
  type VideoSource,
} from '@/net/endpoints/content/bytes/video';
import { renewIfExpired } from '@/net/http/tokens';
import { store } from '@/store/access';
import { chromecast } from '@/store/actions/content/viewer';
import { getCastMediaInfo, getSelectedFileIndex } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { castVideo, togglePauseCast } from './castState';

/** The streams that the box offers of a video, and the one that is chosen. */
export type Choice = Pick<
  Playback,
  'isDirectUri' | 'isOptimized' | 'isShowResolutionOptions' | 'maxResolution' | 'resolution'
>;

type Film = Pick<FileRecord, 'mimeType' | 'video'>;

export const canCastDirectly = ({ mimeType }: Film) => VIDEO_CAST_PLAY_MIME_TYPES.includes(mimeType);

/** The highest first. */
export const heightsUpTo = (maxResolution: number | null) =>
  resolutions.filter((height) => height <= (maxResolution ?? 0)).reverse();

export function getCastInitialRes({ video }: Film, { resolution }: Choice, connectionType?: string | null) {
  const isHeavy =
    Number(resolution) > DEFAULT_CAST_EXTERNAL_URL_RES && (video?.bitRate ?? 0) > EXTERNAL_CAST_BITRATE_THRESHOLD;
  return isHeavy && connectionType !== CONNECTION_TYPE.INTERNAL ? DEFAULT_CAST_EXTERNAL_URL_RES : resolution;
}

export function streamOf(file: Film, source: VideoSource, { resolution, maxResolution }: Choice, position: number) {
  if (canCastDirectly(file) && resolution !== OPTIMIZED) {
    const url = resolution === ORIGINAL ? getVideoDirectUri(source) : getVideoUri(source, file.video, 0, resolution);
    return { url, isDirectUri: true };
  }
  // The transcoder needs a height. For an original that no television takes, it gets the best there is.
  const height = Number(resolution) || (heightsUpTo(maxResolution)[0] ?? DEFAULT_CAST_EXTERNAL_URL_RES);
  const url = getTranscodedURL(source.baseUrl, source.id, {
    ...DEFAULT_CAST_TRANSCODE_PARAMS,
    resolution: resolution === OPTIMIZED ? resolution : `${height}p-high`,
    startOffset: Math.round(position * 1000),
    access_token: source.token,
  });
  return { url, isDirectUri: false };
}

let handOvers = 0;

/** A television asks by the address that it was sent to the end of the video, so the token in it has to last that long. */
async function send(file: FileRecord, choice: Choice, position: number) {
  const own = ++handOvers;
  await renewIfExpired((file.video?.duration ?? 0) - position);
  // The person may have ended it meanwhile, paused it, moved on in it or chosen another.
  const { videoId, chromecastPaused } = getCastMediaInfo(store.getState());
  if (own !== handOvers || videoId !== file.id) return;
  const { source } = getVideoDetailProperties(store.getState())(file);
  const picture = { ...DEFAULT_CAST_THUMBNAIL_PARAMS, access_token: source.token };
  const { url } = streamOf(file, source, choice, position);
  await castVideo(url, file.name, getThumbnailURL(source.baseUrl, source.id, picture), position);
  if (chromecastPaused) togglePauseCast(true);
}

/** Has the television play a video from a position, over the address by which the box is reached at this moment. */
export function castMedia(file: FileRecord, choice: Choice, position: number) {
  const state = store.getState();
  const { source } = getVideoDetailProperties(state)(file);
  const { url, isDirectUri } = streamOf(file, source, choice, position);
  const { isOptimized, maxResolution, resolution } = choice;

  store.dispatch(chromecast.onChromecastProgress(position));
  store.dispatch(
    chromecast.onCastMedia({
      duration: Math.trunc(file.video?.duration ?? 0) || 0,
      file,
      fileIndex: getSelectedFileIndex(state) ?? 0,
      isDirectUri,
      isOptimized,
      maxResolution: maxResolution ?? 0,
      resolution: resolution ?? 0,
      // The record is kept over a restart, so it holds no token.
      url: url.replace(/[?&]access_token=[^&]*/, ''),
      videoId: source.id,
      videoName: file.name,
    }),
  );
  store.dispatch(chromecast.onChromecastPaused(false));
  store.dispatch(chromecast.onChromecastSumoMessage({ fileId: source.id, resolution }));
  void send(file, choice, position);
}
