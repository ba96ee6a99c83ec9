import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter';

/** Prints the figures of all groups: one row for each, one column for each size of library. */
export default class Table implements Reporter {
  private readonly columns = new Set<string>();
  private readonly rows = new Map<string, Map<string, string>>();

  onTestEnd(test: TestCase, { annotations, errors }: TestResult) {
    const column = test.parent.project()?.name ?? '';
    this.columns.add(column);
    for (const { message } of errors) console.log(`${test.title}, ${column}: ${message}\n`);
    for (const { type, description = '' } of annotations) {
      const row = this.rows.get(type) ?? new Map<string, string>();
      this.rows.set(type, row.set(column, description));
    }
  }

  onEnd() {
    const columns = [...this.columns];
    const lines = [...this.rows].map(([name, values]) => [name, ...columns.map((column) => values.get(column) ?? '–')]);
    for (const [name = '', ...values] of [['', ...columns], ...lines]) {
      console.log(name.padEnd(40) + values.map((value) => value.padStart(18)).join(''));
    }
  }
}
