// What plays, and what comes next: the audio player without its view.
import type { PlaybackSource } from '@/platform/playback/types';
import type { Track } from './playlist';

export type Repeat = 'off' | 'list' | 'track';

export interface Queue {
  readonly tracks: readonly Track[];
  /** It plays to its end also when it has left the list. */
  readonly track: Track;
  readonly source: PlaybackSource;
  /** The ids in the order in which they play, while that is not the list's own. */
  readonly shuffled?: readonly string[];
  /** The last track up to this one that the list still has. */
  readonly lastHeard?: string;
  readonly repeat: Repeat;
  readonly isPaused: boolean;
  /** It has followed another by itself, so nobody has asked for this very track. */
  readonly hasFollowed: boolean;
  /** The connection has broken, so the next play press loads the track anew. */
  readonly isStale: boolean;
  /** Whole seconds, as is the duration. */
  readonly position: number;
  readonly duration: number;
}

/** Later in a track than this, "previous" goes back to its beginning. */
const JUST_BEGUN = 3;
const NEXT_REPEAT: Readonly<Record<Repeat, Repeat>> = { off: 'list', list: 'track', track: 'off' };

const idsOf = (tracks: readonly Track[]) => tracks.map(({ id }) => id);

const inRandomOrder = (ids: readonly string[]) =>
  ids
    .map((id) => ({ id, lot: Math.random() }))
    .sort((a, b) => a.lot - b.lot)
    .map(({ id }) => id);

const from = (track: Track, position: number) => ({
  track,
  source: { uri: track.source, startAt: position },
  position,
  isStale: false,
});

const begun = (track: Track) => ({
  ...from(track, 0),
  duration: Math.round(track.metadata?.duration ?? 0),
  hasFollowed: false,
});

export const startQueue = (tracks: readonly Track[], track: Track): Queue => ({
  ...begun(track),
  tracks,
  repeat: 'off',
  isPaused: false,
});

export const choose = (queue: Queue, track: Track): Queue => ({ ...queue, ...begun(track), isPaused: false });

/** Loads the track anew, from where it is. */
export const reload = (queue: Queue): Queue => ({ ...queue, ...from(queue.track, queue.position) });

/** Goes over to the address of this moment, if that is another. */
export const readdress = (queue: Queue): Queue => (queue.source.uri === queue.track.source ? queue : reload(queue));

/** Its connection has broken. */
export const lose = (queue: Queue): Queue => ({ ...queue, isPaused: true, isStale: true });

export const setPaused = (queue: Queue, isPaused: boolean): Queue => ({
  ...(queue.isStale && !isPaused ? reload(queue) : queue),
  isPaused,
  hasFollowed: false,
});

/** A track that has left the list keeps its place until it is over. */
function orderOf({ tracks, track, shuffled, lastHeard = '' }: Queue) {
  const order = shuffled ?? idsOf(tracks);
  if (order.includes(track.id)) return order;
  const place = order.indexOf(lastHeard) + 1;
  return [...order.slice(0, place), track.id, ...order.slice(place)];
}

/** The track so many places on, round the ends of the list. */
function neighbour(queue: Queue, step: 1 | -1) {
  const { tracks, track } = queue;
  const order = orderOf(queue);
  const place = order.indexOf(track.id) + step;
  const id = order.at(place % order.length);
  return { next: tracks.find((each) => each.id === id) ?? track, isOver: place >= order.length };
}

export function skip(queue: Queue, step: 1 | -1): Queue {
  const goesBackToStart = step < 0 && queue.position > JUST_BEGUN;
  return { ...queue, ...begun(goesBackToStart ? queue.track : neighbour(queue, step).next) };
}

/** After the last track the first one stands ready. */
export function finish(queue: Queue): Queue {
  if (queue.repeat === 'track') return choose(queue, queue.track);
  const { next, isOver } = neighbour(queue, 1);
  const isPaused = isOver && queue.repeat === 'off';
  return { ...choose(queue, next), isPaused, hasFollowed: !isPaused };
}

export function toggleShuffle(queue: Queue): Queue {
  const ids = idsOf(queue.tracks);
  const isCurrent = (id: string) => id === queue.track.id;
  const drawn = () => [...ids.filter(isCurrent), ...inRandomOrder(ids.filter((id) => !isCurrent(id)))];
  return { ...queue, lastHeard: undefined, shuffled: queue.shuffled ? undefined : drawn() };
}

export const cycleRepeat = (queue: Queue): Queue => ({ ...queue, repeat: NEXT_REPEAT[queue.repeat] });

/** Takes a rebuilt list without a break in the sound: new addresses count from the next load on. */
export function updatePlaylist(queue: Queue, tracks: readonly Track[]): Queue {
  const ids = new Set(idsOf(tracks));
  const known = new Set(queue.shuffled ?? ids);
  const added = [...ids].filter((id) => !known.has(id));
  const order = orderOf(queue);
  const next = order.indexOf(queue.track.id) + 1;
  const heard = order.slice(0, next).filter((id) => ids.has(id));
  const toCome = order.slice(next).filter((id) => ids.has(id));
  // All that is still to come is drawn anew, or a long folder would play page by page, as it is listed.
  const drawn = added.length > 0 ? inRandomOrder([...toCome, ...added]) : toCome;
  return {
    ...queue,
    tracks,
    track: tracks.find(({ id }) => id === queue.track.id) ?? queue.track,
    lastHeard: heard.at(-1),
    shuffled: queue.shuffled && [...heard, ...drawn],
  };
}
