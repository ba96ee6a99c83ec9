// On pvo the backup goes to a network share of a box. The person picks first the box, then the share.
import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ownTap } from '@/components/button/leading';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { Icon } from '@/components/icons/Icon';
import { MainHeaderComponent } from '@/components/page/FlowHeader';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { UloSpinner } from '@/components/page/Spinner';
import { showCannotConnectAlert } from '@/components/prompts/deviceAlerts';
import { Label } from '@/components/text/Label';
import { Link } from '@/components/text/Link';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { CUSTOMER_SUPPORT_LINK, FILE_PERMISSION } from '@/config/constants';
import { getBackupFolderName } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { DestinationRow, rowOfDevice, rowOfShare } from '@/features/uploads/destination/FolderList';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { fileSystems } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';
import { FILE_SYSTEMS } from '@/store/types/content/files';
import { useActions } from '@/store/useActions';
import { NextButton } from './parts';

const product = { productName: DEFAULT_DEVICE_NAME };

const getIsFetchingFyleSystem = (state: RootState) =>
  ['fileSystems', FILE_SYSTEMS.GET_FILE_SYSTEMS_PERMS].some((path) => select.getOnGoingRequests(state)[path]);

export const getIsRetryOnGoing = (state: RootState) =>
  Object.values(select.getOnGoingRequests(state)).includes(SESSION.UPDATE_DEVICE);

interface FlowProps {
  /** Is told whether the person has backed out of the first step. With `deviceToView` they do without a box. */
  readonly onExit: (isBack: boolean) => void;
  /** With `deviceToView` it is told nothing. */
  readonly onFinish: (deviceId?: string, rootId?: string, force?: true) => void;
  /** The flow is a part of the first run. */
  readonly ftue?: boolean;
  /** Only a box is picked, to be looked at. */
  readonly deviceToView?: boolean;
  readonly setSelectedDeviceInfo?: (device?: DeviceRecord) => void;
  readonly updateDevicesStatus?: () => void;
  /** The backup is being switched on. */
  readonly isBackupLoading?: boolean;
}

/** The flow has listed the shares of some box where the explorer looks for those of the selected one. */
function restoreShares() {
  if (select.getToken(store.getState())) store.dispatch(fileSystems.onGetFileSystems());
}

export function PVOBackupFlow(props: FlowProps) {
  const { onExit, onFinish, ftue, deviceToView, setSelectedDeviceInfo } = props;
  const { onGetFileSystems } = useActions(fileSystems);
  const devices = useSelector(select.getApprovedDevices);
  const currentId = useSelector(select.getCurrentDeviceID);
  const presentId = useSelector(select.getCameraDeviceIdAutoBackupTo);
  const isAlone = devices.length === 1;
  // Whether a single box answers shows when it is asked for its shares, and the page then offers another try.
  const usable = devices.filter(({ cloudConnected }) => isAlone || cloudConnected);
  const boxOf = (id?: string | null) => usable.find(({ deviceId }) => deviceId === id);
  // The mark is read as where the photos go, which need not be the box on show.
  const [picked, setPicked] = useState((!ftue && boxOf(presentId)) || boxOf(currentId) || usable[0]);
  const device = devices.find(({ deviceId }) => deviceId === picked?.deviceId);
  const [showsShares, setShowsShares] = useState(isAlone);
  // A box may be taken away while the page is open. The person then picks among those that are left.
  const showsDevices = !showsShares || !device;

  function choose(chosen?: DeviceRecord) {
    setPicked(chosen);
    setShowsShares(false);
    if (ftue) setSelectedDeviceInfo?.(chosen);
  }

  function openShares() {
    onGetFileSystems(device?.network?.proxyURL);
    setShowsShares(true);
  }

  useEffect(() => {
    if (isAlone) openShares();
    else choose(device);
    return restoreShares;
  }, []);

  const onBack = deviceToView ? undefined : () => (isAlone || showsDevices ? onExit(true) : setShowsShares(false));
  if (showsDevices) {
    const onNext = deviceToView ? () => onFinish() : openShares;
    const onSkip = deviceToView ? () => onExit(false) : undefined;
    return <DeviceStep {...props} {...{ devices, device, onBack, onNext, onSkip }} onChoose={choose} />;
  }

  const finish = (rootId: string) => {
    onFinish(device.deviceId, rootId, true);
    if (isIOS) onExit(false);
  };
  return <ShareStep {...{ device, onBack }} isBusy={props.isBackupLoading} onRetry={openShares} onNext={finish} />;
}

