/**
 * Types the default import of an .mp4 file as a `BundledClip`.
 */
declare module '*.mp4' {
  import type { BundledClip } from '@/platform/playback/types';

  const clip: BundledClip;
  export default clip;
}
