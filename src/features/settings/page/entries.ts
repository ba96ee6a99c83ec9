// The app's own settings: when each shows, what it says, and what a press on it does.
import type { ComponentProps } from 'react';
import { openURL } from '@/components/links/openURL';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import type { DeviceListItem } from '@/components/settings/DeviceListItem';
import { isIOS, isUnderIOS13 } from '@/config/checks';
import {
  HELP_PAGE_FAQ_LINK,
  LOCALYTICS_EVENT_TYPE,
  ULO_HELP_SCOUTDOCS_URL,
  WHATS_NEW_WEB_PAGE_URL,
} from '@/config/constants';
import { IS_PVO, IS_ULO, SETTINGS_HELP_ENABLED } from '@/config/flags';
import { HAS_DARK_MODE } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { type TextKey, t } from '@/i18n/t';
import { getCurrentScene, navToScene, navToSceneCb } from '@/navigation/nav';
import { getColorScheme } from '@/platform/appearance';
import type { BiometryType } from '@/platform/biometrics/types';
import { feelTap } from '@/platform/haptics';
import { store } from '@/store/access';
import { settingsActions as actions } from '@/store/actions/app/settings';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import { getWebViewUrl } from '@/store/selectors';
import type { AppSettings } from './selectors';

export interface Entry {
  /**
   * A key and not a finished text: LINK_ENTRIES is built once at load, so words translated there
   * would stay in the language of that moment.
   */
  readonly text: TextKey;
  /** Left out, the entry always shows. */
  readonly when?: boolean;
  readonly onPress: () => void;
  /** Makes it a switch. */
  readonly isOn?: boolean;
  readonly disabled?: boolean;
  /** What else its row shows. */
  readonly row?: ComponentProps<typeof DeviceListItem>;
}

/**
 * Taken off the store while this module loads, so the store has to exist by then.
 */
const { dispatch } = store;

/**
 * Goes by truthiness: a null backup reads as off, next to its spinner.
 */
const onOrOff = (isOn: unknown) => upperCase(t(isOn ? 'on' : 'off'));

/**
 * `autoDarkMode` is the value before the press. Switching on with a dark phone sets 'dark', then
 * true; switching on with a light phone sets persistedTheme, then true; switching off sets
 * persistedTheme, then false. Both dispatches work from the same snapshot, so the first cannot
 * turn the second around.
 */
function toggleDarkMode({ autoDarkMode, persistedTheme }: AppSettings) {
  dispatch(actions.onSetThemeColor(!autoDarkMode && getColorScheme() === 'dark' ? 'dark' : persistedTheme));
  dispatch(actions.onSetAutoDarkMode(!autoDarkMode));
}

/** iOS keeps the language of an app in its own settings. */
function chooseLanguage() {
  if (!isIOS) return navToScene('appLanguagePage');
  // Counted on iOS only, since the return above has already sent other phones to the app's own
  // page.
  localyticsSingleEventTag(LOCALYTICS_EVENT_TYPE.set_app_language);
  goToSettings();
}

function togglePasscode({ passcodeSet }: AppSettings) {
  feelTap();
  if (!passcodeSet) return navToScene('setPasscode');
  // A second press can come in after the first has already led there; without this check it would
  // dispatch and navigate again.
  if (getCurrentScene() === 'passcodeDisable') return;
  dispatch(actions.onTurnOffPasscode());
  navToScene('passcodeDisable');
}

/**
 * The result is a text key and also the stem of the `-title` and `-message` keys, so a new one
 * needs three texts. On iOS whatever is not FaceID gets the touch text, even 'Unsupported', but
 * appEntries keeps that row hidden.
 */
function sensorText(type: BiometryType) {
  if (!isIOS) return 'enable-finger-print';
  return type === 'FaceID' ? 'enable-faceid' : 'enable-touchid';
}

function toggleBiometrics({ touchIdEnabled }: AppSettings, type: BiometryType) {
  const toggle = () => void dispatch(actions.onTouchIdSwitch());
  feelTap();
  // Switching off happens at once; switching on waits for the alert to be approved, and cancelling
  // leaves the setting alone.
  if (touchIdEnabled) return toggle();
  showAlert({
    title: t(`${sensorText(type)}-title`, { productName: DEFAULT_DEVICE_NAME }),
    message: t(`${sensorText(type)}-message`),
    action: toggle,
    cancelable: true,
  });
}

