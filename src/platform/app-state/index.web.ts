import type { AppState } from './index';

const listeners = new Set<(state: AppState) => void>();

function tell(state: AppState) {
  for (const listener of [...listeners]) listener(state);
}

/** In a browser the app is active while its page is visible. */
export const getAppState = (): AppState => (document.visibilityState === 'hidden' ? 'background' : 'active');

const tellVisibility = () => tell(getAppState());

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  document.addEventListener('visibilitychange', tellVisibility); // a page keeps a listener once
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** A page cannot put itself away, so it leaves and is back at once. Without that return the back button would stay dead. */
export function leaveApp(): void {
  tell('background');
  setTimeout(tellVisibility);
}

/** No browser keeps a picture of a page that is left. */
export const hidePicture = (_isHidden: boolean): void => {};
