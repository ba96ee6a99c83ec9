import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { step } from './command.mjs';
import { tool } from './run.mjs';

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
const BUILDS = 'dist/web';
const A_DAY = 24 * 3_600_000;

/** Gives the browser build of just these sources. A build is never changed, so that others may be using it. */
export async function buildForBrowser() {
  const build = join(BUILDS, fingerprint().slice(0, 16));
  if (existsSync(build)) return build;
  await step('Building the app', async () => {
    const fresh = `${build}-${process.pid}`;
    try {
      await tool('expo', ['export', '--platform', 'web', '--output-dir', fresh], { env: { EXPO_OFFLINE: '1' } });
      renameSync(fresh, build);
    } catch (error) {
      if (!existsSync(build)) throw error; // else somebody was faster
    } finally {
      rmSync(fresh, { recursive: true, force: true });
    }
  });
  for (const old of readdirSync(BUILDS).map((name) => join(BUILDS, name))) {
    if (Date.now() - statSync(old, { throwIfNoEntry: false })?.mtimeMs > A_DAY)
      rmSync(old, { recursive: true, force: true });
  }
  return build;
}

/** The set-up of the browser tests: a run keeps the build that it began with, whatever is changed or built meanwhile. */
export default async function keepBuildForRun() {
  process.env.APP_BUILD ??= await buildForBrowser();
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
