import { isIOS } from '@/config/checks';
import type { Release } from '@/net/remoteConfig/shapes';

/**
 * Whether the notes of a release are to open by themselves. Versions are compared as texts: the notes of "4.3" are for
 * "4.30.2" too.
 */
export function areNotesDue(
  release: Release,
  runningVersion: string,
  readVersion: string | false | null = null,
): boolean {
  const { showWhatsNew, showWhatsNewAndroid, showWhatsNewIOS, releaseVersion } = release;
  const isWanted = showWhatsNew && (isIOS ? showWhatsNewIOS : showWhatsNewAndroid);
  if (!isWanted || !releaseVersion || readVersion === runningVersion) return false;
  return releaseVersion.startsWith(runningVersion) || runningVersion.startsWith(releaseVersion);
}
