import { call } from 'typed-redux-saga';
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { action } from '@/store/actions/action';
import { session } from '@/store/actions/app/session';
import { media } from '@/store/actions/content/timeline';
import { getMediaErrored, getMediaFiles, getSelectedDeviceURL, getToken } from '@/store/selectors';
import { DEVICE, NETWORK } from '@/store/types/app/connection';
import { NAV } from '@/store/types/app/navigation';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ENTER_DEVICE_CODE, ONBOARDING } from '@/store/types/box/onboarding';
import type { Question, RequestOptions } from '.';

/** The app itself never asks for this, so only the test's requests meet the test's faults. */
const PROBE = 'probe=1';
const PATH = `/sdk/v1/device?${PROBE}`;
const WAYS = { internalDNSName: 'name', internalURL: 'local', portForwardURL: 'forwarded', proxyURL: 'relay' } as const;

async function start(urlType: keyof typeof WAYS = 'proxyURL', setting?: Setting) {
  const app = await startApp(setting);
  const http = await import('.');
  const { box } = app.box.world;
  const base = box.addressOf(WAYS[urlType]);
  await app.advance(20_000);
  await app.dispatch(
    action(NETWORK.UPDATE_DEVICE_URL, { currentUrl: base, urlType, internalNetworkSSID: 'Elsewhere' }),
  );
  const begun = app.told.length;
  return {
    app,
    http,
    box,
    base,
    fail: (fault: Omit<Parameters<typeof app.box.faults.add>[0], 'match'>) =>
      app.box.faults.add({ match: PROBE, ...fault }),
    /** Yields the body, or the message of the failure. */
    probe: (question?: Question, operation: RequestOptions['operation'] = 'getFile', address = base + PATH) =>
      http.ask(operation, address, { token: app.select(getToken), ...question }).catch(http.messageOf),
    told: (type: string) => app.told.slice(begun).filter((told) => told.type === type),
    sent: () => app.box.requests(PROBE),
    lookups: () => app.box.requests('/device/v1/user/').filter(({ headers }) => headers.msgid === 'devices').length,
  };
}

const refused = (status: number) => expect.stringContaining(`"status":${status}}`);

