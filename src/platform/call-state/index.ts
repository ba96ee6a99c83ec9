import { DeviceEventEmitter, NativeModules } from 'react-native';

/**
 * Tells when a telephone call begins or ends, until the returned function is called. Only an Android build with the
 * native module `Telephony` ever does.
 */
export function onCallStateChange<Event>(listener: (event: Event) => void): () => void {
  const { Telephony } = NativeModules;
  Telephony?.startListener(Telephony.LISTEN_CALL_STATE);
  const subscription = DeviceEventEmitter.addListener('Telephony-PhoneStateListener', listener);
  return () => {
    Telephony?.stopListener();
    subscription.remove();
  };
}
