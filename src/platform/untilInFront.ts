import { getAppState, onAppStateChange } from './app-state';

/** Goes by the phone, as the store hears of it only from the first view. An iPhone tells it before that is drawn. */
export const untilInFront = () =>
  new Promise<void>((resolve) => {
    if (getAppState() === 'active') return resolve();
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });
