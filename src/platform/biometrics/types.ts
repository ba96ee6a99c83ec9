import type { TOUCH_ID_ERRORS } from '@/config/constants';

/** "OTHER" is a failure that the phone gives no known reason for. */
export type ScanOutcome = 'SUCCESS' | keyof typeof TOUCH_ID_ERRORS | 'OTHER';

export type BiometryType = 'FaceID' | 'TouchID' | 'Unsupported';

/** Knowing the phone's owner by a finger or the face. */
export interface Biometrics {
  /** The phone has a sensor, and it has been set up. */
  isAvailable(): Promise<boolean>;
  getType(): Promise<BiometryType>;
  /** Waits for a finger or a face, and never fails. The phone's own code does not stand in for either. */
  scan(texts: { readonly reason: string; readonly cancel: string }): Promise<ScanOutcome>;
  /** Ends a scan, where the phone lets the app do so. */
  cancel(): void;
}
