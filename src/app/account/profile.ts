// Changes to the account of the person who is signed in. They show at once, and are taken back if the service refuses.
import { shallowEqual } from 'react-redux';
import { call, put, select } from 'typed-redux-saga';
import { AUTH0_PATH } from '@/config/constants';
import { deleteUserAvatar, updateUserAccount, updateUserAvatar } from '@/net/endpoints/cloud/account';
import { resetPassword } from '@/net/endpoints/cloud/identity';
import { sendDeletion, writeOrLook } from '@/net/http';
import { forgetPeople } from '@/net/people';
import { inTurn } from '@/storage/inTurn';
import { saveUserName } from '@/storage/person';
import type { ActionOf } from '@/store/actions';
import { action } from '@/store/actions/action';
import { session } from '@/store/actions/app/session';
import { drafts } from '@/store/actions/content/drafts';
import { hasSucceeded, started, wasCancelled } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthServiceOld, getToken, getUser, getUserEmail, getUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { RESET_PASSWORD, SESSION } from '@/store/types/app/session';
import { accepts, every, latest } from '@/store/workflows/watch';

const PICTURE = 'profile_picture_data';

/** What every call to the account service begins with. */
const getAccount = (state: RootState) =>
  [getAuthServiceOld(state) ?? '', getToken(state) ?? '', getUserId(state) ?? ''] as const;

/** A slow first name or picture would else win over the second. */
const changeInTurn = <Result>(change: () => Promise<Result>) => inTurn('account', () => change().finally(forgetPeople));

/** A name that was refused waits for the next try. */
function* tellNameDraft(field: string, text: string, isTaken: boolean) {
  if (field !== PICTURE) yield* put(drafts.onAnswer(`name ${field}`, text, isTaken));
}

const changesAccount = accepts(started({ activity: SESSION.UPDATE_USER }));

function* performUpdateAccount({ payload: { type, data } }: ActionOf<typeof SESSION.UPDATE_USER_ACCOUNT>) {
  const { metadata_snapshot: before = {}, ...shown } = (yield* select(getUser)).user_metadata ?? {};
  // Whoever takes a change back that is still under way wants the old name sent after it.
  const isChanging = [...underWay].some(changesAccount);
  if (!isChanging && shallowEqual(shown, before)) {
    yield* tellNameDraft(type, data, true);
    return yield* put(action(SESSION.BYPASS_UPDATE_ACCOUNT));
  }
  const account = yield* select(getAccount);
  const userData = { user_metadata: { [type]: data } };
  const activity = SESSION.UPDATE_USER;
  const save = () => updateUserAccount(...account, userData, 'v2', `${activity}_v2`);
  const outcome = yield* requestSequence([() => changeInTurn(() => writeOrLook(save, save))], { activity, userData });
  if (hasSucceeded(outcome) && type === 'first_name') yield* call(saveUserName, data);
  if (wasCancelled(outcome)) yield* put(action(SESSION.BYPASS_UPDATE_ACCOUNT));
  else yield* tellNameDraft(type, data, hasSucceeded(outcome));
}

const getPicture = (state: RootState) => getUser(state).user_metadata?.[PICTURE];

function* removePicture() {
  const activity = SESSION.DELETE_USER_AVATAR;
  const account = yield* select(getAccount);
  const removed = yield* select(getPicture);
  const remove = () => sendDeletion(() => deleteUserAvatar(...account, 'v1', activity));
  const outcome = yield* requestSequence([() => changeInTurn(remove)], { activity, path: 's3' });
  // Another may have been chosen meanwhile.
  if (!hasSucceeded(outcome) || (yield* select(getPicture)) !== removed) return;
  yield* put(session.onAccountChanged(PICTURE, ''));
  yield* put(session.onUpdateUserAccount(PICTURE, ''));
}

function* uploadPicture({ path, mime }: ActionOf<typeof SESSION.UPDATE_USER_AVATAR>['payload']) {
  const activity = SESSION.UPDATE_USER_AVATAR;
  const file = { uri: path, type: mime, name: path.slice(path.lastIndexOf('/') + 1) };
  const account = yield* select(getAccount);
  const upload = () => updateUserAvatar(...account, file, 'v1', activity);
  const outcome = yield* requestSequence([() => changeInTurn(() => writeOrLook(upload, upload))], {
    activity,
    path: 's3',
  });
  const link = hasSucceeded(outcome) && outcome.payload?.data?.picture_link;
  // The link is the same for every picture, so the time makes caches load it anew.
  if (link) yield* put(session.onAccountChanged(PICTURE, `${link}?${Date.now()}`));
}

/** Who chooses a picture or removes theirs no longer wants to hear of what they have asked for before. */
function* changePicture(wish: ActionOf<typeof SESSION.UPDATE_USER_AVATAR | typeof SESSION.DELETE_USER_AVATAR>) {
  if (wish.type === SESSION.UPDATE_USER_AVATAR) yield* uploadPicture(wish.payload);
  else yield* removePicture();
}

function* resetUserPasswordAuth0WithEmail() {
  yield* requestSequence([resetPassword, (yield* select(getUserEmail)) ?? ''], {
    activity: RESET_PASSWORD.SEND_EMAIL,
    auth0UiLogin: true,
    path: AUTH0_PATH,
  });
}

export const profileWatchers = [
  every(SESSION.UPDATE_USER_ACCOUNT, performUpdateAccount),
  latest([SESSION.UPDATE_USER_AVATAR, SESSION.DELETE_USER_AVATAR], changePicture),
  latest(RESET_PASSWORD.SEND_EMAIL, resetUserPasswordAuth0WithEmail),
];
