// A person who agreed to another version is asked again.

/** The number of the licence agreement's document. */
export const EULA_VERSION = '4078-705022-A09';
export const PRIVACY_STATEMENT_VERSION = '1';
export const ANALYTICS_VERSION = '1';
