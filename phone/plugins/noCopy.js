// Keeps what the app has stored from a new phone that is set up from this one: a copy does not heed `allowBackup`.
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');
const { mkdir, writeFile } = require('node:fs/promises');
const { join } = require('node:path');

/** What is named leaves out all else. */
const RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <device-transfer>
    <include domain="sharedpref" path="nothing" />
  </device-transfer>
</data-extraction-rules>
`;

module.exports = function withNoCopy(config) {
  const withRules = withDangerousMod(config, [
    'android',
    async (android) => {
      const folder = join(android.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      await mkdir(folder, { recursive: true });
      await writeFile(join(folder, 'no_copy.xml'), RULES);
      return android;
    },
  ]);
  return withAndroidManifest(withRules, (android) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults);
    app.$['android:dataExtractionRules'] = '@xml/no_copy';
    return android;
  });
};
