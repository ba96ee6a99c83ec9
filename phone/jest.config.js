const { join } = require('node:path');

process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'; // leaves Node's fetch in place: Expo's own is native

const project = (system) => {
  const { watchPlugins: _, ...preset } = require(`jest-expo/${system}/jest-preset`);
  const [babel, options] = preset.transform['\\.[jt]sx?$'];
  return {
    ...preset,
    rootDir: join(__dirname, '..'),
    roots: ['<rootDir>/phone', '<rootDir>/src'],
    testMatch: ['<rootDir>/phone/*.test.js'],
    transform: {
      ...preset.transform,
      '\\.[jt]sx?$': [
        babel,
        { ...options, presets: ['babel-preset-expo'], plugins: ['@babel/plugin-transform-dynamic-import'] },
      ],
    },
    transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) => pattern.replace('.pnpm', 'react-redux')),
    resolver: 'react-native-worklets/jest/resolver.js',
    moduleNameMapper: { ...preset.moduleNameMapper, '^@/(.*)$': '<rootDir>/src/$1' },
    setupFiles: [...preset.setupFiles, 'react-native-gesture-handler/jestSetup', '<rootDir>/phone/nativeParts.js'],
  };
};

module.exports = { projects: ['android', 'ios'].map(project), globalSetup: './startBox.js', forceExit: true };
