import { isAndroid } from '@/config/checks';
import { changeAppLang } from '@/i18n/localisation';
import { getLanguageState } from '@/storage/appLanguage';

/** An iPhone keeps the choice among its own settings. */
async function restore() {
  const chosen = isAndroid && (await getLanguageState());
  if (chosen) await changeAppLang(chosen);
}

let restored: Promise<void> | undefined;

/** Resolves when the app is back in the language that was chosen in it, if one was. */
export function restoreLanguage(): Promise<void> {
  restored ??= restore();
  return restored;
}
