import { realpathSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { type EditionKey, editionKeys } from './editions';
import { type Environment, environments, type SimulatorOptions, startSimulator } from './start';

export { type SimulatorOptions, startSimulator };

const PORT_TAKEN = 2;
const WRONG_USE = 1;

const count = (name: string, text: string): number => {
  if (!/^\d+$/.test(text)) throw new Error(`--${name} needs a whole number, not "${text}"`);
  return Number(text);
};

function readOptions(args: readonly string[]): SimulatorOptions {
  const { values } = parseArgs({
    args: [...args],
    options: {
      port: { type: 'string', default: '8090' },
      edition: { type: 'string', default: 'crh' },
      env: { type: 'string', default: 'dev1' },
      photos: { type: 'string', default: '600' },
      folder: { type: 'string' },
      neighbours: { type: 'string', default: 'false' },
      web: { type: 'string' },
      data: { type: 'string' },
    },
  });
  const { port, edition, env, photos, neighbours, ...folders } = values;
  if (!editionKeys.includes(edition as EditionKey))
    throw new Error(`--edition is one of ${editionKeys.join(', ')}, not "${edition}"`);
  if (!environments.includes(env as Environment))
    throw new Error(`--env is one of ${environments.join(', ')}, not "${env}"`);
  if (folders.folder === '') throw new Error('--folder needs the path of a folder');
  return {
    ...folders,
    port: count('port', port),
    edition: edition as EditionKey,
    env: env as Environment,
    photos: count('photos', photos),
    neighbours: neighbours === 'true',
  };
}

async function main(): Promise<void> {
  try {
    const { url, prepare } = await startSimulator(readOptions(process.argv.slice(2)));
    console.log(url);
    await prepare();
  } catch (error) {
    const { code, message, port } = error as NodeJS.ErrnoException & { port?: number };
    const isTaken = code === 'EADDRINUSE';
    console.error(isTaken ? `Port ${port} is taken: stop what uses it, or choose another with --port` : message);
    process.exit(isTaken ? PORT_TAKEN : WRONG_USE);
  }
}

const program = process.argv[1];
if (program && realpathSync(program) === import.meta.filename) main();
