// An iPhone offers to share with the app under the name of its extension, which the package calls by its target.
const { withFinalizedMod } = require('expo/config-plugins');
const { readFile, writeFile } = require('node:fs/promises');
const { join } = require('node:path');

const NAME = /(?<=<key>CFBundleDisplayName<\/key>\s*<string>)[^<]+/;

module.exports = function withShareName(config) {
  return withFinalizedMod(config, [
    'ios',
    async (ios) => {
      const path = join(ios.modRequest.platformProjectRoot, 'expo-sharing-extension/Info.plist');
      const list = await readFile(path, 'utf8');
      if (!NAME.test(list)) throw new Error('The name is not where it was in the Info.plist of the share extension');
      const name = ios.name.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
      const named = list.replace(NAME, () => name);
      await writeFile(path, named);
      return ios;
    },
  ]);
};
