// @vitest-environment node
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { newcomer, owner, partner } from '../family';
import { signIn, startForTest, type TestSimulator } from '../testKit';

const FILES = '/sdk/v2/files';
const GROUPS = '/sdk/v1/fileGroups';
const READ = 'ReadFile_ReadFilePerms';

let simulator: TestSimulator;
const tokens = { owner: '', partner: '', stranger: '' };
type Who = keyof typeof tokens;
type Request = readonly [method: string, path: string, body?: object];

function startAs(edition: 'crh' | 'pvo') {
  beforeAll(async () => {
    simulator = await startForTest({ edition, photos: 150 });
    for (const [who, { email }] of Object.entries({ owner, partner, stranger: newcomer }))
      tokens[who as Who] = (await signIn(simulator.url, email)).access_token;
  });
  beforeEach(() => simulator.controls.reset());
  afterAll(() => simulator.close());
}

async function call(who: Who, ...[method, path, body]: Request) {
  const headers = { authorization: `Bearer ${tokens[who]}` };
  const reply = await fetch(simulator.box + path, { method, headers, body: JSON.stringify(body) });
  const text = await reply.text();
  const isJson = reply.headers.get('content-type')?.includes('json');
  const id = reply.headers.get('location')?.split('/').at(-1) as string;
  return { status: reply.status, id, body: isJson ? JSON.parse(text) : text };
}

const read = async (who: Who, path: string) => (await call(who, 'GET', path)).body;

async function batch(parts: readonly (readonly [Who, ...Request])[]): Promise<string> {
  const lines = parts.map(
    ([who, method, path, body], index) =>
      `--b\nContent-Id: ${index}\n\n${method} ${path} HTTP/1.1\nAuthorization: Bearer ${tokens[who]}\n\n${JSON.stringify(body) ?? ''}\n`,
  );
  const headers = { ...simulator.headers, 'content-type': 'multipart/mixed; boundary=b' };
  return (
    await fetch(`${simulator.box}/sdk/v1/batch`, { method: 'POST', headers, body: `${lines.join('\n')}\n--b--` })
  ).text();
}

const statuses = (reply: string) => [...reply.matchAll(/^HTTP\/1\.1 (\d+)/gm)].map(([, status]) => Number(status));
const idOf = (item: string) => simulator.controls.findItem({ item });
const namesIn = async (folder: string): Promise<string[]> =>
  (await simulator.ask('/sdk/v2/filesSearch/parents', { ids: folder })).files.map(({ name }: { name: string }) => name);

/** Gives, each time it is called, what has changed since the last time. */
async function feedOf(who: Who) {
  let { pageToken } = await read(who, '/sdk/v1/changes');
  return async () => {
    const page = await read(who, `/sdk/v1/changes?limit=20&pageToken=${pageToken}`);
    pageToken = page.pageToken;
    return page.changes;
  };
}

