/*
 * Reads what the state holds on USB: the opened device with its errors, the running copy, and the
 * files and choices of the copy pages. Each selector only spells out the keys that lead to its
 * value below `usb`.
 */
import { path } from '../path';

export const getUsbDevice = path('usb', 'opened', 'usbDevice');
/**
 * The very same function under a second name, so a change to one reaches users of both.
 */
export const getUsbDeviceInit = getUsbDevice;
export const getUsbName = path('usb', 'opened', 'usbDevice', 'name');
export const getUsbID = path('usb', 'opened', 'usbDevice', 'id');
export const getUsbCopyProcessLostConnection = path('usb', 'opened', 'connectionLost');
export const getUsbCopyReadError = path('usb', 'opened', 'readError');
export const getUsbCopyStartError = path('usb', 'opened', 'startError');
export const getUsbCopy = path('usb', 'copy');
export const getUsbCopyID = path('usb', 'copy', 'usbCopyID');
/** The whole record; the status itself is one field of it. */
export const getUsbStatus = path('usb', 'status');
export const getUsbCopyProcessStarted = path('usb', 'usbCopyProcessStarted');
export const getUsbFiles = path('usb', 'usbFiles');
export const getUsbPageToken = path('usb', 'usbListing', 'pageToken');
export const getHasUsbListingFailed = path('usb', 'usbListing', 'hasFailed');
/**
 * A trail of folders; its last entry is the one `getSelectedFolderUSB` takes.
 */
export const getUsbFilesCopyHistory = path('usb', 'usbCopyHistory');
export const getUsbSelectedFilesIds = path('usb', 'usbSelectedFiles');
export const getCopyToUsbShowModal = path('usb', 'copyToUsbShowModal');
