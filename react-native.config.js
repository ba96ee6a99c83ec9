const { existsSync, readFileSync } = require('node:fs');
const { join } = require('node:path');

/** Tells for which edition `npm run phone` has made the project. */
const RECORD = join(__dirname, 'dist/build-record.json');
const { PROJECT_TYPE: edition } = existsSync(RECORD) ? JSON.parse(readFileSync(RECORD, 'utf8')) : {};

/** Native code that a project leaves out, because the App Store asks about all that is in it. */
module.exports = {
  dependencies: {
    'react-native-ble-manager': { platforms: edition === 'ulo' ? {} : { android: null, ios: null } },
    'react-native-wifi-reborn': { platforms: { ios: null } },
  },
};
