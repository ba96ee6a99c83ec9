import { existsSync, readFileSync } from 'node:fs';
import { step } from './command.mjs';
import { tool } from './run.mjs';
import { checkStyle } from './style.mjs';
import { checkUnused } from './unused.mjs';

/** Starts the checks that need no test, side by side: one step for each. */
export const checkTypesAndStyle = () => [
  step('Types', () => tool('tsc', ['--project', '.'])),
  step('Types on a phone', () => tool('tsc', ['--project', 'phone'])),
  step('Style', checkStyle),
  step('Unused code', checkUnused),
];

const NO_REPORT = { passed: 0, failed: 1 };

const read = (report) => existsSync(report) && JSON.parse(readFileSync(report, 'utf8'));

/** How many unit tests passed and failed; a file that failed before its tests could run counts as one. */
export function unitTally(report) {
  const results = read(report);
  if (!results) return NO_REPORT;
  const isFailure = ({ status }) => status === 'failed';
  const broken = results.testResults.filter((file) => isFailure(file) && !file.assertionResults.some(isFailure));
  return { passed: results.numPassedTests, failed: results.numFailedTests + broken.length };
}

/** The same of the browser tests. */
export function browserTally(report) {
  const results = read(report);
  if (!results) return NO_REPORT;
  const { expected, unexpected } = results.stats;
  return { passed: expected, failed: unexpected + results.errors.length };
}

export const sum = (a, b) => ({ passed: a.passed + b.passed, failed: a.failed + b.failed });
