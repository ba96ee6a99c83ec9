// The box may be left at an address without a word while it is called there. What is asked of it follows it.
import { store } from '@/store/access';
import { memory } from '@/store/memory';
import { getSelectedDeviceURL } from '@/store/selectors';
import { getDeviceUrls } from '../routes';
import { isRead, type RawResponse, type Request, send } from './send';
import { isUnder } from './urls';

/** A box without an address in the home network tells "http://". */
const HAS_HOST = /\/\/./;

/** Where the selected box was called until it moved or fell silent. No list of its addresses need name that any more. */
const leftAddress = memory(() => '');

export function noteLeft(address: string) {
  leftAddress.current = address;
}

/**
 * A call for the selected box that was begun at an address which the app has left goes where the box is reached now. Else
 * whoever leaves home, or whose router takes a new address, would ask there in vain what has become of a change.
 */
export function followBox(address: string, operation: string): string {
  const state = store.getState();
  const inUse = getSelectedDeviceURL(state);
  if (!inUse || isUnder(address, inUse) || operation === 'pingDeviceUrlType') return address;
  const { internalURL = '', internalDNSName = '', portForwardURL = '' } = getDeviceUrls(state);
  const others = [internalURL, internalDNSName, portForwardURL, leftAddress.current];
  const left = others.find((base) => HAS_HOST.test(base) && isUnder(address, base));
  return left ? inUse + address.slice(left.length) : address;
}

/** The reads that wait for an answer, each by what asks for it where the box is called now. */
const waiting = new Set<() => void>();

/** Whatever is being read at an address that the box has left without a word would wait there for up to a minute. */
export function readElsewhere(left: string) {
  noteLeft(left);
  for (const ask of [...waiting]) ask();
}

/**
 * The first answer counts, as the address that was left may only be slow. While another is awaited, a failure is none, and
 * neither is what a relay says of a box that it cannot reach.
 */
function readFollowing(request: Request): Promise<RawResponse> {
  let ask = () => {};
  const answer = new Promise<RawResponse>((resolve, reject) => {
    let url: string | undefined;
    let awaited = 0;
    const end = (isAnswer: boolean, settle: () => void) => {
      awaited--;
      if (isAnswer || awaited === 0) settle();
    };
    ask = () => {
      const inUse = followBox(request.url, request.options.operation);
      if (inUse === url) return;
      url = inUse;
      awaited++;
      send({ ...request, url }).then(
        (reply) => end(reply.status < 500, () => resolve(reply)),
        (failure) => end(false, () => reject(failure)),
      );
    };
  });
  waiting.add(ask);
  ask();
  return answer.finally(() => waiting.delete(ask));
}

/** Open while the app finds out whether the box is still where it is called. */
let search: Promise<void> | undefined;

/** Until the returned function is called, what is sent only once waits: at an address that the box has left it would be lost. */
export function holdWrites(): () => void {
  let end = () => {};
  search = new Promise((resolve) => {
    end = resolve;
  });
  return () => {
    search = undefined;
    end();
  };
}

/** In ms. Each pass over the addresses begins the search anew, and a weak signal may begin one every few seconds. */
const LONGEST_HOLD = 10_000;

async function sendOnce(request: Request): Promise<RawResponse> {
  const begunAt = performance.now();
  const isLate = () => performance.now() - begunAt > LONGEST_HOLD;
  const whereNow = () => followBox(request.url, request.options.operation);
  while (search && !isLate() && isUnder(whereNow(), getSelectedDeviceURL(store.getState()) ?? '')) await search;
  return send({ ...request, url: whereNow() });
}

/** Sends a request to where the box is called now. If that changes before an answer comes, a read is asked for there, too. */
export const sendFollowing = (request: Request): Promise<RawResponse> =>
  isRead(request.options) && !request.options.isToldOnce ? readFollowing(request) : sendOnce(request);
