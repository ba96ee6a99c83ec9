// What the audio player tells analytics, for people who have agreed to it.
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { store } from '@/store/access';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { getIsPipEnabled } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import type { Queue } from './queue';

/**
 * Booleans turn into 'yes' or 'no', everything else into its plain text, so 0 is sent as '0'.
 */
const asText = (value: string | number | boolean) => (typeof value === 'boolean' ? (value ? 'yes' : 'no') : `${value}`);

/**
 * Each report passes through here, and nothing is sent while the check on the store says no.
 * Values are turned into text first: a skip forward goes out as next 'yes' and previous 'no'.
 */
function tag(event: string, attributes: Readonly<Record<string, string | number | boolean>>) {
  if (!getIsPipEnabled(store.getState())) return;
  const texts = Object.entries(attributes).map(([name, value]) => [name, asText(value)]);
  localyticsEventTagWithPayload(event, Object.fromEntries(texts));
}

const placeIn = ({ duration, position }: Queue) => ({ duration, playback: position });

export const report = {
  // A missing duration, or one of 0, is sent as empty text.
  play: ({ image, audio, extension = '' }: FileRecord) =>
    tag(EVENT.notification_play_music, {
      coverart: !!image,
      duration: audio?.duration || '',
      extension,
      source: 'file tab',
    }),
  skip: (next: boolean) => tag(EVENT.notification_play_music_skip, { next, previous: !next }),
  // Needs the queue from before the jump, since its position becomes initPlayback.
  seek: ({ duration, position }: Queue, newPlayback: number) =>
    tag(EVENT.notification_play_music_seek, { duration, initPlayback: position, newPlayback }),
  // Expects the queue as it is after the press, so that the new setting is told.
  shuffle: (queue: Queue) =>
    tag(EVENT.notification_play_music_toggle_shuffle, { ...placeIn(queue), shuffle: !!queue.shuffled }),
  // 'off' gives no and no, 'track' gives yes and yes, and another mode yes and no.
  repeat: (queue: Queue) =>
    tag(EVENT.notification_play_music_toggle_repeat, {
      ...placeIn(queue),
      repeat: queue.repeat !== 'off',
      repeatTrack: queue.repeat === 'track',
    }),
  playlistOpen: ({ tracks, position }: Queue) =>
    tag(EVENT.notification_play_music_opens_playlist, { count: tracks.length, playback: position }),
  close: (queue: Queue) => tag(EVENT.notification_play_music_player_closed, placeIn(queue)),
};
