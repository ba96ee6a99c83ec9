import type { Task } from 'redux-saga';
import { take } from 'typed-redux-saga';
import { describe, expect, test, vi } from 'vitest';
import { type ActionRecord, action } from '../actions/action';
import { session } from '../actions/app/session';
import { settingsActions } from '../actions/app/settings';
import { createStore } from '../createStore';
import { REQUEST } from '../types/app/requests';
import { MEDIA } from '../types/content/timeline';
import { every, first, isTaskRunning } from '../workflows/watch';
import { hasErrored, hasSucceeded, wasCancelled } from './outcomes';
import { request } from './request';
import { requestSequence } from './requestSequence';
import { requests } from './state';

const storage = { read: async () => ({}), write: async () => {} };

/** A store, every action that its reducers have seen, and a call that answers when told. */
function setUp() {
  const seen: string[] = [];
  const store = createStore(
    {
      requests,
      appLaunched: (count = 0, { type }) => {
        seen.push(type);
        return count;
      },
    },
    storage,
  );
  let answer = (_: unknown) => {};
  let fail = (_: unknown) => {};
  const box = () =>
    new Promise<unknown>((resolve, reject) => {
      [answer, fail] = [resolve, reject];
    });
  const run = <Result>(workflow: () => Generator<unknown, Result>) => {
    const task = store.runSaga(workflow as () => Generator);
    return { task, outcome: task.toPromise() as Promise<Result> };
  };
  return { store, seen, box, run, answer: (value: unknown) => answer(value), fail: (error: unknown) => fail(error) };
}

const status = ({ store }: ReturnType<typeof setUp>) => store.getState().requests;
const devices = { activity: 'SESSION_LOGIN', path: 'devices' };

describe('a request', () => {
  test('is under way until it is answered, and its outcome is returned', async () => {
    const app = setUp();
    const { outcome } = app.run(() => requestSequence([app.box], devices));
    expect(status(app).onGoing).toEqual({ devices: 'SESSION_LOGIN' });
    app.answer(['box']);
    expect(await outcome).toEqual({ type: 'REQUEST_SUCCEEDED', payload: ['box'], meta: devices });
    expect(status(app)).toEqual({ onGoing: {}, errored: {} });
  });

  test('that fails lets no error escape, and starting it again forgets the failure', async () => {
    const app = setUp();
    const error = new Error(JSON.stringify({ msg: 'gone', status: 404 }));
    const failing = app.run(() => requestSequence([app.box], devices));
    app.fail(error);
    expect(await failing.outcome).toMatchObject({ type: 'REQUEST_ERRORED', payload: error });
    expect(status(app).errored).toEqual({ devices: { activity: 'SESSION_LOGIN', error } });
    app.run(() => requestSequence([app.box], devices));
    expect(status(app).errored).toEqual({});
  });

  test('of its own name tells the parsed error, or the error itself when it is plain text', async () => {
    const app = setUp();
    const pull = () => app.run(() => request(MEDIA.GET_MEDIA, [app.box], { path: 'media' }));
    const parsed = pull();
    expect(status(app).onGoing).toEqual({ media: true });
    app.fail(new Error('{"msg":"gone","status":404}'));
    expect(await parsed.outcome).toMatchObject({
      type: 'MEDIA_GET_MEDIA_ERRORED',
      meta: { path: 'media', error: { msg: 'gone', status: 404 } },
    });
    const plain = pull();
    const error = new Error('no network');
    app.fail(error);
    expect((await plain.outcome).meta).toMatchObject({ error });
    expect(status(app).errored).toEqual({ media: true });
  });

  test.each([
    ['the person signs out', session.onLogoutClearState()],
    ['another box is chosen', settingsActions.switchDevice({ deviceId: 'b' })],
  ])('ends as cancelled when %s, and its answer is dropped', async (_, reset) => {
    const app = setUp();
    const { outcome } = app.run(() => requestSequence([app.box], devices));
    app.store.dispatch(reset);
    app.answer(['of the former box']);
    expect(await outcome).toMatchObject({ type: 'REQUEST_CANCELLED' });
    expect(app.seen).not.toContain('REQUEST_SUCCEEDED');
  });

  test('tells that it was cancelled when its workflow is', () => {
    const app = setUp();
    const { task } = app.run(() => requestSequence([app.box], devices));
    expect(isTaskRunning(task)).toBe(true);
    task.cancel();
    expect(app.seen.at(-1)).toBe('REQUEST_CANCELLED');
    expect(status(app).onGoing).toEqual({});
    expect([isTaskRunning(task), isTaskRunning(undefined as Task | undefined)]).toEqual([false, false]);
  });

  test('lets no cancelled workflow go on', () => {
    const app = setUp();
    const after = vi.fn();
    const { task } = app.run(function* () {
      yield* requestSequence([app.box], devices);
      after();
    });
    task.cancel();
    expect(after).not.toHaveBeenCalled();
  });

  test('does not stay under way when its start is what cancels it', () => {
    const app = setUp();
    const { task } = app.run(function* () {
      yield* take('GO');
      yield* requestSequence([app.box], devices);
    });
    app.run(
      every(REQUEST.STARTED, function* () {
        task.cancel();
      }),
    );
    app.store.dispatch(action('GO'));
    expect(app.seen.slice(-2)).toEqual(['REQUEST_STARTED', 'REQUEST_CANCELLED']);
    expect(status(app).onGoing).toEqual({});
  });
});

type Box = ReturnType<typeof setUp>['box'];

test.each([
  ['requestSequence', (box: Box) => requestSequence([box], devices)],
  ['request', (box: Box) => request(MEDIA.GET_MEDIA, [box], { path: 'media' })],
])('how a %s has ended is told in the same words', async (_, ask) => {
  async function endAfter(event: (app: ReturnType<typeof setUp>) => void) {
    const app = setUp();
    const { outcome } = app.run<ActionRecord>(() => ask(app.box));
    event(app);
    const end = await outcome;
    return { hasSucceeded: hasSucceeded(end), hasErrored: hasErrored(end), wasCancelled: wasCancelled(end) };
  }
  const none = { hasSucceeded: false, hasErrored: false, wasCancelled: false };
  expect(await endAfter(({ answer }) => answer('box'))).toEqual({ ...none, hasSucceeded: true });
  expect(await endAfter(({ fail }) => fail(new Error('gone')))).toEqual({ ...none, hasErrored: true });
  expect(await endAfter(({ store }) => store.dispatch(session.onLogoutClearState()))).toEqual({
    ...none,
    wasCancelled: true,
  });
});

test('a first-only watcher drops what comes while it is at work, and outlives a failing worker', async () => {
  const app = setUp();
  const pages: unknown[] = [];
  app.run(
    first('PAGE', function* ({ payload }): Generator {
      pages.push(payload);
      yield app.box();
      throw new Error('no more');
    }),
  );
  const ask = (payload: number) => app.store.dispatch({ type: 'PAGE', payload, meta: undefined });
  ask(1);
  ask(2);
  app.answer('done');
  await vi.waitFor(() => expect(app.seen).toContain('ERROR_CAUGHT'));
  ask(3);
  expect(pages).toEqual([1, 3]);
});
