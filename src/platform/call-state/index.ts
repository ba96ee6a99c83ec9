import { DeviceEventEmitter, NativeModules } from 'react-native';
import type { OnCallStateChange } from './types';

/** Only an Android build with the native module `Telephony` ever tells. */
export const onCallStateChange: OnCallStateChange = (listener) => {
  const { Telephony } = NativeModules;
  Telephony?.startListener(Telephony.LISTEN_CALL_STATE);
  const subscription = DeviceEventEmitter.addListener('Telephony-PhoneStateListener', listener);
  return () => {
    Telephony?.stopListener();
    subscription.remove();
  };
};
