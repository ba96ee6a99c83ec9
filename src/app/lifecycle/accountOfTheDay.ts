// The account is read again on the first return of a day: its person may have changed it on another phone, and above all
// their no to analytics has to be heard on this one.
import { select } from 'typed-redux-saga';
import { isUserReceived } from '@/features/diagnostics/state';
import { getUser } from '@/net/endpoints/cloud/identity';
import { when } from '@/store/match';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthService, getCurrentAppState, getIsOnline, getToken, getUserMetadata } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { every } from '@/store/workflows/watch';
import { connectivityChanged } from '../connection/state';

/** The day on which the account was read last. The start reads it for the first time. */
let lastRead: string | undefined;

const today = () => new Date().toDateString();

function* readAccount() {
  const [auth, token] = [yield* select(getAuthService), yield* select(getToken)];
  const isInFront = (yield* select(getCurrentAppState)) === 'active';
  if (!lastRead || lastRead === today() || !isInFront || !auth || !token || !(yield* select(getIsOnline))) return;
  const earlier = lastRead;
  lastRead = today();
  const meta = { path: 'user', shown: yield* select(getUserMetadata) };
  const outcome = yield* requestSequence([getUser, auth, token, 'FIRST_RETURN_user'], meta);
  if (!hasSucceeded(outcome)) lastRead = earlier;
}

const returned = when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload === 'active');

export const accountOfTheDayWatchers = [
  every(isUserReceived, function* () {
    lastRead = today();
  }),
  every(returned, readAccount),
  // A phone may find its network only after the return.
  every(connectivityChanged, readAccount),
];
