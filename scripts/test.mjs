import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildForBrowser } from './shared/buildForBrowser.mjs';
import { browserTally, checkTypesAndStyle, sum, unitTally } from './shared/checks.mjs';
import { endQuietly, StepFailed, step } from './shared/command.mjs';
import { installChromium, installPackages } from './shared/install.mjs';
import { readOptions } from './shared/options.mjs';
import { tool } from './shared/run.mjs';

endQuietly();
readOptions('npm test', 'Checks the app: types, style, unit tests, then the whole app in Chromium.', {});

// A folder of this run's own, so that several may run in one checkout.
const results = mkdtempSync(join(tmpdir(), 'app-tests-'));
const unitReport = join(results, 'unit.json');
const browserReport = join(results, 'browser.json');

let hasFailed = false;
process.on('exit', () => {
  if (!hasFailed) rmSync(results, { recursive: true, force: true });
});

await Promise.all([installChromium(), installPackages()]);
const [isBuilt] = await Promise.all([
  succeeds(buildForBrowser()),
  ...checkTypesAndStyle().map(succeeds),
  succeeds(step('The app on a phone', () => tool('jest', ['--config', 'phone/jest.config.js']))),
  succeeds(step('Unit tests', runUnitTests)),
]);
if (isBuilt) await succeeds(step('The app in Chromium', runBrowserTests));

const { passed, failed } = sum(unitTally(unitReport), browserTally(browserReport));
if (hasFailed) console.log(`\nReports, and pictures of failures: ${results}`);
console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = hasFailed ? 1 : 0;

/** Waits for a step; one that fails has said why, and the others go on. */
async function succeeds(work) {
  try {
    await work;
    return true;
  } catch (error) {
    if (!(error instanceof StepFailed)) throw error;
    hasFailed = true;
    return false;
  }
}

function runUnitTests() {
  return tool('vitest', ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${unitReport}`]);
}

function runBrowserTests() {
  const env = { PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport };
  return tool('playwright', ['test', '--reporter=list,json', `--output=${join(results, 'browser')}`], { env });
}