describe('a family’s box', () => {
  startAs('crh');

  test.each([
    // Reading, renaming, sharing and adding beside a file; renaming its folder; deleting it.
    [undefined, [403, 403, 403, 403, 403, 403]],
    [READ, [200, 403, 403, 403, 403, 403]],
    [`${READ}_WriteFileChildren`, [200, 204, 403, 201, 403, 204]],
    [`${READ}_WriteFileChildren_WriteFilePermsChildren`, [200, 204, 201, 201, 403, 204]],
    ['FileAll', [200, 204, 201, 201, 204, 204]],
  ])('the right %s on a folder decides alike for single calls and for parts of a batch', async (right, expected) => {
    const prepare = async (receiver: string): Promise<Request[]> => {
      await simulator.controls.reset();
      if (right) await simulator.controls.shareItem({ item: 'Documents', receiver, right });
      const [folder, file] = [await idOf('Documents'), await idOf('Documents/House/Insurance/Policy.pdf')];
      return [
        ['GET', `${FILES}/${file}`],
        ['POST', `${FILES}/${file}/patch`, { name: 'Mine.pdf' }],
        ['POST', '/sdk/v1/filePerms', { fileID: file, entity: { id: 'link', type: 'cloudShare' }, value: 'ReadFile' }],
        ['POST', FILES, { name: 'New', parentID: folder }],
        ['POST', `${FILES}/${folder}/patch`, { name: 'Ours' }],
        ['DELETE', `${FILES}/${file}`],
      ];
    };
    const alone: number[] = [];
    for (const request of await prepare(partner.email)) alone.push((await call('partner', ...request)).status);
    expect(alone).toEqual(expected);
    const parts = (await prepare(newcomer.email)).map((request) => ['stranger', ...request] as const);
    expect(statuses(await batch(parts))).toEqual(expected);
  });

  test('each member has a root, and finds of the other’s things only what is shared', async () => {
    const roots = [await read('owner', `${FILES}/root`), await read('partner', `${FILES}/root`)];
    expect(roots[0].id).not.toBe(roots[1].id);
    expect((await call('stranger', 'GET', `${FILES}/root`)).status).toBe(403);
    const found = async (text: string) => (await read('partner', `/sdk/v2/filesSearch/text?q=${text}`)).matches.length;
    expect([await found('cinnamon'), await found('policy')]).toEqual([1, 0]);

    const timeline = async (who: Who) => (await read(who, '/sdk/v2/filesSearch/mediaTime?limit=999')).files.length;
    await simulator.controls.addItem({ kind: 'photo' });
    expect([await timeline('owner'), await timeline('partner')]).toEqual([151, 150]);
  });

  test('what is created, renamed, moved, shared and deleted is so at once, and told to those who see it', async () => {
    const [mine, theirs] = [await feedOf('owner'), await feedOf('partner')];
    const create = async () => {
      const headers = { ...simulator.headers, 'content-type': 'multipart/related;boundary=sep' };
      const body = '--sep\n\n{"name":"Trip","parentID":"root","mimeType":"application/x.hv.dir"}\n--sep--\n';
      const reply = await fetch(`${simulator.box}${FILES}?resolveNameConflict=true`, { method: 'POST', headers, body });
      return reply.headers.get('location')?.replace(`${FILES}/`, '') as string;
    };
    const [first, second] = [await create(), await create()];
    expect(await mine()).toMatchObject([{ file: { name: 'Trip', childCount: 0 } }, { file: { name: 'Trip (1)' } }]);
    expect(await theirs()).toEqual([]);

    const patch = async (id: string, body: object) =>
      (await call('owner', 'POST', `${FILES}/${id}/patch`, body)).status;
    expect(await patch(second, { name: 'Trip' })).toBe(409);
    expect(await patch(second, { name: 'Day one', parentID: first })).toBe(204);
    expect(await patch(first, { parentID: second })).toBe(400);
    expect(await namesIn(first)).toEqual(['Day one']);
    expect(await namesIn('root')).not.toContain('Trip (1)');

    const entity = { id: partner.id, type: 'user' };
    const { id } = await call('owner', 'POST', '/sdk/v1/filePerms', { fileID: first, entity, value: READ });
    expect(await theirs()).toMatchObject([
      { filePermID: id, filePerm: { value: READ, file: { sharedWithMe: true } } },
      { file: { id: first, privatelyShared: true } },
    ]);
    await call('owner', 'DELETE', `${FILES}/${first}`);
    expect(await theirs()).toEqual([{ fileID: first }, { fileID: second }, { filePermID: id }]);
    expect((await call('owner', 'GET', `${FILES}/${second}`)).status).toBe(404);
  });

  test('a photo that another client trashes leaves the timeline and its album', async () => {
    const [album] = (await simulator.ask(GROUPS)).fileGroups;
    const [{ id }] = album.files;
    const changes = await feedOf('owner');
    await simulator.controls.deleteItem({ item: id, toTrash: true });
    expect((await changes()).slice(0, 2)).toMatchObject([
      { file: { id, trashed: true } },
      { fileGroup: { count: album.count - 1 } },
    ]);
    const { files } = await simulator.ask('/sdk/v2/filesSearch/mediaTime', { limit: 999, fields: 'id' });
    expect([files.length, files.some((file: { id: string }) => file.id === id)]).toEqual([149, false]);
  });

  test('twenty thousand files come once each, though one that was read goes meanwhile', async () => {
    const ids = await simulator.controls.fillFolder({ name: 'Many', files: 20_000 });
    const names: string[] = [];
    let pageToken = '';
    do {
      const page = await simulator.ask('/sdk/v2/filesSearch/parents', {
        ids,
        limit: 2000,
        fields: 'name,pageToken',
        pageToken,
      });
      if (!pageToken) await simulator.controls.deleteItem({ item: 'Many/File 7.txt' });
      names.push(...page.files.map(({ name }: { name: string }) => name));
      pageToken = page.pageToken;
    } while (pageToken);
    expect(names).toEqual(Array.from({ length: 20_000 }, (_, index) => `File ${index + 1}.txt`));
  });

  test('last month can be crowded', async () => {
    await simulator.controls.seedPhotos({ photos: 6000, lastMonth: 5000 });
    const { mediaTimeGroups } = await simulator.ask('/sdk/v1/mediaTimeGroups');
    expect(mediaTimeGroups.slice(0, 2)).toContainEqual(expect.objectContaining({ count: 5000 }));
  });

  test('a batch answers each part in its form, and one that fails leaves the others alone', async () => {
    const [kept, gone] = [await idOf('Music'), await idOf('Documents/京都旅行の計画.txt')];
    await simulator.controls.addFault({ match: `${FILES}/${kept}`, status: 500, isPart: true });
    const reply = await batch([
      ['owner', 'GET', `${FILES}/${gone}?fields=name`],
      ['owner', 'DELETE', `${FILES}/${kept}`],
      ['owner', 'DELETE', `${FILES}/${gone}`],
      ['owner', 'DELETE', `${FILES}/${gone}`],
      ['owner', 'POST', GROUPS, { name: 'New' }],
    ]);
    expect(statuses(reply)).toEqual([200, 500, 204, 404, 201]);
    expect(reply).toMatch(
      /^--\w+\r\nContent-Id: 0\r\n\r\nHTTP\/1.1 200 OK\r\n(.+\r\n)+\r\n24\r\n\{"name":"京都旅行の計画.txt"\}\r\n0\r\n/,
    );
    expect(reply).toContain(`\r\nLocation: ${GROUPS}/`);
    expect(await namesIn('root')).toContain('Music');
  });

  test('an album opens its files to a guest, who may comment, like and leave, and nothing more', async () => {
    const photo = (await simulator.controls.addItem({ kind: 'photo' })).id;
    const { id } = await call('owner', 'POST', GROUPS, { name: 'Ours' });
    const [album, inAlbum] = [`${GROUPS}/${id}`, `${GROUPS}/${id}/files/${photo}`];
    await call('owner', 'PUT', inAlbum);
    const given = { fileGroupID: id, entity: { id: newcomer.id, type: 'user' }, value: 'ReadFileGroup' };
    const permission = (await call('owner', 'POST', '/sdk/v1/fileGroupPerms', given)).id;

    const { fileGroupPerms } = await read('stranger', `/sdk/v1/fileGroupPermsSearch?fileGroupID=${id}`);
    expect(fileGroupPerms).toMatchObject([{ id: permission }]);

    const comment = (await call('stranger', 'POST', `${inAlbum}/comments`, { text: 'Lovely' })).id;
    await call('stranger', 'PUT', `${album}/reactions/love`);
    expect(await read('owner', album)).toMatchObject({
      commentsCount: 0,
      myReactions: [],
      reactions: [{ count: 1 }],
      files: [{ id: photo, commentsCount: 1 }],
    });
    const reply = await batch([
      ['partner', 'GET', album],
      ['owner', 'PATCH', `/sdk/v1/comments/${comment}`, { text: 'Ugly' }],
      ['stranger', 'DELETE', inAlbum],
      ['stranger', 'GET', `${FILES}/${photo}`],
      ['stranger', 'DELETE', `/sdk/v1/fileGroupPerms/${permission}`],
      ['stranger', 'GET', `${FILES}/${photo}`],
    ]);
    expect(statuses(reply)).toEqual([403, 403, 403, 200, 204, 403]);
  });

  test('a city’s group counts the photos that it lists', async () => {
    const [{ city, fileCount, files }] = (await simulator.ask('/sdk/v1/locationGroups/cities', { limit: '50,1' }))
      .locationGroups;
    const listed = await simulator.ask('/sdk/v1/filesSearch/locationGroup', { city, limit: 999 });
    expect([listed.files.length, [listed.files[0]]]).toEqual([fileCount, files]);
  });

  test('a drive is a volume, and what is copied from it stays when it is pulled out', async () => {
    const drive = await simulator.controls.setDrive({ isPlugged: true });
    const { files } = await read('owner', '/sdk/v2/filesSearch/parents?fields=id,files.storageType');
    expect(files).toContainEqual({ id: drive, storageType: 'usb' });
    await simulator.controls.setCopies({ pace: 0 });
    await call('owner', 'POST', `${FILES}/${drive}/copy`);
    await simulator.controls.setDrive({ isPlugged: false });
    expect((await simulator.ask('/sdk/v1/fileCopies')).fileCopies).toMatchObject([{ status: 'done', copiedCount: 3 }]);
    expect(await namesIn(await idOf('USB drive/Scans'))).toHaveLength(2);
  });
});

