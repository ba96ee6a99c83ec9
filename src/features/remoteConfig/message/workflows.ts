/*
 * Fetches the messages at launch and on request, picks the entry for the running version and the
 * texts for the app's language, and stores them as one card and one page. Without a current entry
 * the stored message is reset.
 */
import { put } from 'typed-redux-saga';
import { buildConfig } from '@/config/build';
import { getRemoteMessageJSON } from '@/net/remoteConfig/requests';
import { remoteMessage } from '@/store/actions/app/configuration';
import { request } from '@/store/requests/request';
import { REMOTE_MESSAGE } from '@/store/types/app/configuration';
import { guarded, latest, type Workflow } from '@/store/workflows/watch';
import { fileOf, textsOf } from '../files';

const { APP_VERSION } = buildConfig;

export function* fetchRemoteMessageConfig() {
  const meta = { activity: 'getRemoteMessageJSON', path: 'getRemoteMessageJSON' };
  const file = fileOf(yield* request('GET_REMOTE_MESSAGE_JSON', [getRemoteMessageJSON], meta));
  if (!file) return;
  const message = file[APP_VERSION];
  if (!message?.showRemoteMessageCard) {
    yield* put(remoteMessage.onResetRemoteMessageConfig());
    return;
  }
  // The defaults let a message without a card or data reach the check for texts below.
  const { data = {}, ...card } = message.remoteMessageCard ?? {};
  const texts = textsOf(data);
  // Throwing before the put leaves the stored message as it was.
  if (!texts) throw new Error('The message has no text');
  // The page is kept apart from the card; among the rest, a text replaces a card field of the same
  // name.
  const { popup: remoteMessagePopUp, ...cardTexts } = texts;
  yield* put(
    remoteMessage.onSetRemoteMessageConfig({
      appVersion: APP_VERSION,
      remoteMessageCard: { ...card, ...cardTexts },
      remoteMessagePopUp,
      showRemoteMessageCard: true,
    }),
  );
}

export const watchRemoteMessage: readonly Workflow[] = [
  guarded(fetchRemoteMessageConfig),
  latest(REMOTE_MESSAGE.FETCH_CONFIG, fetchRemoteMessageConfig),
];
