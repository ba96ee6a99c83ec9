import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { simulatedRecord } from '../scripts/shared/buildRecord.mjs';
import { Box, boxPaths } from './box/box';
import { boxRoutes } from './box/routes';
import { bundlerRoutes, isBundler, passSockets } from './bundler';
import { cloudRoutes } from './cloud';
import { controlRoutes } from './controls';
import { type EditionKey, editions } from './editions';
import { createFaults } from './http/faults';
import { hangUp } from './http/reply';
import { type Handler, router } from './http/routes';
import { answerWith, close, listen } from './http/server';
import { identityRoutes } from './identity/routes';
import { readKey, Tokens } from './identity/tokens';
import { drawnPictures } from './library/drawn';
import { ownLibrary } from './library/own';
import { createPreviews } from './library/previews';
import { sampleLibrary } from './library/sample';
import { remoteConfigRoutes } from './remoteConfig';
import { webAppRoutes } from './webApp';

export interface SimulatorOptions {
  /** 0, the default, stands for any free port. */
  readonly port?: number;
  readonly edition?: EditionKey;
  /** How many photos the sample library has. */
  readonly photos?: number;
  /** A folder of pictures that the box serves instead of the sample library. */
  readonly folder?: string;
  /** The browser build of the app: its folder, or the address of a bundler that is running. */
  readonly web?: string;
  /** Where the simulator keeps what it makes. */
  readonly data?: string;
}

export interface Simulator {
  readonly url: string;
  /** Makes the previews that somebody will want first, one after the other. */
  prepare(): Promise<void>;
  close(): Promise<void>;
}

/** How many of the newest photos are prepared. */
const PREPARED = 600;

/** To be raised when the sample pictures change. */
const DATA_VERSION = '1';

const cacheFolder = () =>
  join(process.env.XDG_CACHE_HOME ?? join(homedir(), '.cache'), 'sorelo-simulator', DATA_VERSION);

/** A box with its cloud, and the app in front of them, as they answer at an address. No port is opened. */
export async function createWorld(url: string, options: SimulatorOptions = {}, faults = createFaults()) {
  const { photos = 600, folder, web = 'dist/web' } = options;
  const edition = editions[options.edition ?? 'crh'];
  const data = resolve(options.data ?? cacheFolder());
  const key = await readKey(data);
  const pictures = drawnPictures(join(data, 'pictures'));
  const fill = async (count?: number) =>
    count === undefined && folder !== undefined
      ? ownLibrary(resolve(folder), join(data, 'indexes'), console.warn)
      : sampleLibrary(count ?? photos, pictures);
  const library = await fill();

  const tokens = new Tokens(key, `${url}/identity`);
  const build = simulatedRecord(edition.key, url);
  const box = new Box({ edition, server: url, data, library, previews: createPreviews(join(data, 'previews')) });
  const controls = router({ '/simulator': controlRoutes({ box, faults, tokens, fill }) });
  const world = router({
    '/identity': identityRoutes(edition, url, tokens),
    '/cloud': cloudRoutes(url, tokens, box),
    '/cloud/remote-config': remoteConfigRoutes(edition),
    [boxPaths.relay]: boxRoutes(box, tokens),
    [boxPaths.local]: boxRoutes(box, tokens),
    '': isBundler(web) ? bundlerRoutes(web, build) : webAppRoutes(resolve(web), build),
  });
  const handler: Handler = async (call) => {
    if (call.path.startsWith('/simulator/')) return controls(call);
    const failure = await faults.meet(call);
    if (failure) return failure;
    return call.path.startsWith('/box/') && !box.isPlugged ? hangUp : world(call);
  };
  return { handler, box, faults, tokens, build };
}

/** That world at a port of this computer. */
export async function startSimulator(options: SimulatorOptions = {}): Promise<Simulator> {
  const { server, url } = await listen(options.port ?? 0);
  const { handler, box } = await createWorld(url, options).catch(async (error) => {
    await close(server);
    throw error;
  });
  answerWith(server, url, handler);
  if (options.web && isBundler(options.web)) passSockets(server, url, options.web);

  const prepare = async () => {
    for (const { picture } of box.library.timeline.slice(0, PREPARED)) {
      if (!server.listening) return;
      await box.previews(picture, '200c').catch(() => undefined);
    }
  };
  return { url, prepare, close: () => close(server) };
}
