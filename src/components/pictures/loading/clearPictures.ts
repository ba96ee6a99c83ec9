import { call } from 'typed-redux-saga';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { SETTINGS } from '@/store/types/app/settings';
import { latest } from '@/store/workflows/watch';
import { caches } from './caches';

async function clearOne(clear: () => unknown) {
  try {
    await clear();
  } catch (caught) {
    store.dispatch(error.onCatch(caught));
  }
}

/** Forgets every picture, and waits for nothing. A cache that fails is reported, and spares no other. */
export function clearPictures() {
  for (const clear of caches) void clearOne(clear);
}

export const watchCacheClean = latest(SETTINGS.CLEAR_CACHE, function* clearCache() {
  yield* call(clearPictures);
});
