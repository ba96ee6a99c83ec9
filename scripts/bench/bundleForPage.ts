import { readFileSync } from 'node:fs';
import { tool } from '../shared/run.mjs';

/** A module of the app, with all it imports, as a script for a page. */
export async function bundleForPage(entry: string, folder: string): Promise<string> {
  const bundle = `${folder}/${entry}.js`;
  const options = ['--platform', 'web', '--dev', 'false', '--minify', 'true', '--bundle-output', bundle];
  await tool('expo', ['export:embed', '--entry-file', `scripts/bench/${entry}.ts`, ...options], {
    env: { EXPO_OFFLINE: '1' },
  });
  return readFileSync(bundle, 'utf8');
}
