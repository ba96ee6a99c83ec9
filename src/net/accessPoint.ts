// What a ulo box offers without a token: the socket on its own Wi-Fi, and the archive of its logs.
import { DEVICE_LOGS_PORT, READY_STATE, WEB_SOCKET_URL } from '@/config/constants';

export const UNKNOWN_SOCKET_ERROR = 'unknown WebSocket error';
/** The code of a connection that broke. With any other the box has hung up, for which an iPhone gives a reason, too. */
const BROKEN = 1006;

/** What one frame of the box holds. Its `type` should be one of `WS_MSG_TYPE`. */
export interface AccessPointReply {
  readonly type?: unknown;
  readonly payload?: unknown;
}

interface SocketListeners {
  readonly onOpen: () => void;
  readonly onReply: (reply: AccessPointReply) => void;
  /** A frame was no JSON, or `onReply` has thrown over it. */
  readonly onBadFrame?: (error: unknown) => void;
  /** A close follows. */
  readonly onError: (message: string) => void;
  /** Only a connection that broke has a message. */
  readonly onClose: (message?: string) => void;
}

export type AccessPointSocket = ReturnType<typeof openAccessPointSocket>;

export function openAccessPointSocket({ onOpen, onReply, onBadFrame, onError, onClose }: SocketListeners) {
  const socket = new WebSocket(WEB_SOCKET_URL);
  const isOpen = () => socket.readyState === READY_STATE.OPEN;
  socket.onopen = () => onOpen();
  socket.onmessage = ({ data }) => {
    try {
      onReply(JSON.parse(data));
    } catch (error) {
      onBadFrame?.(error);
    }
  };
  socket.onerror = (event) => onError((event as { message?: string }).message || UNKNOWN_SOCKET_ERROR);
  socket.onclose = ({ code, reason }) => onClose((code === BROKEN && reason) || undefined);

  return {
    isOpen,
    readyState: () => socket.readyState,
    /** Throws when the socket is not open, where the socket itself would drop the text without a word. */
    send(text: string) {
      if (!isOpen()) throw new Error('The socket is not open');
      socket.send(text);
    },
    /** No listener hears of it, or of anything later. */
    close() {
      Object.assign(socket, { onopen: null, onmessage: null, onerror: null, onclose: null });
      socket.close();
    },
  };
}

const IPV4 = /^(25[0-5]|2[0-4]\d|1\d\d|[1-9]?\d)(\.(25[0-5]|2[0-4]\d|1\d\d|[1-9]?\d)){3}$/;

const logsAt = (host: string) => `http://${host}:${DEVICE_LOGS_PORT}/cgi-bin/logs.sh`;

export const getAccessPointLogsUrl = () => logsAt(WEB_SOCKET_URL.split(/[:/]+/)[1] ?? '');

/** The address is the box's own word. Any other text could lead the request to another host or path, so it throws. */
export function getHomeLogsUrl(address: unknown): string {
  if (typeof address !== 'string' || !IPV4.test(address)) throw new Error('The box has told no IPv4 address');
  return logsAt(address);
}
