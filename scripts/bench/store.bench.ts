/*
 * Measures the app's store apart from its screens. Two modules are bundled as scripts: the
 * vocabulary is run on five fresh pages to time its loading, and the whole store is then added to
 * the last of these, where its timeDispatches times single dispatches.
 */
import { readFileSync } from 'node:fs';
import { buildRecord } from '../shared/buildRecord.mjs';
import { tool } from '../shared/run.mjs';
import { bench, middle } from './bench';

bench('store', async ({ context, address, report }, { outputDir }) => {
  const vocabulary = await bundleForPage('vocabulary', outputDir);
  const store = await bundleForPage('wholeStore', outputDir);
  const page = await context.newPage();
  const record = buildRecord('crh');

  const loading: number[] = [];
  for (let i = 0; i < 5; i++) {
    // A new document each round, so that nothing of the script's last run is left.
    await page.goto(`${address}/nothing-here`);
    loading.push(await page.evaluate(timeOfLoading, { record, script: vocabulary }));
  }
  report('Loading constants, creators, selectors', `${middle(loading).toFixed(1)} ms`);

  // The page still has the build record that timeOfLoading set, so the store finds it there.
  await page.addScriptTag({ content: store });
  const dispatches = await page.evaluate(() => timeDispatches(50));
  report('One dispatch, reducers and watchers', `${middle(dispatches).toFixed(3)} ms`);
});

/**
 * Runs in the page. The record is set first because the script may read it as it runs. An inline
 * script runs during the append, so the clock covers its parsing and running but not the copying
 * of its text.
 */
function timeOfLoading({ record, script }: { record: ReturnType<typeof buildRecord>; script: string }) {
  globalThis.__BUILD__ = record;
  const element = document.createElement('script');
  element.textContent = script;
  const start = performance.now();
  document.head.append(element); // runs it
  return performance.now() - start;
}

/** A module of the app, with all it imports, as a script for a page. */
async function bundleForPage(entry: string, folder: string): Promise<string> {
  const bundle = `${folder}/${entry}.js`;
  const options = ['--platform', 'web', '--dev', 'false', '--minify', 'true', '--bundle-output', bundle];
  // The tool writes the bundle into the test's output folder under the entry's name, so the two
  // entries don't overwrite each other.
  await tool('expo', ['export:embed', '--entry-file', `scripts/bench/${entry}.ts`, ...options], {
    env: { EXPO_OFFLINE: '1' },
  });
  return readFileSync(bundle, 'utf8');
}
