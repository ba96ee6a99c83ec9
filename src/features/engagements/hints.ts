// What each person is shown once on this phone: the hints about pulling a list down, and the tips on a long backup.
import { call, delay, put, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import {
  DELAY_BEFORE_SHOWING_TIPS,
  IS_AUTOBACKUP_TIPS_SHOWED,
  ONE_HOUR,
  PULL_TO_REFRESH_TOAST,
  PULL_TO_REFRESH_TOAST_FILES,
  PULL_TO_REFRESH_TOAST_MEDIA,
  PULL_TO_REFRESH_TOAST_USERS,
  SIGN_IN_TIME,
  UNSUPPORTED_SCENES,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getCurrentScene } from '@/navigation/nav';
import { oneRecord, userList, userRecord } from '@/storage/perUser';
import { ui } from '@/store/actions/app/ui';
import { autoBackupTips } from '@/store/actions/content/uploads';
import { anyOf, appBecomes, when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import {
  getAutoBackupSettings,
  getCurrentAppState,
  getIsCompleted,
  getIsStarted,
  getPullToRefreshToastVisibilityObj,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { RefreshToast, UIState } from '@/store/state/app/ui';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { every, latest } from '@/store/workflows/watch';

type Hints = UIState['pullToRefreshToastVisibility'];

const hinted = userList(PULL_TO_REFRESH_TOAST_USERS);
const openHints = userRecord(PULL_TO_REFRESH_TOAST, oneRecord<Hints>());
const backingUpSince = userRecord(SIGN_IN_TIME, oneRecord<number>());
const tipsShown = userRecord(IS_AUTOBACKUP_TIPS_SHOWED, oneRecord<boolean>());

/** A write that is lost only lets something show once more. */
const inPassing = (...writes: Promise<unknown>[]) => void Promise.allSettled(writes);

const ALL_HINTS: Hints = { [PULL_TO_REFRESH_TOAST_FILES]: true, [PULL_TO_REFRESH_TOAST_MEDIA]: true };

function* getPullToRefreshToastVisibility() {
  const userId = yield* select(getUserId);
  if (!userId) return;
  const isKnown = yield* call(hinted.has, userId);
  const stored = yield* call(openHints.get, userId);
  if (!isKnown) inPassing(hinted.set(userId, true), openHints.set(userId, ALL_HINTS));
  for (const [place, isOpen] of Object.entries((isKnown ? stored : ALL_HINTS) ?? {})) {
    if (isOpen === true) yield* put(ui.onPullToRefreshToastVisibility(true, place as RefreshToast));
  }
}

function* savePullToRefreshToastVisibility() {
  const userId = yield* select(getUserId);
  if (userId) yield* call(openHints.set, userId, yield* select(getPullToRefreshToastVisibilityObj));
}

const isStartSignedIn = when(REHYDRATE.DONE, ({ payload }) => {
  const { token } = payload.session;
  return !!token?.idToken && !!token.refreshToken;
});
const checkOnLoginOrRefresh = anyOf(isStartSignedIn, succeeded({ activity: SESSION.LOGIN, path: 'devices' }));

/** By then a backup that is due has started. */
const DELAY_BEFORE_LOOKING = 15_000;

const getIsBackupWatched = (state: RootState) =>
  getIsStarted(state) && !getIsCompleted(state) && getCurrentAppState(state) === 'active';

/** Shows the tips when a backup still runs an hour after the person was first seen with it. */
export function* getSignInTimeObj() {
  if (IS_PVO) return;
  yield* delay(DELAY_BEFORE_LOOKING);
  const userId = yield* select(getUserId);
  if (!userId || !(yield* select(getAutoBackupSettings)) || (yield* call(tipsShown.get, userId))) return;

  const since = yield* call(backingUpSince.get, userId);
  if (!since) return inPassing(backingUpSince.set(userId, Date.now()), tipsShown.set(userId, false));
  if (Date.now() - since < ONE_HOUR || !(yield* select(getIsBackupWatched))) return;

  yield* delay(DELAY_BEFORE_SHOWING_TIPS);
  if ((yield* select(getUserId)) !== userId || UNSUPPORTED_SCENES.includes(getCurrentScene())) return;
  yield* put(autoBackupTips.onAutoBackupTipsShow());
  inPassing(tipsShown.set(userId, true));
}

const isAppActive = when(appBecomes('active'), () => isIOS);

const watchForPullToRefreshToats = latest(checkOnLoginOrRefresh, getPullToRefreshToastVisibility);
const watchForPullToRefreshToast = latest(UI.PULL_TO_REFRESH_TOAST_CLOSE, savePullToRefreshToastVisibility);
const watchAppLaunchedCheckTips = every(isAppActive, getSignInTimeObj);

export const hintWatchers = [watchForPullToRefreshToats, watchForPullToRefreshToast, watchAppLaunchedCheckTips];
