// What a person is asked after a sign-in, unless they have answered its current text.
import { put, select } from 'typed-redux-saga';
import { IS_CRH, IS_PVO, PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT } from '@/config/flags';
import { ANALYTICS_VERSION, PRIVACY_STATEMENT_VERSION } from '@/config/legal';
import { unlocked } from '@/navigation/router/actions';
import { pip, privacyStatement } from '@/store/actions/app/agreements';
import {
  getAnalyticsOptIn,
  getPrivacyStatementByUserId,
  getPrivacyStatementVersion,
  getUpdatePrivacyVersionErrored,
  getUserId,
  isFtueFinishedByUser,
} from '@/store/selectors';
import { latest } from '@/store/workflows/watch';

/** With cloud support, it also tells the account of an acceptance that only this phone knows. */
function* getUserAcceptedPrivacyStatement() {
  const onPhone = (yield* select(getPrivacyStatementByUserId))[(yield* select(getUserId)) ?? ''];
  if (!PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT) return onPhone === PRIVACY_STATEMENT_VERSION;
  const inAccount = (yield* select(getPrivacyStatementVersion)) || '0';
  if (onPhone && onPhone > inAccount) yield* put(privacyStatement.onPrivacyStatementSave());
  return [onPhone, inAccount].includes(PRIVACY_STATEMENT_VERSION);
}

export function* privacyStatementUpdates() {
  if (PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT && (yield* select(getUpdatePrivacyVersionErrored))) {
    yield* put(privacyStatement.onPrivacyStatementSave());
  } else if (!(yield* getUserAcceptedPrivacyStatement())) yield* put(privacyStatement.onPrivacyStatementShow(true));
}

export function* analyticsOptInUpdateScenario() {
  const userId = yield* select(getUserId);
  const answered = (yield* select(getAnalyticsOptIn))[userId ?? ''];
  // Somebody who is new on this phone has answered elsewhere, and is taken to know the current text.
  if (!answered) return yield* put(pip.onAnalyticsVersionSaved(userId));
  if (answered === ANALYTICS_VERSION || !(yield* select(isFtueFinishedByUser))) return;
  const isPastPrivacy =
    !IS_CRH || (yield* select(getUpdatePrivacyVersionErrored)) || (yield* getUserAcceptedPrivacyStatement());
  if (isPastPrivacy) yield* put(pip.onAnalyticsUpdateScenario(true));
}

/** A start on a locked app leaves the question until the lock has gone. */
export const watchPasscodeClosed = latest(unlocked, function* () {
  if (!IS_PVO && (yield* select(getUserId))) yield* analyticsOptInUpdateScenario();
});
