import { path } from '../path';

export const getEngagementKinfoldPostMemory = path('engagements', 'kinfoldView', 'postMemory');
export const getEngagementOrganizeAlbum = path('engagements', 'albums', 'organizeAlbum');
export const getEngagementSivAddDescription = path('engagements', 'siv', 'addDescription');
export const getFilterPhotosTab = path('engagements', 'mediaView', 'filterPhotosTab');
export const getSyncCloudStorage = path('engagements', 'hamburgerMenu', 'syncCloudStorage');
export const getStashwellService = path('engagements', 'stashwellService', 'stashwellServiceShown');
export const getHelpPageEngagementsOpened = path('engagements', 'help', 'status');
export const getAppHolidayTheme = path('engagements', 'holidayTheme', 'holidayEngagementShow');
export const getSprocketGuideEngagement = path('engagements', 'printWithSprocket', 'sprocketGuide');
export const getInstallSprocket = path('engagements', 'printWithSprocket', 'installSprocket');
export const getDdBrdcrmbStatus = path('engagements', 'ddBrdcrmb', 'status');
export const getDdPopupStatus = path('engagements', 'ddBrdcrmb', 'pStatus');
export const getSivDialogMounted = path('engagements', 'siv', 'dialogMounted');
export const getSivOpenedCount = path('engagements', 'siv', 'sivOpenedCount');

export const getEngagementsTriggerCoolDownTime = path('engagements', 'triggerRules', 'coolDownTime');
export const getEngagementsAppSecondLaunchTime = path('engagements', 'triggerRules', 'appSecondLaunchTime');
/** When the last dialog came on show. */
export const getNotificationTimeSpent = path('engagements', 'triggerRules', 'timeSpent');
export const getPoorConnectionCoolDownTime = path('engagements', 'poorConnection', 'coolDownTime');
