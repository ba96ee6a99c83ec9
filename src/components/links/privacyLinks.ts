import { CRH_PRIVACY_STATEMENT_LINK, PRIVACY_POLICY_LINKS } from '@/config/constants';

/** The languages of the privacy statement besides English. */
const LOCALES = [
  'zh-cn',
  'zh-tw',
  'cs-cz',
  'de-de',
  'el-gr',
  'es-es',
  'fr-fr',
  'it-it',
  'ja-jp',
  'ko-kr',
  'nl-nl',
  'pl-pl',
  'pt-br',
  'ru-ru',
  'tr-tr',
];

export const getPrivacyPolicyLink = (code: string) => PRIVACY_POLICY_LINKS[code] ?? PRIVACY_POLICY_LINKS.en;

/** Takes a code such as "de-AT". Only for Chinese does the region matter. */
export function getCrhUpdatedPrivacyPolicyLink(language?: unknown) {
  const code = typeof language === 'string' ? language.toLowerCase() : '';
  const fits = (locale: string) =>
    locale.startsWith('zh') ? code.includes(locale) : code.startsWith(locale.slice(0, 2));
  return `${CRH_PRIVACY_STATEMENT_LINK}.${LOCALES.find(fits) ?? 'en-us'}`;
}
