import { path } from '../path';

export const getContactsSuggestions = path('contactsSuggestions', 'suggestions');
export const getSuggestionsDeviceUsersInfo = path('contactsSuggestions', 'deviceUsersInfo');

/** The whole dialog, not a status. */
export const getInviteEmailStatus = path('invite');
export const getInviteUserEmails = path('invite', 'emails');
export const getInviteShowSpinner = path('invite', 'showSpinner');

export const getShareUrl = path('share', 'url');
export const getOpenData = path('share', 'open');
/** The file of each permission. */
export const getPermissions = path('permissions');

/** The item on the page of the people with access. */
export const getPWAItem = path('peopleWithAccess', 'item');
export const getPWAList = path('peopleWithAccess', 'peopleWithAccessList');
export const getPWAErrored = path('peopleWithAccess', 'errored');

// The page for private sharing.
export const getSelectedItemsIDs = path('privateShare', 'selectedItemsIDs');
export const getEmailsToBeSharedWith = path('privateShare', 'toBeSharedWithEmails');
export const getPermissionToBeSharedWith = path('privateShare', 'toBeSharedWithPermission');
export const getIsPrivateShareInitializeFinished = path('privateShare', 'isInitializeFinished');
export const getPhoneContacts = path('privateShare', 'phoneContacts');
export const getDeviceUsersInfo = path('privateShare', 'deviceUsersInfo');
export const getShareAuthorizationRequestData = path('privateShare', 'authorizationRequestData');
export const getFilePermissionsUsersInfo = path('privateShare', 'sharedWithUsersInfo', 'filePermissionsUsersInfo');
/** The folders above the item through which some have access, by id. */
export const getSharedViaFolders = path('privateShare', 'sharedWithUsersInfo', 'sharedViaFolders');
