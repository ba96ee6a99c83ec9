export type CastState = 'NoDevicesAvailable' | 'NotConnected' | 'Connecting' | 'Connected';

/** Showing photos and videos on a television. */
export interface Casting {
  getCastState(): Promise<CastState>;
  /** Until the returned function is called. */
  onCastStateChange(listener: (state: CastState) => void): () => void;
  endSession(): Promise<void>;
}
