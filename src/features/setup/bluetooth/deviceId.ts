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
/** How often the box may tell of the same trouble. */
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

/** Why the box is given up, by what it has told in place of its id. Nothing as long as it may still get ready. */
function failureOf(answers: readonly string[], isReadDeviceIdTimedOut: boolean) {
  const id = answers.at(-1) ?? '';
  if (isReadDeviceIdTimedOut) return { code: '0000', reason: 'readDeviceIdTimedOut' };
  if (NOT_READY.includes(id)) return undefined;
  if (!TROUBLES.includes(id)) return { code: '0000', reason: 'unspecifiedErrorCode', errorCode: '1111' };
  const isHopeless = answers.filter((answer) => answer === id).length === PATIENCE;
  return isHopeless ? { code: id, reason: `get${id}threeTimes` } : undefined;
}

/** The box's id and local code, or the code under which the retry screen tells why not. A failed read rejects. */
export async function readZephId({ exchange, scope, since, requestDeviceLogs, onSilence }: Reading) {
  const answers: string[] = [];
  let hasRequestedLogs = false;

  for (;;) {
    const answer = exchange.readDeviceId();
    const record = await (isAndroid
      ? scope.within(READ_ZEPH_DEVICE_ID_TIMEOUT, answer, onSilence)
      : scope.heed(answer));
    const { id, localCode } = record;
    const durationInMS = performance.now() - since;
    if (_isDeviceIdValid(id) && localCode) return { id, localCode, durationInMS };

    answers.push(id);
    const isReadDeviceIdTimedOut = durationInMS > READ_ZEPH_DEVICE_ID_PING_TIMEOUT;
    const failure = failureOf(answers, isReadDeviceIdTimedOut);
    if (durationInMS > READ_ZEPH_DEVICE_ID_PING_TIMEOUT_SEND_LOGS && !hasRequestedLogs) {
      hasRequestedLogs = true;
      requestDeviceLogs();
    }
    if (failure && !isReadDeviceIdTimedOut) requestDeviceLogs();
    if (failure || NOT_READY.includes(id))
      exchange.log('bleGetDeviceInfoInvalid', { deviceIdAndLocalCode: record, durationInMS, isReadDeviceIdTimedOut });
    if (failure) {
      const { code, reason, errorCode = code } = failure;
      exchange.log('bleShowRetryScreen', { errorCode, reason });
      return failure;
    }
    await scope.wait(PAUSE);
  }
}
