import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { getLang } from '@/i18n/languages';
import { apiCheckPopUps } from '@/net/remoteConfig/requests';
import type { ByLanguage } from '@/net/remoteConfig/shapes';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { hasErrored } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { POPUPS } from '@/store/types/app/configuration';

interface Outcome<File> extends ActionRecord<string, File | undefined, RequestMeta> {
  readonly __request__: string;
}

/** The file that a request brought; none when the request was called off. One that cannot be had ends the workflow. */
export function fileOf<File>(outcome: Outcome<File>): File | undefined {
  const { payload, meta } = outcome;
  if (hasErrored(outcome)) throw new Error(`No ${meta.path}`, { cause: meta.error });
  return payload;
}

/** What is there in the language of the app itself. */
export const ownTextsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => texts[getLang(getCurrentLanguage())];

/** What is there in the language of the app, else in English. */
export const textsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => ownTextsOf(texts) ?? texts.en;

/** Asks which clouds a box cannot import from at the moment. */
export const getPopUpsJson = () => request(POPUPS.GET, [apiCheckPopUps], { activity: POPUPS.GET, path: POPUPS.GET });
