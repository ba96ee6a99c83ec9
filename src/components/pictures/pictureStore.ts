import { createPictureCache, type LoadedPicture } from './createPictureCache';
import { loadPicture } from './loadPicture';
import { NO_ANSWER } from './untilRetry';

/** A picture ready to be shown: decoded and drawn. */
interface DrawnPicture extends LoadedPicture {
  readonly canvas: HTMLCanvasElement;
}

export interface Watcher {
  readonly onLoad: () => void;
  /** The HTTP status, or 0 when there was no answer or no picture in it. */
  readonly onError: (status: number) => void;
}

interface Load {
  readonly watchers: Set<Watcher>;
  readonly stop: AbortController;
}

const cache = createPictureCache<DrawnPicture>({ bytes: 48_000_000, count: 3_000 }, ({ canvas }) => {
  canvas.width = 0;
});
const loads = new Map<string, Load>();

async function draw(blob: Blob): Promise<DrawnPicture> {
  const bitmap = await createImageBitmap(blob);
  const { width, height } = bitmap;
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  canvas.getContext('2d', { willReadFrequently: true })?.drawImage(bitmap, 0, 0);
  bitmap.close();
  return { canvas, bytes: width * height * 4 };
}

async function run(uri: string, { watchers, stop: { signal } }: Load) {
  const tellError = (status: number) => {
    for (const { onError } of watchers) onError(status);
  };
  const blob = await loadPicture(uri, signal, tellError);
  const picture = blob && (await draw(blob).catch(() => tellError(NO_ANSWER)));
  if (signal.aborted) return;
  loads.delete(uri);
  if (!picture) return;
  cache.add(uri, picture);
  for (const { onLoad } of watchers) onLoad();
}

function start(uri: string) {
  const load: Load = { watchers: new Set(), stop: new AbortController() };
  loads.set(uri, load);
  run(uri, load).catch(() => {
    // Only an aborted load ends here.
  });
  return load;
}

function stop(uri: string, load: Load) {
  load.stop.abort();
  if (loads.get(uri) === load) loads.delete(uri);
}

export const drawnPicture = (uri: string) => cache.get(uri)?.canvas;

/** Loads a picture that is on screen, once for all that ask, and holds it there until the returned function is called. */
export function watchPicture(uri: string, { onLoad, onError }: Watcher) {
  let release = cache.hold(uri);
  if (release) return release;

  const load = loads.get(uri) ?? start(uri);
  const watcher = {
    onError,
    onLoad() {
      release = cache.hold(uri);
      onLoad();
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
  cache.clear();
}