describe('a request', () => {
  test('carries token, tag, correlation and language, and goes to its address unchanged', async () => {
    const { app, box, probe, sent } = await start();
    expect(await probe({ msgid: 'TAG', query: { fields: ['id', 'name'] } })).toMatchObject({ id: box.id });
    expect(sent()).toMatchObject([
      {
        address: expect.stringMatching(/\?probe=1&fields=id%2Cname$/),
        headers: {
          authorization: `Bearer ${app.select(getToken)}`,
          msgid: 'TAG',
          'x-correlation-id': expect.stringMatching(/^ma_crh:[0-9a-f-]{36}$/),
          'accept-language': 'en-US,en;q=0.8',
        },
      },
    ]);
    expect(await probe({}, 'getFile', `ftp://box${PATH}`)).toBe('Invalid Url');
  });

  test('names the type of a text, which an iPhone would otherwise call a form', async () => {
    const { fail, probe, sent } = await start();
    const send = globalThis.fetch;
    const form = { 'Content-Type': 'application/x-www-form-urlencoded' };
    vi.stubGlobal('fetch', (address: string, init?: RequestInit) =>
      send(address, { ...init, headers: { ...form, ...(init?.headers as object) } }),
    );
    fail({ status: 200, body: {} });
    await probe({ method: 'POST', body: '{}' });
    await probe({ method: 'POST', json: {} });
    expect(sent().map(({ headers }) => headers['content-type'])).toEqual([
      'text/plain;charset=UTF-8',
      'application/json',
    ]);
  });

  test('that is raw yields every status, and nothing follows from it', async () => {
    const { app, http, base, fail, told } = await start('internalURL');
    fail({ status: 401, body: { key: 'no' } });
    const reply = await http.askRaw('getFile', base + PATH, { token: app.select(getToken) });
    expect(reply).toMatchObject({ status: 401, body: { key: 'no' }, size: 12 });
    expect(http.headerOf(reply, 'Content-Type')).toContain('json');
    expect([...told(SESSION.REFRESH_TOKEN), ...told(NETWORK.SWITCH_TO_PROXY_DEVICE_URL)]).toEqual([]);
  });

  test('is given up after a minute, and sooner within a limit of its own', async () => {
    const { app, http, fail, probe, told } = await start();
    fail({ isSilent: true });
    const ended: unknown[] = [];
    probe().then((end) => ended.push(end));
    probe({ msgid: 'FILE_EXPLORER_MULTIPLE_FILE_REFRESHING' }).then((end) => ended.push(end));
    http.timeoutWrapper(5000, probe()).catch((end) => ended.push(end));
    await app.advance(59_999);
    expect(ended).toEqual(['5000ms ping timed out', 'Request timed out in 30s']);
    await app.advance(1000);
    expect(ended[2]).toBe('Request timed out in 60s');
    expect(told(NETWORK.REQUEST_GOT_TIMEDOUT)).toHaveLength(3);
  });

  test.each([
    ['silent', 'java.net.SocketTimeoutException: timeout', 'Request timed out in 60s'],
    ['out of reach', 'java.net.SocketTimeoutException: failed to connect after 10000ms', 'Network request failed'],
  ])('that the phone itself gives up tells a server that is %s', async (_, told, end) => {
    const { probe } = await start();
    vi.stubGlobal('fetch', async () => {
      throw new Error(`fetch failed: ${told}`);
    });
    expect(await probe()).toBe(end);
  });

  test('that nobody waits for is aborted if it reads, and runs on if it writes', async () => {
    const { app, http, base, fail, told } = await start('internalURL');
    const { store } = await import('@/store/access');
    const { requestSequence } = await import('@/store/requests/requestSequence');
    const { withCancellation } = await import('@/store/workflows/cancellation');
    const { runSaga } = await import('redux-saga');
    const fetched = vi.spyOn(globalThis, 'fetch');
    fail({ status: 200, delayMs: 5000 });

    const endpoint = async (method: 'GET' | 'DELETE') => http.ask('getFile', base + PATH, { method });
    const workflows: (() => Generator)[] = [
      () => call(() => endpoint('GET')),
      () => requestSequence([endpoint, 'GET'], { path: 'probe' }),
      () => requestSequence([endpoint, 'DELETE'], { path: 'probe' }),
    ];
    const options = { dispatch: store.dispatch, effectMiddlewares: [withCancellation] };
    for (const task of workflows.map((workflow) => runSaga(options, workflow))) task.cancel();
    await app.advance(6000);

    const probes = fetched.mock.calls.filter(([address]) => String(address).includes(PROBE));
    expect(probes.map(([, init]) => init?.signal?.aborted)).toEqual([true, true, false]);
    expect([...told(NETWORK.REQUEST_GOT_TIMEDOUT), ...told(NETWORK.SWITCH_TO_PROXY_DEVICE_URL)]).toEqual([]);
  });

  test('for photos is aborted by a sign-out', async () => {
    const { app } = await start();
    const fetched = vi.spyOn(globalThis, 'fetch');
    app.box.faults.add({ match: 'mediaTime', isSilent: true });
    await app.dispatch(media.onRefreshMedia());
    await app.dispatch(session.onLogout());
    expect(fetched.mock.calls.find(([address]) => String(address).includes('mediaTime'))?.[1]?.signal?.aborted).toBe(
      true,
    );
    expect(app.select(getMediaErrored)).toBeFalsy();
  });
});

