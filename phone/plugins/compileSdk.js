// Names the SDK to react-native-ble-manager too, which asks for it by another name than everybody else.
const { withProjectBuildGradle } = require('expo/config-plugins');

module.exports = function withCompileSdk(config) {
  return withProjectBuildGradle(config, (android) => {
    android.modResults.contents += '\next.compileSdk = ext.compileSdkVersion\n';
    return android;
  });
};
