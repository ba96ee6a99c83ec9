import type { MS_OFFICE_URLS } from '@/config/constants';

export type OfficeApp = keyof typeof MS_OFFICE_URLS;

/** Hands files to other apps. A `url` is the path of one of the app's own files, with the name percent-encoded. */
export interface OtherApps {
  /** Ends when the other app has the file, and fails when none takes it. */
  openFile(url: string, mimeType: string): Promise<void>;
  /** The same with the apps that send a file to somebody, in place of those that show it. */
  sendFile(url: string, mimeType: string): Promise<void>;
  /** False when no app plays videos; fails when the one that does refuses this address. */
  playVideo(uri: string): Promise<boolean>;
  hasOfficeApp(app: OfficeApp): Promise<boolean>;
  openInOfficeApp(app: OfficeApp, url: string): Promise<void>;
  hasPrinterApp(): Promise<boolean>;
}

const withName = (change: (name: string) => string) => (path: string) => path.replace(/[^/]*$/, change);

export const urlOfPath = withName(encodeURIComponent);
export const pathOfUrl = withName(decodeURIComponent);
