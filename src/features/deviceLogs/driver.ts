// Drives the page that sends a box's logs: it owns the line and both transfers, and tells the flow what has happened.
import type { Store } from 'redux';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { ios13Device, isAndroid } from '@/config/checks';
import {
  checkLocation,
  createLogQueue,
  followWifi,
  isBoxNetwork,
  isNameWithheld,
  keepToWifi,
  messageOf,
  requestLocation,
  stepAfterRequest,
  stepForLocation,
} from '@/features/setup/accessPoint/approach';
import { createScope } from '@/features/setup/link/scope';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { getAccessPointLogsUrl } from '@/net/accessPoint';
import { softApLogsPrepare } from '@/net/logs/records';
import { bluetooth } from '@/platform/bluetooth';
import { getSSID } from '@/platform/network-info';
import type { ActionRecord } from '@/store/actions/action';
import { settingsActions } from '@/store/actions/app/settings';
import { getSessionId, getSizeText } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { deleteArchive, downloadArchive, newArchive, STORED, uploadArchive } from './archive';
import { type Flow, type FlowEvent, next, START, type Step } from './flow';
import { createLine } from './line';

const PROGRESS_INTERVAL = 1000;

/** The log queue outlives a visit, so that its last records can leave during the next one. */
const queue = createLogQueue();

export const sizeText = (bytes: number) => (bytes ? getSizeText(bytes, 2, 1024) : '0');

const timeSince = (start: number) => `${Date.now() - start} ms`;

