// Drives the change of an installed box's Wi-Fi: it owns the link and every timer, and tells the flow what has happened.
import type { Store } from 'redux';
import { isIOS } from '@/config/checks';
import { CONNECTION_TYPE, ZEPH_BLE_WIFI_SETTINGS_SCAN_TIMEOUT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { onboardingSelector } from '@/features/attachment/selectors';
import { close, getSceneBeneathLock, popToOrBack, untilOnShow } from '@/navigation/nav';
import { logWifiChange } from '@/net/logs/records';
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
import { type Flow, type FlowEvent, next, START, type Status } from './flow';

const { network, session } = actions;

const SCENE = sceneKeys.zephWiFiSettings;
const DISCOVERY_PAUSE = 500;

/** Support knows these steps under other names than those of the first set-up. */
const OWN_TAGS: Readonly<Record<string, string>> = {
  bleUnauthorizedBluetoothState: 'bleWiFiSetupUnauthorizedBluetoothState',
  bleRescanApList: 'bleRescanApListWiFiSetup',
  bleErrorResetAPListCharacteristic: 'bleErrorResetApList',
};

const log: Log = (operation, body) => logWifiChange(OWN_TAGS[operation] ?? operation, body);

const logScan = (peripherals: readonly ZephPeripheral[]) =>
  log('bleScanWifiSettings', { durationInMS: ZEPH_BLE_WIFI_SETTINGS_SCAN_TIMEOUT * 1000, peripherals });

/** A box may put the name of its network in quotation marks. */
const unquoted = (name: string) => name.replace(/["']/g, '');

export type Driver = ReturnType<typeof createDriver>;

/** Each visit of the scene makes a driver of its own. Without a serial number it looks for the current box. */
export function createDriver(store: Store<RootState, ActionRecord>, onChange: (flow: Flow) => void, wanted?: string) {
  const facts = () => onboardingSelector(store.getState());
  const serialNumber = wanted || facts().serialNumberOfCurrentDevice;
  const waiting = createScope();
  let flow = START;
  let exchange: Exchange | undefined;
  let ends: (() => void)[] = [];
  /** The link has gone, and nothing has happened since. */
  let isLost = false;

  function tell(event: FlowEvent) {
    flow = next(flow, event);
    onChange(flow);
  }

  function halt() {
    link.halt();
    chooser.halt();
    exchange = undefined;
    isLost = false;
  }

  function startOver() {
    halt();
    tell({ type: 'startedOver', step: 'checking' });
    link.check();
  }

  /** A box may tell of its old network once more before it leaves that. */
  function isOldNews(record: ConnectionInfoRecord) {
    const { name } = record;
    const isInNetwork = ['online', 'noInternet'].includes(judge(record));
    return isInNetwork && !!name && name === flow.wifiName && unquoted(name) !== unquoted(flow.choice.name);
  }

  const chooser = createChooser({
    scene: SCENE,
    log,
    waiting,
    getFlow: () => flow,
    getExchange: () => exchange,
    tell,
    isKnownOnline: () => flow.step === 'moved',
    report: handle,
  });

  const link = createLink({
    log,
    constructorId: Math.random(),
    scanSeconds: ZEPH_BLE_WIFI_SETTINGS_SCAN_TIMEOUT,
    discoveryPause: DISCOVERY_PAUSE,
    writesTime: false,
    givesUpWithoutServices: true,
    outwaitsFailedListing: true,
    report: handle,
  });

  /** What is done about the news of the link and the chooser. What shows meanwhile is up to `next`. */
  function handle(event: LinkEvent | ChooserEvent) {
    switch (event.type) {
      case 'obstacle': {
        const { obstacle } = event;
        if (flow.step === 'moved') return;
        halt();
        return tell({ type: obstacle === 'bluetoothOff' ? 'startedOver' : 'moved', step: obstacle ?? 'checking' });
      }
      case 'ready':
        return scan();
      case 'heard':
        return take(event.peripheral);
      case 'scanned':
        return endEmptyScan();
      case 'connected':
        exchange = event.exchange;
        return showConnection(event.record);
      case 'connectFailed':
        return isIOS ? startOver() : link.check();
      case 'unusable':
        return closePage();
      case 'lost':
        log('bleDeviceDidPeripheralDisconnect', { peripheral: event.peripheral });
        return tellOfLoss();
      case 'notified':
        if (isOldNews(event.record)) return log('bleNotificationIgnored', { connectionApInfo: event.record });
        return chooser.followNotification(event.record);
      case 'online':
        return announceMove(event.record);
      case 'noInternet':
        return showStatus('noInternet', event.record);
      case 'asked':
        return followAnswer(event.record);
      case 'askingFailed':
      case 'writeFailed':
        return giveUpLink();
      case 'supportWanted':
        if (ends.length > 0) contactSupport();
    }
  }

  // The search

  function scan() {
    // The adapter may say again that it is on while the box is connected, and a connected box is not heard.
    if (exchange) return;
    halt();
    log('bleStartScanBle', { attempt: flow.emptyScans });
    tell({ type: 'scanStarted' });
    link.startScan();
  }

  /** The link passes on only boxes that are near and have a name. */
  function take(peripheral: ZephPeripheral) {
    if (!serialNumber.endsWith(peripheral.name)) return;
    link.stopScan();
    logScan([peripheral]);
    tell({ type: 'moved', step: 'connecting' });
    link.connect(peripheral.id);
  }

  function endEmptyScan() {
    logScan([]);
    tell({ type: 'scanEndedEmpty' });
    if (flow.step === 'support') log('bleNavToCustomerSupport');
    else link.check();
  }

  // What the box says

  const showStatus = (status: Status, record: ConnectionInfoRecord) => tell({ type: 'reported', status, record });

  function showConnection(record: ConnectionInfoRecord) {
    const isOnline = judge(record) === 'online';
    if (isOnline) exchange?.log('bleDeviceWifiConnected', { network: record });
    showStatus(isOnline ? 'online' : 'noInternet', record);
  }

  function followAnswer(record: ConnectionInfoRecord) {
    const hasMoved = judge(record) === 'online' && unquoted(record.name) === unquoted(flow.choice.name);
    showConnection(record);
    if (hasMoved) announceMove(record);
  }

  function announceMove(record: ConnectionInfoRecord) {
    showStatus('moved', record);
    const { serialNumberOfCurrentDevice, urlType, proxyURL = '' } = facts();
    if (serialNumber !== serialNumberOfCurrentDevice) return void store.dispatch(session.onUpdateDevicesStatus());

    // The relay comes first: the new name has the box asked for its details, and its local address is dead.
    if (urlType !== CONNECTION_TYPE.PROXY) {
      const relay = { currentUrl: proxyURL, urlType: CONNECTION_TYPE.PROXY, internalNetworkSSID: '' };
      store.dispatch(network.onSwitchDeviceToProxy(relay));
    }
    store.dispatch(session.onUpdateWifiName(unquoted(record.name)));
  }

  // Trouble, and the end

  /** A box that has moved needs the phone no more, and its success would read as a failure. */
  function tellOfLoss() {
    if (isLost || flow.step === 'bluetoothOff' || flow.step === 'moved') return;
    halt();
    isLost = true;
    void waiting.heed(untilOnShow(SCENE)).then(() => explainLostBox(() => isLost && startOver()));
  }

  function giveUpLink() {
    link.release();
    tellOfLoss();
  }

  function contactSupport() {
    link.release();
    halt();
    log('bleNavToCustomerSupport');
    tell({ type: 'startedOver', step: 'support' });
  }

  function leave() {
    for (const end of ends.splice(0)) end();
    link.release();
    halt();
  }

  function closePage() {
    leave();
    if (getSceneBeneathLock() === SCENE) close(SCENE);
    else void waiting.heed(untilOnShow(SCENE)).then(closePage);
  }

  return {
    enter() {
      link.open();
      ends = [link.close, chooser.followReturns()];
      startOver();
    },
    leave,
    chooser,
    requestPermission: link.requestPermission,
    tryAgain: startOver,
    close: () => close(SCENE),
    backToSettings: () => popToOrBack(sceneKeys.settings),
    finish() {
      log('bleNavigateBackToSettings');
      closePage();
    },
  };
}
