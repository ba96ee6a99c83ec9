// Android makes the app's window anew for each change that the app does not take upon itself. The project's template names
// the keyboard, but one with arrow keys also changes how the phone is navigated. Larger or bolder letters come from the
// phone's settings, to which people go and from which they return; the app's own letters stay as they are.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const KEPT_THROUGH = ['navigation', 'fontScale', 'fontWeightAdjustment'];

module.exports = function withKeptWindow(config) {
  return withAndroidManifest(config, (android) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(android.modResults);
    const changes = (activity.$['android:configChanges'] ?? '').split('|').filter(Boolean);
    activity.$['android:configChanges'] = [...new Set([...changes, ...KEPT_THROUGH])].join('|');
    return android;
  });
};