/**
 * The handlers close over this `settings` object, so the list has to be built anew after a change;
 * an old one would toggle from old values.
 */
export function appEntries(settings: AppSettings, biometryType: BiometryType): readonly Entry[] {
  const { autoBackupSettings: backup, themeColor } = settings;
  // Only null counts as unknown: it disables the row and shows the spinner. Undefined would read
  // as a plain off.
  const isBackupUnknown = backup === null;
  // Shared by two rows of which exactly one shows: device-notifications without IS_PVO,
  // app-permissions with it.
  const toPhoneSettings = { onPress: goToSettings, row: { accessibilityLabel: t('device-notifications-a11y') } };
  const language = settings.language && t(`language-switcher.${settings.language}` as TextKey);

  return [
    {
      text: 'force-update.app-needs-update-settings',
      when: !!settings.newAvailableAppVersion,
      onPress: () => openURL(settings.uloUpdateUrl),
      row: { breadcrumbs: !!settings.updateAvailableBreadcrumbs },
    },
    {
      text: 'auto-camera-backup',
      onPress: navToSceneCb.backup,
      disabled: isBackupUnknown,
      row: {
        rightTextEnd: onOrOff(backup),
        spinner: isBackupUnknown,
        warning: IS_PVO && !!settings.isAccessDeniedError,
      },
    },
    {
      text: 'auto-dark-mode',
      when: HAS_DARK_MODE,
      isOn: !!settings.autoDarkMode,
      onPress: () => toggleDarkMode(settings),
    },
    {
      text: 'theme',
      when: IS_ULO && themeColor !== 'dark',
      onPress: navToSceneCb.themesPage,
      row: { deviceThemeColor: themeColor },
    },
    {
      text: 'language-switcher.language',
      when: !isUnderIOS13,
      onPress: chooseLanguage,
      row: { rightTextEnd: language, noRightArrow: isIOS },
    },
    {
      text: 'pip-title',
      when: IS_PVO,
      onPress: navToSceneCb.pip,
      row: { rightTextEnd: onOrOff(settings.isPipEnabled), testID: 'pip-title' },
    },
    { text: 'device-notifications', when: !IS_PVO, ...toPhoneSettings },
    { text: 'set-passcode', isOn: !!settings.passcodeSet, onPress: () => togglePasscode(settings) },
    {
      text: sensorText(biometryType),
      when: !!settings.isTouchIdAvailable && biometryType !== 'Unsupported',
      isOn: !!settings.touchIdEnabled,
      disabled: !settings.passcodeSet,
      onPress: () => toggleBiometrics(settings, biometryType),
    },
    { text: 'app-permissions', when: IS_PVO, ...toPhoneSettings },
  ];
}

export function aboutEntry({ breadcrumbs, deviceId }: AppSettings): Entry {
  const hasNews = 'about' in breadcrumbs;
  return {
    text: 'about',
    row: { accessibilityLabel: t('about-a11y'), breadcrumbs: hasNews },
    onPress() {
      // The removal names a box, so without a deviceId the mark stays, but the page still opens.
      if (hasNews && deviceId) dispatch(actions.onRemoveBreadcrumbs('about', deviceId));
      navToScene('about');
    },
  };
}

export const LINK_ENTRIES: readonly Entry[] = [
  {
    text: 'force-update.whats-new-label',
    when: !IS_PVO,
    // The address is put together at the press, not at load. Nothing is set between its two parts,
    // so a slash has to come from one of them.
    onPress: () => openURL(`${getWebViewUrl()}${WHATS_NEW_WEB_PAGE_URL}`),
  },
  {
    text: 'help.header',
    when: SETTINGS_HELP_ENABLED && !IS_PVO,
    onPress: () => openURL(IS_ULO ? ULO_HELP_SCOUTDOCS_URL : HELP_PAGE_FAQ_LINK),
  },
];
