// Xcode then asks who signs the app. The push service's plugin would have it look for a team called "undefined".
const { IOSConfig, withFinalizedMod } = require('expo/config-plugins');
const { readFile, writeFile } = require('node:fs/promises');

module.exports = function withNoTeam(config) {
  return withFinalizedMod(config, [
    'ios',
    async (ios) => {
      const path = IOSConfig.Paths.getPBXProjectPath(ios.modRequest.projectRoot);
      const project = await readFile(path, 'utf8');
      await writeFile(path, project.replace(/^\s*(DEVELOPMENT_TEAM|DevelopmentTeam) = undefined;\n/gm, ''));
      return ios;
    },
  ]);
};
