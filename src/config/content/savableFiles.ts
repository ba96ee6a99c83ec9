// What the phone's photo library takes.

export const androidSupportedFileExtentions: readonly string[] = [
  '.jpeg',
  '.jpg',
  '.bmp',
  '.gif',
  '.png',
  '.3gp',
  '.mp4',
  '.ts',
  '.webm',
  '.mkv',
];
export const iOSSupportedFileExtentions: readonly string[] = ['.jpeg', '.jpg', '.gif', '.png', '.mov', '.mp4', '.m4v'];
/** Only on phones that know HEIC, and there on Android too. */
export const iOSNewSupportedFileExtentions: readonly string[] = ['.heic', '.heif', '.hevc'];
export const iOSAppleProRawExtension: readonly string[] = ['.dng'];

/** H.264 level 4.2. */
export const iOSSupportedVideoCodecLevelOrLess = 42;
export const iOSSupportedAudioCodec: readonly string[] = ['aac'];

/** In bytes, beside twice the size of the file. */
export const MIN_ADDITIONAL_FREE_SPACE = 100_000;
