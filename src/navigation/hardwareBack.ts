import { BackHandler } from 'react-native';

/** Calls the listener on each press of the phone's back button. Of several, only the one that came last is asked. */
export function onHardwareBack(listener: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    listener();
    return true;
  });
  return () => subscription.remove();
}
