import { eventChannel } from 'redux-saga';
import { call, put, select, takeEvery } from 'typed-redux-saga';
import { HAS_DARK_MODE } from '@/config/phone';
import { getColorScheme, onColorSchemeChange } from '@/platform/appearance';
import { settingsActions } from '@/store/actions/app/settings';
import { getAutoDarkMode, getPersistedTheme } from '@/store/selectors';

const schemeChanges = () => eventChannel<true>((emit) => onColorSchemeChange(() => emit(true)));

/** Dark while the phone is, else the theme that the person has chosen. */
function* followPhone() {
  if (!(yield* select(getAutoDarkMode))) return;
  const chosen = yield* select(getPersistedTheme);
  yield* put(settingsActions.onSetThemeColor(getColorScheme() === 'dark' ? 'dark' : chosen));
}

export function* watchAppearance() {
  if (!HAS_DARK_MODE) return;
  yield* followPhone();
  yield* takeEvery(yield* call(schemeChanges), followPhone);
}
