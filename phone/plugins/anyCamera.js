// Who may use the camera needs one on the back, as Google Play takes it. It would not offer the app for the Chromebooks and
// tablets that have none, or one in front only.
const { withAndroidManifest } = require('expo/config-plugins');

const CAMERA = { $: { 'android:name': 'android.hardware.camera', 'android:required': 'false' } };

module.exports = function withAnyCamera(config) {
  return withAndroidManifest(config, (android) => {
    const { manifest } = android.modResults;
    manifest['uses-feature'] = [...(manifest['uses-feature'] ?? []), CAMERA];
    return android;
  });
};
