import { createCache } from './createCache';
import { loadPicture } from './loadPicture';
import { NO_ANSWER } from './untilRetry';

/** A picture ready to be shown: the element that holds its pixels. */
interface DrawnPicture {
  readonly canvas: HTMLCanvasElement;
  readonly bytes: number;
}

interface ReceivedPicture {
  readonly blob: Blob;
  readonly bytes: number;
}

export interface Watcher {
  readonly isOnScreen: () => boolean;
  /** `isNew` tells a picture that came from the box from one that was still at hand. */
  readonly onLoad: (canvas: HTMLCanvasElement, isNew: boolean) => void;
  /** The HTTP status, or 0 when no picture came. */
  readonly onError: (status: number) => void;
}

interface Load {
  readonly watchers: Set<Watcher>;
  readonly stop: AbortController;
  /** The last failure, for those who join while the load waits to try again. */
  status?: number;
}

/**
 * Pictures are drawn on canvases of our own, because the browser keeps a thousand decoded pictures for its `img` elements,
 * 160 MB of thumbnails, and cannot be told to keep fewer. Many more wait as the box sent them, ten times smaller.
 */
const drawn = createCache<DrawnPicture>({ bytes: 40_000_000, count: 1_000 }, ({ canvas }) => {
  const handedOver = canvas.getContext('bitmaprenderer');
  if (handedOver) handedOver.transferFromImageBitmap(null);
  else canvas.width = 0;
});
const received = createCache<ReceivedPicture>({ bytes: 32_000_000, count: 3_000 });
/** One reason for all: a fast scroll gives up hundreds of loads a second, and making an error takes its time. */
const GIVEN_UP = new Error('The picture is no longer wanted');
const loads = new Map<string, Load>();

/** What the box has made of a photo stands upright. An original may lie on its side, with a note on how to turn it. */
const isOriginal = (uri: string) => !/[?&]size=/.test(uri);

async function draw(blob: Blob, uri: string): Promise<DrawnPicture> {
  const bitmap = await createImageBitmap(blob);
  const { width, height } = bitmap;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  // The quick way loses that note in Chromium.
  if (isOriginal(uri)) canvas.getContext('2d')?.drawImage(bitmap, 0, 0);
  else canvas.getContext('bitmaprenderer')?.transferFromImageBitmap(bitmap);
  bitmap.close();
  return { canvas, bytes: 4 * width * height };
}

async function run(key: string, uri: string, load: Load) {
  const { watchers } = load;
  const { signal } = load.stop;
  const onError = (status: number) => {
    load.status = status;
    for (const watcher of watchers) watcher.onError(status);
  };
  const isOnScreen = () => [...watchers].some((watcher) => watcher.isOnScreen());
  const kept = received.get(key)?.blob;
  const blob = kept ?? (await loadPicture(uri, { signal, isOnScreen, onError }));
  const picture = await draw(blob, uri).catch(() => onError(NO_ANSWER));
  if (signal.aborted) return;
  loads.delete(key);
  if (!picture) return;
  if (!kept) received.add(key, { blob, bytes: blob.size });
  drawn.add(key, picture);
  for (const { onLoad } of watchers) onLoad(picture.canvas, !kept);
}

function start(key: string, uri: string) {
  const load: Load = { watchers: new Set(), stop: new AbortController() };
  loads.set(key, load);
  run(key, uri, load).catch(() => {
    // Only a load that was stopped ends here.
  });
  return load;
}

/** Gives up a load unless it is done. */
function stop(key: string, load: Load) {
  if (loads.get(key) !== load) return;
  loads.delete(key);
  load.stop.abort(GIVEN_UP);
}

export const drawnPicture = (key: string) => drawn.get(key)?.canvas;

/** Loads a picture that is on screen, once for all that ask, and holds it there until the returned function is called. */
export function watchPicture(key: string, uri: string, asked: Watcher) {
  let release = drawn.hold(key);
  if (release) return release;

  const load = loads.get(key) ?? start(key, uri);
  const watcher: Watcher = {
    ...asked,
    onLoad(canvas, isNew) {
      release = drawn.hold(key);
      asked.onLoad(canvas, isNew);
    },
  };
  load.watchers.add(watcher);
  if (load.status !== undefined) asked.onError(load.status);
  return () => {
    release?.();
    load.watchers.delete(watcher);
    if (!load.watchers.size) stop(key, load);
  };
}

export function forgetPictures() {
  // Loads go on: those on screen would stay empty, and all others have ended with those who waited for them.
  received.clear();
  drawn.clear();
}
