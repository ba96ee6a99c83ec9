import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vitest/config';
import {
  BaseSequencer,
  ForksPoolWorker,
  type PoolRunnerInitializer,
  type TestSpecification,
  type WorkerRequest,
} from 'vitest/node';

const root = fileURLToPath(new URL('.', import.meta.url));

/** The last word of an import that leads to this file: `device` for `device.ts` and `device/index.web.ts` alike. */
const stem = (path: string) => /([^\\/.]*)([\\/]index)?(\.[^\\/]*)?$/.exec(path)?.[1] ?? '';

/**
 * A compiled module is kept by its text, but holds the files that its imports led to. So it is compiled again when a
 * file comes or goes that one of them could mean, such as the browser's twin of a phone's file.
 */
const importsInCacheKey: Plugin = {
  name: 'imports-in-cache-key',
  configureVitest({ experimental_defineCacheKeyGenerator }) {
    const byStem = new Map<string, string>();
    for (const folder of ['src', 'simulator', 'scripts'])
      for (const file of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).sort())
        byStem.set(stem(file), `${byStem.get(stem(file))} ${file}`);
    experimental_defineCacheKeyGenerator(({ sourceCode }) =>
      [...sourceCode.matchAll(/'([.@][^'\n]*)'/g)].map(([, path = '']) => byStem.get(stem(path))).join(),
    );
  },
};

/** Without times of an earlier run the largest files begin first. These are small and take long. */
class LongFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLong = ({ moduleId }: TestSpecification) => moduleId.includes('/everyScene/');
    const sorted = await super.sort(files);
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))];
  }
}

/**
 * To load the app's modules takes longer than most tests, so a process does it once for several files. It ends before what
 * their tests leave behind fills the memory.
 */
const severalFiles: PoolRunnerInitializer = {
  name: 'several-files',
  createPoolWorker: (options) => new SeveralFiles(options),
};

const MOST_FILES = 8;

class SeveralFiles extends ForksPoolWorker {
  override name = severalFiles.name;
  private files = 0;

  override send(message: WorkerRequest) {
    if (message.type === 'run') this.files++;
    super.send(message);
  }

  canReuse() {
    return this.files < MOST_FILES;
  }
}

export default defineConfig({
  plugins: [importsInCacheKey],
  resolve: {
    mainFields: ['module', 'main'],
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^@\//, replacement: join(root, 'src/') },
    ],
  },
  define: { __DEV__: 'true', 'process.env.EXPO_OS': '"web"' },
  test: {
    // Each entry is written whole under a name of its own, so several runs can share the cache.
    experimental: { fsModuleCache: true },
    // Only a test that hangs should meet these, however busy the machine is.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    // Each test loads the app anew: with more room for what is young, less time goes into clearing up.
    execArgv: ['--max-semi-space-size=64'],
    // West of Greenwich the sample photos of today would be of yesterday.
    env: { TZ: 'UTC' },
    sequence: { sequencer: LongFirst },
    projects: [
      {
        extends: true,
        test: {
          name: 'app',
          environment: 'jsdom',
          isolate: false,
          pool: severalFiles,
          include: ['src/**/*.test.{ts,tsx}'],
          setupFiles: ['./scripts/test-setup.ts'],
          server: { deps: { inline: [/react-native/] } },
        },
      },
      {
        extends: true,
        test: { name: 'tools', environment: 'node', include: ['{simulator,scripts}/**/*.test.ts'] },
      },
    ],
  },
});
