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
