// An iPhone offers to share with the app under the name of its extension, which the package calls by its target. Its
// buttons, on show while it takes the files over, follow the languages that it names itself.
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
      const languages = Object.keys(ios.locales).map((language) => `<string>${language}</string>`);
      const spoken = `<key>CFBundleLocalizations</key><array>${languages.join('')}</array>`;
      await writeFile(path, list.replace(NAME, () => name).replace('<dict>', `<dict>${spoken}`));
      return ios;
    },
  ]);
};
