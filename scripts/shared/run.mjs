import { spawn } from 'node:child_process';

const children = new Set();

process.on('exit', () => {
  for (const child of children) child.kill();
});

/** Starts a program that ends at the latest when this one does. */
export function launch(command, args, { env, ...options }) {
  const child = spawn(command, args, { ...options, env: { ...process.env, ...env } });
  children.add(child);
  return child.on('close', () => children.delete(child));
}

const TOOLS = {
  biome: '@biomejs/biome/bin/biome',
  expo: 'expo/bin/cli',
  jest: 'jest/bin/jest.js',
  knip: 'knip/bin/knip.js',
  'patch-package': 'patch-package/index.js',
  playwright: '@playwright/test/cli.js',
  tsc: 'typescript/bin/tsc',
  vitest: 'vitest/vitest.mjs',
};

export class CommandFailed extends Error {
  constructor(command, output) {
    super(`${command} failed`);
    this.output = output;
  }
}

/** Runs a program to its end without a word and gives what it printed; when it fails, along with the error. */
export function run(command, args, { env, ...options } = {}) {
  const colour = process.stdout.isTTY && { FORCE_COLOR: '1' };
  const child = launch(command, args, { stdio: ['ignore', 'pipe', 'pipe'], env: { ...colour, ...env }, ...options });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => {
      output += text;
    });
  }
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('close', (code) => (code === 0 ? resolve(output) : reject(new CommandFailed(command, output))));
  });
}

/** Runs one of the installed tools. */
export const tool = (name, args, options) => run(process.execPath, [`node_modules/${TOOLS[name]}`, ...args], options);
