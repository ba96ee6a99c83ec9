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
  readonly onLoad: (isNew: boolean) => void;
  /** The HTTP status, or 0 when no picture came. */
  readonly onError: (status: number) => void;
}

interface Load {
  readonly watchers: Set<Watcher>;
  readonly stop: AbortController;
}

/**
 * Pictures are drawn on canvases of our own, because the browser keeps a thousand decoded pictures for its `img` elements,
 * 160 MB of thumbnails, and cannot be told to keep fewer. Many more wait as the box sent them, ten times smaller.
 */
const drawn = createCache<DrawnPicture>({ bytes: 24_000_000, count: 1_000 }, ({ canvas }) => {
  canvas.getContext('bitmaprenderer')?.transferFromImageBitmap(null);
});
const received = createCache<ReceivedPicture>({ bytes: 32_000_000, count: 3_000 });
const loads = new Map<string, Load>();

async function draw(blob: Blob): Promise<DrawnPicture> {
  const bitmap = await createImageBitmap(blob);
  const { width, height } = bitmap;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('bitmaprenderer')?.transferFromImageBitmap(bitmap);
  return { canvas, bytes: 4 * width * height };
}

async function run(uri: string, { watchers, stop: { signal } }: Load) {
  const onError = (status: number) => {
    for (const watcher of watchers) watcher.onError(status);
  };
  const isOnScreen = () => [...watchers].some((watcher) => watcher.isOnScreen());
  const kept = received.get(uri)?.blob;
  const blob = kept ?? (await loadPicture(uri, { signal, isOnScreen, onError }));
  const picture = blob && (await draw(blob).catch(() => onError(NO_ANSWER)));
  if (signal.aborted) return;
  loads.delete(uri);
  if (!picture) return;
  if (!kept) received.add(uri, { blob, bytes: blob.size });
  drawn.add(uri, picture);
  for (const { onLoad } of watchers) onLoad(!kept);
}

function start(uri: string) {
  const load: Load = { watchers: new Set(), stop: new AbortController() };
  loads.set(uri, load);
  run(uri, load).catch(() => {
    // Only a load that was stopped ends here.
  });
  return load;
}

/** Gives up a load unless it is done. */
function stop(uri: string, load: Load) {
  if (loads.get(uri) !== load) return;
  loads.delete(uri);
  load.stop.abort();
}

export const drawnPicture = (uri: string) => drawn.get(uri)?.canvas;

/** Loads a picture that is on screen, once for all that ask, and holds it there until the returned function is called. */
export function watchPicture(uri: string, asked: Watcher) {
  let release = drawn.hold(uri);
  if (release) return release;

  const load = loads.get(uri) ?? start(uri);
  const watcher: Watcher = {
    ...asked,
    onLoad(isNew) {
      release = drawn.hold(uri);
      asked.onLoad(isNew);
    },
  };
  load.watchers.add(watcher);
  return () => {
    release?.();
    load.watchers.delete(watcher);
    if (!load.watchers.size) stop(uri, load);
  };
}

export function forgetPictures() {
  for (const [uri, load] of loads) stop(uri, load);
  received.clear();
  drawn.clear();
}
