// The boxes on the settings page: the current one, the others, and the way to one more.
import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { ownTap } from '@/components/button/leading';
import { showSwitchDevicePrompt } from '@/components/prompts/deviceAlerts';
import { showAlert } from '@/components/prompts/showAlert';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { WIRELESS_MODELS } from '@/config/constants';
import { IS_ULO, PROJECT_TYPE, ZEPH_WIFI_SETTINGS_ENABLED } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { logStep } from '@/net/logs/records';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { files } from '@/store/actions/content/files';
import { isApproved, isUsable } from '@/store/deviceAccess';
import {
  getCurrentDeviceBreadCrumbsSelector,
  getCurrentDeviceObject,
  getIsBoxOff,
  getIsDeviceRebootingSelector,
  getIsDeviceShuttingDown,
  getIsManualUploadGoingOn,
  getRebootTimedOut,
  getUser,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { useActions } from '@/store/useActions';
import { Group } from '../lists';
import { getOtherDevices } from './selectors';

const product = { productName: DEFAULT_DEVICE_NAME };

/**
 * The default steps in only for an undefined name; a null one would reach the text as null.
 */
const labelOf = ({ name = '' }: Partial<DeviceRecord>) => t('open-device-settings-ally', { deviceName: name });

type OtherBox = { readonly serialNumber: string };

/** For the current box, unless another is named. */
export const askToSwitchNetworks = (params?: OtherBox) =>
  showAlert({
    title: t('switching-networks'),
    message: t('switching-networks-message', product),
    approveLabel: t('device-drive-switch-confirmation-continue'),
    // The spread comes last, so a named box adds its serialNumber to the parameters. Without one,
    // spreading undefined adds nothing and the scene gets only fromSettings: false.
    action: () => navToScene('zephWiFiSettings', { fromSettings: false, ...params }),
    cancelable: true,
  });

/** A box on Wi-Fi that cannot be reached may only need another network. */
function offerWifiSettings(device: Partial<DeviceRecord>, params?: OtherBox) {
  // Where either test fails, nothing is shown and the press simply ends.
  if (ZEPH_WIFI_SETTINGS_ENABLED && WIRELESS_MODELS.includes(device.ENUM_DEVICE_TYPE)) askToSwitchNetworks(params);
}

/** `children` are further rows of its group. */
export function CurrentDevice({ children }: { readonly children?: ReactNode }) {
  const { selectDevice } = useActions(settingsActions);
  const device = useSelector(getCurrentDeviceObject);
  const user = useSelector(getUser);
  const marks = useSelector(getCurrentDeviceBreadCrumbsSelector);
  const isRebooting = useSelector(getIsDeviceRebootingSelector);
  const isShuttingDown = useSelector(getIsDeviceShuttingDown);
  const isOff = useSelector(getIsBoxOff);
  // A box that does not come back from its restart may need another network.
  const isLost = useSelector(getRebootTimedOut) && isOff;
  // React needs the same hooks on each render, so this return has to stay below them. It takes
  // `children` away too, since they are rows of this group.
  if (!device.deviceId) return null;

  const open = ownTap(() => {
    // isLost requires isOff, so a press that is let through after a restart has timed out ends
    // here and does not open the page of a box that is away.
    if (isOff) return offerWifiSettings(device);
    navToScene('device');
    selectDevice(device, user);
  });
  // The marks are looked up with `in`, so a key counts whatever its value. For `disabled`:
  // restarting and not timed out gives true; restarting, timed out and off gives false, which
  // keeps the Wi-Fi offer within reach; shutting down gives true in either case.
  return (
    <Group title={t('current-device')}>
      <DeviceListItem
        leftText={device.name}
        accessibilityLabel={labelOf(device)}
        breadcrumbs={['users', 'firmware', 'storageAvailable'].some((mark) => mark in marks)}
        otherDeviceItem={isOff ? (device as DeviceRecord) : undefined}
        disabled={(isRebooting && !isLost) || !!isShuttingDown}
        onPress={open}
      />
      {children}
    </Group>
  );
}

export function OtherDevicesList() {
  const { switchDevice } = useActions(settingsActions);
  const { onUpdateDevicesStatus } = useActions(session);
  const devices = useSelector(getOtherDevices);
  const isManualUpload = useSelector(getIsManualUploadGoingOn);
  if (devices.length === 0) return null;

  const choose = ownTap((device: DeviceRecord) => {
    const { cloudConnected, deviceId, serialNumber } = device;
    // getOtherDevices lists boxes with a pending approval too, so being in the list is not enough:
    // a box that fails this check gets neither a switch nor a status update.
    if (!isApproved(device)) return;
    // It may be back since the page was opened.
    if (!cloudConnected) onUpdateDevicesStatus();
    // Goes by the cloudConnected read above, so the update just asked for cannot change this
    // press; a box that turns out to be back takes another one. A box that is away and has no
    // serialNumber gets nothing beyond that update.
    if (cloudConnected && isManualUpload) showSwitchDevicePrompt(deviceId);
    else if (cloudConnected) switchDevice(device);
    else if (serialNumber) offerWifiSettings(device, { serialNumber });
  });
  return (
    <Group title={t('other-devices')}>
      {devices.map((device) => (
        <DeviceListItem
          key={device.deviceId}
          leftText={device.name}
          leftStyle={!isUsable(device) && styleAtoms.op6}
          accessibilityLabel={labelOf(device)}
          otherDeviceItem={device}
          onPress={() => choose(device)}
        />
      ))}
    </Group>
  );
}

export function AddDevice() {
  const { onClearFilesHistory } = useActions(files);
  const { textClr } = useTheme();
  // The selector must give an object even without a current box, as `.name` is read straight off
  // it.
  const deviceName = useSelector(getCurrentDeviceObject).name ?? '';
  const isManualUpload = useSelector(getIsManualUploadGoingOn);

  const refuse = () =>
    showAlert({
      title: t('upload-inProgress-error-title', product),
      message: t('upload-inProgress-error-message', { deviceName }),
      approveLabel: t('upload-inProgress-error-button'),
      noCancelButton: true,
      cancelable: true,
    });
  const startSetUp = () => {
    // startSetUp is bound to the row only while isManualUpload is false, so the history is not
    // cleared during a manual upload.
    onClearFilesHistory();
    logStep('navToBleOnboarding', { source: 'addDeviceComponent' });
    if (IS_ULO) navToScene('zephOnBoarding', { fromSettings: true });
    else navToScene('soreloOnBoarding', { fromSettings: true, showHelpAtStart: true });
  };
  // The handler is picked while rendering: a change of isManualUpload renders the row anew and
  // swaps refuse for startSetUp, or back.
  return (
    <Group>
      <DeviceListItem
        noRightArrow
        leftText={t(`add-device.${PROJECT_TYPE}`)}
        leftStyle={textClr.theme}
        onPress={ownTap(isManualUpload ? refuse : startSetUp)}
      />
    </Group>
  );
}
