import type { ComponentType } from 'react';

export type CastState = 'NoDevicesAvailable' | 'NotConnected' | 'Connecting' | 'Connected';

export const PLAYER_STATE = { IDLE: 1, PLAYING: 2, PAUSED: 3 } as const;

interface CastDevice {
  readonly id: string;
  readonly name: string;
  readonly model: string;
}

interface CastMedia {
  readonly mediaUrl: string;
  readonly title: string;
  readonly imageUrl: string;
  /** In seconds. */
  readonly playPosition: number;
}

interface MediaStatus {
  /** One of `PLAYER_STATE`; absent while the television loads. */
  readonly playerState?: number;
  /** It was cut short: the television could not go on with it, or was sent another phone's video. */
  readonly hasFailed?: boolean;
}

export interface CastListeners {
  onSessionStarting(): void;
  onSessionStarted(): void;
  onSessionStartFailed(): void;
  onSessionEnded(): void;
  onMediaPlaybackStarted(): void;
  /** The video has finished or failed. One that the app has stopped or replaced is not told of. */
  onMediaPlaybackEnded(status: MediaStatus): void;
  /** Once a second, in seconds. */
  onMediaProgressUpdated(progress: number): void;
  onMediaStatusUpdated(status: MediaStatus): void;
}

/** Playing videos on a television. */
export interface Casting {
  getCastState(): Promise<CastState>;
  getDevices(): Promise<readonly CastDevice[]>;
  /** The television of the session. */
  getCastDevice(): Promise<CastDevice | undefined>;
  startSession(deviceId: string): Promise<unknown>;
  endSession(stopsPlayback: boolean): Promise<void>;
  castMedia(media: CastMedia): Promise<void>;
  play(): Promise<void>;
  pause(): Promise<void>;
  stop(): Promise<void>;
  /** For as long as the app runs. */
  listen(listeners: CastListeners): void;
}

/** The system's button with its list of televisions, where it has one. */
export type SystemButton = ComponentType<{ readonly label: string; readonly color: string }> | undefined;
