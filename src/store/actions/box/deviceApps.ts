/*
 * Builds the actions for the apps on the box, in two generations of types, and for importing from
 * cloud providers. Starting something with an app puts its id in the payload and the wanted
 * operation in `meta`, in both generations. The types of the two differ, so a handler for one does
 * not see the actions of the other.
 */
import type { APPS_FLAGS, APPS_FLAGS_V2 } from '@/config/constants';
import type { CloudAppRecord, CloudProvider, DeviceAppRecord, SciDialog, SciPage } from '../../state/box/deviceApps';
import { APPS, APPS_V2, SCI } from '../../types/box/deviceApps';
import { action } from '../action';

/**
 * The flags are the keys of `APPS_FLAGS`, not its values.
 */
type AppFlag = keyof typeof APPS_FLAGS;
/**
 * Adds one flag to those of the first generation, and that one is the value behind
 * `OPEN_EXTERNAL_URL`, not its key.
 */
type AppFlagV2 = AppFlag | (typeof APPS_FLAGS_V2)['OPEN_EXTERNAL_URL'];

export const appsActions = {
  onActionApp: (appId: string, flag: AppFlag) => action(APPS.ACTION_STARTED, appId, flag),
  onAppConfigureClearState: () => action(APPS.APP_CONFIGURE_CLEAR_STATE),
  onAppConfigureErrored: (requestErrored: boolean) => action(APPS.APP_CONFIGURE_ERRORED, requestErrored),
  onAppDetailSelect: (app: CloudAppRecord | DeviceAppRecord) => action(APPS.SELECT_APP_DETAIL, app),
  // `status` says whether the check is running; the id may be undefined, with its key still in the
  // payload.
  onCheckAppConfigureURL: (status: boolean, appId?: string) =>
    action(APPS.APP_CONFIGURE_CHECK_IN_PROGRESS, { status, appId }),
  onDescriptionToggle: (isExpanded: boolean) => action(APPS.DESCRIPTION_TOGGLED, isExpanded),
  onGetAppCatalog: () => action(APPS.GET_APP_CATALOG),
  onReleaseNotesToggle: (isExpanded: boolean) => action(APPS.RELEASE_NOTES_TOGGLED, isExpanded),
};

export const appsActionsV2 = {
  onActionAppV2: (id: string, flag: AppFlagV2) => action(APPS_V2.ACTION_STARTED, id, flag),
  // Takes its five values by position, so a caller that has no port but does have a URL must pass
  // undefined in between. In the payload they are named.
  onCheckAppConfigureURLV2: (
    status: boolean,
    id?: string,
    port?: number,
    configURL?: string,
    localAccessOnly?: boolean,
  ) => action(APPS_V2.CHECK_CONFIG_URL_IN_PROGRESS, { status, id, port, configURL, localAccessOnly }),
};

export const sci = {
  onInfoPopupShown: () => action(SCI.INFO_POPUP_SHOWN),
  onFBDisablePopupShown: () => action(SCI.FB_DISABLED_POPUP_SHOWN),
  onError: () => action(SCI.GENERIC_ERROR),
  onPageShown: (page: SciPage) => action(SCI.PAGE_SHOWN, page),
  onPageClosed: (page: SciPage) => action(SCI.PAGE_CLOSED, page),
  onRefreshRequested: () => action(SCI.REFRESH_REQUESTED),
  onEnableImport: (provider: CloudProvider) => action(SCI.SWITCHED_ON, provider),
  // Needs the id beside the provider, so its payload is an object, whereas `onEnableImport`
  // carries the bare provider.
  onDisableImport: (provider: CloudProvider, id: string) => action(SCI.DISCONNECT, { provider, id }),
  onDialogOpened: (dialog: SciDialog) => action(SCI.DIALOG_OPENED, dialog),
  // Closing needs only the kind, while opening carries the whole dialog.
  onDialogClosed: (kind: SciDialog['kind']) => action(SCI.DIALOG_CLOSED, kind),
};
