import { I18nManager } from 'react-native';
import { showLanguage } from './currentLanguage';
import { detectSystemLanguage } from './detectSystemLanguage';
import { isLanguage } from './languages';

/** How long a change of language waits for the first language, in milliseconds. */
const PATIENCE = 500;

let i18nInitResolve = () => {};

/** Resolves when the first language is on show, or takes too long. */
export const isInitialised = new Promise<void>((resolve) => {
  i18nInitResolve = resolve;
});

/** Shows the app in the language of the phone, from left to right. Called once a start. */
export function startLocalisation(): void {
  try {
    I18nManager.allowRTL(false);
  } catch (error) {
    console.error('[i18n] allowRTL failed', error);
  }
  const timer = setTimeout(() => {
    console.warn(`[i18n] init did not signal within ${PATIENCE}ms, allowing changeAppLang to proceed`);
    i18nInitResolve();
  }, PATIENCE);
  showLanguage(detectSystemLanguage())
    .catch((error) => console.error('[i18n] init callback error', error))
    .then(() => {
      clearTimeout(timer);
      i18nInitResolve();
    });
}

/** Takes the codes of the app's languages only, without a region, and tells whether the language is on show. */
export async function changeAppLang(code: string): Promise<boolean> {
  if (!isLanguage(code)) return false;
  await isInitialised;
  try {
    await showLanguage(code);
    return true;
  } catch (error) {
    console.error('[i18n] changeLanguage failed', code, error);
    return false;
  }
}
