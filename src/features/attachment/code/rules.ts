import type { OnboardingState } from '@/store/state/box/onboarding';

export const CODE_LENGTH = 9;

/** The separators go before the text is cut, so that a code can be pasted the way it is printed. */
export const normalised = (text: string) =>
  text
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, CODE_LENGTH);

type Entry = OnboardingState['enterSecurityCode'];

/** Whether one change of the store tells of a failure that brings the person closer to the support page. */
export function isNewFailure(before: Entry, now: Entry): boolean {
  if (now.isDeviceOffline && !before.isDeviceOffline) return true;
  const wasKnown = before.requestFailed || before.unknownError || before.alreadyOnboardedError;
  return now.requestFailed && !wasKnown && !now.alreadyOnboardedError;
}