describe('a box for offices', () => {
  startAs('pvo');

  test('the right on a network share decides, whoever put the files there', async () => {
    const { filesystems } = await simulator.ask('/sdk/v1/filesystems');
    const create = ({ rootID }: { rootID: string }) =>
      ['owner', 'POST', FILES, { name: 'New', parentID: rootID }] as const;
    expect(statuses(await batch(filesystems.map(create)))).toEqual([201, 403, 201]);

    const changes = await feedOf('owner');
    const [{ id, rootID }] = filesystems;
    await simulator.controls.setShareRight({ share: 'Family', right: READ });
    expect((await changes())[0].filePerm).toMatchObject({
      fileID: rootID,
      value: READ,
      file: { name: id, storageID: id },
    });
    const { filePerms } = await simulator.ask('/sdk/v1/filePermsSearch/granting', {
      fileID: rootID,
      entityID: 'useMyToken',
    });
    expect(filePerms).toMatchObject([{ value: READ }]);
    expect((await call('owner', 'DELETE', `${FILES}/${await idOf('Music')}`)).status).toBe(403);

    await simulator.controls.removeShares();
    expect(await simulator.ask('/sdk/v1/filesystems')).toEqual({});
    expect((await simulator.ask('/sdk/v2/filesSearch/mediaTime')).files).toEqual([]);
  });
});
