import { readdirSync, readFileSync } from 'node:fs';
import { join, posix, sep } from 'node:path';
import { fileURLToPath } from 'node:url';
import { tool } from './run.mjs';

const FEATURES = fileURLToPath(new URL('../../src/features', import.meta.url));
const IMPORT = /\b(?:from|import|require)\s*\(?\s*'([^']+)'/g;

export async function checkStyle() {
  await tool('biome', ['ci', '--colors=off', '.']);
  checkFeatures();
}

/** Biome finds a circle of files. Two features can need each other without one, so they are checked here as wholes. */
function checkFeatures() {
  const files = readdirSync(FEATURES, { recursive: true }).filter((file) => /\.tsx?$/.test(file));
  const circle = findCircle(
    Object.fromEntries(files.map((file) => [file.replaceAll(sep, '/'), readFileSync(join(FEATURES, file), 'utf8')])),
  );
  if (!circle) return;
  const output = ['Features may use one another one way only: see docs/architecture.md', ...circle].join('\n  ');
  throw Object.assign(new Error(output), { output });
}

/**
 * The imports that lead from a feature back to itself, if any do. Tests do not count.
 * @param {Record<string, string>} sources The text of each file, by its path within `src/features`.
 * @returns {string[] | undefined}
 */
export function findCircle(sources) {
  const arrows = Object.entries(sources).flatMap(([file, text]) => (/\.test\./.test(file) ? [] : arrowsOf(file, text)));
  const followed = new Set();

  function follow(feature, way) {
    const start = way.findIndex(({ from }) => from === feature);
    if (start >= 0) return way.slice(start).map(({ line }) => line);
    if (followed.has(feature)) return undefined;
    followed.add(feature);
    for (const arrow of arrows.filter(({ from }) => from === feature)) {
      const circle = follow(arrow.to, [...way, arrow]);
      if (circle) return circle;
    }
  }

  return arrows.map(({ from }) => follow(from, [])).find(Boolean);
}

function arrowsOf(file, text) {
  const [from] = file.split('/');
  return [...text.matchAll(IMPORT)].flatMap(([, path]) => {
    const target = path.startsWith('.') ? posix.join('@/features', file, '..', path) : path;
    const to = /^@\/features\/([^/]+)/.exec(target)?.[1];
    return to && to !== from ? [{ from, to, line: `${file} imports ${path}` }] : [];
  });
}
