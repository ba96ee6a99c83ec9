import { type AppStateStatus, AppState as Phone } from 'react-native';

export type AppState = 'active' | 'background' | 'inactive';

const toAppState = (status: AppStateStatus): AppState =>
  status === 'active' || status === 'background' ? status : 'inactive';

/** In a browser the app is active while its page is visible. */
export const getAppState = (): AppState => toAppState(Phone.currentState);

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = Phone.addEventListener('change', (status) => listener(toAppState(status)));
  return () => subscription.remove();
}
