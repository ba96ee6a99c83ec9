import './shared/endQuietly.mjs';
import { buildForBrowser } from './shared/buildForBrowser.mjs';
import { installChromium } from './shared/installChromium.mjs';
import { installPackages } from './shared/installPackages.mjs';
import { readOptions } from './shared/options.mjs';
import { tool } from './shared/run.mjs';
import { step } from './shared/step.mjs';

readOptions('npm run bench', 'Measures the app in Chromium, with a small and a large library.', {});

await installChromium();
await installPackages();
await buildForBrowser();
const table = await step('Measuring', () => tool('playwright', ['test', '--config', 'scripts/bench']));
console.log(`\n${table}`);
