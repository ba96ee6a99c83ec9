import { names } from '../names';

/** Follows every address that was chosen. */
export const EMAILS_SEPARATOR = ' ';
export const EMAIL_FIELD_MAX_LENGTH = 320;

/** Why a share did not go out, or not to everyone. */
export const PRIVATE_SHARE_NOT_SENT = names(
  'MATCHES_CURRENT_USER',
  'EMAILS_EXIST',
  'ERROR_ON_FETCH_EXISTING_PERMISSIONS',
  'ERROR_ON_FETCH_USERS',
  'ERROR_ON_CREATE_SHARE',
  'ERROR_ON_PERMISSIONS',
  'SENT_PARTIALLY',
);

export const SHARED_WITH_ME_TAB = 'sharedWithMeTab';
export const SHARED_BY_ME_TAB = 'sharedByMeTab';

// The ids of the folders at the top of the two tabs.
export const PRIVATE_SHARE_ROOT = 'sharedWithMeRoot';
export const SBM_ROOT = 'sharedByMeRoot';

// The paths under which requests are tracked.
export const PRIVATE_SHARE_INIT_PATH = 'privateShareInit';
export const DELETE_PERM_BY_ID_FOR_CURR_USER = 'deletePermByIdForCurrentUser';

export const SBM_ROOT_PAGINATION = 'sharedByMe.folders.sharedByMeRoot.pagination';
export const SBM_ROOT_REFRESH = 'sharedByMe.folders.sharedByMeRoot.refresh';
export const SBM_ROOT_REFRESH_UNDER_THE_HOOD = 'sharedByMe.folders.sharedByMeRoot.refreshUnderTheHood';

// They begin with the type of the action that asks for the folders shared with me.
export const SWM_GPFSS_PAGINATION = 'SWM_GET_PARENTS_FROM_SHARE_SERVICE.pagination';
export const SWM_GPFSS_REFRESH = 'SWM_GET_PARENTS_FROM_SHARE_SERVICE.refresh';
export const SWM_GPFSS_REFRESH_UNDER_THE_HOOD = 'SWM_GET_PARENTS_FROM_SHARE_SERVICE.refreshUnderTheHood';
