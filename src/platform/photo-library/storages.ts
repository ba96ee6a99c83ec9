// Where Android keeps photos: in the phone's own storage, or on a memory card.
import { INTERNAL_STORAGE } from '@/config/constants';

const MEMORY_CARD = /^\/storage\/(?!emulated\/|self\/)([^/]+)/;
const TOP = /^\/storage\/(emulated\/\d+|self\/primary|[^/]+)$/;

export const storageOf = (path: string) => MEMORY_CARD.exec(path)?.[1] ?? INTERNAL_STORAGE;

/** It lies in no folder, so that the library has no name for it. */
export const isTopOfStorage = (path: string) => TOP.test(path);
