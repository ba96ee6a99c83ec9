// "Do you love …?", asked after a good moment. The features that have such moments import this file, so it imports none.
import { call, delay, race, select, take } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { isIOS } from '@/config/checks';
import {
  APP_STORE_RATING_LINK,
  type APPTENTIVE_EVENTS,
  CIRROVA_FEEDBACK_LINK,
  DELAY_SINCE_FIRST_APP_LAUNCH,
  DELAY_SINCE_LAST_PROMPT,
  DELAY_TO_SHOW_LOVE_DIALOG,
  FEEDBACK_LINK_CRH,
  PLAY_STORE_RATING_LINK,
} from '@/config/constants';
import { IS_CRH } from '@/config/flags';
import { PRODUCT_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import {
  getAppFirstLaunch,
  getAppRatingPromptShown,
  setAppFirstLaunch,
  setAppRatingPromptShown,
} from '@/storage/rating';
import { getAppUrls } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { guarded } from '@/store/workflows/watch';

const getStoreLink = (state: RootState) =>
  isIOS
    ? getAppUrls(state)?.appStoreUrl || APP_STORE_RATING_LINK
    : getAppUrls(state)?.playMarketUrl || PLAY_STORE_RATING_LINK;

const showSendFeedbackAlert = () =>
  showAlert({
    title: t('app-rating.sorry-to-hear-that'),
    message: t('app-rating.sorry-to-hear-that-text'),
    approveLabel: t('app-rating.send-feedback'),
    action: () => openURL(IS_CRH ? FEEDBACK_LINK_CRH : CIRROVA_FEEDBACK_LINK),
  });

const storeReviewRequestReview = (storeLink: string) =>
  showAlert({
    title: t('app-rating.share-the-love'),
    message: t('app-rating.android-prompt-description'),
    cancelButtonLabel: t('app-rating.no-thanks'),
    approveLabel: t('app-rating.rate', { appName: PRODUCT_NAME }),
    action: () => openURL(storeLink),
  });

const showLoveDialog = (storeLink: string) =>
  showAlert({
    title: t('app-rating.do-you-love', { appName: PRODUCT_NAME }),
    cancelButtonLabel: t('app-rating.no'),
    cancelAction: showSendFeedbackAlert,
    approveLabel: t('app-rating.yes'),
    action: () => storeReviewRequestReview(storeLink),
  });

async function isDue() {
  const now = Date.now();
  const [firstLaunch, lastShown] = await Promise.all([getAppFirstLaunch(), getAppRatingPromptShown()]);
  if (typeof firstLaunch !== 'number') return false;
  if (lastShown === undefined) return now - firstLaunch >= DELAY_SINCE_FIRST_APP_LAUNCH;
  return typeof lastShown === 'number' && now - lastShown >= DELAY_SINCE_LAST_PROMPT;
}

/** Lets a check notice that another has asked while it waited. */
let timesAsked = 0;

/** Marks a good moment. The question follows a little later if it is due, and counts as asked without an answer. */
export const onApptentiveEngageEvent = guarded(function* (_moment: keyof typeof APPTENTIVE_EVENTS) {
  const timesAskedBefore = timesAsked;
  if (!(yield* call(isDue))) return;
  const storeLink = yield* select(getStoreLink);
  const { isSigningOut } = yield* race({
    isSigningOut: take([SESSION.LOGOUT, SESSION.LOGOUT_CLEAR_STATE]),
    paused: delay(DELAY_TO_SHOW_LOVE_DIALOG),
  });
  if (isSigningOut || timesAsked !== timesAskedBefore) return;
  timesAsked++;
  showLoveDialog(storeLink);
  yield* call(setAppRatingPromptShown);
});

/** The wait for the first question begins with the first signed-in launch. */
export function* onInitApptentiveModule() {
  if ((yield* call(getAppFirstLaunch)) === undefined) yield* call(setAppFirstLaunch);
}
