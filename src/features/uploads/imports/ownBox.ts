// An album or a post is made in several steps. They go on with the address and the token of the box where they began,
// also after a sign-out or a switch to another box, and then tell the store nothing.
import type { SagaReturnType } from 'redux-saga/effects';
import { call, delay, select } from 'typed-redux-saga';
import { getDeviceUri } from '@/net/binder';
import { memory } from '@/store/memory';
import { getCurrentDeviceID, getIsOnline, getSelectedDeviceProxyUrl, getToken, getUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { ALBUMS } from '@/store/types/content/albums';

const session = memory(() => ({}));

const getAccess = (state: RootState) => ({ base: getDeviceUri(state) ?? '', token: getToken(state) ?? '' });

export type Answer<Result> = { readonly result: Result } | { readonly error: unknown };

const settled = <Result>(reply: Promise<Result>): Promise<Answer<Result>> =>
  reply.then(
    (result) => ({ result }),
    (error) => ({ error }),
  );

/** The box of this moment. */
export function* getOwnBox() {
  const own = session.current;
  const { base, token } = yield* select(getAccess);
  const relay = (yield* select(getSelectedDeviceProxyUrl)) || base;
  const [userId = '', deviceId = ''] = [yield* select(getUserId), yield* select(getCurrentDeviceID)];
  const isHere = () => own === session.current;

  /** `tell` runs the call within request phases, which end early when the person leaves. The answer is awaited all the same. */
  function* ask<Result>(
    send: (base: string, token: string) => Promise<Result>,
    tell?: (send: () => Promise<Result>) => Generator,
  ) {
    let reply: Promise<Result> | undefined;
    if (isHere()) {
      const access = yield* select(getAccess);
      const sendOnce = () => {
        reply = send(access.base, access.token);
        return reply;
      };
      if (tell) yield* tell(sendOnce);
      else sendOnce();
    }
    reply ??= send(relay, token);
    const answer = settled(reply);
    return yield* call(() => answer);
  }
  return { userId, deviceId, isHere, ask };
}

export type OwnBox = SagaReturnType<typeof getOwnBox>;

/** The box of this moment has an address. */
export const BOX_REACHED = ALBUMS.AVAILABLE;

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 60_000;
/** For about an hour. */
const LOOKS = 60;

/** Asks now and then until the box tells what has become of something that it has not answered. */
export function* lookLater<Seen>(box: OwnBox, read: () => Generator<unknown, Seen | undefined>) {
  for (let look = 0; look < LOOKS; look++) {
    yield* delay(Math.min(FIRST_PAUSE * 2 ** look, LONGEST_PAUSE));
    const isOffline = box.isHere() && !(yield* select(getIsOnline));
    const seen = isOffline ? undefined : yield* read();
    if (seen !== undefined) return seen;
  }
  return undefined;
}
