import { DeviceEventEmitter, NativeModules } from 'react-native';
import type { OnCallStateChange } from './types';

/** Calls are reported only in an Android build that has the native module `Telephony`. */
export const onCallStateChange: OnCallStateChange = (listener) => {
  const { Telephony } = NativeModules;
  Telephony?.startListener(Telephony.LISTEN_CALL_STATE);
  const subscription = DeviceEventEmitter.addListener('Telephony-PhoneStateListener', listener);
  return () => {
    Telephony?.stopListener();
    subscription.remove();
  };
};
