import { File, Paths } from 'expo-file-system';
import { type AppStateStatus, BackHandler, AppState as Phone, Platform } from 'react-native';

export type AppState = 'active' | 'background' | 'inactive';

const toAppState = (status: AppStateStatus): AppState =>
  status === 'active' || status === 'background' ? status : 'inactive';

/**
 * After a flight the phone has another time zone. The app would go by the old one until it is started anew: Hermes keeps to it
 * until it is told, and React Native does not tell it. The patch of react-native-worklets makes that possible.
 */
Phone.addEventListener('change', () => (globalThis as { _resetTimeZone?: () => void })._resetTimeZone?.());

export const getAppState = (): AppState => toAppState(Phone.currentState);

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = Phone.addEventListener('change', (status) => listener(toAppState(status)));
  return () => subscription.remove();
}

/** Android only: closes the app's window. The process and the store live on. */
export const leaveApp = (): void => BackHandler.exitApp();

/**
 * Keeps what was on the screen out of Android's list of apps, or lets it in again. React Native draws nothing more once the
 * app is left, so no lock could cover it. The window itself looks for the file: phone/plugins/hiddenPicture.js.
 */
export function hidePicture(isHidden: boolean): void {
  if (Platform.OS !== 'android') return;
  try {
    const mark = new File(Paths.document, 'hidden-picture');
    if (mark.exists !== isHidden) isHidden ? mark.create() : mark.delete();
  } catch {
    // The phone is full. The next start tries again.
  }
}
