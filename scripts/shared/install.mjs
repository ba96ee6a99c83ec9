import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fail, step } from './command.mjs';
import { run, tool } from './run.mjs';

/** Installs what package-lock.json names, with the changes in `patches`, unless it is there already. */
export async function installPackages() {
  if (isInstalled() && (await isPatched())) return;
  const shell = process.platform === 'win32'; // where npm is a script
  await step('Installing packages', () => run('npm', ['ci', '--no-audit', '--no-fund'], { shell }));
}

// npm leaves its own list of what it has put into the folder, at the very end.
function isInstalled() {
  const list = 'node_modules/.package-lock.json';
  if (!existsSync(list)) return false;
  const installed = packagesIn(list);
  const wanted = Object.entries(packagesIn('package-lock.json')).filter(([path]) => path !== '');
  return wanted.every(([path, { version, optional }]) =>
    path in installed ? installed[path].version === version : optional,
  );
}

/** Makes up for a change that came after the packages. */
const isPatched = () =>
  tool('patch-package', ['--error-on-fail']).then(
    () => true,
    () => false,
  );

const packagesIn = (lockfile) => JSON.parse(readFileSync(lockfile, 'utf8')).packages;

/** The shell comes first: it draws no window around the page, and so opens one at half the cost. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The browser for the tests: the one in CHROME_PATH, else the first of these on the PATH. */
export function findChromium({ hasWindow = false } = {}) {
  if (process.env.CHROME_PATH) return process.env.CHROME_PATH;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const names = hasWindow ? NAMES.slice(1) : NAMES;
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
}

/** With fonts for every language of the app. */
const DEBIAN_PACKAGES = [
  'chromium',
  'chromium-headless-shell',
  'fonts-liberation',
  'fonts-noto-cjk',
  'fonts-noto-color-emoji',
];

/** Installs Chromium where that is ours to do; elsewhere ends the command and says what to install. */
export async function installChromium() {
  const found = findChromium();
  if (found && existsSync(found)) return;
  if (found) fail(`CHROME_PATH names no file: ${found}`);
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) {
    fail('The tests need Chromium: install it, or name the program of a Chrome in CHROME_PATH.');
  }
  await step('Installing Chromium', async () => {
    const options = { env: { DEBIAN_FRONTEND: 'noninteractive' } };
    await run('apt-get', ['update', '-q'], options);
    const wait = ['-o', 'DPkg::Lock::Timeout=300'];
    await run('apt-get', ['install', '-qy', '--no-install-recommends', ...wait, ...DEBIAN_PACKAGES], options);
  });
}
