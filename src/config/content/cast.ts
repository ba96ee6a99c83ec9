import { buildConfig } from '../build';

export const { GOOGLE_CAST_APP_ID } = buildConfig;

/** Cast as they are; all others are transcoded. */
export const VIDEO_CAST_PLAY_MIME_TYPES: readonly string[] = [
  'video/mp4',
  'video/quicktime',
  'video/m4v',
  'video/webm',
];

export const DEFAULT_CAST_TRANSCODE_PARAMS = { videoCodec: 'h264', container: 'fmp4', audioCodec: 'aac' } as const;
export const DEFAULT_CAST_THUMBNAIL_PARAMS = {
  minWidth: '720',
  minHeight: '480',
  allowOriginal: 'false',
  allowTemporary: 'false',
} as const;

// Away from home, a video of a higher bit rate starts at this height.
export const DEFAULT_CAST_EXTERNAL_URL_RES = 480;
export const EXTERNAL_CAST_BITRATE_THRESHOLD = 4000;

export const CHROMECAST_MSGID = {
  CONNECTED: 'CHROMECAST_CONNECTED',
  DISCONNECTED: 'CHROMECAST_DISCONNECTED',
  VIDEO_PLAYER_CHROMECAST: 'VIDEO_PLAYER_CHROMECAST',
  PLAYBACK_START_DELAY: 'PLAYBACK_START_DELAY',
} as const;
