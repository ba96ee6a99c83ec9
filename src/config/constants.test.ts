import { readdirSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { loadAs } from './loadAs';

/** Beside the tables: what a phone can play is asked for directly. */
const NO_TABLES = ['playback.ts'];

test('every constant of every table has a name of its own and is read through the one entry', async () => {
  const here = dirname(fileURLToPath(import.meta.url));
  const tables = readdirSync(here, { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .flatMap(({ name }) => readdirSync(join(here, name)).map((file) => join(here, name, file)))
    .filter((file) => !file.endsWith('.test.ts') && !NO_TABLES.includes(basename(file)));

  const constants: Record<string, unknown> = await import('./constants');
  const names: string[] = [];
  for (const table of tables) names.push(...Object.keys(await import(table)));

  expect(names.filter((name) => !(name in constants))).toEqual([]);
  expect(names.filter((name, at) => names.indexOf(name) !== at)).toEqual([]);
});

const HOUR = 3_600_000;

test.each([
  ['a development build', { build: { PROJECT_ENV: 'dev1' } }, { HASH_LOGS: false, DELAY_SINCE_FIRST_APP_LAUNCH: HOUR }],
  ['a test build', { build: { PROJECT_ENV: 'staging' } }, { HASH_LOGS: true, DELAY_SINCE_FIRST_APP_LAUNCH: HOUR }],
  [
    'a released build',
    { build: { PROJECT_ENV: 'prod' } },
    { HASH_LOGS: true, DELAY_SINCE_FIRST_APP_LAUNCH: 7 * 24 * HOUR, DELAY_SINCE_LAST_PROMPT: 30 * 24 * HOUR },
  ],
  ['a phone', { phone: { window: { width: 400, height: 800 } } }, { DRAWER_WIDTH: 320 }],
  ['a phone on its side', { phone: { window: { width: 844, height: 391 } } }, { DRAWER_WIDTH: 313 }],
  ['a tablet', { phone: { isTablet: true, window: { width: 768, height: 1024 } } }, { DRAWER_WIDTH: 360 }],
] as const)('the constants of %s', async (_, setting, expected) => {
  expect(await loadAs(setting, () => import('./constants'))).toMatchObject(expected);
});
