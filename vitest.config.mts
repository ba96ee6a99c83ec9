import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: {
    mainFields: ['module', 'main'],
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^@\//, replacement: fileURLToPath(new URL('./src/', import.meta.url)) },
    ],
  },
  define: { __DEV__: 'true' },
  test: {
    environment: 'jsdom',
    include: ['{src,simulator,scripts}/**/*.test.{ts,tsx}'],
    setupFiles: ['./scripts/test-setup.ts'],
    server: { deps: { inline: [/react-native/] } },
  },
});
