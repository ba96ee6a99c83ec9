// The first run of pvo: a box that answers, the question about analytics, the permissions and a share for the backup.
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { startBackup } from '@/components/prompts/switchBackupOn';
import { isAndroid, isAndroidSdk34OrAbove } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { CameraBackupFolder } from '@/features/backup/pages/CameraBackupFolder';
import { getIsRetryOnGoing, PVOBackupFlow } from '@/features/backup/pages/PVOBackupFlow';
import { ProductImprovement } from '@/features/consent/ProductImprovement';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import { bleLogs } from '@/net/logs/records';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import { DevicesFound, DevicesOffline, NoDevice } from './deviceSteps';
import { Drawing, Memories, Step } from './Step';
import {
  askForNotifications,
  markFinished,
  NeedsPhotoAccessStep,
  NotificationStep,
  notificationOrStart,
  photoSteps,
  product,
  refuseBackup,
  useOnce,
  useSteps,
} from './sharedSteps';

type StepName =
  | 'found'
  | 'offline'
  | 'analytics'
  | 'notification'
  | 'start'
  | 'photoAccess'
  | 'needsPhotoAccess'
  | 'share'
  | 'folders'
  | 'success'
  | 'allDone'
  | 'deviceToView';

/** A single box counts as online until the cloud says otherwise. Of several, one must be known to be. */
function getIsAnyOnline(state: RootState) {
  const devices = select.getApprovedDevices(state);
  if (devices.length === 1) return select.getDeviceCloudConnectedStatus(state);
  return devices.some(({ cloudConnected }) => cloudConnected);
}

const getHasRefreshFailed = (state: RootState) => 'updateDevice' in select.getErroredRequests(state);

const updateDevicesStatus = () => void store.dispatch(session.onUpdateDevicesStatus());

/** Tells of a refresh that the person has asked for, once it has brought the list. Others go unheeded. */
function useRetry(onRefreshed: () => void) {
  const isRetrying = useSelector(getIsRetryOnGoing);
  const [isAwaited, setIsAwaited] = useState(false);
  const tell = useEffectEvent(onRefreshed);
  useEffect(() => {
    if (!isAwaited || isRetrying) return;
    setIsAwaited(false);
    if (!getHasRefreshFailed(store.getState())) tell();
  }, [isAwaited, isRetrying]);

  function onRetry() {
    updateDevicesStatus();
    setIsAwaited(true);
  }
  return { isRetrying, onRetry };
}

export function PvoFTUE() {
  const { step, show, follow } = useSteps<StepName>('found');
  const devices = useSelector(select.getApprovedDevices);
  const currentDevice = useSelector(select.getCurrentDeviceObject);
  const [chosen, setChosen] = useState<DeviceRecord>();
  const [finishOnce, switchOnce] = [useOnce(), useOnce()];
  const isAlone = devices.length === 1;

  const checkDevices = () => show(getIsAnyOnline(store.getState()) ? 'analytics' : 'offline');
  const retry = useRetry(() => step === 'offline' && checkDevices());
  const photos = photoSteps(async () => 'share' as const);

  const backUpTo = (deviceId = '', rootId = '') =>
    follow(async () => {
      await startBackup({ deviceId, rootId });
      return isAndroid ? 'folders' : 'success';
    });

  const finish = () =>
    finishOnce(() => {
      markFinished();
      bleLogs('ftueNavOnboardingAllDone', { source: 'ftueFinished' });
      if (!isAlone) return show('allDone');
      navToScene('onboardingAllDone', { pvoType: true });
      store.dispatch(settingsActions.onRefreshRequested(true));
    });

  const openApp = () => {
    close('ftue');
    navToScene('activity');
  };

  const switchToDevice = () =>
    switchOnce(() => {
      store.dispatch(settingsActions.switchDevice({ deviceId: chosen?.deviceId }));
      openApp();
    });

  if (devices.length === 0) return <NoDevice isStep />;

  const chooser = { ftue: true, setSelectedDeviceInfo: setChosen, updateDevicesStatus };
  /** What this run has switched on stays. What is not known yet is at most the choice of an old phone. */
  function skipBackup() {
    if (select.getAutoBackupSettings(store.getState()) === null) refuseBackup();
    finish();
  }
  const skip = { text: t('ftue.skip'), onPress: skipBackup };
  const onward = { text: t('ftue.continue'), testID: 'link-to-continue-1' };
  switch (step) {
    case 'found':
      return <DevicesFound devices={devices} onContinue={checkDevices} />;
    case 'offline':
      return <DevicesOffline isAlone={isAlone} {...retry} />;
    case 'analytics':
      return <ProductImprovement ftue onPress={() => follow(notificationOrStart)} />;
    case 'notification':
      return <NotificationStep onContinue={() => follow(askForNotifications)} />;
    case 'start':
      return (
        <Step
          needsNetwork
          title={t('ftue.auto-backup-phone')}
          paragraphs={[
            t(`ftue.keep-your-memories-safe-text.${PROJECT_TYPE}`, { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
          ]}
          picture={<Memories />}
          main={{ text: t('ftue.start-backup'), testID: 'link-to-start-backup', onPress: () => follow(photos.begin) }}
          second={{ ...skip, accessibilityLabel: t('ftue.backup-later'), testID: 'link-to-backup-later' }}
        />
      );
    case 'photoAccess':
      return (
        <Step
          title={t('ftue.permission-needed')}
          paragraphs={[
            t(`ftue.photo-access-screen-text-1.${PROJECT_TYPE}`, product),
            isAndroidSdk34OrAbove && t('ftue.pvo-photo-access-screen-text-2-android-sdk-34'),
          ]}
          picture={<Drawing name="photoAccess" />}
          main={{
            ...onward,
            text: t('ftue.give-permission'),
            accessibilityLabel: onward.text,
            onPress: () => follow(photos.ask),
          }}
          second={{ ...skip, testID: 'link-to-skip' }}
        />
      );
    case 'needsPhotoAccess':
      return <NeedsPhotoAccessStep onReturn={() => follow(photos.checkAgain)} onBack={() => show('start')} />;
    case 'share':
      return <PVOBackupFlow {...chooser} onFinish={backUpTo} onExit={(isBack) => isBack && show('start')} />;
    case 'folders':
      return <CameraBackupFolder ftue onContinue={() => show('success')} onBack={() => show('start')} />;
    case 'success':
      return (
        <Step
          title={t('ftue.success')}
          paragraphs={[t('ftue.success-description', { deviceName: chosen?.name || currentDevice.name || '' })]}
          picture={<Memories />}
          main={{ ...onward, onPress: finish }}
        />
      );
    case 'allDone':
      return (
        <Step
          title={t('onboarding-setup-complete')}
          paragraphs={[t('onboarding-setup-complete-description')]}
          picture={<Drawing isKept name="tidy" />}
          main={{
            ...onward,
            text: t('ftue.view-files'),
            onPress: () => (isAlone ? switchToDevice() : show('deviceToView')),
          }}
        />
      );
    case 'deviceToView':
      return <PVOBackupFlow {...chooser} deviceToView onFinish={switchToDevice} onExit={openApp} />;
  }
}
