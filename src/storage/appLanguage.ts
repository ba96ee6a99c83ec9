import { detectSystemLanguage } from '@/i18n/detectSystemLanguage';
import { getLang } from '@/i18n/languages';
import { changeAppLang } from '@/i18n/localisation';
import { keyValue } from '@/platform/key-value';

const KEY = 'appLanguage';

/** The language that was chosen in the app. Without one the app speaks that of the phone. */
export const getLanguageState = () => keyValue.get(KEY).catch(() => null);
export const saveLanguageState = (code: string) => keyValue.set(KEY, code).catch(() => {});

/** Forgets the choice, and goes back to the language of the phone. */
export async function clearLanguageState(): Promise<void> {
  await keyValue.remove(KEY).catch(() => {});
  await changeAppLang(getLang(detectSystemLanguage()));
}
