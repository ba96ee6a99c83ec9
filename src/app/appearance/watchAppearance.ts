import { put, select } from 'typed-redux-saga';
import { HAS_DARK_MODE } from '@/config/phone';
import { getColorScheme, onColorSchemeChange } from '@/platform/appearance';
import { settingsActions } from '@/store/actions/app/settings';
import { getAutoDarkMode, getPersistedTheme } from '@/store/selectors';
import { everyEvent } from '@/store/workflows/watch';

/** Dark while the phone is, else the theme that the person has chosen. */
function* followPhone() {
  if (!(yield* select(getAutoDarkMode))) return;
  const chosen = yield* select(getPersistedTheme);
  yield* put(settingsActions.onSetThemeColor(getColorScheme() === 'dark' ? 'dark' : chosen));
}

const watchScheme = everyEvent(onColorSchemeChange, followPhone);

export function* watchAppearance() {
  if (!HAS_DARK_MODE) return;
  yield* followPhone();
  yield* watchScheme();
}
