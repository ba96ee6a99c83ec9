import { createPictureCache, type LoadedPicture } from './createPictureCache';
import { loadPicture } from './loadPicture';
import { NO_ANSWER } from './untilRetry';

/** A loaded picture keeps an element that shows it: as long as that lives, others show it in their very first frame. */
interface ShownPicture extends LoadedPicture {
  readonly element: HTMLImageElement;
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

const cache = createPictureCache<ShownPicture>({ bytes: 32_000_000, count: 3_000 }, ({ url }) =>
  URL.revokeObjectURL(url),
);
const loads = new Map<string, Load>();

function show(blob: Blob) {
  return new Promise<ShownPicture>((resolve, reject) => {
    const url = URL.createObjectURL(blob);
    const element = new Image();
    element.onload = () => resolve({ url, element, bytes: blob.size });
    element.onerror = () => {
      URL.revokeObjectURL(url);
      reject(new Error('Not a picture'));
    };
    element.src = url;
  });
}

async function run(uri: string, { watchers, stop: { signal } }: Load) {
  const tellError = (status: number) => {
    for (const { onError } of watchers) onError(status);
  };
  const blob = await loadPicture(uri, signal, tellError);
  const picture = blob && (await show(blob).catch(() => tellError(NO_ANSWER)));
  if (signal.aborted && picture) URL.revokeObjectURL(picture.url);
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

/** The address under which the page can show a picture at once. */
export const shownAddress = (uri: string) => cache.get(uri)?.url;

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
