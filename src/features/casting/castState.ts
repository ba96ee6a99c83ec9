import { casting } from '@/platform/casting';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { chromecast } from '@/store/actions/content/viewer';

const tell = (isConnected: boolean) => store.dispatch(chromecast.onChromecastConnected(isConnected));

export const addCastEventListeners = () => casting.onCastStateChange((state) => tell(state === 'Connected'));

/** Tells the store whether a television is connected, or lets go of the one that is. */
export async function checkChromecastState(end = false): Promise<void> {
  try {
    const isConnected = (await casting.getCastState()) === 'Connected';
    if (isConnected && end) await casting.endSession();
    else tell(isConnected);
  } catch (caught) {
    store.dispatch(error.onCatch(caught));
  }
}
