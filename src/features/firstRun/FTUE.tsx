// The first run of ulo and crh: the permissions, the camera backup and the question about mobile data.
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { Page } from '@/components/page/Page';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { startBackup } from '@/components/prompts/switchBackupOn';
import { ios11Device, isAndroid, isAndroidSdk34OrAbove } from '@/config/checks';
import { ROOT_FOLDER } from '@/config/constants';
import { IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { CameraBackupFolder } from '@/features/backup/pages/CameraBackupFolder';
import { t } from '@/i18n/t';
import { close, jump, navToScene } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { bleLogs } from '@/net/logs/records';
import { permissions } from '@/platform/permissions';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { onBoarding } from '@/store/actions/box/onboarding';
import { backupActions } from '@/store/actions/content/uploads';
import * as select from '@/store/selectors';
import { AccessRecommendedStep, BackgroundBackupFTUE, ContinuousBackupStep } from './backgroundBackup';
import { KinfoldOnboarding } from './family/KinfoldOnboarding';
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
  | 'none'
  | 'notification'
  | 'start'
  | 'areYouSure'
  | 'photoAccess'
  | 'needsPhotoAccess'
  | 'folders'
  | 'backgroundUpload'
  | 'continuousBackup'
  | 'accessRecommended'
  | 'cellularData';

/** Who has just set a ulo up meets the family introduction, which marks the first run as finished at its own end. */
function leave(fromSessionSaga: boolean, source: string) {
  const meetsFamily = IS_ULO && !fromSessionSaga && select.getDeviceOwnerAccess(store.getState());
  if (!meetsFamily) markFinished();
  bleLogs('ftueNavOnboardingAllDone', { source });
  if (meetsFamily) return store.dispatch(onBoarding.onShowKinfoldOnboarding());
  if (!fromSessionSaga) return navToScene('onboardingAllDone');
  close('ftue');
  jump('mediaView');
}

function useFlow(fromSessionSaga: boolean) {
  const { step, show, follow } = useSteps<StepName>('none');
  const once = useOnce();

  const finish = () =>
    once(() => {
      leave(fromSessionSaga, 'ftueFinished');
      store.dispatch(settingsActions.onRefreshRequested(true));
    });

  function refuse() {
    refuseBackup();
    finish();
  }

  async function checkConnection() {
    if (!select.isConnectedOverWifi(store.getState())) return 'cellularData';
    once(() => leave(fromSessionSaga, 'checkCurrentConnectionAndContinue'));
  }

  async function afterBackupStart() {
    const wakesByPlace = !isAndroid && !ios11Device;
    return wakesByPlace && (await permissions.check('location')) !== 'authorized'
      ? 'backgroundUpload'
      : checkConnection();
  }

  const photos = photoSteps(async (): Promise<StepName | undefined> => {
    const state = store.getState();
    const deviceId = select.getCurrentDeviceID(state) || select.getDeviceIdViaLocalAttachment(state) || '';
    await startBackup({ deviceId, rootId: ROOT_FOLDER });
    return isAndroid ? 'folders' : afterBackupStart();
  });

  async function askForLocation() {
    const status = await permissions.check('location');
    if (status !== 'authorized' && status !== 'undetermined') return void alertLocationNeeded();
    if (status === 'undetermined' && (await permissions.request('location')) !== 'authorized')
      return 'accessRecommended';
    store.dispatch(backupActions.onUseLocationServicesForBackupSet(true));
    return checkConnection();
  }

  return { step, show, follow, photos, finish, refuse, checkConnection, afterBackupStart, askForLocation };
}

const alertLocationNeeded = () =>
  showAlert({
    title: t('location-access-needed'),
    message: t('location-access-needed-messaging', product),
    approveLabel: t('go-to-settings'),
    action: goToSettings,
    cancelable: true,
  });

export function FTUE({ params }: ScreenProps) {
  const flow = useFlow(!!params.fromSessionSaga);
  const { step, show, follow, photos, finish } = flow;
  const showsFamily = useSelector(select.getZephKinfoldScreenShowed);

  useEffect(() => {
    if (showsFamily) show('none');
  }, [showsFamily, show]);
  useEffect(() => {
    if (!showsFamily) follow(notificationOrStart);
  }, []);

  if (showsFamily) return <KinfoldOnboarding />;

  const start = { text: t('ftue.start-backup'), onPress: () => follow(photos.begin) };
  const askForLocation = () => follow(flow.askForLocation);
  const checkConnection = () => follow(flow.checkConnection);
  switch (step) {
    case 'none':
      return <Page />;
    case 'notification':
      return <NotificationStep onContinue={() => follow(askForNotifications)} />;
    case 'start':
      return (
        <Step
          title={t('ftue.keep-your-memories-safe')}
          paragraphs={[
            t(`ftue.keep-your-memories-safe-text.${PROJECT_TYPE}`, { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
          ]}
          picture={<Memories />}
          main={{ ...start, testID: 'link-to-start-backup' }}
          second={{ text: t('ftue.backup-later'), testID: 'link-to-backup-later', onPress: () => show('areYouSure') }}
        />
      );
    case 'areYouSure':
      return (
        <Step
          title={t('ftue.are-you-sure')}
          paragraphs={[t('ftue.are-you-sure-text', product)]}
          picture={<Drawing name="appOpen" />}
          main={{ ...start, testID: 'link-to-start-backup-1' }}
          second={{ text: t('ftue.backup-refuse'), testID: 'link-to-backup-refuse', onPress: flow.refuse }}
        />
      );
    case 'photoAccess':
      return (
        <Step
          title={t('ftue.photo-access-header', product)}
          paragraphs={[
            t(`ftue.photo-access-screen-text-1.${PROJECT_TYPE}`, product),
            t(`ftue.photo-access-screen-text-2${isAndroidSdk34OrAbove ? '-android-sdk-34' : ''}`),
          ]}
          picture={<Drawing name="photoAccess" />}
          main={{ text: t('ftue.continue'), testID: 'link-to-continue-1', onPress: () => follow(photos.ask) }}
        />
      );
    case 'needsPhotoAccess':
      return <NeedsPhotoAccessStep onReturn={() => follow(photos.checkAgain)} onBack={() => show('start')} />;
    case 'folders':
      return <CameraBackupFolder onContinue={() => follow(flow.afterBackupStart)} />;
    case 'backgroundUpload':
      return <BackgroundBackupFTUE onSkip={() => show('continuousBackup')} onLocationPermissions={askForLocation} />;
    case 'continuousBackup':
      return <ContinuousBackupStep onTurnOn={askForLocation} onRefuse={checkConnection} />;
    case 'accessRecommended':
      return <AccessRecommendedStep onRefuse={() => show('cellularData')} />;
    case 'cellularData':
      return <CellularDataStep onAnswered={finish} />;
  }
}

function CellularDataStep({ onAnswered }: { readonly onAnswered: () => void }) {
  // A no is saved too, or the yes of an earlier first run would stay in force.
  const answering = (isAllowed: boolean) => () => {
    store.dispatch(backupActions.onUseCellDataForBackupSet(isAllowed));
    onAnswered();
  };
  const tellPaused = () =>
    showAlert({
      title: t('ftue.backup-paused-header'),
      message: t('ftue.backup-paused-msg'),
      action: answering(false),
      noCancelButton: true,
      cancelable: true,
    });
  const confirm = () =>
    showAlert({
      title: t('ftue.turn-on-cell-header'),
      message: t('ftue.turn-on-cell-msg'),
      approveLabel: t('ftue.turn-on'),
      action: answering(true),
      cancelAction: tellPaused,
      cancelable: true,
    });
  return (
    <Step
      title={t('ftue.cellular-data-header')}
      paragraphs={[t('ftue.cell-screen-text-2', product)]}
      picture={<Drawing name="cellular" />}
      main={{ text: t('ftue.use-only-wifi'), testID: 'link-to-use-only-wifi-1', onPress: tellPaused }}
      second={{ text: t('ftue.use-wifi-and-cell'), testID: 'link-to-use-wifi-and-cell', onPress: confirm }}
    />
  );
}
