import { buildForBrowser } from './shared/buildForBrowser.mjs';
import { endQuietly, fail } from './shared/command.mjs';
import { installPackages } from './shared/install.mjs';
import { count, edition, folder, oneOf, port, readOptions } from './shared/options.mjs';
import { isPortFree, openInBrowser, startBundler, startSimulator } from './shared/servers.mjs';

endQuietly();
const options = readOptions('npm start', 'Shows the app in the browser, with a simulated storage box.', {
  edition: { type: edition, default: 'crh', help: 'which edition of the app' },
  env: { type: oneOf('dev1', 'prod'), default: 'dev1', help: 'in prod the logs are hashed' },
  port: { type: port, default: 8090, help: 'where the page is served' },
  photos: { type: count, default: 600, help: 'how many photos the box holds' },
  folder: { type: folder, help: 'a folder of pictures that the box holds instead' },
  dev: { help: 'show every change of the code at once' },
  gallery: { help: 'show every component in every state, in place of the app' },
  'no-open': { help: 'do not open the page, only print its address' },
});

if (!(await isPortFree(options.port))) fail(`Port ${options.port} is taken. Another one: npm start -- --port 8091`);

await installPackages();
if (options.gallery) process.env.GALLERY = '1';
const web = options.dev ? await startBundler() : await buildForBrowser();

const { 'no-open': isOnlyPrinted, dev: _, gallery: __, ...box } = options;
const simulator = await startSimulator({ ...box, web, neighbours: !box.folder });
console.log(`\nThe app:       ${simulator.address}\nIts simulator: ${simulator.address}/simulator\n\nCtrl-C ends it.`);
if (process.stdout.isTTY && !process.env.CI && !isOnlyPrinted) openInBrowser(simulator.address);
process.exitCode = await simulator.ended;
