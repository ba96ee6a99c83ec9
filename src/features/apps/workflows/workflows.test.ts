import { describe, expect, test } from 'vitest';
import { startApps } from '@/app/testing/starts/startApps';
import type { RequestMeta } from '@/store/actions/app/requests';
import { REQUEST } from '@/store/types/app/requests';
import { APPS_V2 } from '@/store/types/box/deviceApps';
import { owner } from '../../../../simulator/family';

type Generation = 'first' | 'linux';

async function start(generation: Generation) {
  const { app, opened } = await startApps({ generation });
  const { appsActions, appsActionsV2 } = app.actions;
  const act = generation === 'first' ? appsActions.onActionApp : appsActionsV2.onActionAppV2;
  const find = (id: string) => app.state.apps.listedApps.find((one) => ('appId' in one ? one.appId : one.id) === id);
  return {
    app,
    opened,
    find,
    press: (id: string, flag: 'INSTALL' | 'DELETE' | 'OPEN_CONFIG_URL') => app.dispatch(act(id, flag)),
    /** What the app's page would offer. */
    async offerOf(id: string) {
      const { progress, canBeEnabled } = (await import('../records')).factsOf(find(id) ?? { id });
      return progress ?? (canBeEnabled ? 'Enable' : 'Disable');
    },
    calls: (method: string, id: string) =>
      app.box.requests(`/sdk/v1/apps/${id}`).filter((one) => one.method === method),
    check: (id: string) =>
      app.dispatch(
        generation === 'first'
          ? appsActions.onCheckAppConfigureURL(true, id)
          : appsActionsV2.onCheckAppConfigureURLV2(true, id, 8100, '/settings', false),
      ),
  };
}

describe.each<Generation>(['first', 'linux'])('on a box of the generation "%s"', (generation) => {
  test('an install waits its turn and is followed to its end, also after the page is left', async () => {
    const { app, press, offerOf, calls } = await start(generation);
    await press('hearthboard', 'INSTALL');
    await press('lumiframe', 'INSTALL');
    await press('tunewell', 'DELETE');
    await app.settle(() => app.nav.pop());
    await app.advance(5000);
    expect(calls('PUT', 'lumiframe').map(({ at }, _, [first]) => at - (first?.at ?? 0))).toEqual([0, 1500, 3000, 4500]);
    const metas = app.told.filter(({ type }) => type === REQUEST.STARTED).map(({ meta }) => meta as RequestMeta);
    const activities = metas.filter(({ path }) => path === 'lumiframe').map(({ activity }) => activity);
    const begun = generation === 'first' ? 'INSTALL' : APPS_V2.APP_INSTALL_IN_PROGRESS;
    expect(activities.slice(0, 4)).toEqual([begun, 'INSTALL', 'INSTALL', 'INSTALL']);
    expect([await offerOf('lumiframe'), await offerOf('tunewell')]).toEqual(['Enabling…', 'Disabling…']);

    await app.advance(13_000);
    expect(await offerOf('tunewell')).toBe('Enable');
    expect([await offerOf('hearthboard'), await offerOf('lumiframe')]).toEqual(['Disable', 'Disable']);
    await press('lumiframe', 'DELETE');
    await app.advance(6500);
    expect(await offerOf('lumiframe')).toBe('Enable');
  });

  test('a refused change offers the same again, and a listing without its list keeps the last one', async () => {
    const { app, press, offerOf, calls } = await start(generation);
    await app.controls.addFault({ match: '/sdk/v1/apps/', status: 403 });
    await press('lumiframe', 'INSTALL');
    await press('tunewell', 'DELETE');
    expect([await offerOf('lumiframe'), await offerOf('tunewell')]).toEqual(['Enable', 'Disable']);
    expect(calls('GET', '')).toEqual([]);

    app.box.answer(generation === 'first' ? '/applications/' : '/sdk/v1/apps?', {});
    await app.dispatch(app.actions.appsActions.onGetAppCatalog());
    await app.advance(6000);
    expect(app.state.requests.errored.apps).toBeDefined();
    expect(app.state.apps.listedApps).toHaveLength(6);
  });

  test('an app that waits its turn says so, also when the box refuses another', async () => {
    const { app, press, offerOf } = await start(generation);
    await app.controls.setAppPace({ app: 20_000 });
    await app.controls.addFault({ match: '/sdk/v1/apps/tunewell', status: 403 });
    await press('hearthboard', 'INSTALL');
    await press('lumiframe', 'INSTALL');
    await press('tunewell', 'DELETE');
    await app.advance(8000);
    expect([await offerOf('lumiframe'), await offerOf('tunewell')]).toEqual(['Enabling…', 'Disable']);
  });

  test.each([
    ['a change whose replies are lost', 100, undefined],
    ['a long change whose reply is lost', 10_000, 1],
  ])('%s is told as it stands on the box', async (_, pace, times) => {
    const { app, press, offerOf } = await start(generation);
    await app.controls.setAppPace({ app: pace });
    await app.controls.addFault({ match: '/sdk/v1/apps/lumiframe', method: 'PUT', isCut: true, times });
    await app.controls.addFault({ match: '/sdk/v1/apps/tunewell', method: 'DELETE', isCut: true, times });
    for (const [id, flag, offer] of [
      ['lumiframe', 'INSTALL', 'Disable'],
      ['tunewell', 'DELETE', 'Enable'],
    ] as const) {
      await press(id, flag);
      await app.advance(12_000 + 2 * pace);
      expect(await offerOf(id)).toBe(offer);
    }
  });

  test.each([{ status: 404 }, { status: 200, body: {} }])(
    'when the box cannot be asked (%j) a new listing tells',
    async (fault) => {
      const { app, press, offerOf } = await start(generation);
      await app.controls.addFault({ match: '/apps/lumiframe', method: 'GET', times: 1, ...fault });
      await app.controls.setAppPace({ app: generation === 'first' ? 100 : 8000 });
      await press('lumiframe', 'INSTALL');
      expect(await offerOf('lumiframe')).toBe('Enable');
      await app.advance(12_000);
      expect(await offerOf('lumiframe')).toBe('Disable');
    },
  );

  test.each([
    ['for a moment', 1000],
    ['for longer than the install takes', 30_000],
  ])('an install is seen to its end although the box says nothing %s', async (_, silence) => {
    const { app, press, offerOf } = await start(generation);
    await app.controls.setAppPace({ app: 20_000 });
    await press('lumiframe', 'INSTALL');
    await app.controls.addFault({ match: '/sdk/v1/apps', method: 'GET', status: 503 });
    await app.advance(silence);
    await app.controls.clearFaults();
    await app.advance(40_000);
    expect(await offerOf('lumiframe')).toBe('Disable');
  });

  test('a sign-out ends retries and polls', async () => {
    const { app, press } = await start(generation);
    await app.controls.setAppPace({ app: 100_000 });
    await press('hearthboard', 'INSTALL');
    await press('lumiframe', 'INSTALL');
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(3000);
    const asked = app.box.requests('/sdk/v1/apps').length;
    await app.signIn();
    await app.advance(13_000);
    expect(app.box.requests('/sdk/v1/apps')).toHaveLength(asked);
  });

  test('so does a switch of box', async () => {
    const { app, press } = await start(generation);
    const { id: deviceId } = await app.controls.addBox({ name: 'Cabin' });
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    await app.controls.setAppPace({ app: 100_000 });
    await press('hearthboard', 'INSTALL');
    await press('lumiframe', 'INSTALL');
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await app.advance(1000);
    const asked = app.box.requests('/sdk/v1/apps').length;
    await app.advance(13_000);
    expect([app.state.session.currentDeviceID, app.state.apps.listedApps]).toEqual([deviceId, []]);
    expect(app.box.requests('/sdk/v1/apps')).toHaveLength(asked);
  });

  test("the link to an app's page carries the token, and the page opens with it", async () => {
    const { app, press, opened } = await start(generation);
    await press('tunewell', 'OPEN_CONFIG_URL');
    expect(opened).toEqual([expect.stringContaining('/relay/sdk/v1/apps/tunewell/proxy/')]);
    expect(await (await app.box.fetch(opened[0] ?? '')).text()).toContain(owner.email);
  });
});