/** Each visit of the scene makes a driver of its own. */
export function createDriver(store: Store<RootState, ActionRecord>, onChange: (flow: Flow) => void) {
  /** What belongs to one try. Starting over and leaving end it. */
  const attempt = createScope();
  let transfer: AbortController | undefined;
  let flow = START;

  const moveTo = (step: Step) => tell({ type: 'moved', step });
  const findFirstStep = () => void attempt.heed(stepForLocation()).then(moveTo);

  function tell(event: FlowEvent) {
    flow = next(flow, event);
    onChange(flow);
  }

  function log(operation: string, body?: object) {
    void queue(softApLogsPrepare(operation, body, true), !isBoxNetwork(flow.currentWifiSsid));
  }

  const line = createLine({
    log,
    onSerialNumber: (serialNumber) => tell({ type: 'greeted', serialNumber }),
    // A download goes on without the socket, and its end takes this screen away again.
    onLost: () => moveTo('connectionFailed'),
  });

  /** Nothing leads back to logs that were fetched in a try that has ended. */
  function halt() {
    attempt.clear();
    transfer?.abort();
    line.end();
    if (flow.archive) void deleteArchive(flow.archive);
  }

  // The phone's network

  /** Yields the empty text when the phone tells no name. */
  async function readWifiName() {
    const name = await attempt.heed(getSSID()).catch(() => undefined);
    if (name !== undefined && (flow.step === 'joinBox' || flow.step === 'rejoinHome')) {
      void attempt.heed(isNameWithheld(name)).then((isWithheld) => {
        if (!isWithheld) return;
        halt();
        tell({ type: 'startedOver', step: 'locationDenied' });
      });
    }
    if (name) tell({ type: 'wifiRead', name });
    return name ?? '';
  }

  async function lookForBox() {
    if (!isBoxNetwork(await readWifiName()) || flow.step !== 'joinBox') return;
    log('sendDeviceLogsWillCreateWS');
    await attempt.heed(keepToWifi(true));
    line.open();
  }

  function followReturn() {
    if (flow.step === 'rejoinHome') void readWifiName().then((name) => (name ? upload() : undefined));
    else void lookForBox();
    if (flow.step === 'locationDenied') findFirstStep();
    if (flow.step === 'locationOff') void begin();
  }

  /** With its location off Android names no network, and the box's own would never be recognised. */
  async function begin() {
    const isLocationOn = await attempt.heed(bluetooth.areLocationServicesOn().catch(() => true));
    if (!isLocationOn) return moveTo('locationOff');
    void lookForBox();
    moveTo('pressReset');
  }

  async function checkAndroidLocation() {
    const status = (await attempt.heed(checkLocation())) === 'authorized';
    log('sendDeviceLogsCheckLocationPermissions', { status });
    if (status) return begin();
    log('sendDeviceLogsShowLocationPermissionsNeededScreen');
    moveTo('locationNeeded');
  }

  // The transfers

  async function download() {
    if (flow.step !== 'connected') return;
    moveTo('downloading');
    log('sendDeviceLogsStartDownloadDeviceLogs');
    const archive = newArchive(getSessionId(store.getState()));
    const start = Date.now();
    let toldAt = Number.NEGATIVE_INFINITY;
    let bytes = 0;
    const onProgress = (received: number) => {
      bytes = received;
      if (Date.now() - toldAt < PROGRESS_INTERVAL) return;
      toldAt = Date.now();
      tell({ type: 'received', bytes });
    };

    line.keepAlive();
    transfer = new AbortController();
    try {
      const watching = { signal: transfer.signal, onProgress };
      const status = await attempt.heed(downloadArchive(getAccessPointLogsUrl(), archive, watching));
      tell({ type: 'downloaded', archive, bytes });
      const facts = { fileName: archive.details.name, logsSize: sizeText(bytes), status };
      log('sendDeviceLogsFinishDownloadDeviceLogs', { ...facts, downloadDuration: timeSince(start) });
    } catch (failure) {
      const error = messageOf(failure);
      tell({ type: 'downloadFailed', error });
      log('sendDeviceLogsErrorDownloadDeviceLogs', { error });
    }
    line.end();
    void keepToWifi(false);
  }

  function failUpload(shown: string, error = shown) {
    tell({ type: 'uploadFailed', error: shown });
    log('sendDeviceLogsFailUploadDeviceLogsToS3', { error });
  }

  async function upload() {
    const { step, archive, currentWifiSsid } = flow;
    if (step !== 'rejoinHome' && step !== 'uploadFailed') return;
    if (!archive) {
      log('sendDeviceLogsErrorStartUploadDeviceLogsToS3');
      return tell({ type: 'uploadFailed', error: t('send-device-logs.missing-file-info') });
    }
    log('sendDeviceLogsStartUploadDeviceLogsToS3');
    if (isBoxNetwork(currentWifiSsid)) return moveTo('rejoinHome');
    moveTo('uploading');
    store.dispatch(settingsActions.onSaveLogsFileDetails(archive.details));

    const start = Date.now();
    const onProgress = (fraction: number) => tell({ type: 'sent', fraction });
    transfer = new AbortController();
    try {
      const { status, text } = await attempt.heed(uploadArchive(archive, { signal: transfer.signal, onProgress }));
      if (status !== STORED) return failUpload(text || String(status), String(status));
      moveTo('uploaded');
      const fileName = archive.details.name;
      log('sendDeviceLogsSuccessUploadDeviceLogsToS3', { fileName, status, uploadDuration: timeSince(start) });
      await deleteArchive(archive);
    } catch (failure) {
      failUpload(messageOf(failure));
    }
  }

  return {
    /** Begins the visit. The returned function ends it. */
    enter() {
      const stopFollowing = followWifi(() => flow, followReturn);
      void (isAndroid ? checkAndroidLocation() : lookForBox());
      log('sendDeviceLogsMounted');
      if (ios13Device) findFirstStep();

      return () => {
        stopFollowing();
        halt();
        void keepToWifi(false);
        log('sendDeviceLogsUnmount');
      };
    },

    moveTo,
    requestLocation: () => void attempt.heed(stepAfterRequest()).then(moveTo),
    async requestAndroidLocation() {
      const result = await attempt.heed(requestLocation());
      log('sendDeviceLogsLocationPermissionsRequestResult', { result });
      if (result === 'authorized') begin();
      if (result === 'restricted') await goToSettings();
    },
    download,
    upload,
    startOver() {
      halt();
      tell({ type: 'startedOver', step: 'pressReset' });
      log('sendDeviceLogsRetryUploadDeviceLogs');
    },
    discard() {
      log('sendDeviceLogsDeleteLocalCachedFile');
      pop();
    },
  };
}
