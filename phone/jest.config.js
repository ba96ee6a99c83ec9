const { readdirSync } = require('node:fs');
const { join } = require('node:path');

process.env.TZ = 'UTC';
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'; // leaves Node's fetch in place: Expo's own is native

/**
 * Every file in `standIns` is loaded before each test file. A stand-in replaces what is native, as low as it can lie,
 * so that the package's own JavaScript runs and checks its arguments.
 */
const standIns = readdirSync(join(__dirname, 'standIns')).map((file) => join(__dirname, 'standIns', file));

const project = (system) => {
  const { watchPlugins: _, ...preset } = require(`jest-expo/${system}/jest-preset`);
  const [babel, options] = preset.transform['\\.[jt]sx?$'];
  return {
    ...preset,
    rootDir: join(__dirname, '..'),
    roots: ['<rootDir>/phone', '<rootDir>/src'],
    testEnvironment: '<rootDir>/phone/environment.js',
    testMatch: ['<rootDir>/phone/**/*.test.js'],
    transform: {
      ...preset.transform,
      '\\.[jt]sx?$': [
        babel,
        { ...options, presets: ['babel-preset-expo'], plugins: ['@babel/plugin-transform-dynamic-import'] },
      ],
    },
    transformIgnorePatterns: [
      ...preset.transformIgnorePatterns.map((pattern) => pattern.replace('.pnpm', 'react-redux|@noble|entities')),
      '<rootDir>/phone/environment.js', // runs in Node itself, with its real import()
    ],
    resolver: 'react-native-worklets/jest/resolver.js',
    moduleNameMapper: {
      ...preset.moduleNameMapper,
      '^@/(.*)$': '<rootDir>/src/$1',
      '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
    },
    setupFiles: [...preset.setupFiles, ...standIns],
  };
};

module.exports = { projects: ['android', 'ios'].map(project), testTimeout: 120_000, maxWorkers: 2, forceExit: true };
