import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { buildRecord } from './shared/buildRecord.mjs';
import { endQuietly, fail, step } from './shared/command.mjs';
import { installPackages } from './shared/install.mjs';
import { edition, file, readOptions } from './shared/options.mjs';
import { tool } from './shared/run.mjs';

const OUTPUT = 'dist/phone';

endQuietly();
const options = readOptions('npm run bundle', 'Makes the bundles of the Android and the iOS app.', {
  edition: { type: edition, default: 'crh', help: 'which edition of the app' },
  services: { type: file, help: 'a JSON file whose fields replace those of the build record' },
});
const record = { ...buildRecord(options.edition), ...readServices(options.services) };

await installPackages();
await step(`Bundling ${record.PROJECT_TYPE} for Android and iOS`, async () => {
  mkdirSync('dist', { recursive: true });
  writeFileSync('dist/build-record.js', `globalThis.__BUILD__ = ${JSON.stringify(record, null, 2)};\n`);
  const platforms = ['--platform', 'android', '--platform', 'ios'];
  await tool('expo', ['export', ...platforms, '--output-dir', OUTPUT], { env: { EXPO_OFFLINE: '1' } });
});
console.log(`\n${OUTPUT}`);

function readServices(path) {
  if (!path) return {};
  const services = parse(path);
  const preset = buildRecord(options.edition);
  for (const [field, value] of Object.entries(services)) {
    if (typeof value !== typeof preset[field]) fail(`${path}: the build record has no such field: ${field}`);
  }
  return services;
}

function parse(path) {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch (error) {
    return fail(`${path} is no JSON: ${error.message}`);
  }
}
