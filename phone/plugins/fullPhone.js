// Packages keep stores of their own, on threads of their own. Android's library for work in the background looks into its store at
// each start, and throws if the phone has no room for that. It would end the app, for the very person who wants to free room.
const { AndroidConfig, withMainApplication } = require('expo/config-plugins');

const IMPORTS = ['android.database.sqlite.SQLiteException', 'android.os.Looper'];
const CLASS = 'class MainApplication : Application(), ReactApplication {\n';

// Already here, because the library starts before `onCreate`. A thread that others hand their work to, such as that of the
// screen, has a looper. Without such a thread the app would hang.
const SPARE = `  init {
    val endApp = Thread.getDefaultUncaughtExceptionHandler()
    Thread.setDefaultUncaughtExceptionHandler { thread, error ->
      val isOfStore = error is SQLiteException || error.cause is SQLiteException
      if (!isOfStore || Looper.myLooper() != null) endApp?.uncaughtException(thread, error)
    }
  }
`;

module.exports = function withFullPhone(config) {
  return withMainApplication(config, (android) => {
    const { contents } = android.modResults;
    if (!contents.includes(CLASS)) throw new Error('The class is not where it was in MainApplication');
    android.modResults.contents = AndroidConfig.CodeMod.addImports(
      contents.replace(CLASS, CLASS + SPARE),
      IMPORTS,
      false,
    );
    return android;
  });
};
