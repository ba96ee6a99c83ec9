/*
 * Drives the request and event loggers inside a started app and checks what lands in two places:
 * the current batch, where records wait, and the posts, which have already gone out. A request is
 * opened with `startSumo` and closed with `endSumo`, but its record is built only when a staggered
 * timer fires, so a test has to advance the app's clock before it looks. Expected names, ids and
 * most addresses are written as `digestOf(...)`, the form in which they may stand in a record. The
 * order of steps within a test often is the thing tested, because some values are read at the
 * start of a request and others at its end.
 */
import { expect, test, vi } from 'vitest';
import { digestOf, startLogging } from '@/app/testing/starts/startLogging';
import { error } from '@/store/actions/app/diagnostics';
import { NETWORK } from '@/store/types/app/connection';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { DD } from '@/store/types/content/uploads';
import { owner } from '../../../simulator/family';

const URL = 'https://relay.example.com/box-1/sdk/v2/files/holiday.jpg';

/** Ends one request, and gives the record that was queued for it. */
async function withRequests(...start: Parameters<typeof startLogging>) {
  // The arguments go straight to `startLogging`, so a test picks the same settings here as it
  // would there, and gets all of that run's tools back along with `request`.
  const run = await startLogging(...start);
  async function request(operation: string, result: object, headers: Record<string, string> = {}) {
    // Emptying the batch first makes place 0 belong to this request alone. A request that queues
    // nothing therefore gives undefined instead of an earlier record.
    run.logs.clearCurrentBatch();
    run.logs.startSumo(URL, { operation, headers }).endSumo(result);
    // One request alone waits a single stagger step of 100 ms. With a shorter advance the timer
    // would not have fired and the batch would still be empty.
    await run.app.advance(100);
    return run.logs.getCurrentBatch()[0];
  }
  return { ...run, request };
}

