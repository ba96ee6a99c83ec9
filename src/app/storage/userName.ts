import { USER_NAME } from '@/config/products';
import { keyValue } from '@/platform/key-value';

/** The first name by which the splash greets a returning person. */
export const getUserName = () => keyValue.get(USER_NAME).catch(() => null);
export const saveUserName = (name: string) => keyValue.set(USER_NAME, name).catch(() => {});
export const removeUserName = () => keyValue.remove(USER_NAME).catch(() => {});
