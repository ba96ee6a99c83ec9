import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { applicant, neighbour, owner, type Person, partner, stranger } from '../family';
import { startForTest, type TestSimulator } from '../testKit';

let simulator: TestSimulator;
beforeAll(async () => {
  simulator = await startForTest({ neighbours: true });
});
beforeEach(() => simulator.controls.reset());
afterAll(() => simulator.close());

async function ask(person: Person, address: string, method = 'GET', body?: object) {
  const headers = { authorization: `Bearer ${await simulator.controls.tokenFor({ person: person.id })}` };
  const reply = await fetch(address, { method, headers, body: body && JSON.stringify(body) });
  return { status: reply.status, body: JSON.parse((await reply.text()) || '{}') };
}

interface Entry {
  readonly deviceID: string;
  readonly fileID?: string;
  readonly fileGroupID?: string;
  readonly deviceNetwork: { readonly cloudConnected: number; readonly network: { readonly proxyURL: string } };
}

const listOf = async (person: Person, query = ''): Promise<Entry[]> =>
  (await ask(person, `${simulator.url}/cloud/v1/deviceparents?${query}`)).body.sharedFiles;
const pathOf = ({ fileID, fileGroupID }: Entry) =>
  fileID ? `/sdk/v2/files/${fileID}` : `/sdk/v1/fileGroups/${fileGroupID}`;

test('a share is served by its own box, over the relay, to those who hold it', async () => {
  const entries = await listOf(neighbour);
  expect(new Set(entries.map(({ deviceID }) => deviceID)).size).toBe(2);
  for (const entry of entries)
    expect((await ask(neighbour, entry.deviceNetwork.network.proxyURL + pathOf(entry))).status).toBe(200);

  const music = `/sdk/v2/files/${await simulator.controls.findItem({ item: 'Music' })}`;
  const [theirs] = (await listOf(owner)) as [Entry];
  const answers = await Promise.all([
    ask(stranger, simulator.box + music),
    ask(applicant, simulator.box + music),
    ask(neighbour, simulator.box.replace(/relay$/, 'forwarded') + music),
    ask(neighbour, simulator.box + music, 'DELETE'),
    ask(owner, simulator.box + pathOf(theirs)),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([403, 403, 403, 403, 404]);
});

test('a person’s list holds what is both granted and registered', async () => {
  const { box, url, controls } = simulator;
  const fileID = await controls.findItem({ item: 'Documents' });
  const entity = { id: stranger.id, type: 'user' };
  const grant = () => ask(owner, `${box}/sdk/v1/filePerms`, 'POST', { fileID, entity, value: 'FileAll' });
  const share = { ownerId: owner.id, deviceId: 'crh-box-0001', fileIds: [fileID], userIds: [stranger.id, partner.id] };
  await grant();
  expect(await listOf(stranger)).toEqual([]);
  for (const _ of [1, 2]) await ask(owner, `${url}/cloud/v1/shares/`, 'POST', share);
  expect([await listOf(stranger, 'product=CRH'), await listOf(stranger, 'product=ULO')]).toMatchObject([
    [{ fileID }],
    [],
  ]);

  const search = `${box}/sdk/v1/filePermsSearch/granting?fileID=${fileID}&fields=id`;
  const { filePerms } = (await ask(stranger, search)).body;
  expect(filePerms).toEqual([{ id: expect.any(String) }, { id: expect.any(String) }]);
  expect((await ask(stranger, `${box}/sdk/v1/filePerms/${filePerms[0].id}`, 'DELETE')).status).toBe(403);

  const removal = `${url}/cloud/v1/invitations/perms/${stranger.id}/${share.deviceId}`;
  await ask(owner, `${removal}?fileId=${fileID}&filePermsId=${filePerms[1].id}`, 'DELETE');
  await grant();
  expect([await listOf(stranger), (await controls.readShares({})).at(-1)?.userIds]).toEqual([[], [partner.id]]);
});

test('many shares come page by page, and tell which box is unplugged', async () => {
  const [off] = await simulator.controls.seedShares({ receiver: stranger.id, shares: 60, boxes: 3 });
  await simulator.controls.unplug({ box: off });
  const pages = [await listOf(stranger), await listOf(stranger, 'pageToken=50')];
  expect(pages.map(({ length }) => length)).toEqual([50, 10]);
  expect(new Set(pages.flat().map(pathOf)).size).toBe(60);
  const dimmed = pages.flat().filter(({ deviceNetwork }) => deviceNetwork.cloudConnected === 0);
  expect(dimmed.map(({ deviceID }) => deviceID)).toEqual(Array(20).fill(off));
});

test('a link shows an album or a folder to anybody, and nothing beside it', async () => {
  const { box, url, controls } = simulator;
  const read = async (address: string) => {
    const reply = await fetch(address);
    return { status: reply.status, type: reply.headers.get('content-type') ?? '', text: await reply.text() };
  };
  const cases = [
    ['fileGroup', await controls.addAlbum({ name: 'Kayaking', photos: 3 }), 'Kayaking', ['image/jpeg', 'image/jpeg']],
    [
      'file',
      await controls.findItem({ item: 'Documents' }),
      'Documents',
      ['text/html; charset=utf-8', 'text/plain; charset=utf-8'],
    ],
  ] as const;
  const outside = encodeURIComponent(await controls.findItem({ item: 'Music' }));
  for (const [kind, id, name, types] of cases) {
    const share = { ownerId: owner.id, deviceId: 'crh-box-0001', [`${kind}Ids`]: [id] };
    const { data } = (await ask(owner, `${url}/cloud/v1/shares/`, 'POST', share)).body;
    const right = kind === 'file' ? 'ReadFile' : 'ReadFileGroup';
    const permission = { [`${kind}ID`]: id, entity: { type: 'cloudShare', id: data.authId }, value: right };
    await ask(owner, `${box}/sdk/v1/${kind}Perms`, 'POST', permission);

    const { text } = await read(data.url);
    expect(text).toContain(`<h1>${name}</h1>`);
    const inside = [...text.matchAll(/href="([^"]+)"/g)].map(([, address]) => url + address);
    const opened = await Promise.all([inside.at(0), inside.at(-1)].map((address = '') => read(address)));
    expect(opened.map(({ status }) => status)).toEqual([200, 200]);
    expect(opened.map(({ type }) => type.toLowerCase())).toEqual(types);
    expect((await read(`${data.url}/${outside}`)).status).toBe(404);
  }
});
