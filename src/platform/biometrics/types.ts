/** Knowing the phone's owner by a finger or the face. */
export interface Biometrics {
  /** The phone has a sensor, and it has been set up. */
  isAvailable(): Promise<boolean>;
  /** Whether the owner was recognised. The phone shows the reason while it asks. */
  authenticate(reason: string): Promise<boolean>;
}
