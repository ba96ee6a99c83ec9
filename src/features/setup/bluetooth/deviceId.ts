// A box that has just come online needs a while until it can tell its id.
import { isAndroid } from '@/config/checks';
import {
  READ_ZEPH_DEVICE_ID_PING_TIMEOUT,
  READ_ZEPH_DEVICE_ID_PING_TIMEOUT_SEND_LOGS,
  READ_ZEPH_DEVICE_ID_TIMEOUT,
} from '@/config/constants';
import type { Exchange } from '../link/exchange';
import type { Scope } from '../link/scope';

const PAUSE = 2000;
/** So often the box may tell of the same trouble. */
const PATIENCE = 3;

const NOT_READY = ['0000', '0001'];
const TROUBLES = ['0010', '0011'];

const _isDeviceIdValid = (id: string) => !!id && !NOT_READY.includes(id) && !TROUBLES.includes(id);

interface Reading {
  readonly exchange: Exchange;
  readonly scope: Scope;
  /** When the box was reported online, or the person asked to try again, on the clock that nobody sets. */
  readonly since: number;
  /** The box's own logs may tell why it does not get ready. */
  requestDeviceLogs(): void;
  /** Android has had no answer to a read. The scope is to be cleared. */
  onSilence(): void;
}

/** The box's id and local code, or the code under which the retry screen tells why not. A failed read rejects. */
export async function readZephId({ exchange, scope, since, requestDeviceLogs, onSilence }: Reading) {
  const troubles: string[] = [];
  let hasRequestedLogs = false;

  for (;;) {
    const answer = exchange.readDeviceId();
    const record = await (isAndroid
      ? scope.within(READ_ZEPH_DEVICE_ID_TIMEOUT, answer, onSilence)
      : scope.heed(answer));
    const { id, localCode } = record;
    const durationInMS = performance.now() - since;
    if (_isDeviceIdValid(id) && localCode) return { id, localCode, durationInMS };

    if (durationInMS > READ_ZEPH_DEVICE_ID_PING_TIMEOUT_SEND_LOGS && !hasRequestedLogs) {
      hasRequestedLogs = true;
      requestDeviceLogs();
    }
    const isReadDeviceIdTimedOut = durationInMS > READ_ZEPH_DEVICE_ID_PING_TIMEOUT;
    const logInvalid = () =>
      exchange.log('bleGetDeviceInfoInvalid', { deviceIdAndLocalCode: record, durationInMS, isReadDeviceIdTimedOut });
    const giveUp = (code: string, reason: string, errorCode = code) => {
      if (!isReadDeviceIdTimedOut) requestDeviceLogs();
      logInvalid();
      exchange.log('bleShowRetryScreen', { errorCode, reason });
      return { code };
    };

    if (isReadDeviceIdTimedOut) return giveUp('0000', 'readDeviceIdTimedOut');
    if (NOT_READY.includes(id)) logInvalid();
    else if (TROUBLES.includes(id)) troubles.push(id);
    else return giveUp('0000', 'unspecifiedErrorCode', '1111');
    if (troubles.filter((code) => code === id).length === PATIENCE) return giveUp(id, `get${id}threeTimes`);
    await scope.wait(PAUSE);
  }
}