test('the record of a request tells how it went, and nothing of the person or the reply', async () => {
  const { app, logs } = await startLogging(false, { os: 'ios' });
  // The `msgid` header takes precedence over the operation as the tag, hence 'IOS_RN: OPEN_IN'
  // below and not 'getUser'.
  const headers = { msgid: 'OPEN_IN', Authorization: 'Bearer secret.12345678' };
  const options = { method: 'POST', operation: 'getUser', headers, body: 'password' };
  const { sumoOptions, endSumo } = logs.startSumo(URL, options, { name: 'holiday.jpg', size: 3 });
  // With status 200 the body is not read for an error, so the e-mail address in it has no way into
  // the record, and `error` stays empty.
  endSumo({ status: 200, body: { email: owner.email }, headers: { etag: 'x' }, size: 7 });
  await app.advance(100);

  expect(sumoOptions.headers['X-Correlation-ID']).toMatch(/^mi_crh:[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  // Comparing entries instead of objects also checks the order of the fields, which follows the
  // list in `KINDS.request`. `album`, `appsCatalog` and `message` are undefined for this request
  // and vanish when the record passes through JSON.
  expect(Object.entries(logs.getCurrentBatch()[0] ?? {})).toEqual(
    Object.entries({
      msgid: 'IOS_RN: OPEN_IN',
      options: { method: 'POST', operation: 'getUser', url: digestOf(URL), token: '12345678' },
      app: expect.objectContaining({ type: 'crh' }),
      metrics: { durationInMS: 100, respSizeInBytes: 7 },
      phone: expect.objectContaining({ model: 'iPhone 16' }),
      network: { connType: 'wifi', connRoute: 'auth0' },
      responseStatus: 200,
      error: {},
      timestamp: new Date().toISOString(),
      userId: digestOf(owner.id),
      session: app.state.session.sessionId,
      file: { name: digestOf('holiday.jpg'), size: 3 },
      NASType: expect.any(Number),
      corid: sumoOptions.headers['X-Correlation-ID'],
    }),
  );
});

test('of a reply of any form only the error and the count of apps are taken', async () => {
  const { request } = await withRequests(false);
  // Each pair holds a reply's body and the error expected from it. `{ code: 7 }` has no key, label
  // or error text, so the code becomes the key. Null and '<html>' are not objects with fields, so
  // they count as empty replies and leave an empty error.
  const cases = [
    [
      { key: 'notFound', message: 'Gone', code: 1 },
      { key: 'notFound', message: 'Gone' },
    ],
    [{ error: { label: 'FORBIDDEN', message: 'No' } }, { key: 'FORBIDDEN', message: 'No' }],
    [
      { error: 'invalid_grant', error_description: 'Old' },
      { key: 'invalid_grant', message: 'Old' },
    ],
    [{ code: 7 }, { key: 7 }],
    [{ error: { files: [{ name: 'Our day' }] }, message: 'No room for Our day.jpg' }, { message: '[file]' }],
    [null, {}],
    ['<html>', {}],
  ];
  // Status 400 is what makes the body count as an error at all; the same bodies with a status
  // below 400 would give `{}`.
  for (const [body, told] of cases) expect((await request('getFile', { status: 400, body }))?.error).toEqual(told);
  const album = { name: 'Summer', description: 'Ours alone' };
  // An album's `description` is also a name under which an error's message is looked for. Only the
  // successful status keeps the person's words out of the record here.
  expect((await request('editaAlbum', { status: 200, body: album }))?.error).toEqual({});
  // The two empty objects in `data` are counted, not copied, which gives a counter of 2. No
  // `msgid` header is passed, so the operation serves as the tag.
  expect(await request('getAppsLists', { status: 200, body: { data: [{}, {}] } })).toMatchObject({
    msgid: 'ANDROID_RN: getAppsLists',
    appsCatalog: { counter: 2, acceptLanguage: expect.stringMatching(/^en-\w+,en;q=0.8$/) },
  });
});

test('a request about an album names it, though the person has left it before the answer', async () => {
  const { app, logs } = await startLogging(false);
  const { albums } = app.actions;
  await app.dispatch(albums.onOpenAlbum('lake'));
  // The request must start while the album is still open, because its id is read at this call.
  // Clearing the selection before `endSumo` shows that nothing is read again later.
  const deletion = logs.startSumo(URL, { operation: 'deleteMediaAlbum' });
  await app.dispatch(albums.onClearSelectedAlbumData());
  deletion.endSumo({ status: 204 });
  await app.advance(100);
  expect(logs.getCurrentBatch()).toMatchObject([{ album: { id: 'lake' } }]);
});

test('what a share notes of itself stands in its record as fields, and not as a text', async () => {
  const { request } = await withRequests(false);
  const note = { type: 'CREATE_SUCCEEDED', data: { numOfFiles: 2, mimeType: ['image/jpeg'] } };
  // The note travels as JSON text in the `message` header and is parsed when the record is built.
  const record = await request('createShareOnDevice', { status: 201 }, { message: JSON.stringify(note) });
  expect(record?.message).toEqual(note);
});

test('a request that nobody answered is a time-out, but for those that may go unanswered', async () => {
  const { app, request } = await withRequests(false);
  // Counts over the whole run so far, so the figures in the expectations below add up from one
  // request to the next.
  const reports = () => app.told.filter(({ type }) => type === NETWORK.REQUEST_GOT_TIMEDOUT).length;
  // A result without a status means that nobody answered. The three operations take three paths:
  // the first keeps its missing status, the second is recorded as 408 but not reported to the
  // store, and the third is both. `reports()` stands second in each array so that it is evaluated
  // after the request is over.
  expect([(await request('getUserDevices', { err: true }))?.responseStatus, reports()]).toEqual([undefined, 0]);
  expect([(await request('localPingDevice', { err: true }))?.responseStatus, reports()]).toEqual([408, 0]);
  expect([(await request('getFiles', { err: true }))?.responseStatus, reports()]).toEqual([408, 1]);
});

test('a request keeps the route on which it started, and requests that end together are spread out', async () => {
  const { app, logs } = await startLogging(false);
  const use = (urlType: 'internalURL' | 'proxyURL') =>
    app.dispatch(app.actions.network.onSwitchDeviceToProxy({ currentUrl: URL, urlType, internalNetworkSSID: '' }));
  await use('internalURL');
  const atHome = logs.startSumo(URL, { operation: 'getFiles' });
  await use('proxyURL');
  // Both requests end in the same instant, so the first waits 100 ms and the second 200 ms, and
  // these waits count in their durations. The second one starts only here, after the switch, while
  // the first keeps 'internalURL'.
  for (const { endSumo } of [atHome, logs.startSumo(URL, { operation: 'getFiles' })]) endSumo({ status: 200 });
  await app.advance(200);
  expect(logs.getCurrentBatch()).toMatchObject([
    { network: { connRoute: 'internalURL' }, options: { url: digestOf(URL) }, metrics: { durationInMS: 100 } },
    { network: { connRoute: 'proxyURL' }, options: { url: URL.slice(0, 24) }, metrics: { durationInMS: 200 } },
  ]);
});

test('a request that ends as the app is left tells of that moment, and not of the next morning', async () => {
  const { app, logs } = await startLogging(true);
  const end = Date.now();
  logs.startSumo(URL, { operation: 'getFiles' }).endSumo({ status: 200 });
  // Moves the clock nine hours on without firing the timer, as when a phone holds timers up. Were
  // the time read when the timer fires, the duration would be 32,400,100 ms instead of 100.
  vi.setSystemTime(end + 9 * 3_600_000);
  await app.advance(100);
  expect(logs.getCurrentBatch()).toMatchObject([
    { metrics: { durationInMS: 100 }, timestamp: new Date(end + 100).toISOString() },
  ]);
});

test('by way of the relay only its own address stays readable in part, with and without the consent', async () => {
  const { app, logs, posts } = await startLogging(false);
  const { proxyURL: relay = '', internalURL = '' } = app.state.session.devices[0]?.network ?? {};
  await app.dispatch(
    app.actions.network.onSwitchDeviceToProxy({ currentUrl: relay, urlType: 'proxyURL', internalNetworkSSID: '' }),
  );
  const urls = [`${relay}/sdk/v2/files`, `${internalURL}/sdk/v2/files`, 'http://192.168.1.20:8080/sdk/v1/device'];
  for (const url of urls) logs.startSumo(url, { operation: 'getFiles' }).endSumo({ status: 200 });
  // This tag is one of those sent at once, so the fourth record is found among the posts and the
  // other three in the batch. Both ways out are thus checked for the address.
  const headers = { msgid: ONBOARDING.PING_LOCAL_DEVICE };
  logs.startSumo(urls[2] ?? '', { operation: 'localPingDevice', headers }).endSumo({ status: 200 });
  // Four requests end together and take their turns at 100, 200, 300 and 400 ms, so the advance
  // has to cover the last of them.
  await app.advance(1000);
  const logged = [...logs.getCurrentBatch(), ...(await posts()).flat()].map(({ options }) => options?.url);
  const [own, ...others] = urls;
  expect(logged).toEqual([own?.slice(0, 24), ...others.map(digestOf), digestOf(urls[2])]);
});

test('requests of sign-in and set-up go at once and without the person; pings leave nothing', async () => {
  const { request, posts } = await withRequests(false);
  const end = (msgid: string, status = 200) => request('getUser', { status, body: { id_token: 'x' } }, { msgid });
  // Only the exact tag is dropped. With a suffix, as on the next line, it is an ordinary request
  // and is queued.
  expect(await end('PING_DEVICE_URL')).toBeUndefined();
  expect(await end('PING_DEVICE_URL_internalURL')).toBeDefined();
  await end('AUTH-LOGIN');
  // Only the part before the first space decides the way, so this still counts as 'AUTH-LOGIN'.
  // Its status of 401 turns the type into 'LOGIN_ERROR', whereas the 500 of the set-up request
  // below adds nothing, since only sign-in gets that ending.
  await end('AUTH-LOGIN again', 401);
  await end('ONBOARDING-ONBOARDING_PIP_AND_AUTOUPDATE', 500);
  await end(ONBOARDING.GET_LOCAL_DEVICES);
  expect((await posts()).flat().map(({ msgid, message, userId }) => [msgid, message, userId])).toEqual([
    ['ANDROID_RN: AUTH', { type: 'LOGIN' }, undefined],
    ['ANDROID_RN: AUTH', { type: 'LOGIN_ERROR' }, undefined],
    ['ANDROID_RN: ONBOARDING', { type: 'ONBOARDING_PIP_AND_AUTOUPDATE' }, undefined],
    [`ANDROID_RN: ${ONBOARDING.GET_LOCAL_DEVICES}`, undefined, undefined],
  ]);
});

test('while a box is off, the tries to find it at home leave nothing either', async () => {
  const { app, posts, logs } = await startLogging(true);
  await app.controls.unplug({});
  await app.dispatch(app.actions.media.onRefreshMedia());
  await app.advance(60_000);
  // Proves that the tries did take place. Without it, the missing records below could just mean
  // that nobody tried.
  expect(app.box.requests('device?fields=id').length).toBeGreaterThan(10);
  const logged = [...(await posts()).flat(), ...logs.getCurrentBatch()].map(({ options }) => options?.operation);
  expect(logged).toContain('pingDeviceOverProxy');
  expect(logged).not.toContain('pingDeviceUrlType');
});

test('the events of set-up go at once, and those of playing wait for the consent', async () => {
  const { app, logs, posts } = await startLogging(false);
  const file = { name: 'a.mov', description: 'Our day' };
  await app.settle(() => {
    logs.bleLogs('connect', { deviceId: 'box', ssid: 'Home', durationInMS: 5 });
    // The flow of -1 gives an undefined `dest` that overrides 'mine', and JSON then drops it, so
    // the expected body is empty. The last argument asks for the user and a correlation id.
    logs.bleLogs('start', { dest: 'mine' }, -1, true);
    logs.bleLogs('merge', undefined, 4);
    logs.softApLogsPrepareAndSend('hello', { deviceId: 'box' });
    logs.navigationLogsUpload('ONBOARDING_LEAVE');
    logs.poorNetworkConnectionLogsUpload('box', { ssid: 'Home', rssi: -70 }, -72);
    logs.sendBackupProgressLogs({ currentDeviceId: 'box' });
    logs.sendFuhLogs('check', { otaStatus: { deviceId: 'box' } });
    logs.chromecastSumoMessage('CAST', { file });
    logs.videoPlayerSumoMessage('PLAY');
    logs.cognitoSumoMessage('IDENTITY', 'refreshed');
  });
  const [box, ssid, userId] = ['box', 'Home', owner.id].map(digestOf);
  const sent = (await posts()).flat();
  // 'ANDROID_RN: ' is 12 characters long, so the slice leaves the bare tag. The device id is gone
  // from the first body but digested in the access point's, whose kind lacks the step
  // `removeFieldsFromOnboardingLogs`.
  expect(sent.map(({ msgid, body, message, userId }) => [msgid?.slice(12), body ?? message, userId])).toEqual([
    ['ONBOARDING', { ssid, durationInMS: 5, dest: 'zephBleOnboarding' }, undefined],
    ['ONBOARDING', {}, userId],
    [DD.AB_DEDUPLICATION, { dest: 'dd' }, undefined],
    ['ONBOARDING', { deviceId: box, dest: 'localDeviceDiscovering' }, undefined],
    ['ONBOARDING', { type: 'ONBOARDING_LEAVE' }, undefined],
    ['POOR_CONNECTION_DETECTED', { averageRssi: -72, currentRssi: -70, deviceId: box, ssid }, userId],
    ['UNEXPECTED_PROGRESS_DETECTED', { currentDeviceId: box }, userId],
    ['FIRMWARE_UPDATE_HELPER', { otaStatus: { deviceId: box } }, undefined],
  ]);
  expect(sent.slice(0, 2).map(({ metrics, corid }) => [metrics, typeof corid])).toEqual([
    [{ durationInMS: 5 }, 'undefined'],
    [{ durationInMS: 0 }, 'string'],
  ]);
  // The third value tells the two spellings apart: casting records carry `timestamp`, those of
  // video and identity `timeStamp`.
  expect(logs.getCurrentBatch().map((record) => [record.message, record.userId, 'timeStamp' in record])).toEqual([
    [{ file: { name: digestOf('a.mov') } }, userId, false],
    [{}, userId, true],
    ['refreshed', userId, true],
  ]);
  expect(logs.softApLogsPrepare('get', {}, true)).toMatchObject({
    msgid: 'ANDROID_RN: SETTINGS_SEND_DEVICE_LOGS',
    body: { dest: 'sendDeviceLogs' },
  });
});

test('every caught error is reported at once, whatever the consent', async () => {
  const { app, posts } = await startLogging(false);
  const thrown = new Error('Broken');
  for (const caught of [thrown, 'A plain text', { message: 'No stack' }, undefined])
    await app.dispatch(error.onCatch(caught));
  // Four things are caught but three records go out: undefined leaves none, though it is still
  // among the four errors taken below. A stack is preferred to a message, and a plain text stands
  // as it is.
  expect((await posts()).flat().map((record) => record.error)).toEqual([thrown.stack, 'A plain text', 'No stack']);
  expect(app.takeErrors()).toHaveLength(4);
});

test('an error’s text tells neither a reply nor an address nor a Bluetooth id, in whatever record it stands', async () => {
  const { app, logs, posts } = await startLogging(false);
  const { requestError } = await import('@/net/http/errors');
  const refused = requestError({ files: ['holiday.jpg'] }, 409);
  const id = '5E1C8A3D-0B6F-4C2E-9A7D-1F2E3D4C5B6A';
  await app.dispatch(error.onCatch(refused));
  // Makes sure that the file's name really was in the text, so that its absence from the records
  // below means something.
  expect(refused.message).toContain('holiday.jpg');
  await app.settle(() => {
    logs.logSignIn('loginFailed', { error: refused.message });
    logs.bleLogs('adminAttachBlockedFw', { errMsg: JSON.parse(refused.message).msg });
    logs.bleLogs('bleErrorConnectToDevice', { peripheralId: id, error: `Could not find peripheral ${id}.` });
    logs.softApLogsPrepareAndSend('softApWSErrorReceived', { error: 'No route to ws://192.168.1.1:8080/' });
  });
  // What remains of the refusal once the reply has been cut out of its message: still valid JSON,
  // with the status kept.
  const cut = '{"msg":"Network error with code 409 and body :","status":409}';
  expect((await posts()).flat().map((record) => record.error ?? record.body)).toEqual([
    expect.stringContaining(`Error: ${cut}\n    at `),
    expect.objectContaining({ error: cut }),
    expect.objectContaining({ errMsg: 'Network error with code 409 and body :' }),
    expect.objectContaining({ peripheralId: digestOf(id), error: 'Could not find peripheral [id].' }),
    expect.objectContaining({ error: 'No route to [address]' }),
  ]);
  app.takeErrors();
});

test('a record that refers to itself harms nothing, not even its batch', async () => {
  const { app, logs, posts, queue } = await startLogging(true);
  const loop: Record<string, unknown> = {};
  loop.connectionInfo = loop;
  await app.settle(() => {
    logs.bleLogs('connect', loop);
    // Goes to the queue directly, without the plain copy that `bleLogs` makes, so the queue has to
    // cope with the loop by itself.
    logs.persistLogs(loop);
  });
  await queue(9);
  const [atOnce, batch] = await posts();
  // The broken record takes up one place, and the nine queued after it keep theirs: place 9 holds
  // the ninth of them, whose message is 8.
  expect([atOnce?.[0], batch?.[0], batch?.[9]]).toEqual([
    { error: 'Error making JSON' },
    { error: 'Error making JSON' },
    { message: 8 },
  ]);
});
