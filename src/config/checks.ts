import { device } from '@/platform/device';

const { os, systemVersion: version, apiLevel } = device;

/** The app's rules know Android and iOS only: a browser counts as a recent Android. */
export const phoneSystem =
  os === 'web'
    ? { name: 'Android', version: '15', apiLevel: 35 }
    : { name: os === 'ios' ? 'iOS' : 'Android', version, apiLevel };

export const isAndroid = phoneSystem.name === 'Android';
export const isIOS = phoneSystem.name === 'iOS';

export const isAndroidSdk33OrAbove = phoneSystem.apiLevel >= 33;
export const isAndroidSdk34OrAbove = phoneSystem.apiLevel >= 34;
export const isAndroidSdk35OrAbove = phoneSystem.apiLevel >= 35;

const majorVersion = Number.parseInt(phoneSystem.version, 10);

export const ios11Device = isIOS && majorVersion >= 11;
export const ios13Device = isIOS && majorVersion >= 13;
export const isUnderIOS13 = isIOS && majorVersion < 13;
export const isUnderIOS10 = isIOS && majorVersion < 10;