describe('a reply', () => {
  const labelled = (label: string, message?: string) => ({ error: { label, message } });

  test('with a known meaning tells it to the store and fails', async () => {
    const { app, fail, probe, lookups } = await start();
    const meanings = [
      [400, labelled('INVALID_SECURITY_CODE'), ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR],
      [400, { error_description: 'PasswordHistoryError' }, SESSION.PASSWORD_HISTORY],
      [400, { error_description: 'PasswordDictionaryError' }, SESSION.PASSWORD_DICTIONARY_ERROR],
      [400, labelled('BAD_REQUEST', 'by invitation only'), ONBOARDING.DEVICE_ONBOARDED_BY_ANOTHER_USER],
      [400, labelled('BAD_REQUEST'), undefined],
      [404, labelled('DEVICE_NOT_FOUND'), ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR],
      [408, {}, undefined],
      [409, labelled('CONFLICT', 'User already attached'), ENTER_DEVICE_CODE.USER_ALREADY_ATTACHED],
      [409, labelled('CONFLICT', 'Name taken'), undefined],
      [429, { error: 'too_many_requests' }, undefined],
      [500, labelled('DEVICE_OFFLINE'), ENTER_DEVICE_CODE.DEVICE_OFFLINE],
      [500, labelled('UNKNOWN'), ENTER_DEVICE_CODE.UNKNOWN_ERROR],
      [503, { key: 'migrating', stepProgress: 0.4 }, SESSION.DEVICE_MIGRATING_ERROR],
      [503, { key: 'recovering' }, SESSION.DB_RECOVERY_ERROR],
      [504, labelled('DEVICE_OFFLINE'), ENTER_DEVICE_CODE.DEVICE_OFFLINE],
    ] as const;
    for (const [status, body, type] of meanings) {
      fail({ status, body, times: 1 });
      const begun = app.told.length;
      const msg = `Network error with code ${status} and body :${JSON.stringify(body)}`;
      expect(await probe({}, 'getDeviceState')).toBe(JSON.stringify({ msg, status }));
      const told = app.told.slice(begun).map((action) => action.type);
      expect(told, msg).toEqual(type ? expect.arrayContaining([type]) : []);
      await app.settle();
    }
    expect(app.told.find(({ type }) => type === SESSION.DEVICE_MIGRATING_ERROR)?.payload).toEqual({
      stepProgress: 0.4,
    });
    expect(lookups()).toBe(0);
  });

  test('that is cut, huge or of another type is an error, never an empty result', async () => {
    const { http, base, fail, probe } = await start();
    const faults = [
      { isCut: true },
      { status: 200, body: '<html>Welcome to our hotel</html>' },
      { status: 200, body: null },
      { status: 200, body: { name: 'x'.repeat(33 * 1024 * 1024) } },
    ];
    for (const fault of faults) {
      fail({ ...fault, times: 1 });
      expect(String(await probe({}, 'getDeviceState'))).toContain('Unknown network error with code 200');
    }
    fail({ status: 200, body: { files: 'none' }, times: 1 });
    await expect(http.ask('getDeviceState', base + PATH, { shape: () => undefined })).rejects.toThrow('code 200');

    fail({ status: 200, body: '<html>Welcome to our hotel</html>', times: 2 });
    expect(await probe({ method: 'DELETE' }, 'deleteFile')).toEqual(refused(200));
    expect(await probe({ method: 'POST' }, 'resetPasswordAuth0')).toEqual({});
    fail({ status: 200, isCut: true, times: 1 });
    expect(await probe({ method: 'DELETE' }, 'deleteFile')).toEqual({});
  });
});

