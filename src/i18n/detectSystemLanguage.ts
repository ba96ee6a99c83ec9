import { device } from '@/platform/device';
import { isLanguage, withoutRegion } from './languages';

function getLocaleIdentifier(): string {
  try {
    return device.locale.replaceAll('_', '-');
  } catch (error) {
    console.error('[i18n] locale lookup failed', error);
    return '';
  }
}

/** Chinese is told apart by its script, or by its country where the phone names no script. */
const CHINESE: readonly (readonly [RegExp, string])[] = [
  [/^ZH.*HANS|ZH-CN/, 'zh-CN'],
  [/ZH/, 'zh'],
];

/** The language of the phone, with its region: "de-DE". English where the app does not speak it. */
export function detectSystemLanguage(): string {
  const locale = getLocaleIdentifier();
  const chinese = CHINESE.find(([pattern]) => pattern.test(locale.toUpperCase()));
  const code = chinese?.[1] ?? locale;
  return isLanguage(withoutRegion(code)) ? code : 'en';
}
