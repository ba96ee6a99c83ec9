import { once } from 'node:events';
import { simulatedRecord } from './shared/buildRecord.mjs';
import { endQuietly, fail, step } from './shared/command.mjs';
import { installPackages } from './shared/install.mjs';
import { edition, file, oneOf, port, readOptions } from './shared/options.mjs';
import {
  lendPortToAndroid,
  makeProject,
  recordWithServices,
  whatToInstall,
  writeRecord,
} from './shared/phoneBuild.mjs';
import { launch } from './shared/run.mjs';
import { isPortFree, startSimulator } from './shared/servers.mjs';

endQuietly();
const options = readOptions('npm run phone', 'Makes the native project and runs the app on a phone or an emulator.', {
  system: { type: oneOf('android', 'ios'), isBare: true, help: 'which kind of phone' },
  edition: { type: edition, default: 'crh', help: 'which edition of the app' },
  services: { type: file, help: 'a JSON file with real services for the build record; without it, the simulator' },
  port: { type: port, default: 8092, help: 'where the simulator answers' },
  'no-run': { help: 'only make the native project' },
});
const { system, services } = options;
if (!services && options.port === 0) fail('--port cannot be 0 here: the build has to know the address.');

// The address stays the same from run to run, so that the phone stays signed in.
const record = services
  ? recordWithServices(options.edition, services)
  : simulatedRecord(options.edition, `http://localhost:${options.port}`);

await installPackages();
await step(`Making the project of ${record.DISPLAY_NAME} in ${system}/`, () => {
  writeRecord(record);
  return makeProject(system);
});
if (options['no-run']) process.exit(0);

const advice = await whatToInstall(system);
if (advice) fail(advice);

if (!services) {
  if (!(await isPortFree(options.port))) fail(`Port ${options.port} is taken. Choose another one with --port.`);
  await startSimulator({ edition: options.edition, port: options.port });
  // The iOS Simulator shares this computer's `localhost` by itself.
  if (system === 'android') lendPortToAndroid(options.port);
}

const expo = launch(process.execPath, ['node_modules/expo/bin/cli', `run:${system}`], { stdio: 'inherit' });
const [code] = await once(expo, 'close');
process.exit(code ?? 1);
