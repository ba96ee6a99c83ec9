import { checkTypesAndStyle } from './shared/checks.mjs';
import { endQuietly } from './shared/command.mjs';
import { installPackages } from './shared/install.mjs';
import { readOptions } from './shared/options.mjs';

endQuietly();
readOptions('npm run check', 'Checks types, style and unused code, and runs no test.', {});

await installPackages();
const results = await Promise.allSettled(checkTypesAndStyle());
process.exitCode = results.some(({ status }) => status === 'rejected') ? 1 : 0;
