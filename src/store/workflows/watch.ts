import type { Task } from 'redux-saga';
import { eventChannel } from 'redux-saga';
import {
  call,
  debounce,
  type ForkEffect,
  fork,
  put,
  race,
  take,
  takeEvery,
  takeLatest,
  throttle,
} from 'redux-saga/effects';
import type { ActionRecord } from '../actions/action';
import { error } from '../actions/app/diagnostics';
import { type Carried, type Pattern, testOf, typesOf } from '../match';
import { RESETS } from '../memory';

export type Workflow = () => Generator;
type Worker<P extends Pattern> = (action: Carried<P>) => Generator;

/** A pattern as `take` wants it: `yield* take(accepts(succeeded({ path: 'devices' })))`. */
export const accepts = (pattern: Pattern): Accepts => {
  const types = new Set(typesOf(pattern));
  const test = testOf(pattern);
  return (action) => types.has(action.type) && test(action as ActionRecord, undefined);
};

/** Catches what a worker throws and reports it, so that its watcher lives on. */
export const guarded = <Args extends unknown[]>(worker: (...args: Args) => Generator) =>
  function* (...args: Args): Generator {
    try {
      return yield* worker(...args);
    } catch (caught) {
      yield put(error.onCatch(caught));
    }
  };

/** The worker ends with a sign-out or a switch to another box, even in a pause, and so do the tasks that it has started. */
export const untilReset = <Args extends unknown[]>(worker: (...args: Args) => Generator) =>
  function* (...args: Args): Generator {
    yield race([take(RESETS), call(() => worker(...args))]);
  };

type Accepts = (action: { readonly type: string }) => boolean;

const watcher = (take: (accepted: Accepts, worker: (action: never) => Generator) => ForkEffect) =>
  function watch<const P extends Pattern>(pattern: P, worker: Worker<P>): Workflow {
    const [accepted, run] = [accepts(pattern), guarded(worker)];
    return function* () {
      yield take(accepted, run);
    };
  };

/** Every matching action starts its own run of the worker: `export const watchDeleteAlbum = every(ALBUMS.DELETE_ALBUM, deleteAlbum)`. */
export const every = watcher(takeEvery);

/** A matching action cancels the run still under way, with the tasks it started, and starts a new one. */
export const latest = watcher(takeLatest);

/** Matching actions are dropped while a run is under way. */
export const first = watcher((accepted, worker) => takeFirst(accepted, worker));

/** A matching action starts the worker at once; of those in the next `ms` the last one starts it when they are over. */
export const throttled = <const P extends Pattern>(ms: number, pattern: P, worker: Worker<P>): Workflow =>
  watcher((accepted, run) => throttle(ms, accepted as never, run))(pattern, worker);

/** The last of a burst of matching actions starts the worker, once none has come for `ms`. */
export const debounced = <const P extends Pattern>(ms: number, pattern: P, worker: Worker<P>): Workflow =>
  watcher((accepted, run) => debounce(ms, accepted as never, run))(pattern, worker);

/** What the phone reports to `subscribe`'s listener starts the worker, each time in a run of its own. */
export const everyEvent = (subscribe: (listener: () => void) => () => void, worker: () => Generator): Workflow =>
  function* () {
    const events = eventChannel<true>((emit) => subscribe(() => emit(true)));
    yield takeEvery(events, guarded(worker));
  };

/** Starts a watcher that runs one worker at a time; what matches while it runs is dropped. Extra fields win over the action's. */
export const takeFirst = (
  pattern: string | readonly string[] | Accepts,
  worker: (action: never) => Generator,
  extra?: object,
) =>
  fork(function* () {
    while (true) {
      const action: ActionRecord = yield take(pattern as string);
      yield* worker({ ...action, ...extra } as never);
    }
  });

export const isTaskRunning = (task?: Task | null): boolean => task?.isRunning() ?? false;
