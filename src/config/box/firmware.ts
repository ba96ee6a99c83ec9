import { names } from '../names';

// The firmware from which a box offers a feature: 8.12 is major 8, minor 12, so it lies above 8.2.
export const FIXED_SIZE_THUMBNAILS_SUPPORTED_FW = 4.5;
export const USB_EXPORT_SUPPORTED_FW = 5;
export const ALBUMS_SUPPORTED_FW = 5.1;
export const CHANGES_SUPPORTED_FW = 5.1;
export const DEVICE_HASH_SUPPORTED_FW = 5.1;
export const PREV_TOKEN_SUPPORTED_FW = 5.1;
export const PRIVATE_SHARE_SUPPORTED_FW = 5.1;
export const TAGS_SUPPORTED_FW = 5.1;
export const DEVICE_USERS_STORAGE_CAPACITY_FW = 5.2;
export const INTERACTIONS_SUPPORTED_FW = 5.2;
export const SHORT_TOKEN_FW = 5.6;
export const TAG_LOCATION_GROUPS_SUPPORTED_FW = 6.5;
export const LS_SUPPORTED_FW = 8.12;

/** A box below it has its record read again after sign-in. */
export const FIRMWARE_VERSION_NEEDS_UPGRADE = 5.1;

/** The first version of the box's REST interface that finds duplicates. */
export const DD_SUPPORTED_API_N = '2.13.0';

/** Only boxes above it, by major and minor, do without the card that asks for a firmware update. */
export const MIN_API_VERSION_FW_UPDATE_HELPER = { major: 2, minor: 8, patch: 0, build: 1119 } as const;

/**
 * Below, at or above 0 as a version such as "2.13.0-1645" lies below, at or above the other one.
 * Where it has no number to compare the answer is NaN, and the version neither above nor below.
 */
function compare(version: string, other: readonly number[]): number {
  const numbers = version.split('.').map((part) => Number.parseInt(part, 10));
  for (const [at, number] of other.entries()) {
    const difference = (numbers[at] ?? Number.NaN) - number;
    if (difference !== 0) return difference;
  }
  return 0;
}

const majorAndMinor = (gate: number) => `${gate}.0`.split('.', 2).map(Number);

export const isFirmwareBelow = (gate: number, firmware: string): boolean => compare(firmware, majorAndMinor(gate)) < 0;

/** Whether a box serves what its firmware must be of age for. One that tells its API version serves everything. */
export const passesGate = (gate: number, firmware: string, apiVersion: string): boolean =>
  apiVersion !== '' || compare(firmware, majorAndMinor(gate)) >= 0;

export const reachesApiVersion = (apiVersion: string, least: string): boolean =>
  compare(apiVersion, least.split('.').map(Number)) >= 0;

export const isCurrentApiVersionCorrect = (
  apiVersion: string,
  { major, minor }: { major: number; minor: number },
): boolean => compare(apiVersion, [major, minor]) > 0;

/** Whether news of a firmware mark the box that they are about. */
export const IS_FIRMWARE_BREADCRUMB_ENABLED: boolean = false;

/** How far the box is with an update. */
export const OTA_STATUS = names(
  'updateOk',
  'SENT_TO_DEVICE',
  'updateReboot',
  'rebootPending',
  'unzipFail',
  'updateFail',
  'downloadFail',
);
