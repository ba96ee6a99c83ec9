// @vitest-environment node
import { once } from 'node:events';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { createServer, type RequestOptions, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runInNewContext } from 'node:vm';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { owner, partner } from './family';
import { startForTest, type TestSimulator } from './testKit';
import { inject } from './webApp';

const HASHED = '_expo/entry-0123456789abcdef0123456789abcdef.js';

let simulator: TestSimulator;
let web: string;

beforeAll(async () => {
  web = await mkdtemp(join(tmpdir(), 'web-'));
  await mkdir(join(web, '_expo'));
  await writeFile(
    join(web, 'index.html'),
    '<html><head><title>App</title></head><script src="/app.js"></script></html>',
  );
  await writeFile(join(web, HASHED), 'run();'.repeat(500));
  simulator = await startForTest({ photos: 3, edition: 'pvo', web });
});
afterAll(async () => {
  await simulator.close();
  await rm(web, { recursive: true });
});
beforeEach(() => simulator.controls.reset());

/** Sends a path as it is; `fetch` would tidy it first. */
const statusOf = (path: string, options: RequestOptions = {}) =>
  new Promise((resolve, reject) => {
    request(simulator.url, { path, ...options }, (reply) => resolve(reply.resume().statusCode))
      .on('error', reject)
      .end();
  });

test('the app starts with a record that leads it to this server', async () => {
  const html = await (await fetch(simulator.url)).text();
  const script = /<head><script>(.*?)<\/script>/.exec(html)?.[1] as string;
  const page: { __BUILD__?: Record<string, string> } = {};
  runInNewContext(script, { globalThis: page });
  expect(page.__BUILD__).toMatchObject({ PROJECT_TYPE: 'pvo', AUTH0_DOMAIN: `${simulator.url}/identity` });
  expect(inject('<head>', { name: '</script><b>$&' })).toContain(
    '<head><script>globalThis.__BUILD__={"name":"\\u003c/script>\\u003cb>$&"}</script>',
  );

  const config = await (await fetch(page.__BUILD__?.CLOUD_CONFIG_SERVICE_URL as string)).json();
  const registry = config.data.componentMap['cloud.service.urls']['service.device.url'];
  const devices = await (await fetch(`${registry}/device/v1/user/${owner.id}`, simulator)).json();
  const [{ deviceId, network }] = devices.data;
  const answer = await (await fetch(`${network.proxyURL}/sdk/v1/device?fields=id`, simulator)).json();
  expect(answer).toEqual({ id: deviceId });
  expect((await fetch(`${registry}/device/v1/user/${partner.id}`, simulator)).status).toBe(403);
});

test('the build is served compressed and for good, and nothing beside it', async () => {
  const reply = await fetch(`${simulator.url}/${HASHED}`);
  expect(Object.fromEntries(reply.headers)).toMatchObject({
    'content-type': 'text/javascript; charset=utf-8',
    'content-encoding': 'gzip',
    'cache-control': expect.stringContaining('immutable'),
  });
  expect(await reply.text()).toBe('run();'.repeat(500));
  const outside = `..%2f${simulator.data.split('/').at(-1)}%2fsigning-key`;
  for (const path of [`/${outside}`, `/_expo/..%2f${outside}`, '/%2fetc%2fpasswd', '/_expo', '/%00', '/%ff'])
    expect([path, await statusOf(path)]).toEqual([
      path,
      expect.toSatisfy((status) => status === 404 || status === 400),
    ]);
});

test.each([
  ['a phone', {}, 200],
  ['the Android emulator', { host: '10.0.2.2:PORT' }, 200],
  ['its own page', { origin: 'http://localhost:PORT' }, 200],
  ['its own page by number', { host: '127.0.0.1:PORT', origin: 'http://127.0.0.1:PORT' }, 200],
  ['a foreign page', { origin: 'http://evil.example:PORT' }, 403],
  ['a page at another port', { origin: 'http://localhost:1' }, 403],
  ['a page that hides its origin', { origin: 'null' }, 403],
  ['a foreign name for this computer', { host: 'evil.example:PORT' }, 403],
  ['a name that only begins like ours', { host: '127.0.0.1.evil.example:PORT' }, 403],
])('%s with %j is answered with %i', async (_, given, status) => {
  const headers = JSON.parse(JSON.stringify(given).replaceAll('PORT', new URL(simulator.url).port));
  expect(await statusOf('/', { headers })).toBe(status);
  expect(await statusOf('/simulator/controls/unplug', { method: 'POST', headers })).toBe(status);
  const isPlugged = await simulator.ask('/sdk/v1/device').catch(() => false);
  expect(Boolean(isPlugged)).toBe(status === 403);
});

test('the map alone is open to a page without an origin', async () => {
  const paths = ['/map/library/dist/ol.js', '/map/tiles/2/2/1.png', '/map/tiles/2/4/1.png', '/map/../simulator'];
  const statuses = await Promise.all(paths.map((path) => statusOf(path, { headers: { origin: 'null' } })));
  expect(statuses).toEqual([200, 200, 404, 403]);
});

test('only its own page gets through to the sockets of the bundler', async () => {
  const bundler = createServer().listen(0, '127.0.0.1');
  bundler.on('upgrade', (_, socket) => socket.end('HTTP/1.1 204 No Content\r\n\r\n'));
  await once(bundler, 'listening');
  const { url, close } = await startForTest({ web: `http://127.0.0.1:${(bundler.address() as AddressInfo).port}` });
  const open = (origin: string) =>
    statusOf('/hot', { port: new URL(url).port, headers: { origin, connection: 'upgrade', upgrade: 'websocket' } });
  expect(await open(url)).toBe(204);
  await expect(open('http://evil.example')).rejects.toThrow('socket hang up');
  await close();
  bundler.close();
});

test('calls fail or wait as often as they are told to', async () => {
  const { ask, controls } = simulator;
  const read = () => ask('/sdk/v1/mediaTimeGroups');
  await controls.addFault({ match: 'mediaTimeGroups', status: 503, body: { key: 'migrating' }, times: 1 });
  await expect(read()).rejects.toThrow('503 {"key":"migrating"}');
  await expect(read()).resolves.toHaveProperty('mediaTimeGroups');

  await controls.addFault({ match: 'mediaTimeGroups', delayMs: 120 });
  const started = performance.now();
  await read();
  expect(performance.now() - started).toBeGreaterThan(110);
});

test('a box without power answers nobody, and the registry knows', async () => {
  const { url, ask, controls } = simulator;
  const isConnected = async () =>
    (await (await fetch(`${url}/cloud/device/v1/user/${owner.id}`, simulator)).json()).data[0].cloudConnected;
  await controls.unplug();
  await expect(ask('/sdk/v1/device')).rejects.toThrow('fetch failed');
  expect(await isConnected()).toBe(false);
  await controls.plug();
  await expect(ask('/sdk/v1/device')).resolves.toHaveProperty('storage.capacity');
  expect(await isConnected()).toBe(true);
});

test('a library of a hundred thousand is there at once, and reset brings the first one back', async () => {
  const { ask, controls } = simulator;
  const count = async () => {
    const { mediaTimeGroups } = await ask('/sdk/v1/mediaTimeGroups', { limit: 1000 });
    return mediaTimeGroups.reduce((sum: number, month: { count: number }) => sum + month.count, 0);
  };
  await controls.seedPhotos({ photos: 100_000 });
  expect(await count()).toBe(100_000);
  await controls.reset();
  expect(await count()).toBe(3);
});
