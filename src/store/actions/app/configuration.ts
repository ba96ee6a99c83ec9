/*
 * Builds the actions for the app-wide configuration: theme, end-of-life notice, forced update,
 * remote message and release notes. Fetching and showing are plain signals without a payload,
 * while the setters carry the configuration itself. Nothing is fetched or stored here; that is up
 * to whatever handles the dispatched record.
 */
import type {
  AppThemeState,
  AppUrls,
  AppVersionRecord,
  EolConfig,
  EolState,
  RemoteMessageConfig,
  WhatsNewBody,
} from '../../state/app/configuration';
import { APP_THEME, EOL, FORCE_UPDATE, REMOTE_MESSAGE, WHATS_NEW } from '../../types/app/configuration';
import { action } from '../action';

export const appTheme = {
  onEnableAppTheme: () => action(APP_THEME.ON_ENABLE_THEME),
  // Takes an object with the theme in it, not the bare theme name.
  onSetConfig: (config: Pick<AppThemeState, 'theme'>) => action(APP_THEME.ON_SET_CONFIG, config),
};

export const eol = {
  onFetchEolConfig: () => action(EOL.FETCH_CONFIG),
  onShowEolPopUp: () => action(EOL.SHOW),
  // Called without an argument, the record has no `payload` key, which differs from a payload of
  // null.
  onHideEolPopUp: (payload?: unknown) => action(EOL.HIDE, payload),
  onSetEolConfig: (config: EolConfig) => action(EOL.SET_CONFIG, config),
  onSetEolPipStatus: (consent: Pick<EolState, 'eolPipStatus'>) => action(EOL.SET_PIP_STATUS, consent),
};

export const forceUpdate = {
  // Null is a real payload here: the record becomes { type, payload: null }, since `action` drops
  // only undefined. A handler must therefore expect null before it reads `availableAppVersion`.
  onSetAvailableAppVersion: (newer: { availableAppVersion: AppVersionRecord } | null) =>
    action(FORCE_UPDATE.SET_AVAILABLE_APP_VERSION, newer),
  onToggleUpdateCardVisible: (isVisible: boolean) => action(FORCE_UPDATE.CARD_VISIBLE, isVisible),
  onSetUpdateAvailableBreadcrumbs: (isVisible: boolean) =>
    action(FORCE_UPDATE.SET_UPDATE_AVAILABLE_BREADCRUMBS, isVisible),
  onCheckUpdateAvailable: () => action(FORCE_UPDATE.CHECK_UPDATE_AVAILABLE),
  onAppUrls: (urls: AppUrls) => action(FORCE_UPDATE.APP_URLS, urls),
};

export const remoteMessage = {
  onFetchRemoteMessageConfig: () => action(REMOTE_MESSAGE.FETCH_CONFIG),
  onShowRemoteMessagePopUp: () => action(REMOTE_MESSAGE.SHOW_POPUP),
  onHideRemoteMessagePopUp: () => action(REMOTE_MESSAGE.HIDE_POPUP),
  onSetRemoteMessageConfig: (config: RemoteMessageConfig) => action(REMOTE_MESSAGE.SET_CONFIG, config),
  onResetRemoteMessageConfig: () => action(REMOTE_MESSAGE.RESET_CONFIG),
  // The id travels inside an object, so a handler reads `payload.messageId`.
  onDismissRemoteMessageCard: (card: { messageId: string }) => action(REMOTE_MESSAGE.DISMISS_CARD, card),
};

export const whatsNew = {
  onShowWhatsNew: () => action(WHATS_NEW.SHOW),
  /** With the version of the app, whose notes then count as read. */
  onHideWhatsNew: (appVersion?: string) => action(WHATS_NEW.HIDE, appVersion),
  onSetWhatsNewBody: (body: WhatsNewBody) => action(WHATS_NEW.SET_WHATS_NEW_BODY, body),
};
