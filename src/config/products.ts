import { buildConfig } from './build';
import { byEdition, IS_STREVON, PLATFORM_PACKAGE_NAME } from './flags';

export const PROJECT_TYPES = { ULO: 'ulo', CRH: 'crh', PVO: 'pvo' } as const;

export const { PRODUCT_WEBSITE, WEB_CREDENTIALS_DOMAIN } = buildConfig;

/** The family's name, whatever the edition. */
export const DEVICE_NAME_CIRROVA = 'Cirrova';

export const PRODUCT_NAME = byEdition({
  ulo: 'ulo',
  crh: 'Cirrova Tamsel',
  pvo: IS_STREVON ? 'Strevon' : 'Cirrova Tarnis',
});

/** Part of the names of stored entries: another value would lose them. */
export const PRODUCT_FAMILY = byEdition({ ulo: 'ulo', crh: 'cirrova', pvo: 'parvolo' });

/** What texts call the box. */
export const DEFAULT_DEVICE_NAME = byEdition({
  ulo: 'ulo',
  crh: 'Cirrova Tamsel',
  pvo: IS_STREVON ? 'Strevon' : 'Cirrova\u00a0Tarnis',
});

/** What texts call the box where they mean the thing on the shelf. */
export const DEFAULT_PHYSICAL_DEVICE_NAME = byEdition({
  ulo: 'ulo',
  crh: 'Cirrova Tamsel',
  pvo: IS_STREVON ? 'Strevon' : DEVICE_NAME_CIRROVA,
});

/** The stored entries of the app's passcode and of the user's name. */
export const PASSCODE = `passcode_${PRODUCT_FAMILY}`;
export const USER_NAME = `user_name_${PRODUCT_FAMILY}`;

/** Part of the names of the app's folders on the phone. */
export const APP_BUNDLE_ID = PLATFORM_PACKAGE_NAME;
