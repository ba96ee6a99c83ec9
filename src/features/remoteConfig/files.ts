import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { getLang } from '@/i18n/languages';
import { apiCheckPopUps } from '@/net/remoteConfig/requests';
import type { ByLanguage } from '@/net/remoteConfig/shapes';
import type { RequestMeta } from '@/store/actions/app/requests';
import { request, STATUS } from '@/store/requests/request';
import { POPUPS } from '@/store/types/app/configuration';

interface Outcome<File> {
  readonly __request__: string;
  readonly payload: File | undefined;
  readonly meta: RequestMeta;
}

/** The file that a request brought; none when the request was called off. One that cannot be had ends the workflow. */
export function fileOf<File>({ __request__: status, payload, meta }: Outcome<File>): File | undefined {
  if (status === STATUS.ERRORED) throw new Error(`No ${meta.path}`, { cause: meta.error });
  return payload;
}

/** What is there in the language of the app itself. */
export const ownTextsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => texts[getLang(getCurrentLanguage())];

/** What is there in the language of the app, else in English. */
export const textsOf = <Texts>(texts: ByLanguage<Texts>): Texts | undefined => ownTextsOf(texts) ?? texts.en;

/** Asks which clouds a box cannot import from at the moment. */
export const getPopUpsJson = () => request(POPUPS.GET, [apiCheckPopUps], { activity: POPUPS.GET, path: POPUPS.GET });
