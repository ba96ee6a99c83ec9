import { isIOS } from '@/config/checks';
import type { Release } from '@/net/remoteConfig/shapes';
import type { AppVersionRecord } from '@/store/state/app/configuration';

const PARTS = ['major', 'minor', 'patch'] as const;

/** Whether a version is offered at all, and newer than the running one, a text such as "4.30.2". */
export function isNewerVersion(offered: AppVersionRecord | null | undefined, running: string): boolean {
  if (!offered?.showForceUpdate) return false;
  const numbers = running.split('.').map((part) => Number(part) || 0);
  for (const [index, part] of PARTS.entries()) {
    const difference = offered[part] - (numbers[index] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  return false;
}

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
