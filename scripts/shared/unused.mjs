import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { GIVEN_NAMES } from './givenNames.mjs';
import { tool } from './run.mjs';

const SOURCES = fileURLToPath(new URL('../../src', import.meta.url));

/** Fails for each export and creator that nothing uses, unless its name was given. */
export async function checkUnused() {
  // What the app uses, without its tests; then the tests and tools as well.
  const found = await Promise.all([askKnip('--production'), askKnip()]);
  const unused = [...found.flat(), ...findUnusedCreators(readSources())].filter(({ name }) => !GIVEN_NAMES.has(name));
  if (unused.length === 0) return;
  const lines = new Set(unused.map(({ file, name }) => `${file}: ${name}`));
  const output = ['Nothing uses these. Delete them, or their export where only their own file does:', ...lines].join(
    '\n  ',
  );
  throw Object.assign(new Error(output), { output });
}

async function askKnip(...options) {
  const report = await tool('knip', ['--reporter', 'json', '--no-exit-code', ...options]);
  return JSON.parse(report).issues.flatMap(({ file, files = [], exports = [], types = [] }) =>
    [...files, ...exports, ...types].map(({ name }) => ({ file, name })),
  );
}

function readSources() {
  const files = readdirSync(SOURCES, { recursive: true }).filter(
    (file) => /\.tsx?$/.test(file) && !/\.test\.|\btesting\b/.test(file),
  );
  return files.map((file) => ({ file: join('src', file), text: readFileSync(join(SOURCES, file), 'utf8') }));
}

/**
 * Knip does not look into objects, so it cannot tell which creators of a group are used.
 * @param {{ file: string, text: string }[]} sources
 */
export function findUnusedCreators(sources) {
  const uses = new Map();
  for (const { text } of sources) for (const [word] of text.matchAll(/\w+/g)) uses.set(word, (uses.get(word) ?? 0) + 1);
  return sources
    .filter(({ file }) => /store.actions/.test(file))
    .flatMap(({ file, text }) => [...text.matchAll(/^ {2}(\w+)[:(]/gm)].map(([, name]) => ({ file, name })))
    .filter(({ name }) => uses.get(name) === 1);
}
