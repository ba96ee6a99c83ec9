import { spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';

const folder = mkdtempSync(join(tmpdir(), 'options-'));
const file = (name: string, text: string) => {
  writeFileSync(join(folder, name), text);
  return join(folder, name);
};
symlinkSync('circle', join(folder, 'circle'));
afterAll(() => rmSync(folder, { recursive: true }));

function command(name: string, args: string[]) {
  const { status, stderr } = spawnSync(process.execPath, [`scripts/${name}.mjs`, ...args], {
    encoding: 'utf8',
    timeout: 10_000,
  });
  return { status, lines: stderr.trimEnd().split('\n') };
}

test.each([
  ['start', ['--edition', 'abc'], 'abc'],
  ['start', ['--port', '70000'], '70000'],
  ['start', ['--photos', 'many'], 'many'],
  ['start', ['--folder', join(folder, 'none')], 'none'],
  ['start', ['--folder', join(file('plain', ''), 'inner')], 'inner'],
  ['start', ['--folder', join(folder, 'circle')], 'circle'],
  ['start', ['--folder', ''], '--folder'],
  ['start', ['--colour', 'red'], '--colour'],
  ['start', ['ulo'], 'ulo'],
  ['phone', [], 'android or ios'],
  ['phone', ['android', 'ulo'], 'ulo'],
  ['phone', ['ios', '--services', file('unknown.json', '{"NAME": "ulo"}')], 'NAME'],
  ['bundle', ['--services', join(folder, 'none.json')], 'none.json'],
  ['bundle', ['--services', file('half.json', '{"AUTH0_DOMAIN": ')], 'half.json'],
  ['bundle', ['--services', file('typing-error.json', '{"AUTH0_DOMIAN": "id.example.com"}')], 'AUTH0_DOMIAN'],
])('%s %j is refused in one line that names the fault', (name, args, fault) => {
  expect(command(name, args)).toEqual({ status: 2, lines: [expect.stringContaining(fault)] });
});

test('start refuses a port that is taken', async () => {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  expect(command('start', ['--port', `${port}`])).toEqual({ status: 2, lines: [expect.stringContaining(`${port}`)] });
  server.close();
});
