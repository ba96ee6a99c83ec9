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