interface DeviceStepProps extends Pick<FlowProps, 'ftue' | 'deviceToView' | 'updateDevicesStatus'> {
  readonly devices: readonly DeviceRecord[];
  readonly device?: DeviceRecord;
  readonly onChoose: (device: DeviceRecord) => void;
  readonly onBack?: () => void;
  readonly onNext: () => void;
  /** Offered while no box answers. */
  readonly onSkip?: () => void;
}

function DeviceStep(props: DeviceStepProps) {
  const { devices, device, ftue, deviceToView, updateDevicesStatus, onChoose, onBack, onNext, onSkip } = props;
  const isOffline = useSelector(select.getIsOffline);
  const isRetrying = useSelector(getIsRetryOnGoing);
  const isAnyOnline = devices.some(({ cloudConnected }) => cloudConnected);
  const areAllOffline = devices.length > 0 && !isAnyOnline;
  const noteOf = ({ cloudConnected }: DeviceRecord) => {
    if (ftue) return t(cloudConnected ? 'ftue.online' : 'ftue.offline');
    return cloudConnected ? undefined : t('cannot-connect-to-device');
  };
  const title = t(deviceToView ? 'ftue.select-device-header' : 'ftue.where-backup-phone');
  const button = areAllOffline ? (
    <NextButton
      text={t('ftue.retry-connections')}
      disabled={isOffline}
      isBusy={isRetrying}
      onPress={() => updateDevicesStatus?.()}
    />
  ) : (
    <NextButton text={t('zeph.continue')} disabled={isOffline || !device} onPress={onNext} />
  );

  const skip = areAllOffline && !!onSkip && <BarTextButton text={t('ftue.skip')} onPress={ownTap(onSkip)} />;

  return (
    <Step {...{ onBack, button }} right={skip}>
      {areAllOffline ? (
        <Trouble title={t('ftue.all-devices-offline')} text={t('ftue.all-devices-offline-description', product)} />
      ) : (
        <MainHeaderComponent topLabel={title} style={styles.header} />
      )}
      <View role="radiogroup" aria-label={title}>
        {devices.map((each) => (
          <DestinationRow
            key={each.deviceId}
            row={{ ...rowOfDevice(each), isOffline: !each.cloudConnected, note: noteOf(each) }}
            chosenId={device?.deviceId ?? null}
            onChoose={(id) => id !== device?.deviceId && onChoose(each)}
            onOffline={showCannotConnectAlert}
          />
        ))}
      </View>
    </Step>
  );
}

interface ShareStepProps {
  readonly device: DeviceRecord;
  readonly isBusy?: boolean;
  readonly onBack?: () => void;
  readonly onRetry: () => void;
  readonly onNext: (rootId: string) => void;
}

