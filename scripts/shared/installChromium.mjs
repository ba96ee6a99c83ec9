import { existsSync } from 'node:fs';
import { fail } from './fail.mjs';
import { findChromium } from './findChromium.mjs';
import { run } from './run.mjs';
import { step } from './step.mjs';

/** With fonts for every language of the app. */
const DEBIAN_PACKAGES = ['chromium', 'fonts-liberation', 'fonts-noto-cjk', 'fonts-noto-color-emoji'];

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
