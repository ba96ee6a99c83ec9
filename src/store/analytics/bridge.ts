// None of these asks for the consent: the facility is silent while it is off. Workflows use `localyticsTagEvent`.
import { buildConfig } from '@/config/build';
import { isIOS } from '@/config/checks';
import { type Attributes, analytics } from '@/platform/analytics';

/**
 * Without a name nothing is sent, so callers may pass a lookup that found nothing.
 */
export function localyticsEventTagWithPayload(name: string | undefined, attributes: Attributes) {
  if (name) analytics.tagEvent(name, attributes);
}

export const localyticsSingleEventTag = (name: string | undefined) => localyticsEventTagWithPayload(name, {});

/**
 * Only iOS hands over a token here; elsewhere the second argument is undefined.
 */
export const localyticsEnabled = (isEnabled: boolean) =>
  analytics.setEnabled(isEnabled, isIOS ? buildConfig.LOCALYTICS_TOKEN_IOS : undefined);

/**
 * An empty or missing ID is skipped, so this cannot be used to clear one set earlier.
 */
export function localyticsSetCustomerId(id?: string | null) {
  if (id) analytics.setCustomerId(id);
}

/**
 * `sendCustomDimensions` puts the ownership label at 0 and the hash of the box at 1.
 */
export function localyticsSetCustomDimension(index: 0 | 1, value?: string | null) {
  if (value) analytics.setCustomDimension(index, value);
}

/**
 * Lower case, unlike the YES and NO of `kinds.ts`; the two are not interchangeable.
 */
const yesOrNo = (flag: unknown) => (flag ? 'yes' : 'no');

export const notificationRatingCriteriaPayloadGenerator = (
  fileShared: unknown,
  autoUploadCompleted: unknown,
  manualUploadCompleted: unknown,
  usbCopyCompleted: unknown,
) => ({
  file_shared: yesOrNo(fileShared),
  auto_upload_completed: yesOrNo(autoUploadCompleted),
  manual_upload_completed: yesOrNo(manualUploadCompleted),
  usb_slurp_completed: yesOrNo(usbCopyCompleted),
});
