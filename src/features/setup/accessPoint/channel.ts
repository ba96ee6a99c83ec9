// The talk with a box over its access point: its serial number, its key, its networks, and the one it is to join.
import {
  AP_LIST_CHARACTERISTIC_UUID,
  CONNECT_WIFI_KEY_CHARACTERISTIC_UUID,
  DEVICE_TIME_CHARACTERISTIC_UUID,
  SERIAL_NUMBER_REQUEST,
  WS_MSG_TYPE,
  WEB_SOCKET_URL as wsUrl,
} from '@/config/constants';
import {
  type AccessPointReply,
  type AccessPointSocket,
  openAccessPointSocket,
  UNKNOWN_SOCKET_ERROR,
} from '@/net/accessPoint';
import { isNamed, type ZephAccessPoint } from '../link/formats';
import type { Log } from '../link/readiness';
import { _encrypt } from '../link/rsa';
import { createScope } from '../link/scope';
import { messageOf } from './approach';
import { _massageApList, commandWith, credentialMessage, type DeviceKey, parseStruct } from './formats';

const GREETING_TIMEOUT = 3000;
/** The length of a command's id. What follows it is never logged. */
const ID_LENGTH = 36;

/** The phases, each with the name under which the logs know a close in it. */
const HANDLERS = {
  opening: '_onWebsocketOnopenTimeout',
  connected: '_onWebSocketConnectionClosedUnexpected',
  reconnected: '_onWebSocketConnectionClosedUnexpected',
  sent: '_onWebsocketConnectionClosedAtSoftapEnd',
};

interface Options {
  readonly log: Log;
  readonly onSerialNumber: (serialNumber: unknown) => void;
  /** Null while the box's key is not known. */
  readonly onKey: (key: DeviceKey | null) => void;
  readonly onNetworks: (networks: readonly ZephAccessPoint[]) => void;
  /** The socket has been closed. */
  readonly onFailed: () => void;
}

export function createChannel({ log, onSerialNumber, onKey, onNetworks, onFailed }: Options) {
  const scope = createScope();
  let socket: AccessPointSocket | undefined;
  let phase: keyof typeof HANDLERS = 'opening';
  let stopWaiting = () => {};

  function close() {
    scope.clear();
    socket?.close();
    socket = undefined;
  }

  function fail() {
    close();
    onFailed();
  }

  /** Whether the frame has left. */
  function send(text: string) {
    const message = text.slice(0, ID_LENGTH);
    log('softApSendWSMessage', { message });
    try {
      socket?.send(text);
      return !!socket;
    } catch (error) {
      log('softApSendWSMessageError', { message, error: messageOf(error) });
      return false;
    }
  }

  function connect(next: typeof phase, onOpen: () => void) {
    phase = next;
    socket = openAccessPointSocket({
      onOpen,
      onReply,
      onClose,
      onBadFrame: (error) => log('softApReceivedWSMsgError', { error: messageOf(error) }),
      onError: (error) => log('softApWSErrorReceived', { error }),
    });
  }

  function greet() {
    log('softApOpenWSConnection', { wsUrl });
    send(SERIAL_NUMBER_REQUEST);
    send(commandWith(DEVICE_TIME_CHARACTERISTIC_UUID, Math.round(Date.now() / 1000)));
    stopWaiting = scope.after(GREETING_TIMEOUT, () => onClose('Response not received in time'));
  }

  function askForKeyAgain() {
    log('softApReOpenWSConnection', { wsUrl });
    log('softApReRequestPublicKey', { wsUrl });
    send(CONNECT_WIFI_KEY_CHARACTERISTIC_UUID);
  }

  function onReply({ type, payload }: AccessPointReply) {
    if (type === WS_MSG_TYPE.SERIAL_NUMBER) {
      log('softApReceivedWSMsgSerialNumber', { serialNumber: payload });
      stopWaiting();
      phase = 'connected';
      onSerialNumber(payload);
      send(CONNECT_WIFI_KEY_CHARACTERISTIC_UUID);
    } else if (type === WS_MSG_TYPE.CONNECTION_KEY) {
      log('softApReceivedWSMsgConnectionKey', { publicKey: payload });
      const key = parseStruct(payload);
      if (!key) log('softApErrorParsingWSMsgConnectionKey', { publicKey: payload });
      onKey(key);
    } else if (type === WS_MSG_TYPE.AP_LIST) {
      const networks = _massageApList(payload).filter(isNamed);
      log('softApReceivedWSMsgApList', { apListLength: networks.length });
      onNetworks(networks);
    } else if (type === WS_MSG_TYPE.CONNECTION_INFO) {
      log('softApReceivedWSMsgConnectionInfo', { connectionInfo: payload });
    }
  }

  /** A box that has its network leaves the access point. Before that, it may hang up once. */
  function onClose(message?: string) {
    log('softApWSConnectionClosed', { error: message ?? UNKNOWN_SOCKET_ERROR, handler: HANDLERS[phase] });
    if (phase === 'sent') return;
    if (phase !== 'connected' || message) return fail();
    log('softApWSConnectionClosedWillReconnect');
    onKey(null);
    log('softApWillReOpenWSConnection', { wsUrl });
    connect('reconnected', askForKeyAgain);
  }

  return {
    close,
    /** A socket that is open stays, and is not greeted again. */
    open() {
      const details = { wsUrl, readyState: socket?.readyState() };
      if (socket?.isOpen()) return log('softApWillContinueWithActiveWSConnection', details);
      log('softApWillOpenWSConnection', details);
      close();
      connect('opening', greet);
    },
    /** Whether the box has been asked. */
    requestNetworks: () => !!socket?.isOpen() && send(AP_LIST_CHARACTERISTIC_UUID),
    /** Yields whether the frame has left. The box never confirms it. */
    async sendCredentials(name: string, password: string, key: DeviceKey) {
      const encrypted = password && (await scope.heed(_encrypt(password, key)).catch(() => undefined));
      if (encrypted === undefined) return false;
      log('softApEncryptedMessageDetails', {
        publicKey: key.modulus,
        publicKeyLength: key.modulus.length,
        encryptedWiFiPass: encrypted,
        encryptedWiFiPassLength: encrypted.length,
      });
      if (!send(credentialMessage(name, encrypted))) return false;
      phase = 'sent';
      return true;
    },
  };
}
