import {
  AuthenticationType,
  authenticateAsync,
  cancelAuthenticate,
  hasHardwareAsync,
  isEnrolledAsync,
  type LocalAuthenticationError,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';
import type { Biometrics, ScanOutcome } from './types';

/** Every other failure, a cancel among them, is "UNKNOWN". */
const FAILURES: { readonly [Error in LocalAuthenticationError]?: ScanOutcome } = {
  authentication_failed: 'AUTHENTICATION_FAILED',
  lockout: 'LOCKED_OUT',
  unable_to_process: 'SENSOR_FAILED',
};

export const biometrics: Biometrics = {
  isAvailable: async () => (await hasHardwareAsync()) && isEnrolledAsync(),
  async getType() {
    const types = await supportedAuthenticationTypesAsync();
    if (types.length === 0) return 'Unsupported';
    return types.includes(AuthenticationType.FACIAL_RECOGNITION) ? 'FaceID' : 'TouchID';
  },
  scan: ({ reason, cancel }) =>
    authenticateAsync({
      promptMessage: reason,
      cancelLabel: cancel,
      disableDeviceFallback: true,
      fallbackLabel: '',
      // Or Android would have whoever is known by their face press a button as well, each time.
      requireConfirmation: false,
    }).then(
      (result) => (result.success ? 'SUCCESS' : (FAILURES[result.error] ?? 'UNKNOWN')),
      () => 'UNKNOWN',
    ),
  // iOS refuses, and closes its prompt itself.
  cancel: () => void cancelAuthenticate().catch(() => {}),
};
