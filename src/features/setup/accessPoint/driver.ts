// Drives the set-up over the box's access point: it owns the channel and every timer, and tells the flow what has happened.
import { Keyboard } from 'react-native';
import type { Store } from 'redux';
import { showLocationAlert } from '@/components/prompts/permissionSteps';
import { ios13Device, isAndroid, isIOS, phoneSystem } from '@/config/checks';
import {
  TIMEOUT_BEFORE_LOCAL_DISCOVERY,
  TIMEOUT_FOR_LOCAL_DISCOVERY,
  TIMEOUT_TO_CHECK_PHONE_NETWORK,
} from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { onboardingSelector } from '@/features/attachment/selectors';
import { getSceneBeneathLock, pop, refresh } from '@/navigation/nav';
import { finishDeviceSetUp, leaveDeviceSetUp } from '@/navigation/setUp';
import { softApLogsPrepare } from '@/net/logs/records';
import { getSSID } from '@/platform/network-info';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import type { RootState } from '@/store/state';
import type { ZephAccessPoint } from '../link/formats';
import { createScope } from '../link/scope';
import {
  createLogQueue,
  ensureLocation,
  followWifi,
  isBoxNetwork,
  isNameWithheld,
  keepToWifi,
  messageOf,
  stepAfterRequest,
  stepForLocation,
} from './approach';
import { createChannel } from './channel';
import { type Flow, type FlowEvent, next, START, type Step } from './flow';
import { _isSsidMatch } from './formats';

const { multiDevice, onBoarding, session } = actions;

const LIST_TIMEOUT = 5000;
/** By then the set-up over Bluetooth is in front again. */
const RESTART_PAUSE = 300;
const NEEDS_LOCATION_FOR_NAMES = isAndroid && phoneSystem.apiLevel > 26;

/** The log queue outlives a visit, so that its last records can leave during the next one. */
const queue = createLogQueue();

export type Driver = ReturnType<typeof createDriver>;