describe('a token', () => {
  test('that has expired is renewed once, while the requests go on', async () => {
    const { app, probe, told } = await start();
    for (const expiries of [1, 2]) {
      vi.setSystemTime(((app.state.session.token?.expiresIn ?? 0) + 1) * 1000);
      expect(await Promise.all([probe(), probe(), probe()])).toMatchObject(Array(3).fill({ id: 'crh-box-0001' }));
      expect(told(SESSION.REFRESH_TOKEN)).toHaveLength(expiries);
      await app.advance(1000);
      await probe();
    }
  });

  test('that is refused is renewed once for all, but not again within a minute', async () => {
    const { app, box, fail, probe, sent, told } = await start('internalURL');
    fail({ status: 401, times: 2 });
    const both = Promise.all([probe(), probe()]);
    await app.advance(1000);
    expect(await both).toMatchObject([{ id: box.id }, { id: box.id }]);
    expect(sent().map(({ headers }) => headers.authorization === `Bearer ${app.select(getToken)}`)).toEqual([
      false,
      false,
      true,
      true,
    ]);

    fail({ status: 401 });
    expect(await probe()).toEqual(refused(401));
    expect(told(SESSION.REFRESH_TOKEN)).toHaveLength(1);
    expect(told(NETWORK.SWITCH_TO_PROXY_DEVICE_URL)).toEqual([]);

    // Meanwhile the addresses are checked, which moves the app for reasons of its own.
    await app.advance(60_000);
    const moves = told(NETWORK.SWITCH_TO_PROXY_DEVICE_URL).length;
    const later = probe();
    await app.advance(1000);
    expect(await later).toEqual(refused(401));
    expect(sent()).toHaveLength(4 + 1 + 2);
    expect(told(NETWORK.SWITCH_TO_PROXY_DEVICE_URL)).toHaveLength(moves);
  });

  test.each([
    ['fails', { status: 500 }, 1000],
    ['brings no token', { status: 200, body: {} }, 1000],
    ['gets no answer', { isSilent: true }, 30_000],
  ])('whose refresh %s leaves the request refused', async (_, fault, ms) => {
    const { app, fail, probe, sent } = await start();
    const token = app.select(getToken);
    app.box.faults.add({ match: '/oauth/token', ...fault });
    fail({ status: 401 });
    const end = probe();
    await app.advance(ms);
    expect(await end).toEqual(refused(401));
    expect(sent()).toHaveLength(1);
    expect(app.select(getToken)).toBe(token);
  });

  test.each([undefined, 'of-a-sign-up'])('that is not the stored one (%s) is not replaced', async (token) => {
    const { probe, sent, told } = await start();
    expect(await probe({ token })).toEqual(refused(401));
    expect([sent().length, told(SESSION.REFRESH_TOKEN).length]).toEqual([1, 0]);
  });

  test('of the next session is never put on a request of the last', async () => {
    const { app, fail, probe, sent } = await start();
    fail({ status: 401, delayMs: 5000, times: 1 });
    const end = probe(
      { method: 'DELETE' },
      'deleteFile',
      `${app.box.world.box.addressOf('relay')}/sdk/v2/files/a?${PROBE}`,
    );
    await app.dispatch(session.onLogout());
    await app.advance(2000);
    await app.signIn();
    await app.advance(5000);
    expect(app.select(getToken)).toBeTruthy();
    expect(await end).toEqual(refused(401));
    expect(sent()).toHaveLength(1);
  });

  test('that is renewed too often does not end the session', async () => {
    const { app, told } = await start();
    app.box.faults.add({ match: '/oauth/token', status: 429, body: { error: 'too_many_requests' } });
    await app.dispatch(session.onRefreshToken());
    await app.advance(1000);
    expect(told(NAV.TO_FORCED_SIGN_OUT)).toEqual([]);
    expect(app.select(getToken)).toBeTruthy();
  });
});

