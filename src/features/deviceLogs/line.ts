// The socket by which the page knows the box, and which keeps the box's access point open during a long download.
import { SERIAL_NUMBER_REQUEST, WS_MSG_TYPE } from '@/config/constants';
import type { Log } from '@/features/setup/link/readiness';
import { createScope } from '@/features/setup/link/scope';
import { type AccessPointSocket, openAccessPointSocket } from '@/net/accessPoint';

const KEEP_ALIVE_PERIOD = 300_000;
const REOPEN_DELAY = 8000;

interface Options {
  readonly log: Log;
  readonly onSerialNumber: (serialNumber: unknown) => void;
  readonly onLost: () => void;
}

export function createLine({ log, onSerialNumber, onLost }: Options) {
  const timers = createScope();
  let socket: AccessPointSocket | undefined;
  /** From the moment at which the keep-alive closes the socket until a new one is open. */
  let skipDisconnectWSEvent = false;

  function close() {
    if (!socket) return;
    socket.close();
    socket = undefined;
    log('sendDeviceLogsCloseWS');
  }

  function connect(onOpen: () => void) {
    socket = openAccessPointSocket({
      onOpen,
      onClose,
      onError: (error) => log('sendDeviceLogsWSError', { error }),
      onReply({ type, payload }) {
        if (type !== WS_MSG_TYPE.SERIAL_NUMBER) return;
        log('sendDeviceLogsWSMsgSerialNumber', { serialNumber: payload });
        onSerialNumber(payload);
      },
    });
  }

  function greet() {
    log('sendDeviceLogsSendWSMsg');
    if (socket?.isOpen()) socket.send(SERIAL_NUMBER_REQUEST);
    log('sendDeviceLogsOpenWS');
  }

  function reopen() {
    connect(() => {
      skipDisconnectWSEvent = false;
      log('sendDeviceLogsReOpenWS');
    });
  }

  function onClose() {
    if (skipDisconnectWSEvent) {
      reopen();
      log('sendDeviceLogsWillReOpenWSToKeepSoftApActive');
    } else {
      close();
      onLost();
    }
  }

  function keepAlive() {
    timers.after(KEEP_ALIVE_PERIOD, () => {
      skipDisconnectWSEvent = true;
      close();
      timers.after(REOPEN_DELAY, reopen);
      keepAlive();
    });
  }

  return {
    /** A socket that is open stays, and is not greeted again. */
    open() {
      if (socket?.isOpen()) return;
      close();
      connect(greet);
    },
    /** Until `end`. */
    keepAlive,
    end() {
      timers.clear();
      skipDisconnectWSEvent = false;
      close();
    },
  };
}
