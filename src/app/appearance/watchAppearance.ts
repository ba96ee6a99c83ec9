import { delay, put, select } from 'typed-redux-saga';
import { isAndroid, isIOS } from '@/config/checks';
import { HAS_DARK_MODE } from '@/config/phone';
import { getColorScheme, onColorSchemeChange } from '@/platform/appearance';
import { settingsActions } from '@/store/actions/app/settings';
import { appBecomes, when } from '@/store/match';
import { getAutoDarkMode, getPersistedTheme } from '@/store/selectors';
import { every, everyEvent } from '@/store/workflows/watch';

/** Dark while the phone is, else the theme that the person has chosen. */
function* followPhone() {
  if (!(yield* select(getAutoDarkMode))) return;
  const chosen = yield* select(getPersistedTheme);
  yield* put(settingsActions.onSetThemeColor(getColorScheme() === 'dark' ? 'dark' : chosen));
}

/** On an app's way to the background iOS turns dark and light again, to take a picture of it in each. */
const IOS_SETTLES = 300;

const watchScheme = everyEvent(onColorSchemeChange, function* () {
  if (isIOS) yield* delay(IOS_SETTLES);
  yield* followPhone();
});

/** The phone may have turned light or dark while Android had started the app without a window. */
const watchReturn = every(
  when(appBecomes('active'), () => isAndroid),
  followPhone,
);

export function* watchAppearance() {
  if (!HAS_DARK_MODE) return;
  yield* followPhone();
  yield* watchScheme();
  yield* watchReturn();
}
