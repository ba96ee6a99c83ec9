const { getDefaultConfig } = require('expo/metro-config');
const { resolve } = require('node:path');
const { withNotices } = require('./scripts/shared/notices.cjs');

const config = getDefaultConfig(__dirname);
const { getPolyfills } = config.serializer;

// A page carries its build record in its head. On a phone the record is a script that runs before the first module;
// the bundler's cache knows it by its content, so that no build shows the edition of an earlier one.
const buildRecord = resolve(__dirname, 'dist/build-record.js');

// The browser build has polyfills of its own and does not ask here.
config.serializer.getPolyfills = (options) => [buildRecord, ...getPolyfills(options)];

// Expo knows its own serializer by a mark, and would call one without the mark again and again.
const { customSerializer } = config.serializer;
config.serializer.customSerializer = Object.assign(withNotices(customSerializer), customSerializer);

// The gallery is a build with another first file. Nothing in the app imports it, so it gets into no other build.
if (process.env.GALLERY) {
  config.resolver.resolveRequest = (context, name, platform) => {
    const found = context.resolveRequest(context, name, platform);
    const isFirstFile = found.filePath === resolve(__dirname, 'index.ts');
    return isFirstFile ? { ...found, filePath: resolve(__dirname, 'src/gallery/index.tsx') } : found;
  };
}

module.exports = config;