test('the page of an app answers with 2xx and 3xx only', async () => {
  const { app, check } = await start('first');
  for (const [pageStatus, requestErrored] of [
    [200, false],
    [302, false],
    [404, true],
    [420, true],
    [530, true],
  ] as const) {
    await app.controls.setAppFate({ app: 'tunewell', pageStatus });
    await app.dispatch(app.actions.appsActions.onAppConfigureClearState());
    await check('tunewell');
    expect(app.state.apps.selectedAppConfigureSpinner, `${pageStatus}`).toMatchObject({
      showSpinner: false,
      requestErrored,
    });
  }
});

test('an app that keeps starting is tried for a minute, which each check has for itself', async () => {
  const { app, check } = await start('linux');
  await app.controls.setAppFate({ app: 'tunewell', pageStatus: 502 });
  await check('tunewell');
  await app.advance(22_000);
  await app.dispatch(app.actions.appsActions.onAppConfigureClearState());
  await app.advance(10_000);
  expect(app.box.requests('/proxy')).toHaveLength(5);

  await check('tunewell');
  await app.advance(59_000);
  expect(app.state.apps.selectedAppConfigureSpinner).toMatchObject({ showSpinner: true, requestErrored: false });
  await app.advance(1500);
  expect(app.state.apps.selectedAppConfigureSpinner).toEqual({
    showSpinner: false,
    requestErrored: true,
    buttonDisabled: true,
  });
});

test('the token goes to no other host than the box', async () => {
  await start('linux');
  const { apiGetAppConfigUrlV2 } = await import('@/net/endpoints/apps');
  const linkOf = (port?: number, configURL?: string) =>
    apiGetAppConfigUrlV2({ id: 'a', port, configURL, localAccessOnly: true }, 'T');
  expect(linkOf(81, '/admin')).toBe('http://127.0.0.1:81/admin?access_token=T');
  expect(linkOf(81)).toBe('http://127.0.0.1:81?access_token=T');
  expect([linkOf(81, '@other.host/'), linkOf(81, '1:x@other.host'), linkOf(undefined, '/')]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('the link to the app for computers is mailed to the person, who is told if it is not', async () => {
  const { app } = await start('linux');
  await app.controls.addFault({ match: '/client/notification', status: 500, times: 1 });
  for (const told of [/^Error sending email/, /^Email sent/]) {
    await app.dispatch(app.actions.getDesktopApp.onSend());
    expect(app.toasts().at(-1)).toMatch(told);
  }
  expect(await app.controls.readClientMails()).toEqual([
    { emailIds: [owner.email], eventType: 'DESKTOP_APP_DOWNLOAD', deviceType: 'arven2', locale: 'en' },
  ]);
});
