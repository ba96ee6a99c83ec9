// Android makes the app's window anew for each change that the app does not take upon itself. The project's template names
// the keyboard, but one with arrow keys also changes how the phone is navigated.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

module.exports = function withKeptWindow(config) {
  return withAndroidManifest(config, (android) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(android.modResults);
    const changes = (activity.$['android:configChanges'] ?? '').split('|').filter(Boolean);
    activity.$['android:configChanges'] = [...new Set([...changes, 'navigation'])].join('|');
    return android;
  });
};
