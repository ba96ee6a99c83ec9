// The addresses of a video's streams, and the words in which the players tell of them.
import { isIOS } from '@/config/checks';
import {
  CONNECTION_TYPE,
  OPTIMIZED,
  OPTIMIZED_MENU,
  ORIGINAL,
  ORIGINAL_MENU,
  TRANSCODER_SUFFIX,
} from '@/config/constants';
import { store } from '@/store/access';
import { getSelectedDeviceConnectionType } from '@/store/selectors';
import type { VideoDetails } from '@/store/state/content/records';
import { askRaw, type Query } from '../../../http';
import { getContentURI, sourceUrl } from './sources';

export interface VideoSource {
  readonly baseUrl: string;
  readonly token: string;
  readonly id: string;
}

/** A height in pixels, the box's own choice, or the file as it is. */
export type Resolution = number | typeof OPTIMIZED | typeof ORIGINAL;

export const resolutions: readonly number[] = [240, 360, 480, 720, 1080];

const FIRST_RESOLUTION = 480;

const isOffered = (resolution: unknown) => resolutions.some((height) => height === resolution);

export const getVideoSource = (baseUrl: string, token: string, id: string): VideoSource => ({ baseUrl, token, id });

export const getSharedFileVideoSource = (token: string, base: string, id: string) => getVideoSource(base, token, id);

export const getVideoDirectUri = ({ baseUrl, token, id }: VideoSource) => getContentURI(baseUrl, token, id);

/** For the cast receiver, which has parameters of its own. */
export const getTranscodedURL = (base: string, id: string, parameters: Query) =>
  sourceUrl(base, 'v2', id, 'video', parameters);

const SUFFIXES: Readonly<Record<string, string>> = {
  [CONNECTION_TYPE.INTERNAL]: TRANSCODER_SUFFIX.INTERNAL,
  [CONNECTION_TYPE.PF]: TRANSCODER_SUFFIX.PF,
  [CONNECTION_TYPE.PROXY]: TRANSCODER_SUFFIX.PROXY,
};

const rounded = (value = 0) => Math.round(value) || undefined;

function quality(video: VideoDetails | null | undefined, resolution?: Resolution): Query {
  if (resolution === OPTIMIZED) return { resolution };
  if (isOffered(resolution)) {
    const suffix = SUFFIXES[getSelectedDeviceConnectionType(store.getState()) ?? ''] ?? '';
    return { resolution: `${resolution}p${suffix}` };
  }
  const { width, height, frameRate, bitRate } = video ?? {};
  return { width, height, frameRate: rounded(frameRate), bitRate: rounded(bitRate) };
}

/** A stream from the box's transcoder, fitted to the way by which the box is reached at this moment. */
export const getVideoUri = (
  { baseUrl, token, id }: VideoSource,
  video: VideoDetails | null | undefined,
  startSeconds: number,
  resolution?: Resolution,
  checkOnly = false,
) =>
  sourceUrl(baseUrl, 'v2', id, isIOS && !checkOnly ? 'video/playlist' : 'video', {
    videoCodec: 'h264',
    container: isIOS ? 'mpegTS' : 'matroska',
    audioCodec: 'aac',
    access_token: token,
    startOffset: startSeconds * 1000,
    ...quality(video, resolution),
    checkOnly: checkOnly || undefined,
  });

export interface Transcoding {
  /** The greatest height that the box offers, such as "720p". */
  readonly maxResolution?: string;
  readonly optimizedAvailable?: boolean;
  /** Why the box refuses. */
  readonly key?: string;
}

/** Asks whether the box can transcode a video. The players read the status and the body, also of a refusal. */
export const getVideoTranscoded = (source: VideoSource, video: VideoDetails | null | undefined) =>
  askRaw<Transcoding>('getVideoTranscoded', getVideoUri(source, video, 0, FIRST_RESOLUTION, true), {
    msgid: 'PLAY_VIDEO_VIDEO_TRANSCODED',
  });

export const getInitialResolution = (maxHeight: number) => Math.min(maxHeight, FIRST_RESOLUTION);

export function formatResolution(resolution: Resolution) {
  if (resolution === ORIGINAL) return ORIGINAL_MENU;
  if (resolution === OPTIMIZED) return OPTIMIZED_MENU;
  return isOffered(resolution) ? `${resolution}p` : undefined;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Whole seconds as "1:05" or "1:02:05". */
export function formatTime(seconds: number) {
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor(seconds / 60) % 60;
  return `${hours ? `${hours}:${twoDigits(minutes)}` : minutes}:${twoDigits(seconds % 60)}`;
}
