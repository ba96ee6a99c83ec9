import { PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT } from '@/config/flags';
import { PRIVACY_STATEMENT_VERSION } from '@/config/legal';
import { on, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import { privacyStatement as initial } from '@/store/state/app/agreements';
import { PRIVACY_STATEMENT } from '@/store/types/app/agreements';

const activity = PRIVACY_STATEMENT.SAVE_PRIVACY_STATEMENT;

/** Who has accepted the privacy statement on this phone. With cloud support the account holds that instead. */
export const privacyStatement = reducer(
  initial,
  on(PRIVACY_STATEMENT.SAVE_PRIVACY_STATEMENT, (state, { payload: userId }) => {
    if (!userId || PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT) return state;
    return {
      ...state,
      privacyStatementByUserId: { ...state.privacyStatementByUserId, [userId]: PRIVACY_STATEMENT_VERSION },
    };
  }),
  on(errored({ activity }), (state) => ({ ...state, updateVersionErrored: true })),
  on(succeeded({ activity }), (state) =>
    PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT ? { ...state, updateVersionErrored: false } : state,
  ),
  on(PRIVACY_STATEMENT.SHOW_PRIVACY_STATEMENT, (state, { payload }) => ({ ...state, privacyStatementShow: payload })),
);
