import { ANALYTICS_VERSION, AUTH0, BROWSED_FILE, BROWSING } from '@/config/constants';
import { ROUTER } from '@/navigation/router/actions';
import { when } from '@/store/match';
import { isDocumentType } from '@/store/mediaKinds';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentScene } from '@/store/scenes';
import { getChromecastConnected } from '@/store/selectors';
import { unsavedConsent as nothingUnsaved, analyticsOptIn as noVersions } from '@/store/state/app/agreements';
import { type BrowsedItem, localyticsBrowsing as nothingBrowsed } from '@/store/state/app/diagnostics';
import { settings } from '@/store/state/app/settings';
import type { UserRecord } from '@/store/state/app/users';
import type { FileRecord } from '@/store/state/content/records';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { LOCALYTICS } from '@/store/types/app/diagnostics';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { DETAIL_VIEW } from '@/store/types/content/viewer';

type Account = Partial<UserRecord> | undefined;
type Pip = typeof settings.pip;

const answerOf = (account: Account) => account?.user_metadata?.client_pip_accepted;

const answered = (state: Pip, accepted?: boolean): Pip => ({
  ...state,
  previousAcceptedStatus: state.accepted,
  accepted,
});

export const isUserReceived = succeeded<Account>({ path: 'user' });

/** What the account says of the consent to analytics. It is read anew after every start. */
export const pip = reducer<Pip>(
  settings.pip,
  on(REHYDRATE.DONE, () => settings.pip),
  on(SETTINGS.PIP_TOGGLE, (state) => ({ ...state, accepted: !state.accepted })),
  // A reply need not repeat the answer.
  on(PRODUCT_IMPROVEMENT.ANSWER_SAVED, (state, { payload: { accepted } }) => ({ ...state, accepted })),
  on(succeeded<Account>({ activity: SETTINGS.PIP_STATUS_UPDATED, path: AUTH0 }), (state, { payload }) => ({
    ...state,
    accepted: answerOf(payload),
    previousAcceptedStatus: null,
  })),
  on(
    succeeded<{ agreementId?: string } | undefined>({ activity: SETTINGS.PIP_STATUS_UPDATED, path: 'device' }),
    (state, { payload }) => ({ ...state, agreementId: payload?.agreementId }),
  ),
  on(isUserReceived, (state, { payload }) =>
    answerOf(payload) === undefined ? state : answered(state, answerOf(payload)),
  ),
  on(
    succeeded<{ data?: Account } | undefined>({
      activity: [PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP, PRODUCT_IMPROVEMENT.PRODUCT_SERVICE_ACCOUNT_PIP],
    }),
    (state, { payload }) => answered(state, answerOf(payload?.data)),
  ),
  on(PRODUCT_IMPROVEMENT.ANALYTICS_UPDATE_SCENARIO, (state, { payload }) => ({
    ...state,
    showUpdatedAnalyticsScreen: payload,
  })),
);

export const unsavedConsent = reducer(
  nothingUnsaved,
  on(PRODUCT_IMPROVEMENT.ANSWERED, (state, { payload: { userId, accepted } }) => ({ ...state, [userId]: accepted })),
  on(PRODUCT_IMPROVEMENT.ANSWER_SAVED, (state, { payload: { userId, accepted } }) => {
    const { [userId]: latest, ...others } = state;
    return latest === accepted ? others : state;
  }),
);

/** The version of the question that each person answered last. */
export const analyticsOptIn = reducer(
  noVersions,
  on(PRODUCT_IMPROVEMENT.VERSION_SAVED, (state, { payload: userId }) =>
    userId ? { ...state, [userId]: ANALYTICS_VERSION } : state,
  ),
);

const { source: SOURCE, timeSpent: TIME } = BROWSED_FILE;

/** What analytics tell of a file, or nothing for a kind that they do not follow. */
function describe(mimeType: string, extension: string, { video }: FileRecord): BrowsedItem | undefined {
  if (mimeType.includes('image')) return { [BROWSED_FILE.photoFormat]: extension };
  if (mimeType.includes('video') && video)
    return {
      [BROWSED_FILE.videoContainer]: extension,
      [BROWSED_FILE.videoCodec]: video.videoCodec?.toUpperCase() ?? '',
      [BROWSED_FILE.audioCodec]: video.audioCodec?.toUpperCase() ?? '',
    };
  return isDocumentType(mimeType) ? { [BROWSED_FILE.docType]: extension } : undefined;
}

/** In ms. Its time is when an item came on show or, while the phone is put away, how long it was on show, below zero. */
const shownFor = (time: number) => (time > 0 ? Date.now() - time : -time);

/** An item that has ended already is dropped, or it would be reported a second time. */
function endItem(state: BrowsedItem): BrowsedItem {
  const time = state[TIME];
  if (typeof time !== 'number') return { [SOURCE]: state[SOURCE] };
  return { ...state, [TIME]: String(Math.round(shownFor(time) / 1000)) };
}

const SHOWN: readonly unknown[] = [BROWSING.SLIDER_MOUNTED, BROWSING.ON_NEXT_ITEM];

/** The file on show in the viewer, and for how long. */
export const localyticsBrowsing = reducer<BrowsedItem>(
  nothingBrowsed,
  on(
    when(ROUTER.BACK, ({ payload }) => payload === 'close-file-slider'),
    () => nothingBrowsed,
  ),
  // Nobody looks at a photo while the phone is put away, be it for the night. What is on the television plays on.
  on(SETTINGS.APP_STATE_CHANGED, (state, { payload }, before) => {
    const time = state[TIME];
    if (typeof time !== 'number') return state;
    if (payload === 'active') return { ...state, [TIME]: Date.now() - shownFor(time) };
    return payload === 'background' && !getChromecastConnected(before) ? { ...state, [TIME]: -shownFor(time) } : state;
  }),
  on(DETAIL_VIEW.ITEM_SELECTED, (state, { payload, meta }) => {
    if (!payload?.refresh) return { ...state, [TIME]: Date.now(), [SOURCE]: getCurrentScene() };
    return meta?.activity === BROWSING.ON_NEXT_ITEM && !payload.clear ? endItem(state) : state;
  }),
  on(LOCALYTICS.BROWSING_STARTED, (state, { payload: { mimeType, fileExtension, selectedFile }, meta }) => {
    if (!mimeType || !fileExtension || !selectedFile || !SHOWN.includes(meta.activity)) return state;
    const described = describe(mimeType, fileExtension, selectedFile);
    return described ? { [SOURCE]: state[SOURCE], [TIME]: Date.now(), ...described } : state;
  }),
  on(LOCALYTICS.BROWSING_ENDED, (state, { payload }) =>
    payload.message === BROWSING.ON_ITEM_END ? endItem(state) : state,
  ),
);
