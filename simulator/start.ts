import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { simulatedRecord } from '../scripts/shared/buildRecord.mjs';
import { isBundler, passSockets } from './bundler';
import { type EditionKey, editions } from './editions';
import { createFaults } from './http/faults';
import { answerWith, close, listen } from './http/server';
import { takeSockets } from './http/sockets';
import { readKey, Tokens } from './identity/tokens';
import { createStock } from './library/samples/stock';
import { answeredLongAgo } from './phones/answers';
import { CHANNEL_SOCKET, channelTaker } from './phones/channel';
import { ACCESS_POINT_SOCKET, accessPointTaker } from './wifi/accessPoint';
import { addNeighbours, addSampleShares } from './world/neighbourhood';
import { worldHandler } from './world/routes';
import { World } from './world/world';

export const environments = ['dev1', 'prod'] as const;
export type Environment = (typeof environments)[number];

export interface SimulatorOptions {
  /** 0, the default, stands for any free port. */
  readonly port?: number;
  readonly edition?: EditionKey;
  /** In "dev1", the default, the app logs without hashing. */
  readonly env?: Environment;
  /** How many photos the sample library has. */
  readonly photos?: number;
  /** A folder of pictures that the box serves instead of the sample library. */
  readonly folder?: string;
  /** The neighbours and their sample shares are there from the start. */
  readonly neighbours?: boolean;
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

/** To be raised when the sample pictures change. */
const DATA_VERSION = '1';

const cacheFolder = () =>
  join(process.env.XDG_CACHE_HOME ?? join(homedir(), '.cache'), 'sorelo-simulator', DATA_VERSION);

/** The boxes with their cloud, and the app in front of them, as they answer at an address. No port is opened. */
export async function createWorld(url: string, options: SimulatorOptions = {}, faults = createFaults()) {
  const { photos = 600, folder, web = 'dist/web' } = options;
  const edition = editions[options.edition ?? 'crh'];
  const data = resolve(options.data ?? cacheFolder());
  const tokens = new Tokens(await readKey(data), `${url}/identity`);
  const populate = async (world: World) => {
    if (!options.neighbours) return;
    addSampleShares(world, await addNeighbours(world));
    world.phones.set({ firstTexts: answeredLongAgo });
  };
  const world = new World({
    url,
    edition,
    data,
    tokens,
    faults,
    stock: createStock(data),
    seed: { photos, folder },
    populate,
  });
  await world.reset();
  const build = simulatedRecord(edition.key, url, options.env);
  return { world, build, handler: worldHandler(world, web, build) };
}

/** That world at a port of this computer. */
export async function startSimulator(options: SimulatorOptions = {}): Promise<Simulator> {
  const { server, url } = await listen(options.port ?? 0);
  const { handler, world } = await createWorld(url, options).catch(async (error) => {
    await close(server);
    throw error;
  });
  answerWith(server, url, handler);
  const bundler = options.web && isBundler(options.web) ? options.web : undefined;
  const takers = { [CHANNEL_SOCKET]: channelTaker(world.phones), [ACCESS_POINT_SOCKET]: accessPointTaker(world) };
  const closeSockets = takeSockets(server, url, takers, !bundler);
  if (bundler) passSockets(server, url, bundler);

  const prepare = () => world.box.content.prepare(() => server.listening);
  return {
    url,
    prepare,
    close: () => {
      closeSockets();
      return close(server);
    },
  };
}
