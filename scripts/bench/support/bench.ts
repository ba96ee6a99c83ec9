import { readFileSync } from 'node:fs';
import { openPhotos, storedState } from '../../../e2e/support/app';
import { expect, test } from '../../../e2e/support/test';
import { owner } from '../../../simulator/family';
import { tool } from '../../shared/run.mjs';
import { figure, type Goal } from './figures';

export interface Bench {
  /** How many photos the box holds, of up to twenty years and a tenth of them of last month. */
  readonly photos: number;
  /** Enters a figure into the table, beside its goal if it has one. */
  readonly report: (name: string, value: number, unit: string, goal?: Goal) => void;
}

/** Measures one group of figures on a page that shows the photos. Each group has a file of its own, `NAME.bench.ts`. */
export const bench = test.extend<Bench>({
  photos: [1_000, { option: true }],
  page: async ({ page, controls, photos }, use) => {
    await controls.seedPhotos({ photos, lastMonth: photos / 10, years: 20 });
    await page.goto('/'); // on the real clock, which the figures are read from
    await openPhotos(page);
    await expect.poll(() => storedState(page)).toContain(owner.email);
    await use(page);
  },
  report: ({ photos: _ }, use, { annotations }) =>
    use((...found) => annotations.push({ type: 'figure', description: JSON.stringify(figure(...found)) })),
});

export const middle = (values: readonly number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

/** A module of the app, with all it imports, as a script for a page. */
export async function bundleForPage(entry: string, folder: string): Promise<string> {
  const bundle = `${folder}/${entry}.js`;
  const options = ['--platform', 'web', '--dev', 'false', '--minify', 'true', '--bundle-output', bundle];
  await tool('expo', ['export:embed', '--entry-file', `scripts/bench/support/${entry}.ts`, ...options], {
    env: { EXPO_OFFLINE: '1' },
  });
  return readFileSync(bundle, 'utf8');
}
