import { expect, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { SESSION } from '@/store/types/app/session';
import { owner, partner } from '../../../../simulator/family';

const MSGID = 'a-message';
const TIME = '2026-06-15T10:00:00.000Z';
const PICTURE = { uri: 'file:///me.png', type: 'image/png', name: 'me "new".png' };
const PIXELS = new Uint8Array([137, 80, 0, 255, 13, 10]);

async function start(setting?: Setting) {
  const app = await startApp(setting);
  vi.stubGlobal('fetch', (address: string, init?: RequestInit) =>
    address === PICTURE.uri ? Promise.resolve(new Response(PIXELS)) : app.box.fetch(address, init),
  );
  const api = {
    ...(await import('./account')),
    ...(await import('./firmware')),
    ...(await import('./identity')),
    ...(await import('./invitations')),
    ...(await import('./registry')),
    ...(await import('./serviceUrls')),
    ...(await import('../deviceState')),
  };
  const { world } = app.box;
  const { box } = world;
  const album = box.content.createGroup({ ownerId: owner.id, name: 'Summer' }).id;
  const folder = box.content.create({
    ownerId: owner.id,
    name: 'Letters',
    parentID: box.content.rootOf(owner.id).id,
  }).id;
  const addresses = { cloud: `${world.url}/cloud`, auth: `${world.url}/identity`, relay: box.network.proxyURL };
  return { app, api, world, box, id: box.id, album, folder, token: world.tokenFor(owner), ...addresses };
}

test('every call reaches its service in its own form, and changes what the next one reads', async () => {
  const { app, api, box, id, album, folder, token, cloud, auth, relay } = await start();
  const me = owner.id;
  const [device, account] = [`/cloud/device/v1/device/${id}`, `auth0/users/${me}`];
  const sdk = `/box/${id}/relay/sdk/v1`;
  const asking = { cloudServiceUrl: cloud, deviceId: id, userId: me, token, msgid: MSGID };
  const albumRequest = await app.controls.requestAccess({ person: partner.id, item: album });
  await app.controls.offerFirmware({ version: '9.7.0-1' });
  const invitations = () => api.getInvites(cloud, id, me, token, MSGID);
  const invited = `GET /cloud/device/v1/invitation/${id}/${me}/`;

  // biome-ignore format: a table
  const calls: [call: () => Promise<unknown>, request: string | RegExp, result?: unknown, body?: unknown][] = [
    [() => api.getServiceUrls(), 'GET /cloud/config/v1/config', { device: cloud, expirationTime: Date.now() + 86_400_000 }],
    [() => api.getUserDevices(cloud, me, token, MSGID), `GET /cloud/device/v1/user/${me}`, [{ deviceId: id, ENUM_DEVICE_TYPE: 18 }]],
    [() => api.getDeviceUsers(cloud, id, token, MSGID), `GET ${device}/user?limit=1000`, [{ userId: me, adminFlag: true }, { userId: partner.id }]],
    [() => api.performUpdateDeviceName(cloud, id, token, 'Attic', MSGID), `PUT ${device}`, { name: 'Attic' }, { name: 'Attic' }],

    [() => api.updateUserAccount(cloud, token, me, { user_metadata: { first_name: 'Mi' } }, 'v2', MSGID), `PUT /cloud/authservice/v2/${account}`, { data: { user_id: me } }],
    [() => api.updateUserMetadata(cloud, token, me, { client_pip_accepted: true }, 'v1', MSGID), `PUT /cloud/authservice/v1/${account}`, { user_id: me }, { user_metadata: { client_pip_accepted: true } }],
    [() => api.getUser(auth, token, MSGID), 'GET /identity/userinfo', { user_metadata: { first_name: 'Mi', last_name: 'Lindholm', client_pip_accepted: true } }],
    [() => api.updateUserPassword(auth, token, { user_id: me }, 'a long walk'), `POST /identity/api/v2/users/auth0|${me}`, { user_id: me }, { password: 'a long walk' }],
    [() => api.getAuth0UserDataViaUserId(cloud, token, `${me},${partner.id}`, MSGID), `GET /cloud/authservice/v2/auth0/user?userId=${me}%2C${partner.id}`, [{ email: owner.email }, { email: partner.email }]],
    [() => api.getAuth0UserDataViaEmailId(cloud, token, `a%2Bb%40c.se&email=${partner.email}`, MSGID), `GET /cloud/authservice/v2/auth0/user?email=a%2Bb%40c.se&email=${partner.email}`, { data: [{ email: 'a+b@c.se', isPreUser: true }, { isPreUser: false }] }],

    [() => api.sendInvite(cloud, id, ['aunt@example.com'], token, MSGID), `POST ${device}/invitation`, undefined, { emailList: ['aunt@example.com'] }],
    [invitations, invited, [{ email: 'aunt@example.com' }]],
    [async () => api.removeInvite(cloud, id, (await invitations())?.[0]?.invitationId ?? '', token, MSGID), /^DELETE .*\/invitation\/[\w-]+\/[\w-]+\/$/],
    [invitations, invited, []],
    [() => api.getAlbumAccessRequests({ ...asking, fileGroupID: album }), `GET /cloud/v1/invitations/owner/${me}/${id}/?fileGroupId=${album}`, { invitations: [{ requestorId: partner.id, requestAccessUrl: albumRequest }] }],
    [() => api.getFolderAccessRequests({ ...asking, fileId: folder }), `GET /cloud/v1/invitations/owner/${me}/${id}/?fileGroupId=${folder}`, { invitations: [] }],

    [() => api.setAgreementStatus(cloud, token, `pip-${id}`, true, MSGID), `PATCH /cloud/device/v1/agreement/pip-${id}`, { accepted: true }, { accepted: true }],
    [() => api.getAgreementStatus(cloud, token, id, MSGID), `GET ${device}/agreement`, { accepted: true, agreementId: `pip-${id}` }],

    [() => api.setDeviceToOtaBucket(cloud, id, token, MSGID), `POST ${device}/ota`],
    [() => api.checkAutoUpdateDevice(cloud, 'c-1', '9.6.0-104', id, 'arven2', token, MSGID), `POST /cloud/ota/v1/version/deviceId/${id}`, { status: 'SENT_TO_DEVICE' }, { currVersion: '9.6.0-104', deviceType: 'arven2', validate: false, userCheck: true }],
    [() => api.setDeviceOtaStatus(cloud, id, token, 'downloadFail', '9.7.0-1', MSGID), `PUT /cloud/ota/v1/status/deviceId/${id}`, undefined, { status: 'downloadFail', toVersion: '9.7.0-1' }],
    [() => api.getDeviceOtaDetails(cloud, id, token, MSGID), `GET /cloud/ota/v1/device/deviceId/${id}`, { data: { status: 'downloadFail', sentVersion: '9.7.0-1' } }],

    [() => api.pingDeviceUrls(relay, token, MSGID), `GET ${sdk}/device?fields=id`, { id }],
    [() => api.pingDeviceOverProxy(relay, token, MSGID), `GET ${sdk}/device?fields=id`, { id }],
    [() => api.performUpdateDeviceStatus(relay, token, TIME, 'reboot', MSGID), `PUT ${sdk}/device`, undefined, { boot: { time: TIME, type: 'reboot' } }],
    [() => api.getDeviceInfo(relay, token, MSGID), `GET ${sdk}/device?fields=boot`, { boot: { type: 'reboot', time: TIME } }],
    [() => api.fetchDeviceStorageCapacity(relay, token, MSGID), `GET ${sdk}/device`, { name: 'Attic', storage: { used: expect.any(Number) } }],
    [() => api.fetchDeviceStorageCapacity(relay, token, MSGID, true), `GET ${sdk}/device?fields=wifi,id`, { id, wifi: { rssi: -48 } }],
    [() => api.removeUserFromDevice(cloud, token, id, partner.id, MSGID), `DELETE ${device}/user/${partner.id}`],
    [() => api.getDeviceUsersStorageCapacity(relay, token, MSGID), `GET ${sdk}/entities?fields=extID%2Ctype%2Cstorage.used&limit=1000`, { entities: [{ extID: me, storage: { used: expect.toSatisfy((used) => used > 0) } }] }],
    [() => api.shutDownZephFromTroubleshooting(relay, token, TIME, 'shutdown', MSGID), `PUT ${sdk}/device`, undefined, { boot: { time: TIME, type: 'shutdown' } }],
    [async () => ({ wasOn: await app.advance(10_000).then(() => box.isPlugged), _: await app.controls.plug(), __: await api.performFactoryResetDevice(relay, token, MSGID) }), `DELETE ${sdk}/device`, { wasOn: false }],
    [() => api.getUserDevices(cloud, me, token, MSGID), `GET /cloud/device/v1/user/${me}`, []],
  ];

  for (const [call, request, result, body] of calls) {
    const answer = await call();
    const sent = app.box
      .requests()
      .filter(({ address }) => !address.startsWith('/collector'))
      .at(-1);
    const line = `${sent?.method} ${sent?.address}`;
    expect(line).toEqual(typeof request === 'string' ? request : expect.stringMatching(request));
    if (!/config|api\/v2/.test(line)) expect(sent?.headers.msgid, line).toBe(MSGID);
    if (result) expect(answer, line).toMatchObject(result);
    if (body) expect(JSON.parse(String(sent?.body)), line).toEqual(body);
  }
});

test('a change of the drive mode empties the box, and takes it from its owner', async () => {
  const { app, api, token, cloud, relay } = await start();
  await api.performUpdateDeviceDiskMode(relay, token, 'mirror', MSGID);
  const sent = app.box.requests('/sdk/v1/device').findLast(({ method }) => method === 'PUT');
  expect(JSON.parse(String(sent?.body))).toEqual({ disk: { mode: 'mirror' } });
  expect(await api.getUserDevices(cloud, owner.id, token, MSGID)).toEqual([]);
});

test('a picture arrives byte for byte under the boundary that its header names, and can be taken away', async () => {
  const { app, api, token, cloud } = await start();
  const { data } = await api.updateUserAvatar(cloud, token, owner.id, PICTURE, 'v9', MSGID);
  expect(app.box.requests('/authservice/v1/')[0]?.headers['content-type']).toBe(
    'multipart/form-data; boundary=----8888--',
  );
  const stored = () => app.box.fetch(data?.picture_link ?? '');
  expect(new Uint8Array(await (await stored()).arrayBuffer())).toEqual(PIXELS);

  await api.deleteUserAvatar(cloud, token, owner.id, 'v9', MSGID);
  expect((await stored()).status).toBe(404);
});

test('the cloud lets nobody act for the owner, and no id leaves its place in an address', async () => {
  const { app, api, world, id, album, token, cloud, auth, relay } = await start();
  const other = world.tokenFor(partner);
  const refused = [
    () => api.performUpdateDeviceName(cloud, id, other, 'Mine', MSGID),
    () => api.removeUserFromDevice(cloud, other, id, owner.id, MSGID),
    () => api.sendInvite(cloud, id, ['a@b.se'], other, MSGID),
    () => api.setAgreementStatus(cloud, other, `pip-${id}`, true, MSGID),
    () => api.updateUserMetadata(cloud, other, owner.id, {}, 'v1', MSGID),
    () => api.updateUserPassword(auth, other, { user_id: owner.id }, 'a long walk'),
    () => api.performFactoryResetDevice(relay, other, MSGID),
    () =>
      api.getAlbumAccessRequests({
        cloudServiceUrl: cloud,
        deviceId: id,
        userId: partner.id,
        fileGroupID: album,
        token: other,
        msgid: MSGID,
      }),
  ];
  for (const call of refused) await expect(call(), String(call)).rejects.toThrow('"status":403');

  await expect(api.removeInvite(cloud, id, 'a/b', token, MSGID)).rejects.toThrow('"status":404');
  expect(app.box.requests(`/invitation/${id}/a%2Fb/`)).toHaveLength(1);
  await expect(api.removeUserFromDevice(cloud, token, id, '..', MSGID)).rejects.toThrow('Invalid Url');
});

test('what is shared through the cloud shows among the other person’s shared files until it is taken back', async () => {
  const { app, world, box, id, album, folder, token, cloud } = await start();
  const { createShareOnDevice, patchAccessToAlbum, removeSharePermissions } = await import('../content/permissions');
  const { getSharedWithMeFiles } = await import('../content/shared');
  const aunt = await app.controls.addPerson({ email: 'aunt@example.com' });
  const hers = async () => (await getSharedWithMeFiles(cloud, world.tokenFor(aunt), undefined, MSGID)).sharedFiles;

  const share = (as: string, who: string) => createShareOnDevice(cloud, as, who, id, [folder], { type: 'note' }, MSGID);
  expect((await share(token, owner.id)).data).toEqual({ authId: expect.any(String), url: expect.any(String) });
  await expect(share(world.tokenFor(partner), partner.id)).rejects.toThrow('"status":403');

  for (const item of [album, folder]) {
    const requestAccessUrl = await app.controls.requestAccess({ person: aunt.id, item });
    await patchAccessToAlbum({ requestAccessUrl, type: 'approved', token, msgid: MSGID });
  }
  const deviceNetwork = { cloudConnected: 1, network: { proxyURL: box.network.proxyURL } };
  expect(await hers()).toMatchObject([{ deviceID: id, fileID: folder, deviceNetwork }, { fileGroupID: album }]);

  const permission = box.content.rights.on(folder)[0]?.id ?? '';
  await removeSharePermissions({
    cloudServiceUrl: cloud,
    deviceId: id,
    token,
    id: permission,
    fileId: folder,
    userId: aunt.id,
    msgid: MSGID,
  });
  expect(await hers()).toMatchObject([{ fileGroupID: album }]);
});

const listed = (deviceId: string, differences: object = {}) => ({
  deviceId,
  type: 'arven2',
  attachedStatus: 'APPROVED',
  cloudConnected: true,
  ownerAccess: true,
  network: {},
  ...differences,
});

async function listOf(body: unknown, setting?: Setting) {
  const { app, api, cloud, token } = await start(setting);
  app.box.answer('/device/v1/user/', body);
  const devices = await api.getUserDevices(cloud, owner.id, token, MSGID);
  await app.settle();
  const pinged = app.told.filter(
    ({ type }) => type === SESSION.DEVICE_PINGED_OFFLINE || type === SESSION.DEVICE_PINGED_ONLINE,
  );
  return { devices, ids: devices.map(({ deviceId }) => deviceId), pinged };
}

test('boxes are listed by reach, ownership and approval, and one that seems offline is asked itself', async () => {
  const network = { proxyURL: 'http://simulator.test/box/crh-box-0001/relay', internalDNSName: 'box.example.com' };
  const { devices, ids, pinged } = await listOf({
    data: [
      listed('offline', { cloudConnected: false, network }),
      null,
      listed('pending', { ownerAccess: false, attachedStatus: 'PENDING_APPROVAL' }),
      listed('shared', { ownerAccess: false }),
      listed('of another edition', { type: 'zeph' }),
      listed('own'),
    ],
  });
  expect(ids).toEqual(['own', 'shared', 'pending', 'offline']);
  expect(devices[3]?.network.internalDNSName).toBe('https://box.example.com');
  expect(pinged).toMatchObject([{ type: SESSION.DEVICE_PINGED_OFFLINE, payload: [{ deviceId: 'offline' }] }]);
});

test.each([
  [false, 1],
  [true, 0],
])('with a sign-out meanwhile (%s), a box that answers late is reported %i times', async (signsOut, reports) => {
  const { app, api, token, cloud, relay, id } = await start();
  app.box.answer('/device/v1/user/', { data: [listed(id, { cloudConnected: false, network: { proxyURL: relay } })] });
  await app.controls.addFault({ match: '/relay/sdk/v1/device', delayMs: 1000 });
  await api.getUserDevices(cloud, owner.id, token, MSGID);
  if (signsOut) await app.dispatch(app.actions.session.onLogout());
  await app.advance(1000);
  expect(app.told.filter(({ type }) => type === SESSION.DEVICE_PINGED_ONLINE)).toHaveLength(reports);
});

test('the only box is not pinged while it waits for approval', async () => {
  const data = [listed('pending', { cloudConnected: false, attachedStatus: 'PENDING_APPROVAL' })];
  expect(await listOf({ data })).toMatchObject({ ids: ['pending'], pinged: [] });
});

test('PVO lists models of its own', async () => {
  const data = ['Quindal', 'Cirrova TZ3', 'Tavrelle', 'arven2'].map((type) => listed(type, { type }));
  expect((await listOf({ data }, { edition: 'pvo' })).ids).toEqual(['Quindal', 'Tavrelle']);
});

test.each([['<html>'], [[]], [{ data: 'none' }], [{ data: {} }], [{ data: [{ name: 'no id' }] }]])(
  'the reply %j fails, and does not pass for a list without boxes',
  (body) => expect(listOf(body)).rejects.toThrow(),
);

test('a ping over the relay yields its error, and fails only by its time limit', async () => {
  const { app, api, token, relay } = await start();
  await app.controls.addFault({ match: '/relay/sdk/v1/device', status: 404, times: 1 });
  expect(await api.pingDeviceOverProxy(relay, token, MSGID)).toBeInstanceOf(Error);

  await app.controls.addFault({ match: '/relay/sdk/v1/device', isSilent: true });
  const outcome = api.pingDeviceOverProxy(relay, token, MSGID).catch((reason) => reason);
  await app.advance(5000);
  expect(await outcome).toBe('5000ms ping timed out');
});

test.each([
  [
    [
      { type: 'pip', agreementId: 'a', accepted: true },
      { type: 'pip', agreementId: 'b', accepted: false },
      { type: 'eula', agreementId: 'c' },
    ],
    { agreementId: 'b', accepted: false },
  ],
  [[{ type: 'pip', accepted: true }], false],
  [undefined, false],
])('of the agreements %j, %j counts', async (data, expected) => {
  const { app, api, token, cloud, id } = await start();
  app.box.answer('/agreement', { data });
  expect(await api.getAgreementStatus(cloud, token, id, MSGID)).toEqual(expected);
});
