import type { SceneKey } from '@/config/sceneKeys';

/** The file on show in the viewer, under the labels by which analytics know it. */
export interface BrowsedItem {
  readonly Source?: SceneKey | '';
  /**
   * While the file is on show, when that began, in milliseconds since the epoch, and while the app is away, how long it
   * was on show before, below zero. In the end the seconds it took, as text.
   */
  readonly 'Time spent [seconds]'?: number | string;
  readonly 'Photo Format'?: string;
  readonly 'Video Container'?: string;
  readonly 'Video Codec'?: string;
  readonly 'Audio Codec'?: string;
  readonly 'Document type'?: string;
}

export const localyticsBrowsing: BrowsedItem = {};

/** The archive of a box's logs on this phone. */
export interface DeviceLogFileDetails {
  readonly uri: string;
  readonly name: string;
  readonly type: string;
}

interface UploadDeviceLogsState {
  readonly logFileDetails: Partial<DeviceLogFileDetails>;
}

export const uploadDeviceLogs: UploadDeviceLogsState = { logFileDetails: {} };
