/*
 * Checks the diagnostics reducers by calling them directly with action records, without a store or
 * sagas. The consent tests start from a known state, apply one action or fold several over it, and
 * compare what is left. The viewer test instead carries one state through a whole visit, so its
 * steps depend on each other and on a faked clock.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { BROWSING } from '@/config/constants';
import { ROUTER } from '@/navigation/router/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { pip as answers } from '@/store/actions/app/agreements';
import { localytics } from '@/store/actions/app/diagnostics';
import { request } from '@/store/actions/app/requests';
import { detailView } from '@/store/actions/content/viewer';
import { bindScenes } from '@/store/scenes';
import type { BrowsedItem } from '@/store/state/app/diagnostics';
import type { FileRecord } from '@/store/state/content/records';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { analyticsOptIn, localyticsBrowsing, pip, unsavedConsent } from './state';

// The last test replaces the clock. Restoring it here keeps the fake from reaching other tests,
// even when an expectation fails midway.
afterEach(() => vi.useRealTimers());

/**
 * An account that declines. One row below wraps it in data, because the reply to a saved answer
 * holds the account one level deeper.
 */
const no = { user_metadata: { client_pip_accepted: false } };
const saved = { activity: SETTINGS.PIP_STATUS_UPDATED };

// Each row gives a name, the action, and the accepted and previousAcceptedStatus expected after
// it. The account row moves the old yes into previousAcceptedStatus and so ends as false, true.
// The reply of a box only brings an agreementId, so both values stay as they were.
test.each<[string, ActionRecord, unknown, unknown]>([
  ['a start', action(REHYDRATE.DONE), null, null],
  ['the switch', action(SETTINGS.PIP_TOGGLE), false, false],
  ['the saved switch', request.onSuccess(no, { ...saved, path: 'auth0' }), false, null],
  ['the agreement of a box', request.onSuccess(no, { ...saved, path: 'device' }), true, false],
  ['the account', request.onSuccess(no, { path: 'user' }), false, true],
  ['an account without an answer', request.onSuccess({}, { path: 'user' }), true, false],
  [
    'the saved answer',
    request.onSuccess({ data: no }, { activity: PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP, path: 'pip' }),
    false,
    true,
  ],
])('a yes after %s', (_, told, accepted, previousAcceptedStatus) => {
  // The earlier status starts as false so that the three outcomes can be told apart: false is
  // untouched, null is reset, and true is the old answer moved over.
  const yes = { accepted: true, previousAcceptedStatus: false, showUpdatedAnalyticsScreen: false };
  expect(pip(yes, told)).toMatchObject({ accepted, previousAcceptedStatus });
});

test('an answer waits for its own person, until the account has just that one', () => {
  const yes = { userId: 'u1', accepted: true };
  const no = { userId: 'u1', accepted: false };
  // Folds the actions over a fresh state. The entry of u0 is there to show that another person's
  // answer is left alone.
  const after = (...told: ActionRecord[]) => told.reduce(unsavedConsent, { u0: true });
  // The yes is confirmed after the person has changed to no. The stored false differs from the
  // saved true, so the no goes on waiting.
  expect(after(answers.onAnswered(yes), answers.onAnswered(no), answers.onAnswerSaved(yes))).toEqual({
    u0: true,
    u1: false,
  });
  expect(after(answers.onAnswered(no), answers.onAnswerSaved(no))).toEqual({ u0: true });
});

test('the version of the question is kept for each person who answered it', () => {
  // The second action names nobody and must leave the state as it is.
  const told = [answers.onAnalyticsVersionSaved('u1'), answers.onAnalyticsVersionSaved()];
  expect(told.reduce(analyticsOptIn, { u0: '0' })).toEqual({ u0: '0', u1: '1' });
});

test('each viewed file is timed once', () => {
  // The clock must not start at zero: the reducer takes only a time above zero as a moment, and
  // anything else as a duration.
  vi.useFakeTimers({ now: 10_000 });
  bindScenes(() => 'mediaView');
  let state: BrowsedItem | undefined;
  // The clock moves before the action is applied, so ms is how long the previous item was on show.
  const after = (told: ActionRecord, ms = 0) => {
    vi.advanceTimersByTime(ms);
    state = localyticsBrowsing(state, told);
    return state;
  };
  const next = { activity: BROWSING.ON_NEXT_ITEM };
  // With refresh set, a selection ends the current item. Without it, the selection starts the
  // clock and notes the scene.
  const swipe = detailView.onItemSelected({ selectedIdx: 1, refresh: true }, next);
  const show = (mimeType: string, fileExtension: string, file: Partial<FileRecord> = {}) =>
    localytics.onBrowsingStart({ mimeType, fileExtension, selectedFile: file as FileRecord }, next);
  const Source = 'mediaView';
  const TIME = 'Time spent [seconds]';

  expect(after(detailView.onItemSelected({ selectedIdx: 0 }))).toEqual({ Source, [TIME]: 10_000 });
  after(show('image/jpeg', 'JPG'));
  // 2400 ms is 2.4 seconds, rounded to "2".
  expect(after(swipe, 2400)).toEqual({ Source, [TIME]: '2', 'Photo Format': 'JPG' });
  after(show('audio/mpeg', 'MP3'));
  // Audio is not followed, so the state still held the photo that had ended. Ending it again
  // leaves only the source, and the photo is not counted twice.
  expect(after(swipe, 1000)).toEqual({ Source });
  // A video whose record has no video details yet is not described, so its time does not start.
  expect(after(show('video/mp4', 'MP4'))).toEqual({ Source });
  after(show('video/mp4', 'MP4', { video: { videoCodec: 'h264' } }));
  // 500 ms rounds up to "1". The codec is put in capitals, and a missing one becomes an empty
  // text.
  expect(after(swipe, 500)).toEqual({
    Source,
    [TIME]: '1',
    'Video Container': 'MP4',
    'Video Codec': 'H264',
    'Audio Codec': '',
  });
  after(show('application/pdf', 'PDF'));
  expect(after(localytics.onBrowsingEnd(BROWSING.ON_ITEM_END))).toEqual({
    Source,
    [TIME]: '0',
    'Document type': 'PDF',
  });
  expect(after(action(ROUTER.BACK, 'close-file-slider'))).toEqual({});
});
