import { onAppStateChange } from './app-state';

/** An iPhone says so while the first view, from which the store would hear of it, is still being drawn. */
export const untilInFront = () =>
  new Promise<void>((resolve) => {
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });
