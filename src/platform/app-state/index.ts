import { type AppStateStatus, BackHandler, AppState as Phone } from 'react-native';

export type AppState = 'active' | 'background' | 'inactive';

const toAppState = (status: AppStateStatus): AppState =>
  status === 'active' || status === 'background' ? status : 'inactive';

export const getAppState = (): AppState => toAppState(Phone.currentState);

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = Phone.addEventListener('change', (status) => listener(toAppState(status)));
  return () => subscription.remove();
}

/** Android only: closes the app's window. The process and the store live on. */
export const leaveApp = (): void => BackHandler.exitApp();
