import { Image } from 'expo-image';

/** How to empty each cache of pictures. They hold those of the box and those of the phone's own library alike. */
export const caches: readonly (() => unknown)[] = [() => Image.clearMemoryCache(), () => Image.clearDiskCache()];
