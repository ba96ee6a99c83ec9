import { ENABLE_VIDEO_LOGS, VIDEO_PLAYER_MSGID } from '@/config/constants';
import type { Resolution } from '@/net/endpoints/content/bytes/video';
import { videoPlayerSumoMessage } from '@/net/logs/records';
import type { FileRecord } from '@/store/state/content/records';

/** What the records tell of a player. */
export interface Logged {
  /** Ties the records of one playback together. */
  readonly videoEventID?: string;
  readonly progress?: number;
  readonly resolution?: Resolution;
}

type Fields = (player: Logged, value: unknown, file: Partial<FileRecord>) => object;

const withValueAs =
  (name: string): Fields =>
  ({ progress, resolution }, value) => ({ progress, resolution, [name]: value });

/** Any other event leaves no record. */
const FIELDS: { readonly [Id in keyof typeof VIDEO_PLAYER_MSGID]?: Fields } = {
  ON_PLAY_BUTTON_PRESSED: (_player, _value, { id, size, mimeType, extension, video }) => ({
    file: { id, size, mimeType, extension, video },
  }),
  ON_VIDEO_CHECK: ({ progress, resolution }) => ({ progress, resolution }),
  VIDEO_PAUSE: ({ progress }) => ({ progress }),
  ON_LOAD: withValueAs('delayInMS'),
  ON_SEEK: withValueAs('seekTo'),
  RESOLUTION_CHANGED: withValueAs('resolutionChangedTo'),
  ON_ERROR: withValueAs('error'),
  ON_ERROR_RETRY_ONE_MORE_TIME: () => ({}),
  ON_END: () => ({}),
};

/** Never throws: a record must not break the playback that it tells of. The value of `ON_END` is its event id. */
export function sendVideoPlayBackLogs(
  player: Logged,
  type: keyof typeof VIDEO_PLAYER_MSGID,
  value?: string | number,
  file: Partial<FileRecord> = {},
) {
  const fieldsOf = FIELDS[type];
  if (!ENABLE_VIDEO_LOGS || !fieldsOf) return;
  const tag = VIDEO_PLAYER_MSGID.VIDEO_PLAYER;
  const given = String(value ?? '');
  try {
    const message = { type, ...fieldsOf(player, value, file) };
    videoPlayerSumoMessage(tag, message, type === 'ON_END' ? given : player.videoEventID);
  } catch {
    videoPlayerSumoMessage(tag, 'Exception', given);
  }
}