describe('the relay', () => {
  const ANSWERED = { status: 404 };
  const GARBLED = { status: 200, body: 'no JSON' };

  test.each([
    ['internalURL', 'getFile', ANSWERED, true],
    ['internalURL', 'pingDeviceUrlType', ANSWERED, false],
    ['internalURL', 'pingDeviceUrlType', GARBLED, true],
    ['internalURL', 'getDevices', ANSWERED, false],
    ['internalDNSName', 'pingDeviceUrlType', GARBLED, false],
    ['internalDNSName', 'getDevices', GARBLED, true],
    ['portForwardURL', 'getDevices', ANSWERED, true],
    ['proxyURL', 'getFile', ANSWERED, false],
  ] as const)('on %s, %s that meets %j: takes over %s', async (urlType, operation, fault, moves) => {
    const { app, box, base, fail, probe, told } = await start(urlType);
    fail(fault);
    await probe({}, operation);
    expect(app.select(getSelectedDeviceURL)).toBe(moves ? box.addressOf('relay') : base);
    const refreshes = told(SETTINGS.REFRESH_REQUESTED).map(({ meta }) => meta);
    expect(refreshes).toEqual(urlType === 'proxyURL' ? [{ activity: DEVICE.PROXY_URL_CHANGED }] : []);
  });

  test.each(['portForwardURL', 'proxyURL'] as const)('on %s, that no file has a name is an answer', async (urlType) => {
    const { app, base, fail, probe, told } = await start(urlType);
    fail(ANSWERED);
    await probe({}, 'getFileByParentAndName');
    expect(app.select(getSelectedDeviceURL)).toBe(base);
    expect(told(SETTINGS.REFRESH_REQUESTED)).toEqual([]);
  });

  test('that has moved is followed, and the registry is asked once', async () => {
    const { app, box, probe, lookups } = await start();
    box.move('relay');
    expect(await Promise.all([probe(), probe()])).toMatchObject([{ id: box.id }, { id: box.id }]);
    expect(app.select(getSelectedDeviceURL)).toBe(box.addressOf('relay'));
    expect(lookups()).toBe(1);
  });

  test('is not looked up while the phone is offline or nobody is signed in, and the request still fails', async () => {
    const { app, fail, probe, lookups } = await start();
    fail({ status: 500, delayMs: 100, times: 1 });
    const end = probe({}, 'getDeviceState');
    await app.settle();
    await app.settle(() => app.phone.connection.set({ type: 'none' }));
    await app.advance(100);
    expect(await end).toEqual(refused(500));

    fail({ status: 500 });
    await app.dispatch(session.onLogout());
    await app.settle(() => app.phone.connection.set({ type: 'wifi' }));
    expect(await probe()).toEqual(refused(500));
    expect(lookups()).toBe(0);
  });

  test('never gets a request that was meant for the cloud', async () => {
    const { app, box, fail, probe, sent } = await start();
    box.move('relay');
    fail({ status: 500 });
    expect(await probe({}, 'getInvites', `${app.box.world.url}/one/two?${PROBE}`)).toEqual(refused(500));
    expect(app.select(getSelectedDeviceURL)).toBe(box.addressOf('relay'));
    expect(sent()).toHaveLength(1);
  });

  test('that stays where it is gets no second attempt, and is looked up anew after half a minute', async () => {
    const { app, box, fail, probe, sent, lookups } = await start();
    fail({ status: 503, times: 2 });
    expect([await probe({}, 'getDeviceState'), await probe({}, 'getDeviceState')]).toEqual([
      refused(503),
      refused(503),
    ]);
    expect([sent().length, lookups()]).toEqual([2, 1]);

    vi.setSystemTime(Date.now() + 30_000);
    box.move('relay');
    expect(await probe()).toMatchObject({ id: box.id });
    expect(app.select(getSelectedDeviceURL)).toBe(box.addressOf('relay'));
  });

  test.each(['internalURL', 'internalDNSName'] as const)(
    'replaces %s when the box has moved at home',
    async (urlType) => {
      const { app, box, fail, probe, sent } = await start(urlType);
      box.move('local');
      fail({ status: 500 });
      expect(await probe({}, 'getInvites')).toEqual(refused(500));
      expect(app.select(getSelectedDeviceURL)).toBe(box.addressOf('relay'));
      expect(sent()).toHaveLength(1);
    },
  );
});

test('the mock answers what it knows, and sends the rest without tokens or meanings', async () => {
  const { base, fail, told } = await start();
  const { mockFetch } = await import('./mock');
  const options = { operation: 'getMedia' } as const;
  for (const [groups, length] of [
    ['image%2Cvideo', 8],
    ['image', 3],
    ['video', 5],
  ] as const) {
    const page = await mockFetch(`${base}/sdk/v2/filesSearch/mediaTime?limit=9&mimeGroups=${groups}`, options);
    expect(page).toHaveProperty('files.length', length);
  }
  fail({ status: 503, body: { key: 'recovering' } });
  await expect(mockFetch(base + PATH, options)).rejects.toThrow(/^Network error with code 503/);
  expect(told(SESSION.DB_RECOVERY_ERROR)).toEqual([]);
});

test.each(['ulo', 'crh', 'pvo'] as const)('on %s the mock lets somebody in, who has its photos', async (edition) => {
  vi.doMock(import('@/config/flags'), async (original) => ({ ...(await original()), USE_MOCK_API: true }));
  onTestFinished(() => vi.doUnmock('@/config/flags'));
  const app = await startApp({ edition });
  await app.advance(500);
  expect(app.nav.getCurrentScene()).toBe('ftue');
  expect(app.select(getMediaFiles)).toHaveLength(8);
});
