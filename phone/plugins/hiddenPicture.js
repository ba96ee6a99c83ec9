// Android pictures the app for its list of apps as it is left. For whoever has set a passcode the list shows an empty page, from
// Android 13 on. They can still picture the screen themselves. The app writes the file: `hidePicture`.
const { withMainActivity } = require('expo/config-plugins');

const START = '  override fun onCreate(';
// Android calls it as the app comes to the front, and before it pauses it. The pause alone would be too late: whoever leaves with
// a stroke has the app pictured while it still runs.
const ON_CHANGE = `  override fun onTopResumedActivityChanged(isInFront: Boolean) {
    super.onTopResumedActivityChanged(isInFront)
    if (android.os.Build.VERSION.SDK_INT >= 33) {
      setRecentsScreenshotEnabled(!java.io.File(filesDir, "hidden-picture").exists())
    }
  }

`;

module.exports = function withHiddenPicture(config) {
  return withMainActivity(config, (android) => {
    const { contents } = android.modResults;
    if (!contents.includes(START)) throw new Error('The start is not where it was in MainActivity');
    android.modResults.contents = contents.replace(START, ON_CHANGE + START);
    return android;
  });
};
