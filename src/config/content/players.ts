import { names } from '../names';

const AUDIO_SUPPORTED = ['audio/wave', 'audio/wav', 'audio/flac', 'audio/mp4', 'audio/aac', 'audio/mpeg'];
export const AUDIO_SUPPORTED_ANDROID: readonly string[] = ['audio/ogg', ...AUDIO_SUPPORTED];
export const AUDIO_SUPPORTED_IOS: readonly string[] = ['audio/basic', ...AUDIO_SUPPORTED];

// What plays as it is, without the box's transcoder.
export const VIDEO_DIRECT_PLAY_MIME_TYPES_ANDROID: readonly string[] = ['video/mp4', 'video/quicktime', 'video/x-flv'];
export const VIDEO_DIRECT_PLAY_VIDEO_CODECS_ANDROID: readonly string[] = ['h263', 'h264', 'mpeg4'];
export const VIDEO_DIRECT_PLAY_AUDIO_CODECS_ANDROID: readonly string[] = ['amrnb', 'aac'];
export const VIDEO_DIRECT_PLAY_MIME_TYPES_IOS: readonly string[] = ['video/mp4', 'video/quicktime'];
export const VIDEO_DIRECT_PLAY_VIDEO_CODECS_IOS: readonly string[] = ['h264', 'mpeg4', 'hevc'];
export const VIDEO_DIRECT_PLAY_AUDIO_CODECS_IOS: readonly string[] = ['aac'];

// Codecs with rules of their own: see playback.ts.
export const HIGH_PROFILE = 'h264';
export const HEVC = 'hevc';

/** After a failure, the box is asked once more how to play these. */
export const VIDEO_TRANSCODER_TRY_ONE_MORE_TIME: readonly string[] = [HEVC];
/** The text of an error that only says that the connection is slow. */
export const VIDEO_STARTED_PLAYBACK_ERROR = 'Started playback error';

// The qualities that a viewer can choose, and what the menu calls them.
export const ORIGINAL = 'original';
export const OPTIMIZED = 'optimized';
export const ORIGINAL_MENU = 'HD';
export const OPTIMIZED_MENU = 'auto';

// Why the box does not transcode a video.
export const UNSUPPORTED_VIDEO_CODEC = 'errUnsupportedVideoCodec';
export const RESOLUTION_TOO_HIGH = 'errResolutionTooHigh';
export const FRAME_RATE_TOO_HIGH = 'errFrameRateTooHigh';

/** Named to people whose video the app cannot play. */
export const COMPATIBLE_PLAYERS = { android: 'VLC Player, ACEPlayer, PlayerXtreme', ios: 'VLC Player' } as const;

export const ENABLE_VIDEO_LOGS: boolean = true;
export const VIDEO_PLAYER_MSGID = names(
  'ON_END',
  'ON_ERROR',
  'ON_ERROR_RETRY_ONE_MORE_TIME',
  'ON_LOAD',
  'ON_VIDEO_CHECK',
  'ON_VIDEO_ERRORED',
  'ON_PLAY_BUTTON_PRESSED',
  'ON_SEEK',
  'RESOLUTION_CHANGED',
  'VIDEO_PAUSE',
  'VIDEO_PLAYER',
);
