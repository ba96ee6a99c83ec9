import { readFileSync } from 'node:fs';
import { join } from 'node:path';

export const editionKeys = ['ulo', 'crh', 'pvo'] as const;
export type EditionKey = (typeof editionKeys)[number];

export interface Edition {
  readonly key: EditionKey;
  readonly productName: string;
  readonly website: string;
  /** The model of the box, as the device registry names it. */
  readonly model: string;
  /** The colour of the sign-in page. */
  readonly accent: string;
}

export const editions: Readonly<Record<EditionKey, Edition>> = {
  ulo: { key: 'ulo', productName: 'ulo', website: 'www.ulo.example', model: 'zephplus2', accent: '#c2410c' },
  crh: {
    key: 'crh',
    productName: 'Cirrova Tamsel',
    website: 'www.cirrova.example',
    model: 'arven2',
    accent: '#0f62a8',
  },
  pvo: {
    key: 'pvo',
    productName: 'Cirrova Tarnis',
    website: 'www.cirrova.example',
    model: 'Quindal',
    accent: '#0f766e',
  },
};

/** The version of the app, which is that of the checkout. */
export const appVersion = (): string =>
  JSON.parse(readFileSync(join(import.meta.dirname, '../package.json'), 'utf8')).version;

/** What the app reads before it loads: its edition, and this server in place of every outside service. */
export const buildRecord = ({ key, productName, website }: Edition, url: string) => ({
  PROJECT_ENV: 'dev1',
  PROJECT_TYPE: key,
  APP_VERSION: appVersion(),
  BUILD_NUMBER: '1',
  IS_PSEUDO_LOCALE_ENABLED: false,
  PACKAGE_NAME_ANDROID: `com.example.sorelo.${key}`,
  PACKAGE_NAME_IOS: `com.example.sorelo.${key}`,
  DISPLAY_NAME: productName,
  WEB_CREDENTIALS_DOMAIN: 'localhost',
  AUTH0_CLIENT_ID: 'SimulatorOfTheCompanionApp000000',
  AUTH0_DOMAIN: `${url}/identity`,
  GOOGLE_CAST_APP_ID: 'null',
  ONE_SIGNAL_APP_ID: '00000000-0000-0000-0000-000000000000',
  GOOGLE_PHOTOS_CLIENT_ID_ANDROID: 'null',
  GOOGLE_DRIVE_CLIENT_ID_ANDROID: 'null',
  GOOGLE_PHOTOS_CLIENT_ID_IOS: 'null',
  GOOGLE_DRIVE_CLIENT_ID_IOS: 'null',
  IS_STREVON: false,
  REMOTE_CONFIG_BASE_URL: `${url}/cloud/remote-config`,
  LOCALYTICS_TOKEN_IOS: '',
  CLOUD_CONFIG_SERVICE_URL: `${url}/cloud/config/v1/config`,
  AUTH0_AUDIENCE: `${url}/cloud`,
  PRODUCT_WEBSITE: website,
});
