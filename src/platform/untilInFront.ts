import { onAppStateChange } from './app-state';

/** Asks the phone: an iPhone tells it before the first view is drawn, from which the store would hear of it. */
export const untilInFront = () =>
  new Promise<void>((resolve) => {
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });
