// Drives the set-up over Bluetooth: it owns the link and every timer, and tells the flow what has happened.
import type { Store } from 'redux';
import { showAlert } from '@/components/prompts/showAlert';
import { isIOS } from '@/config/checks';
import {
  ZEPH_BLE_SCAN_TIMEOUT,
  ZEPH_CHANGE_LABEL_GETTING_READY_INTERVAL,
  ZEPH_CHANGE_WIFI_SCREEN_TO_ATTACING_USER_TIMEOUT,
  ZEPH_DEVICE_ID,
} from '@/config/constants';
import { CHROMECAST_FEATURE_FLAG } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { onboardingSelector } from '@/features/attachment/selectors';
import { checkChromecastState } from '@/features/casting/castState';
import { t } from '@/i18n/t';
import { getSceneBeneathLock, navToScene } from '@/navigation/nav';
import { finishDeviceSetUp, leaveDeviceSetUp } from '@/navigation/setUp';
import { bleLogs } from '@/net/logs/records';
import { getAppState } from '@/platform/app-state';
import { transfers } from '@/platform/transfers';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import type { RootState } from '@/store/state';
import type { Exchange } from '../link/exchange';
import { type ConnectionInfoRecord, judge } from '../link/formats';
import { createLink, type LinkEvent, type ZephPeripheral } from '../link/link';
import type { Log } from '../link/readiness';
import { createScope } from '../link/scope';
import { explainLostBox } from '../networks/alerts';
import { type ChooserEvent, createChooser } from '../networks/chooser';
import { readZephId } from './deviceId';
import { type Flow, type FlowEvent, mayScanAgain, next, START, type Step } from './flow';

const { multiDevice, onBoarding, session } = actions;

const DISCOVERY_PAUSE = 1400;
/** A scan that ends sooner than this before its time has been cut short by the phone. */
const SCAN_SLACK = 2000;
const BLUETOOTH_ON_NOTICE = 100;

const log: Log = (operation, body) => bleLogs(operation, body);
const isOnShow = () => getSceneBeneathLock() === sceneKeys.zephOnBoarding;

export type Driver = ReturnType<typeof createDriver>;

/** Each visit of the scene makes a driver of its own. */
export function createDriver(store: Store<RootState, ActionRecord>, onChange: (flow: Flow) => void) {
  const constructorId = Math.random();
  /** What waits for the box to join a network, or to get ready. */
  const waiting = createScope();
  const labels = createScope();
  let flow = START;
  let exchange: Exchange | undefined;
  let ends: (() => void)[] = [];
  let hasBegun = false;
  let isTellingOfLoss = false;
  let deviceIpAddress: string | undefined;

  const facts = () => onboardingSelector(store.getState());
  const isRunning = () => ends.length > 0;
  const moveTo = (step: Step) => tell({ type: 'moved', step });

  function tell(event: FlowEvent) {
    flow = next(flow, event);
    onChange(flow);
  }

  function halt() {
    link.halt();
    chooser.halt();
    labels.clear();
    deviceIpAddress = undefined;
  }

  function startOver() {
    halt();
    tell({ type: 'startedOver', step: 'checking' });
    link.check();
  }

  const chooser = createChooser({
    scene: sceneKeys.zephOnBoarding,
    log,
    waiting,
    getFlow: () => flow,
    getExchange: () => exchange,
    tell,
    isKnownOnline: () => flow.step === 'connected' || flow.step === 'gettingReady',
    report: handle,
  });

  const link = createLink({
    log,
    constructorId,
    scanSeconds: ZEPH_BLE_SCAN_TIMEOUT,
    discoveryPause: DISCOVERY_PAUSE,
    writesTime: true,
    givesUpWithoutServices: false,
    outwaitsFailedListing: false,
    report: handle,
  });

  /** What is done about the news of the link and the chooser. What shows meanwhile is up to `next`. */
  function handle(event: LinkEvent | ChooserEvent) {
    switch (event.type) {
      case 'obstacle':
        halt();
        return tell({ type: 'obstacleMet', obstacle: event.obstacle });
      case 'ready':
        return scan();
      case 'scanned':
        return endScan(event.found, event.elapsed);
      case 'connected':
        exchange = event.exchange;
        store.dispatch(onBoarding.onPeripheralConnectedId(exchange.peripheralId));
        return followRecord(event.record, event.record.ip);
      case 'connectFailed':
        return startOver();
      case 'unusable':
        return handOver();
      case 'lost':
        // The box has told who it is, and the registry does the rest.
        if (facts().isAttachingZeph) exchange = undefined;
        else if (tellOfLoss()) log('bleDeviceDidPeripheralDisconnect', { peripheral: event.peripheral });
        return;
      case 'notified':
        return chooser.followNotification(event.record);
      case 'online':
        return void getReady(event.record.ip);
      case 'noInternet':
        return moveTo('noInternet');
      case 'asked':
        return followRecord(event.record);
      case 'askingFailed':
        return link.drop();
      case 'writeFailed':
        return void tellOfLoss();
      case 'supportWanted':
        if (isRunning()) contactSupport();
    }
  }

  // The search

  function scan() {
    if (isIOS && getAppState() !== 'active') {
      const texts = [t('zeph.zeph-bluetooth-notif-title'), t('zeph.zeph-bluetooth-notif-msg')] as const;
      transfers.scheduleLocalNotification(...texts, { productName: DEFAULT_DEVICE_NAME }, BLUETOOTH_ON_NOTICE);
    }
    halt();
    log('bleStartScanBle', { attempt: flow.emptyScans });
    tell({ type: 'scanStarted' });
    link.startScan();
  }

  function endScan(heard: readonly ZephPeripheral[], elapsed: number) {
    const serialNumbers = facts().serialNumbersOfAttachedDevices;
    const found = heard.filter(({ name }) => !serialNumbers.some((own) => own.endsWith(name)));
    const durationInMS = ZEPH_BLE_SCAN_TIMEOUT * 1000;
    const scanAttempts = flow.emptyScans;
    tell({ type: 'scanEnded', found, isEarly: elapsed < durationInMS - SCAN_SLACK });

    if (flow.step === 'resetBluetooth') return log('bleRestartBluetooth');
    if (flow.step === 'restartPhone') return log('bleRestartPhone');
    if (flow.step === 'accessPoint') {
      log('bleNavToSoftApAfterThreeScanAttempts', { scanAttempts });
      return handOver();
    }
    log('bleScanResults', { durationInMS, peripheralsFound: found.length, scanAttempts });
    if (flow.step === 'devicePower') log('bleShowLedStateScreen', { scanAttempts });
    if (flow.step === 'laterScan') link.check();
  }

  /** The set-up goes on over the box's own access point. */
  function handOver() {
    stop();
    if (isOnShow()) navToScene(sceneKeys.zephSoftApOnboarding);
  }

  function tellOfLoss() {
    halt();
    const { alreadyOnboardedError, isOnboardingBlockedError, isAttachZephToClientSucceed } = facts();
    const hasEnded = alreadyOnboardedError || isOnboardingBlockedError || isAttachZephToClientSucceed;
    if (hasEnded || isTellingOfLoss) return false;
    if (!isOnShow()) {
      // The search begins anew when the page comes back to the front.
      stop();
      link.release();
      return false;
    }
    isTellingOfLoss = true;
    explainLostBox(() => {
      isTellingOfLoss = false;
      if (!isRunning() || flow.step === 'firstScan' || flow.step === 'laterScan') return;
      log('bleInitiateReScanFromDisconnectErrorHandler');
      // After a write that has failed the box may still be connected, and would then not advertise.
      link.release();
      startOver();
    });
    return true;
  }

  /** What the box has said when it was asked. */
  function followRecord(network: ConnectionInfoRecord, ip?: string) {
    const verdict = judge(network);
    if (verdict === 'online' || verdict === 'noInternet') exchange?.log('bleDeviceWifiConnected', { network });
    if (verdict === 'online') return void getReady(ip, network.name);
    exchange?.log(verdict === 'noInternet' ? 'bleShowNoInternetScreen' : 'bleShowApList');
    exchange?.log('bleReadAPListCharacteristic');
    chooser.listNetworks();
  }

  // The attachment

  function passLabels() {
    labels.clear();
    labels.after(ZEPH_CHANGE_LABEL_GETTING_READY_INTERVAL, () => {
      tell({ type: 'labelPassed' });
      passLabels();
    });
  }

  async function getReady(ip?: string, name?: string) {
    const since = performance.now();
    deviceIpAddress = ip ?? deviceIpAddress;
    waiting.clear();
    tell({ type: 'joined', name });
    await waiting.wait(ZEPH_CHANGE_WIFI_SCREEN_TO_ATTACING_USER_TIMEOUT);
    exchange?.log('bleShowGetReadyScreen');
    moveTo('gettingReady');
    passLabels();
    await attach(since);
  }

  async function attach(since: number) {
    if (!exchange) return;
    const requestDeviceLogs = () => deviceIpAddress && store.dispatch(onBoarding.onSendDeviceLogs(deviceIpAddress));
    const answer = await readZephId({ exchange, scope: waiting, since, requestDeviceLogs, onSilence }).catch(link.drop);
    if (!answer) return;
    if ('code' in answer) return tell({ type: 'gaveUp', code: answer.code });

    const { id, localCode, durationInMS } = answer;
    const { userId, hasCurrentDeviceId } = facts();
    if (!userId) return;
    exchange.log('bleGetDeviceInfo', { deviceId: id, durationInMS, localCode });
    if (hasCurrentDeviceId) store.dispatch(multiDevice.onMultiDeviceAttachToDeviceId(id));
    store.dispatch(onBoarding.onConnectZephToCloud({ id, localCode, securityCode: null }));
  }

  function onSilence() {
    exchange?.log('bleReadZephDeviceIdTimedOutProceedWithSoftAp');
    stop();
    link.release();
    showAlert({
      title: t('zeph.read-zeph-device-id-timeout'),
      message: t('zeph.read-zeph-device-id-timeout-msg'),
      action: handOver,
      noCancelButton: true,
    });
  }

  function onAttached() {
    // Beneath another scene a watcher waits for the page, and leads on from there.
    if (!isOnShow()) return;
    stop();
    // The router dispatches, which has to wait until the workflows have seen this action.
    void Promise.resolve().then(finishDeviceSetUp);
  }

  function onAttachmentFailed({ alreadyOnboardedError, isOnboardingBlockedError }: ReturnType<typeof facts>) {
    if (alreadyOnboardedError || isOnboardingBlockedError) return;
    log('bleAttachZephToUserErrored');
    // To try again takes the box, which may have let go meanwhile.
    if (!exchange) return void Promise.resolve().then(tellOfLoss);
    log('bleShowRetryScreen', { errorCode: ZEPH_DEVICE_ID['0100'], reason: 'attachZephToClientErrored' });
    tell({ type: 'gaveUp', code: ZEPH_DEVICE_ID['0100'] });
  }

  /** It hears of the result before any workflow does, so the flow has ended when a watcher disconnects the box. */
  function followAttachment() {
    let before = facts();
    return store.subscribe(() => {
      const [was, now] = [before, facts()];
      before = now;
      if (now.isAttachZephToClientSucceed && !was.isAttachZephToClientSucceed) onAttached();
      else if (now.isAttachZephToClientErrored && !was.isAttachZephToClientErrored) onAttachmentFailed(now);
    });
  }

  // Beginning and end

  function begin() {
    hasBegun = true;
    log('bleEnterZephBluetoothBoardingConstructor', { constructorId });
    log('bleEnterZephBluetoothBoarding');
    store.dispatch(onBoarding.onClearOnboardingState());
    if (CHROMECAST_FEATURE_FLAG) void checkChromecastState(true);
  }

  /** The scene has come to the front. A flow that was stopped or handed over begins anew. */
  function enter() {
    if (isRunning()) return;
    if (!hasBegun) begin();
    link.open();
    ends = [link.close, followAttachment(), chooser.followReturns()];
    startOver();
  }

  function stop() {
    for (const end of ends.splice(0)) end();
    halt();
  }

  function contactSupport() {
    link.endSearch();
    halt();
    log('bleNavToCustomerSupport');
    tell({ type: 'startedOver', step: 'support' });
  }

  function tryAgain() {
    halt();
    link.release();
    log('bleTryAgainOnContactSupportScreen');
    moveTo('checking');
    link.check();
  }

  const logged = (tag: string, run: () => void) => () => {
    log(tag);
    run();
  };

  const withCleanError = (run: () => void) => () => {
    store.dispatch(onBoarding.onClearErroredAttachUserToDevice());
    run();
  };

  return {
    enter,
    stop,
    /** A watcher ends the connection after an attachment. Any other would keep the box from being found again. */
    leave() {
      if (!hasBegun) return;
      stop();
      if (!facts().isAttachZephToClientSucceed) link.release();
      store.dispatch(onBoarding.onClearErroredAttachUserToDevice());
      log('bleUnmountZephBluetoothBoarding');
    },

    requestPermission: link.requestPermission,
    connect(id: string) {
      if (flow.connectingId) return;
      log('bleSelectedPeripheralToConnect', { peripheralId: id });
      tell({ type: 'boxChosen', id });
      link.connect(id);
    },
    specifyDevice: logged('bleSpecifyDeviceSelected', contactSupport),
    checkZephLight: logged('bleCheckZephLightScreen', () => moveTo('checkLight')),
    blinkingLedSelected: logged('bleBlinkingLedSelected', contactSupport),
    solidLedSelected() {
      if (!mayScanAgain(flow)) return contactSupport();
      log('bleSolidLedSelected');
      log('bleRescanBleZephDevice', { attempts: flow.emptyScans });
      store.dispatch(onBoarding.cleanFoundLocalSoreloDevices());
      moveTo('laterScan');
      link.check();
    },

    chooser,

    retryReadDeviceId() {
      log('bleRetryReadDeviceId');
      waiting.clear();
      tell({ type: 'retried' });
      void attach(performance.now());
    },
    switchWiFi: logged('bleSwitchWifiSelected', chooser.rescanWifi),
    contactSupport,
    tryAgain,
    contactSupportWithCleanError: withCleanError(contactSupport),
    tryAgainWithCleanError: withCleanError(tryAgain),
    backToSettings() {
      log('bleNavigateBackToSettings');
      stop();
      link.release();
      leaveDeviceSetUp();
    },
    logOut() {
      link.release();
      store.dispatch(session.onLogout());
    },
  };
}
