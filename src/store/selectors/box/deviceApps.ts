import type { RootState } from '../../state';
import { path } from '../path';
import { getIsLinuxDeviceType } from './devices';

export const getApps = path('apps', 'listedApps');
export const getIsAppsListLoaded = path('apps', 'isListLoaded');
export const getSelectedAppId = path('apps', 'selectApp');
export const getDescriptionStatus = path('apps', 'description');
export const getReleaseNotesStatus = path('apps', 'releaseNotes');
export const getAppConfigureSpinner = path('apps', 'selectedAppConfigureSpinner', 'showSpinner');
export const getAppConfigureErrored = path('apps', 'selectedAppConfigureSpinner', 'requestErrored');
export const getAppConfigureButtonDisabled = path('apps', 'selectedAppConfigureSpinner', 'buttonDisabled');

export const getSciPages = path('cloudImports', 'pages');
export const getCloudFilesystems = path('cloudImports', 'cloudFilesystems');
export const getAreImportsKnown = path('cloudImports', 'hasAnswered');
export const getSciSwitches = path('cloudImports', 'switched');
export const getSciDialogs = path('cloudImports', 'dialogs');

export const getIsSciInfoPopupShown = path('sciPopUps', 'isSciInfoPopupShown');
/** "FB" or not, these three are about any cloud from which a box imports. */
export const getIsShouldShowFBDisabledBreadcrumb = path('sciPopUps', 'isSciProviderDisabled', 'showBreadcrumb');
export const getIsFBDisabledBreadcrumbShown = path('sciPopUps', 'isSciProviderDisabled', 'shown');
export const getFBPopupData = path('sciPopUps', 'isSciProviderDisabled', 'data');

/** The note about imports from the cloud is still to be shown. */
export const getSelectorIsSciInfoPopupShown = (state: RootState) =>
  !getIsSciInfoPopupShown(state) && !getIsLinuxDeviceType(state);

/** A provider of imports was switched off, and the person has not been told yet. */
export const getSelectorShouldShowSciBreadcrumb = (state: RootState) =>
  !!getIsShouldShowFBDisabledBreadcrumb(state) && !getIsFBDisabledBreadcrumbShown(state);
