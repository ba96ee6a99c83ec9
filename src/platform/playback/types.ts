import type { Ref } from 'react';

/** What to load. Every new object is loaded afresh, also at the address that plays already. */
export interface PlaybackSource {
  readonly uri: string;
  /** Seconds. */
  readonly startAt: number;
}

export interface PlaybackHandle {
  seek(seconds: number): void;
}

/** In seconds, by the clock of the source. The duration of a live stream is 0. */
export interface Progress {
  readonly currentTime: number;
  readonly playableDuration: number;
  readonly duration: number;
}

export interface PlaybackProps {
  readonly source: PlaybackSource;
  readonly paused: boolean;
  /** A video then leaves the phone's music alone, and a browser lets it start by itself. It cannot change later. */
  readonly muted?: boolean;
  /** The phone's music goes on beside its sound, as for a clip of a few seconds. It cannot change later. */
  readonly mixes?: boolean;
  readonly ref?: Ref<PlaybackHandle>;
  readonly onLoad: () => void;
  /** At least once a second while it plays. */
  readonly onProgress: (progress: Progress) => void;
  readonly onBuffer: (isBuffering: boolean) => void;
  /** The phone has paused or resumed by itself: for a call, for headphones, or at a press on the lock screen. */
  readonly onPausedOutside: (isPaused: boolean) => void;
  readonly onEnd: () => void;
  /** With `VIDEO_STARTED_PLAYBACK_ERROR` when it was the line, as far as the phone tells so. */
  readonly onError: (message: string) => void;
}

export interface SoundProps extends PlaybackProps {
  /** For the lock screen. */
  readonly title: string;
}

/** False for a type of file that this player is known not to play, whatever the system's list says. */
export type MayPlayType = (mimeType: string) => boolean;

/** What importing a clip yields: on a phone its number in the app's bundle, in a browser its address. */
export type BundledClip = number | string;

export type AddressOfClip = (clip: BundledClip) => string;

/**
 * For a page that plays films. Once the last such page or song has gone, other apps may go on with their music. The view of a
 * film alone would let them do so whenever that begins anew.
 */
export type UseSoundOfPhone = () => void;
