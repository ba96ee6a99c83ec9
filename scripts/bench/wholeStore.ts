import { slices } from '@/app/slices';
import { watchers } from '@/app/watchers';
import { action } from '@/store/actions/action';
import { createStore } from '@/store/createStore';

declare global {
  var timeDispatches: (times: number) => number[];
}

/** How long one action takes through all reducers and past all watchers, in milliseconds, many times over. */
globalThis.timeDispatches = (times) => {
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  for (const watcher of watchers) store.runSaga(watcher);
  return Array.from({ length: times }, (_, turn) => {
    const start = performance.now();
    // Of a hundred, so that one is longer than what the browser's clock can tell apart.
    for (let i = 0; i < 100; i++) store.dispatch(action('NOBODY_LISTENS', { turn }));
    return (performance.now() - start) / 100;
  });
};
