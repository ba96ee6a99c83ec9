import { call, put } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { detectSystemLanguage } from '@/i18n/detectSystemLanguage';
import { getLang, withoutRegion } from '@/i18n/languages';
import { changeAppLang } from '@/i18n/localisation';
import { terms } from '@/legal/terms/terms';
import { followPhoneLanguage, getLanguageState, saveLanguageState } from '@/storage/appLanguage';
import { eol, remoteMessage } from '@/store/actions/app/configuration';
import { ui } from '@/store/actions/app/ui';
import { appBecomes, when } from '@/store/match';
import { SETTINGS } from '@/store/types/app/settings';
import { every } from '@/store/workflows/watch';

/** The language of the legal texts for a language of the app. */
export function licenceLanguage(code: string): string {
  const language = withoutRegion(code);
  return Object.hasOwn(terms.wordings, language) ? language : 'en';
}

/** The code with a region, as the cloud is told it: "de" goes out as "de-DE". */
export function languageTag(code: string): string {
  if (code.length >= 5) return code;
  return code === 'zh' ? 'zh-TW' : `${code}-${code.toUpperCase()}`;
}

/** The legal texts and the cloud follow the language of the app. */
export function* eulaLanguageChange() {
  const code = getCurrentLanguage();
  yield* put(ui.onLanguageSet(licenceLanguage(code), languageTag(code)));
}

/** What else speaks a language follows the one that has just come on show. */
function* onShown() {
  yield* eulaLanguageChange();
  // What the maker has to say is kept in one language only.
  yield* put(eol.onFetchEolConfig());
  yield* put(remoteMessage.onFetchRemoteMessageConfig());
}

export const watchSetAppLanguage = every(SETTINGS.SET_APP_LANG, function* onSetAppLanguage({ payload: code }) {
  if (!code) return;
  yield* call(saveLanguageState, code);
  if (!(yield* call(changeAppLang, code))) throw new Error(`Failed to change app language: ${code}`);
  yield* onShown();
});

/** An Android phone that is given another language lets its apps run on. An iPhone ends them. */
export const watchPhoneLanguage = every(
  when(appBecomes('active'), () => isAndroid),
  function* () {
    if (getLang(detectSystemLanguage()) === getLang(getCurrentLanguage())) return;
    if (yield* call(getLanguageState)) return;
    yield* call(followPhoneLanguage);
    yield* onShown();
  },
);
