import { endQuietly, step } from './shared/command.mjs';
import { installPackages } from './shared/install.mjs';
import { edition, file, readOptions } from './shared/options.mjs';
import { recordWithServices, writeRecord } from './shared/phoneBuild.mjs';
import { tool } from './shared/run.mjs';

const OUTPUT = 'dist/phone';

endQuietly();
const options = readOptions('npm run bundle', 'Makes the bundles of the Android and the iOS app.', {
  edition: { type: edition, default: 'crh', help: 'which edition of the app' },
  services: { type: file, help: 'a JSON file whose fields replace those of the build record' },
});
const record = recordWithServices(options.edition, options.services);

await installPackages();
await step(`Bundling ${record.PROJECT_TYPE} for Android and iOS`, async () => {
  writeRecord(record);
  const platforms = ['--platform', 'android', '--platform', 'ios'];
  await tool('expo', ['export', ...platforms, '--output-dir', OUTPUT], { env: { EXPO_OFFLINE: '1' } });
});
console.log(`\n${OUTPUT}`);
