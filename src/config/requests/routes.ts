// Whom a request goes to, as its log record says it.
export const AUTH0 = 'auth0';
export const CLOUD = 'cloud';
export const REST_SDK = 'rest_sdk';
export const S3 = 's3';
export const ONESIGNAL = 'onesignal';
export const UNKNOWN = 'unknown';
