import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { getLang } from '@/i18n/getLang';
import type { ByLanguage } from '@/net/remoteConfig/shapes';

/** What is there in the language of the app itself. */
export const ownTextsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => texts[getLang(getCurrentLanguage())];

/** What is there in the language of the app, else in English. */
export const textsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => ownTextsOf(texts) ?? texts.en;
