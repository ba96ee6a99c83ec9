import { buildForBrowser } from './shared/buildForBrowser.mjs';
import { endQuietly, step } from './shared/command.mjs';
import { installChromium, installPackages } from './shared/install.mjs';
import { readOptions } from './shared/options.mjs';
import { tool } from './shared/run.mjs';

endQuietly();
readOptions('npm run bench', 'Measures the app in Chromium, with a small and a large library.', {});

await installChromium();
await installPackages();
await buildForBrowser();
const table = await step('Measuring', () => tool('playwright', ['test', '--config', 'scripts/bench']));
console.log(`\n${table}`);