function ShareStep({ device, isBusy, onBack, onRetry, onNext }: ShareStepProps) {
  const { textClr } = useTheme();
  const isOffline = useSelector(select.getIsOffline);
  const shares = useSelector(select.getFileSystems);
  const hasFailed = useSelector(select.getFileSystemsErrored);
  const isFetching = useSelector(getIsFetchingFyleSystem);
  const presentId = useSelector(select.getCameraRootIdAutoBackupTo);
  const [pressedId, setPressedId] = useState<string>();

  if (!shares && !hasFailed)
    return (
      <Page>
        <NavigationBar defaultLeft={!!onBack} noBorder leftOnPress={onBack} />
        <LoadingScreenFTUE topLabelText={t('ftue.loading-shares')} />
      </Page>
    );

  if (hasFailed || !shares?.length)
    return (
      <Step onBack={onBack} button={<NextButton text={t('ftue.retry')} disabled={isOffline} onPress={onRetry} />}>
        <Trouble
          title={t(hasFailed ? 'ftue.unable-to-connect-to-device-header' : 'ftue.no-shared-folders')}
          text={t(hasFailed ? 'ftue.unable-to-connect-to-device-text' : 'ftue.no-shared-folders-text', product)}
        />
        <Link
          url={CUSTOMER_SUPPORT_LINK}
          text={t('ftue.contact-customer-support')}
          style={styles.link}
          textStyles={styleAtoms.f4}
        />
      </Step>
    );

  // The person may be here because the present one can only be read by now.
  const chosen = shares.find(({ rootID }) => rootID === (pressedId ?? presentId));
  const chosenId = chosen && chosen.permValue !== FILE_PERMISSION.READ_1 ? chosen.rootID : null;
  const button = (
    <NextButton
      text={t('zeph.continue')}
      disabled={isOffline || !chosenId || isBusy}
      isBusy={isBusy}
      onPress={() => chosenId && onNext(chosenId)}
    />
  );
  return (
    <Step {...{ onBack, button }}>
      <MainHeaderComponent
        topLabel={t('ftue.select-share')}
        bottomLabel={t('ftue.select-share-description', { folderName: getBackupFolderName() })}
        style={styles.header}
      />
      <Label text={device.name ?? ''} truncate style={[styles.boxName, textClr.primary]} />
      <View role="radiogroup" aria-label={t('ftue.select-share')}>
        {shares.map((share) => (
          <DestinationRow
            key={share.rootID}
            row={rowOfShare(share)}
            chosenId={chosenId}
            disabled={isFetching || isBusy}
            onChoose={setPressedId}
          />
        ))}
      </View>
    </Step>
  );
}

interface StepProps {
  /** Without it the bar is empty. */
  readonly onBack?: () => void;
  readonly right?: ReactNode;
  readonly button?: ReactNode;
  readonly children?: ReactNode;
}

function Step({ onBack, right, button, children }: StepProps) {
  const isOffline = useSelector(select.getIsOffline);
  return (
    <Page>
      <NavigationBar defaultLeft={!!onBack} noBorder leftOnPress={onBack} right={right} />
      {isOffline && <ToastInternetConnection />}
      <ScrollView contentContainerStyle={styleAtoms.tabletLandscapeWidth}>{children}</ScrollView>
      {button}
    </Page>
  );
}

function Trouble({ title, text }: { readonly title: string; readonly text: string }) {
  const { tintClr } = useTheme();
  return (
    <View style={styles.trouble}>
      <Icon name="error" size={64} style={tintClr.error} />
      <MainHeaderComponent topLabel={title} bottomLabel={text} style={styles.header} />
    </View>
  );
}

export function LoadingScreenFTUE({ topLabelText }: { readonly topLabelText: string }) {
  return (
    <View style={styles.loading}>
      <MainHeaderComponent topLabel={topLabelText} topLabelStyle={styles.loadingTitle} />
      <View style={styles.spinner}>
        <UloSpinner size={48} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: space[2], paddingBottom: space[3] },
  boxName: { paddingHorizontal: space[2], paddingBottom: space[1], fontWeight: '700' },
  trouble: { alignItems: 'center', paddingTop: space[3] },
  link: { alignSelf: 'center' },
  loading: { paddingTop: 38, gap: 138 },
  loadingTitle: { minHeight: 78, fontSize: 24, fontWeight: '600' },
  spinner: { height: 48 },
});
