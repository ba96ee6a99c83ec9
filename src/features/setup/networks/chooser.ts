// Drives the choice of a network for a flow: it lists, sends, and waits for what the box has to say to that.
import { ZEPH_IOS_READ_CONNECTION_TIMEOUT } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { untilOnShow } from '@/navigation/nav';
import { getAppState, onAppStateChange } from '@/platform/app-state';
import type { Exchange } from '../link/exchange';
import { type ConnectionInfoRecord, judge, type ZephAccessPoint } from '../link/formats';
import type { Log } from '../link/readiness';
import type { Scope } from '../link/scope';
import { explainRefusal, explainUnknownFailure, WRONG_PASSWORD } from './alerts';
import { type Choice, type Choosing, type ChoosingEvent, isChoosing } from './choosing';

export type ChooserEvent =
  | { readonly type: 'online' | 'noInternet'; readonly record: ConnectionInfoRecord }
  /** The box has notified no verdict in time, and has said this when it was asked. */
  | { readonly type: 'asked'; readonly record: ConnectionInfoRecord }
  | { readonly type: 'askingFailed' }
  /** Also for a password that could not be encrypted. */
  | { readonly type: 'writeFailed' }
  | { readonly type: 'supportWanted' };

interface Options {
  readonly scene: SceneKey;
  readonly log: Log;
  /** Shared with the flow, so that whatever it goes on to ends the wait for an answer. */
  readonly waiting: Scope;
  getFlow(): Choosing;
  getExchange(): Exchange | undefined;
  tell(event: ChoosingEvent): void;
  /** A box repeats that it is online whenever its signal changes, and the flow has to hear of it only once. */
  isKnownOnline(): boolean;
  report(event: ChooserEvent): void;
}

export type Chooser = ReturnType<typeof createChooser>;

export function createChooser(options: Options) {
  const { waiting, getFlow, getExchange, tell, report } = options;
  let hearsNotifications = false;
  let sentAt = 0;
  /** Only while the box is to be asked. */
  let stopAsking: (() => void) | undefined;

  /** Over the lock an alert would show the network's name to anybody, and its button would do nothing. */
  const whenOnShow = (raise: () => void) => void waiting.heed(untilOnShow(options.scene)).then(raise);

  const explain = (record: ConnectionInfoRecord) => whenOnShow(() => explainRefusal(record, getFlow().choice.name));

  async function listNetworks() {
    waiting.clear();
    tell({ type: 'listingStarted' });
    const exchange = getExchange();
    if (exchange) tell({ type: 'listed', networks: await exchange.listNetworks() });
  }

  /** A notification may never come, or have come while the app slept. */
  function askLater() {
    stopAsking?.();
    stopAsking = waiting.after(ZEPH_IOS_READ_CONNECTION_TIMEOUT, () => {
      const exchange = getExchange();
      if (!exchange) return;
      waiting.heed(exchange.readConnection()).then(
        (record) => {
          report({ type: 'asked', record });
          if (judge(record) === 'refused') explain(record);
        },
        () => report({ type: 'askingFailed' }),
      );
    });
  }

  function send(choice: Choice, password: string) {
    tell({ type: 'sent', choice });
    sentAt = Date.now();
    waiting.clear();
    askLater();
    const credentials = { name: choice.name, password, isManual: choice.security !== undefined };
    const written = getExchange()?.writeCredentials(credentials);
    written?.then(
      () => (hearsNotifications = true),
      () => report({ type: 'writeFailed' }),
    );
  }

  function followNotification(network: ConnectionInfoRecord) {
    if (!hearsNotifications) return options.log('bleNotificationIgnored', { connectionApInfo: network });
    const logAs = (tag: string) => getExchange()?.log(tag, { durationInMS: Date.now() - sentAt, network });
    const verdict = judge(network);
    tell({ type: 'heard' });

    if (verdict === 'online' && !options.isKnownOnline()) {
      logAs('bleDeviceWifiConnected');
      waiting.clear();
      report({ type: 'online', record: network });
    } else if (verdict === 'refused') {
      logAs('bleDeviceWifiError');
      waiting.clear();
      tell({ type: 'refused', isWrongPassword: network.errorCode === WRONG_PASSWORD });
      explain(network);
    } else if (verdict === 'notJoined') {
      logAs('bleDeviceWifiErrorWithoutErrorCode');
      stopAsking?.();
      stopAsking = undefined;
      whenOnShow(() => {
        // The box may join after all before the person has answered.
        explainUnknownFailure(() => options.isKnownOnline() || report({ type: 'supportWanted' }));
        askLater();
      });
    } else if (verdict === 'noInternet' && !isChoosing(getFlow())) {
      logAs('bleDeviceWifiWithoutInternet');
      waiting.clear();
      report({ type: 'noInternet', record: network });
    }
  }

  /** Until the returned function is called. */
  function followReturns() {
    let before = getAppState();
    return onAppStateChange((state) => {
      if (before === 'background' && state === 'active' && getFlow().step === 'joining' && stopAsking) {
        tell({ type: 'returned' });
        askLater();
      }
      before = state;
    });
  }

  return {
    followNotification,
    followReturns,
    /** Notifications count again only after the next write. */
    halt() {
      waiting.clear();
      hearsNotifications = false;
    },

    listNetworks: () => void listNetworks(),
    rescanWifi() {
      getExchange()?.log('bleRescanApList');
      void listNetworks();
    },
    showWiFiList: () => tell({ type: 'formClosed' }),
    selectWifi({ name, secured }: ZephAccessPoint) {
      if (getFlow().step !== 'networks') return;
      if (secured) tell({ type: 'networkChosen', choice: { name } });
      else send({ name }, '');
    },
    connectManually: () => tell({ type: 'networkChosen', choice: { name: '', security: 0 } }),
    send,
  };
}
