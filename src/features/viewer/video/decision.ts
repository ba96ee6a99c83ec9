// Which stream of a video is played. It is the same choice for the phone, for a television and after a failure.
import { isIOS } from '@/config/checks';
import {
  FRAME_RATE_TOO_HIGH,
  HEVC,
  HIGH_PROFILE,
  OPTIMIZED,
  ORIGINAL,
  RESOLUTION_TOO_HIGH,
  UNSUPPORTED_VIDEO_CODEC,
  VIDEO_DIRECT_PLAY_AUDIO_CODECS_ANDROID,
  VIDEO_DIRECT_PLAY_AUDIO_CODECS_IOS,
  VIDEO_DIRECT_PLAY_MIME_TYPES_ANDROID,
  VIDEO_DIRECT_PLAY_MIME_TYPES_IOS,
  VIDEO_DIRECT_PLAY_VIDEO_CODECS_ANDROID,
  VIDEO_DIRECT_PLAY_VIDEO_CODECS_IOS,
} from '@/config/constants';
import { canAndroidPlayHeic, canPlayHighProfileVideo } from '@/config/content/playback';
import { getInitialResolution, type Resolution, type Transcoding } from '@/net/endpoints/content/bytes/video';
import { mayPlayType } from '@/platform/playback';
import type { FileRecord } from '@/store/state/content/records';

type Film = Pick<FileRecord, 'mimeType' | 'video'>;

const MIME_TYPES = isIOS ? VIDEO_DIRECT_PLAY_MIME_TYPES_IOS : VIDEO_DIRECT_PLAY_MIME_TYPES_ANDROID;
const VIDEO_CODECS = isIOS ? VIDEO_DIRECT_PLAY_VIDEO_CODECS_IOS : VIDEO_DIRECT_PLAY_VIDEO_CODECS_ANDROID;
const AUDIO_CODECS = isIOS ? VIDEO_DIRECT_PLAY_AUDIO_CODECS_IOS : VIDEO_DIRECT_PLAY_AUDIO_CODECS_ANDROID;

/** The keys of the texts that say why the box refuses. */
const REFUSALS = {
  [UNSUPPORTED_VIDEO_CODEC]: 'unsupported-video-codec',
  [RESOLUTION_TOO_HIGH]: 'video-resolution-too-high',
  [FRAME_RATE_TOO_HIGH]: 'video-frame-rate-too-high',
} as const;

export interface Preference {
  /** False to leave the optimized stream aside. */
  readonly prefersOptimized?: boolean;
  /** The first choice has failed, so the phone gets no more credit than the lists give it. */
  readonly isFurtherAttempt?: boolean;
  /** Nothing is to be played any more. The box is asked because its absence would say nothing about the video. */
  readonly hasFailed?: boolean;
  /** It has failed because of the line, which says nothing about the video either. */
  readonly isForLine?: boolean;
}

export interface Playback {
  /** Absent when nothing can be played. */
  readonly stream?: typeof OPTIMIZED | typeof ORIGINAL | 'transcoded';
  /** Absent for a transcoded stream whose greatest height the box has not told. */
  readonly resolution?: Resolution;
  /** The phone can play the stored file, whichever stream is chosen. */
  readonly isDirectUri: boolean;
  /** The box offers an optimized stream, chosen or not. */
  readonly isOptimized: boolean;
  readonly maxResolution: number | null;
  /** The box would transcode to the standard heights. */
  readonly isShowResolutionOptions: boolean;
  readonly refusal?: (typeof REFUSALS)[keyof typeof REFUSALS];
  readonly hasUnsupportedAudio: boolean;
}

export function getVideoMaxResolution(text?: string): number | null {
  const [, digits] = /^(\d+)p$/.exec(text ?? '') ?? [];
  return digits ? Number(digits) : null;
}

const hasUnsupportedAudio = ({ video }: Film) => !!video?.audioCodec && !AUDIO_CODECS.includes(video.audioCodec);

export const canPlayDirectly = (file: Film) =>
  MIME_TYPES.includes(file.mimeType) &&
  VIDEO_CODECS.includes(file.video?.videoCodec ?? '') &&
  !hasUnsupportedAudio(file) &&
  file.video?.videoCodecProfile !== '' &&
  mayPlayType(file.mimeType);

function isWorthTrying(file: Film, deviceType: string, maxResolution: number | null) {
  const { videoCodec, bitRate = 0, frameRate = 0 } = file.video ?? {};
  if (videoCodec === HIGH_PROFILE) return canPlayHighProfileVideo(deviceType, maxResolution ?? 0, bitRate, frameRate);
  return (videoCodec === HEVC && canAndroidPlayHeic()) || canPlayDirectly(file);
}

export function decidePlayback(
  file: Film,
  { status, body }: { readonly status: number; readonly body?: Transcoding | null },
  deviceType: string,
  { prefersOptimized = true, isFurtherAttempt = false }: Preference = {},
): Playback {
  const maxResolution = getVideoMaxResolution(body?.maxResolution);
  const isOptimized = !!body?.optimizedAvailable;
  const isDirectUri = isFurtherAttempt ? canPlayDirectly(file) : isWorthTrying(file, deviceType, maxResolution);
  const facts = {
    isDirectUri,
    isOptimized,
    maxResolution,
    isShowResolutionOptions: status === 200 && !isOptimized,
    hasUnsupportedAudio: hasUnsupportedAudio(file),
  };
  if (isOptimized && prefersOptimized) return { ...facts, stream: OPTIMIZED, resolution: OPTIMIZED };
  if (isDirectUri) return { ...facts, stream: ORIGINAL, resolution: ORIGINAL };
  if (status !== 200) return { ...facts, refusal: REFUSALS[body?.key as keyof typeof REFUSALS] };
  const resolution = maxResolution === null ? undefined : getInitialResolution(maxResolution);
  return { ...facts, stream: 'transcoded', resolution };
}
