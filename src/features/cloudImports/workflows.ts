// The box does the importing. The app carries the person's consent to it, and shows how far it has come.
import { call, delay, fork, put, select } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { getRequestContext } from '@/net/binder';
import { addProvider, deleteProvider, fetchPKCE, fetchProvidersFromDevice } from '@/net/endpoints/cloudImports';
import { messageOf, type Query } from '@/net/http';
import { isRefusal } from '@/net/http/errors';
import { openAuth } from '@/platform/web-login';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import { sci } from '@/store/actions/box/deviceApps';
import { when } from '@/store/match';
import { hasErrored, hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getSciDialogs, getSciPages } from '@/store/selectors';
import type { CloudProvider } from '@/store/state/box/deviceApps';
import { SCI } from '@/store/types/box/deviceApps';
import { first, latest, untilReset } from '@/store/workflows/watch';
import { SCI_ERRORS } from './entries';
import { CLOUD_PROVIDERS, PROVIDERS } from './providers';

const POLL_PAUSE = 5000;

const metaOf = (activity: string) => ({ activity, path: activity });

function* askForImports() {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const msgid = SCI.CLOUD_FILE_SYSTEMS;
  return yield* requestSequence([fetchProvidersFromDevice, deviceUrl, token, msgid], metaOf(msgid));
}

/** One poll serves both pages, and ends with the last of them. */
function* followImports() {
  while ((yield* select(getSciPages)).length > 0) {
    yield* fork(askForImports);
    yield* delay(POLL_PAUSE);
  }
}

/** Yields what the box is to be told, or how the provider's page has ended without that. */
async function authorize(provider: CloudProvider, page: string) {
  const { deepLink, queryOf } = PROVIDERS[provider];
  try {
    // A phone shows one such page at a time, and refuses the next.
    const result = await inTurn('authorization', () => openAuth(page, deepLink));
    if (result.type === 'success' && result.url) return queryOf(result.url);
    return result.type === 'cancel' ? 'cancelled' : 'configurationError';
  } catch {
    // No browser inside the app could see it through, so the phone's own gets the page.
    await openURL(page);
  }
}

/** When its reply is lost, the box may have added the account all the same. */
function* isAddedUnheard(provider: CloudProvider, failure: unknown) {
  if (isRefusal(failure)) return false;
  const listed = yield* askForImports();
  return hasSucceeded(listed) && listed.payload.cloudFilesystems?.some((source) => source.cloudProvider === provider);
}

function* addSource(provider: CloudProvider, query: Query) {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const [operation, msgid] = PROVIDERS[provider].add;
  const outcome = yield* requestSequence([addProvider, deviceUrl, token, operation, query, msgid], metaOf(msgid));
  if (hasSucceeded(outcome) || (hasErrored(outcome) && (yield* isAddedUnheard(provider, outcome.payload)))) {
    yield* put(sci.onDialogOpened({ kind: 'started', provider }));
  } else if (hasErrored(outcome)) {
    const isGeneric = !messageOf(outcome.payload)?.includes(SCI_ERRORS.SCOPES);
    yield* put(sci.onDialogOpened({ kind: 'addError', provider, isGeneric }));
  }
}

function* openAuthThenAddProvider({ payload: provider }: ActionOf<typeof SCI.SWITCHED_ON>) {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const pkce = yield* requestSequence([fetchPKCE, deviceUrl, token, SCI.GET_PKCE], metaOf(SCI.GET_PKCE));
  if (hasErrored(pkce)) yield* put(sci.onError());
  // Whoever has gone back meanwhile has thought better of it, and is not led to a sign-in.
  const isAwaited = (yield* select(getSciPages)).includes('sci');
  if (!hasSucceeded(pkce) || !isAwaited) return;

  const page = PROVIDERS[provider].pageOf(pkce.payload.id, pkce.payload.codeChallenge);
  const end = yield* call(authorize, provider, page);
  if (typeof end === 'string') yield* put(sci.onDialogOpened({ kind: end, provider }));
  else if (end) yield* addSource(provider, end);
}

/** When it fails the dialog stays, and the person can try again. It goes once the box no longer lists the account. */
function* disconnect({ payload: { provider, id } }: ActionOf<typeof SCI.DISCONNECT>) {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const [operation, msgid] = PROVIDERS[provider].remove;
  const outcome = yield* requestSequence([deleteProvider, deviceUrl, token, operation, id, msgid], metaOf(msgid));
  const asked = (yield* select(getSciDialogs)).find(({ kind }) => kind === 'disable');
  if (hasSucceeded(outcome) && asked?.provider === provider) yield* put(sci.onDialogClosed('disable'));
}

/** A second press is dropped, but no provider waits for another. */
const watchProvider = (provider: CloudProvider) => [
  first(
    when(SCI.SWITCHED_ON, ({ payload }) => payload === provider),
    untilReset(openAuthThenAddProvider),
  ),
  first(
    when(SCI.DISCONNECT, ({ payload }) => payload.provider === provider),
    disconnect,
  ),
];

export const cloudImportWatchers = [
  latest(
    [SCI.PAGE_SHOWN, SCI.PAGE_CLOSED, SCI.REFRESH_REQUESTED, SCI.DIALOG_OPENED, SCI.DIALOG_CLOSED],
    untilReset<[unknown]>(followImports),
  ),
  ...Object.values(CLOUD_PROVIDERS).flatMap(watchProvider),
];
