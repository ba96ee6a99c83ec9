import { Image } from 'expo-image';
import { isIOS } from '@/config/checks';

// An iPhone would keep all that somebody has looked at within a week. Android has a limit of its own.
if (isIOS) Image.configureCache({ maxDiskSize: 500_000_000 });

/** How to empty each cache of pictures. They hold those of the box, and on Android those of the phone's own library, too. */
export const caches: readonly (() => unknown)[] = [() => Image.clearMemoryCache(), () => Image.clearDiskCache()];
