// The invitation to review the box in the online shop of the person's country.
import { select } from 'typed-redux-saga';
import { AmazonLinks, LOCALYTICS_EVENT_TYPE as EVENT, LOCALYTICS_NOTIFICATION_TAG } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { navToScene } from '@/navigation/nav';
import { mayBeLedAway } from '@/navigation/setUp';
import type { ActionOf } from '@/store/actions';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { getAppLaunched, getEngagementsAppSecondLaunchTime, getUserCurrentRegion } from '@/store/selectors';
import { LOCALYTICS } from '@/store/types/app/diagnostics';
import { latest } from '@/store/workflows/watch';

/** Invites a review during the second launch, which is known by the time that was stored for it. */
export function* amazonReviewDialog() {
  const isSecondLaunch = (yield* select(getAppLaunched)) === (yield* select(getEngagementsAppSecondLaunchTime));
  const url = AmazonLinks[(yield* select(getUserCurrentRegion)) ?? ''];
  // It may come amid the first run: an iPhone ends the app as soon as its photos are allowed in the settings.
  if (isSecondLaunch && url && (yield* select(mayBeLedAway))) navToScene(sceneKeys.amazonReview, { url });
}

const CLICKED: Readonly<Record<string, string>> = {
  [EVENT.notification_amazon_review_clicked]: 'Y',
  [EVENT.notification_amazon_review_closed]: 'N',
};

function* amazonReviewLocalytics({ payload }: ActionOf<typeof LOCALYTICS.AMAZON_REVIEW>) {
  const Clicked = CLICKED[payload.eventType];
  if (Clicked) yield* localyticsTagEvent(LOCALYTICS_NOTIFICATION_TAG.engagement_amazon_review, { Clicked });
}

export const watchAmazonReview = latest(LOCALYTICS.AMAZON_REVIEW, amazonReviewLocalytics);
