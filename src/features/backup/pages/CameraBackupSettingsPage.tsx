import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { type BackupShare, switchBackupOn } from '@/components/prompts/switchBackupOn';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { isAndroid } from '@/config/checks';
import { IS_DEVICE_SWITCHING_ON, IS_PVO } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { Group, ListPage } from '@/features/settings/lists';
import { t } from '@/i18n/t';
import { close, jump, navToScene } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { feelTap } from '@/platform/haptics';
import { backupActions } from '@/store/actions/content/uploads';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { askToUseCellData } from '../alerts';
import { PVOBackupFlow } from './PVOBackupFlow';
import { Note, SwitchRow } from './parts';
import { getBackupFolders, usePhoneFolders } from './phoneFolders';

/** After one switch is turned, all controls of the page rest this long. */
const THROTTLE = 2500;

const product = { productName: DEFAULT_DEVICE_NAME };

const getDeviceNameBackupTo = (state: RootState) =>
  select.getApprovedDevices(state).find(({ deviceId }) => deviceId === select.getCameraDeviceIdAutoBackupTo(state))
    ?.name;

/** Only the shares of the selected box are known by name. One on another box goes by the name of that. */
const getRootNameBackupTo = (state: RootState) =>
  select.getCameraDeviceIdAutoBackupTo(state) === select.getCurrentDeviceID(state)
    ? select.getFileSystems(state)?.find(({ rootID }) => rootID === select.getCameraRootIdAutoBackupTo(state))?.name
    : getDeviceNameBackupTo(state);

const getIsBackupAccessDeniedErrorSelector = (state: RootState) =>
  IS_PVO && !!select.getIsBackupAccessDeniedError(state);

const getPageState = structured({
  isOn: (state) => !!select.getAutoBackupSettings(state),
  usesCellData: (state) => !!select.getUseCellDataSettings(state),
  folders: select.getCameraAutoBackupFolders,
  devices: select.getApprovedDevices,
  destinationName: IS_PVO ? getRootNameBackupTo : getDeviceNameBackupTo,
  isAccessDeniedError: getIsBackupAccessDeniedErrorSelector,
});

function useThrottle() {
  const [isResting, setIsResting] = useState(false);
  useEffect(() => {
    if (!isResting) return;
    const timer = setTimeout(setIsResting, THROTTLE, false);
    return () => clearTimeout(timer);
  }, [isResting]);
  const throttled = (turn: () => unknown) => () => {
    setIsResting(true);
    feelTap();
    turn();
  };
  return { isResting, throttled };
}

/** Whether the camera's photos are backed up, over which networks, from which folders, and to where. */
export function CameraBackupSettingsPage({ params: { isFromDrawer, isFromStartAbSaga } }: ScreenProps) {
  const { onAutoBackupSet, onSetBackupToDevice, onUseCellDataForBackupSet } = useActions(backupActions);
  const { isOn, usesCellData, folders, devices, destinationName, isAccessDeniedError } = useSelector(getPageState);
  const found = usePhoneFolders(isAndroid && isOn);
  const { isResting, throttled } = useThrottle();
  const [showsFlow, setShowsFlow] = useState(IS_PVO && !!isFromDrawer);
  const [isBackupLoading, setIsBackupLoading] = useState(false);

  const chooseShare = () => setShowsFlow(true);

  function chooseFolders() {
    const leave = () => (isFromDrawer && !isFromStartAbSaga ? jump('activity') : close('autoBackupFolders'));
    navToScene('autoBackupFolders', { ftue: true, onBack: leave, onContinue: leave });
    setShowsFlow(false);
  }

  async function takeShare(share: BackupShare) {
    if (isOn) {
      onSetBackupToDevice(share);
      return isAndroid && chooseFolders();
    }
    feelTap();
    setIsBackupLoading(true);
    const hasStarted = await switchBackupOn({ share, chooseShare, chooseFolders }).finally(() =>
      setIsBackupLoading(false),
    );
    if (hasStarted && isFromDrawer && !isAndroid) close('backup');
  }

  function switchOff() {
    onAutoBackupSet(false);
    if (usesCellData) onUseCellDataForBackupSet(false);
  }

  if (showsFlow)
    return (
      <PVOBackupFlow
        isBackupLoading={isBackupLoading}
        onExit={() => setShowsFlow(false)}
        onFinish={(deviceId, rootId) => deviceId && rootId && takeShare({ deviceId, rootId })}
      />
    );

  const isIdle = isResting || !isOn;
  const canChoose = isOn && devices.some(({ cloudConnected }) => cloudConnected);
  return (
    <ListPage title={t('tab-backup')} onBack={() => close('backup')}>
      <Group>
        <SwitchRow
          labelText={t('auto-camera-backup')}
          accessibilityLabel={t(`auto-backup-settings.turn-${isOn ? 'off' : 'on'}-auto-backup`)}
          switchValue={isOn}
          isDisabled={isResting}
          onChange={throttled(isOn ? switchOff : () => switchBackupOn({ chooseShare, chooseFolders }))}
        />
      </Group>
      <Note text={t('auto-camera-backup-description', product)} />
      {isAndroid && (
        <Group>
          <DeviceListItem
            leftText={t('backup-other-folders')}
            leftSubText={getBackupFolders(isOn ? folders : {}, found)}
            disabled={isIdle}
            onPress={() => navToScene('autoBackupFolders')}
          />
        </Group>
      )}
      <Group>
        <SwitchRow
          labelText={t('use-cellural-data')}
          accessibilityLabel={t('use-cellural-data-a11y')}
          switchValue={usesCellData}
          isDisabled={isIdle}
          onChange={throttled(usesCellData ? () => onUseCellDataForBackupSet(false) : askToUseCellData)}
        />
      </Group>
      <Note text={t('use-cellural-data-description', product)} />
      {IS_DEVICE_SWITCHING_ON && devices.length > 0 && (
        <>
          <Group>
            <DeviceListItem
              leftText={t('auto-camera-backup-to')}
              rightTextEnd={destinationName}
              truncateString
              warning={canChoose && isAccessDeniedError}
              disabled={isResting || !canChoose}
              onPress={IS_PVO ? chooseShare : () => navToScene('backupTo')}
            />
          </Group>
          {canChoose && isAccessDeniedError && <Note isError text={t('backup-read-only-error-description')} />}
        </>
      )}
    </ListPage>
  );
}
