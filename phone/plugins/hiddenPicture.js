// Android pictures the app for its list of apps as it is left. For whoever has set a passcode the list shows an empty page, from
// Android 13 on. They can still picture the screen themselves. The app writes the file: `hidePicture`.
const { withMainActivity } = require('expo/config-plugins');

const START = '  override fun onCreate(';
const ON_LEAVING = `  override fun onPause() {
    if (android.os.Build.VERSION.SDK_INT >= 33) {
      setRecentsScreenshotEnabled(!java.io.File(filesDir, "hidden-picture").exists())
    }
    super.onPause()
  }

`;

module.exports = function withHiddenPicture(config) {
  return withMainActivity(config, (android) => {
    const { contents } = android.modResults;
    if (!contents.includes(START)) throw new Error('The start is not where it was in MainActivity');
    android.modResults.contents = contents.replace(START, ON_LEAVING + START);
    return android;
  });
};
