// The account is read again on the first return of a day: its person may have changed it on another phone, and above all
// their no to analytics has to be heard on this one.
import { select } from 'typed-redux-saga';
import { onPipCheckStatus, readAccount } from '@/features/diagnostics/agreements';
import { isUserReceived } from '@/features/diagnostics/state';
import { getAppState } from '@/platform/app-state';
import { appBecomes } from '@/store/match';
import { connectivityChanged, failed, hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthService, getIsOnline, getToken, getUserMetadata } from '@/store/selectors';
import { every } from '@/store/workflows/watch';

/** The day on which the account was read last. Undefined until the start has tried to. */
let lastRead: string | undefined;

const today = () => new Date().toDateString();

function* readOnceADay() {
  const [auth, token] = [yield* select(getAuthService), yield* select(getToken)];
  // The phone is asked, as without a view the store does not hear that somebody is there.
  const isDue = !!lastRead && lastRead !== today() && getAppState() === 'active';
  if (!isDue || !auth || !token || !(yield* select(getIsOnline))) return;
  // Noted ahead, as word of the network follows each return. A run that sleeps with the phone keeps back no later one.
  const earlier = lastRead;
  lastRead = today();
  const meta = { path: 'user', shown: yield* select(getUserMetadata) };
  const outcome = yield* requestSequence([readAccount, auth, token, 'FIRST_RETURN_user'], meta);
  // Whoever opens an app that was started for the backup has had the boxes checked by an answer of hours ago.
  if (hasSucceeded(outcome)) yield* onPipCheckStatus();
  else lastRead = earlier;
}

export const accountOfTheDayWatchers = [
  every(isUserReceived, function* () {
    // A phone may start the app for the backup, hours before its person comes back.
    lastRead = getAppState() === 'background' ? 'never' : today();
  }),
  // A start without a network does not even ask, and the return that finds one reads the boxes alone.
  every(failed({ path: 'user' }), function* () {
    lastRead ??= 'never';
  }),
  every(appBecomes('active'), readOnceADay),
  // A phone may find its network only after the return.
  every(connectivityChanged, readOnceADay),
];
