import { SEEN_ALBUM_INFO_MODAL, TERMS_OF_SERVICES } from '@/config/constants';
import { USER_NAME } from '@/config/products';
import { keyValue } from '@/platform/key-value';
import { userList } from './perUser';

const LICENCE_KEY = 'EULAAgreed';

/** The version of the licence agreement that was accepted on this phone. */
export const getEULAAgreement = () => keyValue.get(LICENCE_KEY).catch(() => null);
export const saveEULAAgreement = (version: string) => keyValue.set(LICENCE_KEY, version).catch(() => {});

/** The first name by which the splash greets a returning person. */
export const getUserName = () => keyValue.get(USER_NAME).catch(() => null);
export const saveUserName = (name: string) => keyValue.set(USER_NAME, name).catch(() => {});
export const removeUserName = () => keyValue.remove(USER_NAME).catch(() => {});

const acceptedTerms = userList(TERMS_OF_SERVICES, { mayForget: true });

export const getTermsOfServiceStatusByUserId = acceptedTerms.has;
export const setTermsOfServiceStatusByUserId = acceptedTerms.append;

const knowAlbumHints = userList(SEEN_ALBUM_INFO_MODAL, { mayForget: true });

export const getCreateAlbumModalStatusByUserId = knowAlbumHints.has;
export const setCreateAlbumModalStatusByUserId = knowAlbumHints.append;
