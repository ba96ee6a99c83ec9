// The rows of the box's page, by edition, ownership and model.
import type { ComponentProps } from 'react';
import { openURL } from '@/components/links/openURL';
import type { DeviceListItem } from '@/components/settings/DeviceListItem';
import { styleAtoms } from '@/components/theme/styleAtoms';
import type { Theme } from '@/components/theme/useTheme';
import {
  DEVICE_PRODUCT_NAME,
  DISABLE_REGISTER_ULO,
  DRIVE_MODE_LABELS,
  LANGUAGES_FOR_APP_REGISTRATION,
  REGISTER_PRODUCT_LINK_CRH,
  REGISTER_PRODUCT_LINK_ULO,
  SOFTWARE_VERSION_LINKS,
} from '@/config/constants';
import { IS_DEV_OR_QA, IS_PVO, IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { getCurrentLanguage, upperCase } from '@/i18n/currentLanguage';
import { getLang } from '@/i18n/languages';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import { navToScene, navToSceneCb } from '@/navigation/nav';
import type { PowerChange } from '@/store/state/box/devices';
import type { Breadcrumb } from '@/store/state/content/notifications';
import type { deviceSettingsSelector } from '../selectors';
import { askToErase, askToRestart, askToShutDown } from './commands';

export type Facts = ReturnType<typeof deviceSettingsSelector>;

/** What the page does for its rows. */
interface Handlers {
  readonly rename: () => void;
  readonly configure: () => void;
  readonly changePower: (change: PowerChange) => void;
  readonly markSeen: (marker: Breadcrumb) => void;
}

type Row = ComponentProps<typeof DeviceListItem>;
type Rows = readonly (Row | false)[];

const getDeviceName = ({ type = '' }: Facts['device']) => DEVICE_PRODUCT_NAME[type] ?? '';

const getLocalForRegisterApp = () => LANGUAGES_FOR_APP_REGISTRATION[getLang(getCurrentLanguage())];

function openRegistration() {
  if (DISABLE_REGISTER_ULO) return;
  openURL(`${IS_ULO ? REGISTER_PRODUCT_LINK_ULO : REGISTER_PRODUCT_LINK_CRH}?&lang=${getLocalForRegisterApp()}`);
}

function factRows(facts: Facts, { rename, markSeen }: Handlers): Rows {
  const { device, isOwner, breadcrumbs, deviceDiskMode: mode, availableStorage, deviceCapacity } = facts;
  const userCount = facts.deviceUsersSorted.length;
  return [
    {
      leftText: t('device-name'),
      rightText: device.name,
      truncateString: true,
      ...(isOwner && !IS_PVO && { onPress: rename, accessibilityLabel: t('edit-device-name') }),
    },
    !IS_ULO && { leftText: t('storage-type'), rightText: getDeviceName(device) },
    {
      leftText: t('space-available'),
      // On a narrow phone it takes two lines.
      rightText:
        availableStorage && !facts.isDeviceStorageSpinnerVisible
          ? t('available-of-total', { available: localNumber(availableStorage), total: deviceCapacity })
          : undefined,
      spinner: facts.isDeviceStorageSpinnerVisible,
      breadcrumbs: !!breadcrumbs.storageAvailable,
    },
    !!device.features?.wifi && {
      leftText: t('zeph.wifi'),
      wifiLevel: device.wifi?.signalLevel ?? 0,
      poorConnectionAlert: true,
      textWithImage: true,
      textWithImageText: device.wifi?.ssid,
      textWithImageStyle: !facts.isClientConnectedToWiFi && styleAtoms.op6,
      onPress: navToSceneCb.zephWifiInfo,
    },
    { leftText: t('connection-type'), rightText: facts.connectionType, rightInfoIcon: true },
    isOwner &&
      !IS_PVO && {
        leftText: t(`family-tab.family-details.${PROJECT_TYPE}`),
        accessibilityLabel: t('open-device-users-list-a11y'),
        rightTextEnd: userCount ? String(userCount) : undefined,
        spinner: !userCount && !facts.isUsersDetailsUpdated,
        breadcrumbs: !!breadcrumbs.users,
        onPress() {
          markSeen('users');
          navToScene('users');
        },
      },
    isOwner &&
      (mode === 'span' || mode === 'mirror') && {
        leftText: t('device-drive-configuration'),
        rightText: t(DRIVE_MODE_LABELS[mode]),
        accessibilityLabel: t(`${DRIVE_MODE_LABELS[mode]}-a11y`),
        onPress: navToSceneCb.driveConfiguration,
      },
    !IS_PVO && {
      leftText: t('pip-title'),
      rightTextEnd: upperCase(t(facts.isPipEnabled ? 'on' : 'off')),
      testID: 'pip-title',
      onPress: navToSceneCb.pip,
    },
  ];
}

function versionRows(facts: Facts, { markSeen }: Handlers): Rows {
  const { isOwner, apiVersion, device } = facts;
  const releaseNotes = SOFTWARE_VERSION_LINKS[PROJECT_TYPE];
  return [
    {
      leftText: t(IS_PVO ? 'version-firmware' : 'version'),
      rightTextEnd: facts.selectedDeviceFirmwareVersion,
      breadcrumbs: !!facts.breadcrumbs.firmware,
      ...(releaseNotes && {
        onPress() {
          markSeen('firmware');
          openURL(releaseNotes);
        },
      }),
    },
    isOwner && IS_ULO && !!device.serialNumber && { leftText: t('serial-number'), rightTextEnd: device.serialNumber },
    isOwner && IS_DEV_OR_QA && !!apiVersion && { leftText: 'API version', rightTextEnd: apiVersion },
    isOwner && {
      leftText: t(`register-your-product.${PROJECT_TYPE}`),
      disabled: IS_ULO && DISABLE_REGISTER_ULO,
      onPress: openRegistration,
    },
  ];
}

function commandGroups({ device }: Facts, { configure, changePower }: Handlers, { textClr }: Theme): Rows[] {
  const command = (leftText: string, accessibilityLabel: string, onPress: () => void): Row => ({
    leftText,
    accessibilityLabel,
    onPress,
    leftStyle: textClr.theme,
    noRightArrow: true,
  });
  return [
    [
      command(t('reboot'), t('reboot-a11y'), () => askToRestart(() => changePower('reboot'))),
      IS_PVO
        ? command(t('configure-device-users'), t('configure-device-users'), configure)
        : command(t('factory-reset'), t('factory-reset-a11y'), askToErase),
    ],
    [
      command(t('shut-down-device', { productName: DEFAULT_PHYSICAL_DEVICE_NAME }), t('shut-down-device-a11y'), () =>
        askToShutDown(device.type, () => changePower('shutdown')),
      ),
    ],
  ];
}

export const groupsOf = (facts: Facts, handlers: Handlers, theme: Theme): Row[][] =>
  [
    factRows(facts, handlers),
    versionRows(facts, handlers),
    ...(facts.isOwner ? commandGroups(facts, handlers, theme) : []),
  ].map((rows) => rows.filter((row) => row !== false));
