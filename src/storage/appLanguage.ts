import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { detectSystemLanguage } from '@/i18n/detectSystemLanguage';
import { getLang } from '@/i18n/languages';
import { changeAppLang } from '@/i18n/localisation';
import { keyValue } from '@/platform/key-value';
import { transfers } from '@/platform/transfers';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';

const KEY = 'appLanguage';
const OF_NOTIFICATIONS = 'notificationLanguage';

/** Every attempt is tagged, and one that failed a second time. */
async function tagged(attempt: Promise<void>, event: string, failure: string) {
  const hasFailed = await attempt.then(
    () => false,
    () => true,
  );
  localyticsSingleEventTag(event);
  if (hasFailed) localyticsSingleEventTag(failure);
}

/** The language that was chosen in the app. Without one the app speaks that of the phone. */
export const getLanguageState = () => keyValue.get(KEY).catch(() => null);

/** The transfer manager is told, because it words its own notifications. */
export async function saveLanguageState(code: string): Promise<void> {
  await tagged(keyValue.set(KEY, code), EVENT.set_app_language, EVENT.set_app_language_error);
  transfers.onAppRefresh();
}

/** Speaks the language of the phone as it is now. */
export async function followPhoneLanguage(): Promise<void> {
  await changeAppLang(getLang(detectSystemLanguage()));
  transfers.onAppRefresh();
}

/** Forgets the choice, and goes back to the language of the phone. */
export async function clearLanguageState(): Promise<void> {
  await tagged(keyValue.remove(KEY), EVENT.remove_app_language, EVENT.remove_app_language_error);
  await followPhoneLanguage();
}

/** The language and the address that the cloud was last told for what it sends to this phone. */
export const getToldPhone = () => keyValue.get(OF_NOTIFICATIONS).catch(() => null);
export const saveToldPhone = (told: string) => keyValue.set(OF_NOTIFICATIONS, told).catch(() => {});
