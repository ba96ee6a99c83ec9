import { existsSync, readFileSync } from 'node:fs';

const NO_REPORT = { passed: 0, failed: 1 };

const read = (report) => existsSync(report) && JSON.parse(readFileSync(report, 'utf8'));

/** How many unit tests passed and failed; a file that could not even be loaded counts as one that failed. */
export function unitTally(report) {
  const results = read(report);
  if (!results) return NO_REPORT;
  const unloaded = results.testResults.filter((file) => file.status === 'failed' && file.assertionResults.length === 0);
  return { passed: results.numPassedTests, failed: results.numFailedTests + unloaded.length };
}

/** The same of the browser tests. */
export function browserTally(report) {
  const results = read(report);
  if (!results) return NO_REPORT;
  const { expected, flaky, unexpected } = results.stats;
  return { passed: expected + flaky, failed: unexpected + results.errors.length };
}

export const sum = (a, b) => ({ passed: a.passed + b.passed, failed: a.failed + b.failed });
