import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';
import { step } from './command.mjs';
import { layOutPdfReader } from './pdfReader.mjs';
import { tool } from './run.mjs';

const SOURCES = [
  'src',
  'assets',
  'public',
  'index.ts',
  'app.config.ts',
  'package.json',
  'metro.config.js',
  'scripts/shared/notices.cjs',
  'tsconfig.json',
  'package-lock.json',
];
const BUILDS = 'dist/web';
const A_DAY = 24 * 3_600_000;
const TEST = /\.test\.tsx?$/;

/** Gives the browser build of just these sources. A build is never changed, so that others may be using it. */
export async function buildForBrowser() {
  layOutPdfReader();
  const build = nameOfBuild();
  if (existsSync(build)) {
    utimesSync(build, new Date(), new Date()); // one that is in use is not old
    return build;
  }
  removeOld(BUILDS);
  return step('Building the app', async () => {
    const fresh = `${build}-${process.pid}`;
    await tool('expo', ['export', '--platform', 'web', '--output-dir', fresh], { env: { EXPO_OFFLINE: '1' } });
    // After an edit during the build nobody knows which sources it holds, so no later run may take it for these.
    if (nameOfBuild() !== build) return fresh;
    try {
      renameSync(fresh, build);
    } catch (error) {
      if (!existsSync(build)) throw error; // else somebody was faster
      rmSync(fresh, { recursive: true });
    }
    return build;
  });
}

/** The set-up of the browser tests: a run keeps the build that it began with, whatever is changed or built meanwhile. */
export default async function keepBuildForRun() {
  removeOld('test-results');
  process.env.APP_BUILD ??= await buildForBrowser();
}

function removeOld(folder) {
  if (!existsSync(folder)) return;
  for (const path of readdirSync(folder).map((name) => join(folder, name))) {
    const age = Date.now() - statSync(path, { throwIfNoEntry: false })?.mtimeMs;
    if (age > A_DAY) rmSync(path, { recursive: true, force: true });
  }
}

function nameOfBuild() {
  const hash = createHash('sha256').update(process.env.GALLERY ?? '');
  for (const path of SOURCES.filter(existsSync).flatMap(filesIn)) hash.update(path).update(readFileSync(path));
  return join(BUILDS, hash.digest('hex').slice(0, 16));
}

function filesIn(path) {
  if (statSync(path).isFile()) return [path];
  return readdirSync(path, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !TEST.test(entry.name))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort();
}
