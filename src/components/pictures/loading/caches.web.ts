/*
 * Gives the browser one step that empties both picture stores.
 */
import { forgetPictures } from './pictureStore';

export const caches: readonly (() => unknown)[] = [forgetPictures];
