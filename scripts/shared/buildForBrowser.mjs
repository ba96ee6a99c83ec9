import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { tool } from './run.mjs';
import { step } from './step.mjs';

const SOURCES = [
  'src',
  'assets',
  'public',
  'index.ts',
  'app.json',
  'metro.config.js',
  'tsconfig.json',
  'package-lock.json',
];
const BUILD = 'dist/web';
const STAMP = `${BUILD}/sources.sha256`;

/** Makes the browser build of all editions, unless it was made from just these sources. */
export async function buildForBrowser() {
  const sources = fingerprint();
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === sources) return;
  await step('Building the app', async () => {
    // Made beside the last build, which may be in use by a page or by tests.
    const fresh = `${BUILD}-${process.pid}`;
    try {
      await tool('expo', ['export', '--platform', 'web', '--output-dir', fresh], { env: { EXPO_OFFLINE: '1' } });
      writeFileSync(join(fresh, 'sources.sha256'), sources);
      rmSync(BUILD, { recursive: true, force: true });
      renameSync(fresh, BUILD);
    } finally {
      rmSync(fresh, { recursive: true, force: true });
    }
  });
}

function fingerprint() {
  const hash = createHash('sha256');
  for (const path of SOURCES.filter(existsSync).flatMap(filesIn)) hash.update(path).update(readFileSync(path));
  return hash.digest('hex');
}

function filesIn(path) {
  if (statSync(path).isFile()) return [path];
  return readdirSync(path, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name))
    .sort();
}
