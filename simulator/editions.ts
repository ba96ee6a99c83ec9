import { buildRecord } from '../scripts/shared/buildRecord.mjs';

export const editionKeys = ['ulo', 'crh', 'pvo'] as const;
export type EditionKey = (typeof editionKeys)[number];

export interface Edition {
  readonly key: EditionKey;
  readonly productName: string;
  readonly website: string;
  readonly appVersion: string;
  /** The model of the box, as the device registry names it. */
  readonly model: string;
  /** The colour of the sign-in page. */
  readonly accent: string;
}

function edition(key: EditionKey, model: string, accent: string): Edition {
  const { DISPLAY_NAME: productName, PRODUCT_WEBSITE: website, APP_VERSION: appVersion } = buildRecord(key);
  return { key, productName, website, appVersion, model, accent };
}

export const editions: Readonly<Record<EditionKey, Edition>> = {
  ulo: edition('ulo', 'zephplus2', '#c2410c'),
  crh: edition('crh', 'arven2', '#0f62a8'),
  pvo: edition('pvo', 'Quindal', '#0f766e'),
};
