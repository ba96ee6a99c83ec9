import { call, put } from 'typed-redux-saga';
import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { changeAppLang } from '@/i18n/localisation';
import { saveLanguageState } from '@/storage/appLanguage';
import { ui } from '@/store/actions/app/ui';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, latest } from '@/store/workflows/watch';
import { languageTag, licenceLanguage } from './languageCodes';

/** The legal texts and the cloud follow the language of the app. */
export function* eulaLanguageChange() {
  const code = getCurrentLanguage();
  yield* put(ui.onLanguageSet(licenceLanguage(code), languageTag(code)));
}

export const watchSetAppLanguage = every(SETTINGS.SET_APP_LANG, function* onSetAppLanguage({ payload: code }) {
  if (!code) return;
  yield* call(saveLanguageState, code);
  if (!(yield* call(changeAppLang, code))) throw new Error(`Failed to change app language: ${code}`);
  yield* eulaLanguageChange();
});

export const watchLanguageRestored = latest(REHYDRATE.DONE, eulaLanguageChange);
