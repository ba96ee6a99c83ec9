const { getDefaultConfig } = require('expo/metro-config');
const { resolve } = require('node:path');

const config = getDefaultConfig(__dirname);
const { getPolyfills } = config.serializer;

// A page carries its build record in its head. On a phone the record is a script that runs before the first module;
// the bundler's cache knows it by its content, so that no build shows the edition of an earlier one.
const buildRecord = resolve(__dirname, 'dist/build-record.js');

// The browser build has polyfills of its own and does not ask here.
config.serializer.getPolyfills = (options) => [buildRecord, ...getPolyfills(options)];

module.exports = config;
