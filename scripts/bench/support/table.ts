import { loadavg } from 'node:os';
import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter';
import type { Figure } from './figures';

/** Prints the figures of all groups: one row for each, with its goal and one column for each size of library. */
export default class Table implements Reporter {
  private readonly columns = new Set<string>();
  private readonly rows = new Map<string, Map<string, Figure>>();
  private highestLoad = 0;

  onTestEnd(test: TestCase, { annotations, errors }: TestResult) {
    const column = test.parent.project()?.name ?? '';
    this.columns.add(column);
    this.highestLoad = Math.max(this.highestLoad, loadavg()[0] ?? 0);
    for (const { message } of errors) console.log(`${test.title}, ${column}: ${message}\n`);
    for (const { type, description = '' } of annotations) {
      if (type !== 'figure') continue;
      const figure: Figure = JSON.parse(description);
      this.rows.set(figure.name, (this.rows.get(figure.name) ?? new Map()).set(column, figure));
    }
  }

  onEnd() {
    const columns = [...this.columns];
    const width = Math.max(0, ...[...this.rows.keys()].map(({ length }) => length));
    const print = (name: string, cells: string[], mark = '') =>
      console.log(name.padEnd(width) + cells.map((cell) => cell.padStart(20)).join('') + mark);

    let missed = 0;
    print('', ['goal', ...columns]);
    for (const [name, row] of this.rows) {
      const figures = [...row.values()];
      const isMissed = figures.some((figure) => figure.isMissed);
      if (isMissed) missed++;
      const values = columns.map((column) => row.get(column)?.value ?? '–');
      print(name, [figures[0]?.goal ?? '', ...values], isMissed ? '  MISSED' : '');
    }
    console.log(`\nGoals missed: ${missed}. Highest load of the machine: ${this.highestLoad.toFixed(1)}.`);
  }
}
