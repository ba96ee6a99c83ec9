import { existsSync, readFileSync } from 'node:fs';
import { run } from './run.mjs';
import { step } from './step.mjs';

/** Installs what package-lock.json names, unless it is there already. */
export async function installPackages() {
  if (isInstalled()) return;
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

const packagesIn = (lockfile) => JSON.parse(readFileSync(lockfile, 'utf8')).packages;
