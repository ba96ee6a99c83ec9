/*
 * Builds the actions that report usage events and caught errors. Each one puts the event or the
 * error in `payload`, and some add `meta` for the circumstances.
 */
import type { FileRecord } from '../../state/content/records';
import { ERROR, LOCALYTICS } from '../../types/app/diagnostics';
import { action } from '../action';

interface ViewedFile {
  readonly mimeType: string;
  /** In capitals. */
  readonly fileExtension: string;
  readonly selectedFile: FileRecord;
}

export const localytics = {
  onAmazonReview: (eventType: string) => action(LOCALYTICS.AMAZON_REVIEW, { eventType }),
  // The default makes `clear` a boolean in the payload even when the caller leaves it out.
  onBrowsingEnd: (message: string, clear = false) => action(LOCALYTICS.BROWSING_ENDED, { message, clear }),
  onBrowsingStart: (file: ViewedFile, meta: { activity: string }) => action(LOCALYTICS.BROWSING_STARTED, file, meta),
  onKinfoldOnboardingSendInfo: (eventType: string, data?: Readonly<Record<string, unknown>>) =>
    action(LOCALYTICS.KINFOLD_ONBOARDING, { eventType, data }),
};

export const error = {
  // A thrown undefined leaves the record without a payload, whereas a thrown null is kept.
  onCatch: (caught: unknown, context?: unknown) => action(ERROR.CAUGHT, caught, context),
};
