/** What the phone says of itself. Everything can be read at once, without waiting. */
export interface Device {
  readonly os: 'android' | 'ios' | 'web';
  readonly systemVersion: string;
  /** Of Android; 0 elsewhere. */
  readonly apiLevel: number;

  readonly manufacturer: string;
  readonly model: string;
  /** The model's identifier, such as "iPhone17,2". */
  readonly modelId: string;
  /** The name that its owner gave the phone. */
  readonly name: string;
  /** Stays the same from start to start. Empty for as long as an iPhone keeps it closed. */
  readonly uniqueId: string;
  /** As installed; a browser installs nothing. */
  readonly appVersion: string | null;
  readonly buildNumber: string | null;

  readonly isTablet: boolean;
  /** Of this moment, as are the two below. */
  readonly window: { readonly width: number; readonly height: number };
  readonly pixelRatio: number;
  /** Such as "de-CH". */
  readonly locale: string;
}
