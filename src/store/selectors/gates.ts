/*
 * Decides whether a feature can be used, from the versions that the current box tells and the
 * switches of the build. Most predicates come from one factory, which fixes threshold and switch
 * when the module loads but reads the versions from the state at each call, so a change of box
 * counts at once. The last ones follow rules of their own: a firmware handed in by the caller, or
 * the API version alone.
 */
import {
  ALBUMS_SUPPORTED_FW,
  CHANGES_SUPPORTED_FW,
  DD_SUPPORTED_API_N,
  DEVICE_HASH_SUPPORTED_FW,
  DEVICE_USERS_STORAGE_CAPACITY_FW,
  FIRMWARE_VERSION_NEEDS_UPGRADE,
  FIXED_SIZE_THUMBNAILS_SUPPORTED_FW,
  INTERACTIONS_SUPPORTED_FW,
  isFirmwareBelow,
  LS_SUPPORTED_FW,
  PREV_TOKEN_SUPPORTED_FW,
  PRIVATE_SHARE_SUPPORTED_FW,
  passesGate,
  reachesApiVersion,
  SHORT_TOKEN_FW,
  TAG_LOCATION_GROUPS_SUPPORTED_FW,
  TAGS_SUPPORTED_FW,
  USB_EXPORT_SUPPORTED_FW,
} from '@/config/constants';
import {
  ALBUMS_ENABLED,
  IS_AUTO_UPDATE_ENABLED,
  IS_CAPTIONS_ENABLED,
  IS_INTERACTIONS_ENABLED,
  IS_PRIVATE_SHARING_ENABLED,
  IS_TAG_LOCATION_GROUPS_ENABLES,
  IS_TAGGING_ENABLED,
} from '@/config/flags';
import type { RootState } from '../state';
import { getDeviceApiVersion, getDeviceFirmwareVersion } from './box/devices';

// Whether the box of this moment offers a feature. Ask before a request names the feature's fields or a screen shows it.

type Gate = (state: RootState) => boolean;

/**
 * A switch that is off ends the check before any version is read. Left out, it counts as on, and
 * the box alone decides.
 */
const gate =
  (least: number, isSwitchedOn = true): Gate =>
  (state) =>
    isSwitchedOn && passesGate(least, getDeviceFirmwareVersion(state), getDeviceApiVersion(state));

export const isTaggingAvailable = gate(TAGS_SUPPORTED_FW, IS_TAGGING_ENABLED);
export const isTagLocationGroupsAvailable = gate(TAG_LOCATION_GROUPS_SUPPORTED_FW, IS_TAG_LOCATION_GROUPS_ENABLES);
export const isPrivateShareAvailable = gate(PRIVATE_SHARE_SUPPORTED_FW, IS_PRIVATE_SHARING_ENABLED);
export const areAlbumsAvailable = gate(ALBUMS_SUPPORTED_FW, ALBUMS_ENABLED);
/**
 * Has the same threshold as the interactions gate but a switch of its own, so a build can offer
 * descriptions without comments and reactions.
 */
export const isDescriptionsAvailable = gate(INTERACTIONS_SUPPORTED_FW, IS_CAPTIONS_ENABLED);
export const isInteractionsAvailable = gate(INTERACTIONS_SUPPORTED_FW, IS_INTERACTIONS_ENABLED);
export const isChangesAPIAvailable = gate(CHANGES_SUPPORTED_FW, IS_AUTO_UPDATE_ENABLED);
/**
 * Goes by the threshold, not by the firmware text: a box with firmware 5.1.0 and API version
 * 2.9.0-1 passes here, as it does for descriptions, while 5.1.0 without an API version does not.
 */
export const isFirmwareVersion52 = gate(INTERACTIONS_SUPPORTED_FW);
export const isPrevTokenAvailable = gate(PREV_TOKEN_SUPPORTED_FW);
export const isDeviceHashAvailable = gate(DEVICE_HASH_SUPPORTED_FW);
export const isGetUsersStorageCapacity = gate(DEVICE_USERS_STORAGE_CAPACITY_FW);
export const isShortTokenAvailable = gate(SHORT_TOKEN_FW);
export const isUsbExportAvailable = gate(USB_EXPORT_SUPPORTED_FW);
export const isLiveSystemsAvailable = gate(LS_SUPPORTED_FW);

/** Goes by the given firmware, or by that of the box of this moment. */
export const isFixedSizeThumbnailsAvailable = (state: RootState, firmware?: string): boolean =>
  passesGate(
    FIXED_SIZE_THUMBNAILS_SUPPORTED_FW,
    firmware || getDeviceFirmwareVersion(state),
    getDeviceApiVersion(state),
  );

/** Goes by the firmware alone, whatever API version the box tells. */
export const isFirmwareVersionNeedsUpgrade = (state: RootState, { firmware }: { firmware?: string } = {}): boolean =>
  isFirmwareBelow(FIRMWARE_VERSION_NEEDS_UPGRADE, firmware || getDeviceFirmwareVersion(state));

/** Whether the box finds duplicates and merges folders. */
export const isDDAvailable: Gate = (state) => reachesApiVersion(getDeviceApiVersion(state), DD_SUPPORTED_API_N);
/**
 * Compares no number: whatever API version the box tells is enough, and only the empty text fails.
 */
export const isDocumentFieldAvailable: Gate = (state) => getDeviceApiVersion(state) !== '';