/** Each visit of the scene makes a driver of its own. */
export function createDriver(store: Store<RootState, ActionRecord>, onChange: (flow: Flow) => void) {
  const visit = createScope();
  let flow = START;

  const facts = () => onboardingSelector(store.getState());
  const moveTo = (step: Step) => tell({ type: 'moved', step });
  const findFirstStep = () => void visit.heed(stepForLocation()).then(moveTo);

  function tell(event: FlowEvent) {
    flow = next(flow, event);
    onChange(flow);
  }

  /** Whatever comes next needs the Internet, which the phone does not have while it is kept to the box's Wi-Fi. */
  function startOverAt(step: Step) {
    void keepToWifi(false);
    tell({ type: 'startedOver', step });
  }

  function log(operation: string, body?: object) {
    void queue(softApLogsPrepare(operation, body), facts().isOnline && !isBoxNetwork(flow.currentWifiSsid));
  }

  const channel = createChannel({
    log,
    onSerialNumber: (serialNumber) => tell({ type: 'greeted', serialNumber }),
    onKey: (publicKey) => tell({ type: 'keyChanged', publicKey }),
    onNetworks: (networks) => tell({ type: 'listed', networks }),
    onFailed: () => startOverAt('failed'),
  });

  // The phone's network

  /** Yields the empty text when the phone tells no name. */
  async function readWifiName() {
    try {
      const name = await visit.heed(getSSID());
      if (name) tell({ type: 'wifiRead', name });
      log('softApGotSsid');
      if (flow.step === 'joinBox' || flow.step === 'rejoinHome')
        void visit.heed(isNameWithheld(name)).then((isWithheld) => isWithheld && startOverAt('locationDenied'));
      return name;
    } catch (error) {
      log('softApGetSsidError', { error: messageOf(error) });
      return '';
    }
  }

  /** An iPhone asks about the local network at the first attempt, which fails before the person has answered. */
  const mayGreet = () => flow.step === 'joinBox' || (isIOS && flow.step === 'failed');

  async function lookForBox() {
    if (!isBoxNetwork(await readWifiName()) || !mayGreet()) return;
    await visit.heed(keepToWifi(true));
    channel.open();
  }

  async function lookForHome() {
    const isHome = _isSsidMatch(await readWifiName(), flow.wifiName);
    if (flow.step !== 'joining' && flow.step !== 'rejoinHome') return;
    moveTo(isHome ? 'checkLight' : 'rejoinHome');
    const operation = isHome ? 'softApShowCheckDeviceLedScreen' : 'softApShowConnectToYourPhoneNetworkScreen';
    log(operation, { zephWifiName: flow.wifiName });
  }

  function followReturn() {
    if (facts().isOnboardingBlockedError) return;
    void (flow.step === 'rejoinHome' ? lookForHome() : lookForBox());
    if (flow.step === 'locationDenied') findFirstStep();
  }

  // The box's network

  function rescanWifi() {
    if (!channel.requestNetworks()) return;
    tell({ type: 'listingStarted' });
    visit.after(LIST_TIMEOUT, () => {
      if (!flow.isListing) return;
      tell({ type: 'listingGivenUp' });
      log('softApUnblockedApList');
    });
  }

  async function send(name: string, password: string) {
    const { publicKey, step } = flow;
    if (!publicKey || step === 'joining') return;
    Keyboard.dismiss();
    tell({ type: 'sent', name });
    if (!(await channel.sendCredentials(name, password, publicKey))) {
      channel.close();
      return startOverAt('failed');
    }
    await visit.heed(keepToWifi(false));
    visit.after(TIMEOUT_TO_CHECK_PHONE_NETWORK, lookForHome);
  }

  // The attachment

  async function search(isBlinking: boolean) {
    log(isBlinking ? 'softApBlinkingLedSelected' : 'softApSolidLedSelected', { zephWifiName: flow.wifiName });
    moveTo('searching');
    // The search starts also when the person has left meanwhile.
    setTimeout(() => store.dispatch(onBoarding.onGetLocalDevices()), TIMEOUT_BEFORE_LOCAL_DISCOVERY);
    await visit.wait(TIMEOUT_BEFORE_LOCAL_DISCOVERY + TIMEOUT_FOR_LOCAL_DISCOVERY);
    if (flow.step !== 'searching') return;

    const foundDevicesLength = facts().zephLocalDevicesFound.length;
    log('softApDiscoveredDevices', { foundDevicesLength });
    if (foundDevicesLength > 0) {
      if (isBlinking) log('softApDiscoveredDevicesOnBlinkingLedSelected', { foundDevicesLength });
      moveTo('found');
    } else if (isBlinking) {
      log('softApNoDevicesFoundOnBlinkingLedSelected', { foundDevicesLength });
      moveTo('failed');
    } else contactSupport();
  }

  function attach(id: string) {
    const { hasCurrentDeviceId, zephLocalDevicesFound } = facts();
    const box = zephLocalDevicesFound.find(({ deviceId }) => deviceId === id);
    if (!box) return;
    tell({ type: 'boxChosen', id });
    if (hasCurrentDeviceId) store.dispatch(multiDevice.onMultiDeviceAttachToDeviceId(id));
    store.dispatch(onBoarding.onConnectZephToCloud({ id, localCode: box.localCode, securityCode: null }));
  }

  function followAttachment() {
    let wasAttached = facts().isAttachZephToClientSucceed;
    return store.subscribe(() => {
      const isNews = !wasAttached && facts().isAttachZephToClientSucceed;
      wasAttached = facts().isAttachZephToClientSucceed;
      if (!isNews || getSceneBeneathLock() !== sceneKeys.zephSoftApOnboarding) return;
      log('softApExit');
      // The router dispatches, which has to wait until the workflows have seen this action.
      void Promise.resolve().then(finishDeviceSetUp);
    });
  }

  function contactSupport() {
    log('softApNavToCustomerSupport');
    startOverAt('support');
  }

  return {
    /** Begins the visit. The returned function ends it. */
    enter() {
      if (NEEDS_LOCATION_FOR_NAMES) void visit.heed(ensureLocation()).then((has) => has || showLocationAlert());
      void lookForBox();
      store.dispatch(onBoarding.cleanFoundLocalSoreloDevices());
      store.dispatch(onBoarding.onClearOnboardingState());
      log('softApEnter');
      if (ios13Device) findFirstStep();
      const ends = [followWifi(() => flow, followReturn), followAttachment()];

      return () => {
        for (const end of [...ends, visit.clear, channel.close]) end();
        void keepToWifi(false);
        log('softApUnmount');
      };
    },

    moveTo,
    requestLocation: () => void visit.heed(stepAfterRequest()).then(moveTo),
    rescanWifi,
    selectWifi({ name, secured }: ZephAccessPoint) {
      // The question about a weak network may be answered after the channel has failed.
      if (flow.step !== 'networks') return;
      if (secured) tell({ type: 'networkChosen', name });
      else void send(name, '');
    },
    send,
    search,
    attach,
    contactSupport,
    rejectBox() {
      channel.close();
      contactSupport();
    },
    /** An open socket would not be greeted again, and the page would wait on it for ever. */
    retry() {
      log('softApRetry');
      channel.close();
      startOverAt(START.step);
      if (ios13Device) findFirstStep();
    },
    backToBluetooth() {
      if (facts().alreadyOnboardedError) store.dispatch(onBoarding.onClearErroredAttachUserToDevice());
      log('softApTryAgainOnContactSupportScreen');
      pop();
      setTimeout(() => refresh({ refresh: true }), RESTART_PAUSE);
    },
    backToSettings: leaveDeviceSetUp,
    logOut: () => void store.dispatch(session.onLogout()),
  };
}
