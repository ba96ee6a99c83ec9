import { keyValue } from '@/platform/key-value';

const KEY = 'EULAAgreed';

/** The version of the licence agreement that was accepted on this phone. */
export const getEULAAgreement = () => keyValue.get(KEY).catch(() => null);
export const saveEULAAgreement = (version: string) => keyValue.set(KEY, version).catch(() => {});
