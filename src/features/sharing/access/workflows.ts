// What people may do with something that is shared: changing it, taking it away, granting it on request, giving it up.
import { put, select } from 'typed-redux-saga';
import { DELETE_PERM_BY_ID_FOR_CURR_USER } from '@/config/constants';
import { getRequestContext } from '@/net/binder';
import { getDeletePermByIdForCurrentUser, getGetFileGroupPermsId, getGetFilePermIdForCurrentUser } from '@/net/bound';
import {
  changeSharePermissions,
  getFilePermissionInfo,
  getSharedAuthorizationRequestApprove,
  getSharedAuthorizationRequestDeny,
  removeSharePermissions,
} from '@/net/endpoints/content/permissions';
import { statusOf } from '@/net/http';
import { inTurn } from '@/storage/inTurn';
import { type ActionOf, actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAccessRequests, getShareAuthorizationRequestData, getUserId, isAlbum } from '@/store/selectors';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { SWM } from '@/store/types/content/shareTab';
import { PRIVATE_SHARE } from '@/store/types/content/sharing';
import { every } from '@/store/workflows/watch';
import { ACCESS, orAnswered, removed } from '../accounts';

const { privateShare, sharedWithMe } = actions;

type Change = ActionOf<typeof PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE>;
type Removal = ActionOf<typeof PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE>;

/** A person can have a row of their own and one through a folder above, so `id` tells which permission is meant. */
const metaOf = (activity: string, { userInfo, value }: (Change | Removal)['payload']) => ({
  activity,
  path: userInfo.entity.id,
  id: userInfo.id,
  value,
  prevValue: userInfo.value,
});

function* changePersonalPermissionType({ payload }: Change) {
  const { userInfo, itemID, value } = payload;
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const activity = PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE_CALL;
  const change = () =>
    inTurn(ACCESS, () =>
      changeSharePermissions(deviceUrl, token, userInfo.id, itemID, userInfo.entity, value, activity),
    );
  const outcome = yield* requestSequence([change], metaOf(activity, payload));
  if (hasSucceeded(outcome)) yield* put(privateShare.onPrivateShareUserAccessUpdated());
  if (hasErrored(outcome)) yield* put(privateShare.onPrivateShareUserAccessNotUpdated());
}

function* removePersonalPermissionType({ payload }: Removal) {
  const { id, entity, fileId = payload.itemID } = payload.userInfo;
  const { deviceId = '', token = '' } = yield* select(getRequestContext);
  const cloudServiceUrl = (yield* select(getAccessRequests)) ?? '';
  const msgid = PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE_CALL;
  const removal = { cloudServiceUrl, token, id, msgid, deviceId, fileId, userId: entity.id };
  async function removeAccess() {
    await removeSharePermissions(removal);
    removed.current.add(id);
  }
  const outcome = yield* requestSequence([() => inTurn(ACCESS, removeAccess)], metaOf(msgid, payload));
  if (hasSucceeded(outcome)) yield* put(privateShare.onPrivateShareUserAccessRemoved());
  if (hasErrored(outcome)) yield* put(privateShare.onPrivateShareUserAccessNotRemoved());
}

/** The request is read at once, because the prompt clears it soon after it has closed. */
const answering = (send: typeof getSharedAuthorizationRequestApprove) =>
  function* ({ type: activity }: { readonly type: string }) {
    const { accessPushLink, fileGroupId } = yield* select(getShareAuthorizationRequestData);
    const { token = '' } = yield* select(getRequestContext);
    const meta = { activity, path: activity, accessPushLink, fileGroupId };
    if (accessPushLink) yield* requestSequence([() => orAnswered(send(accessPushLink, token, activity))], meta);
  };

const approveSharedAuthorizationRequest = answering(getSharedAuthorizationRequestApprove);
const denySharedAuthorizationRequest = answering(getSharedAuthorizationRequestDeny);

type Leaving = ActionOf<typeof SWM.REMOVE_FROM_ACCOUNT>;

/** For a share that has ended: there is nothing left to delete. */
const ENDED = { id: '' };

/** Answers nothing when the share has ended, because then the person may not even see its permissions. */
const orEnded =
  <Input, Found>(search: (input: Input) => Promise<Found>) =>
  (input: Input) =>
    search(input).catch((failure: unknown) => {
      if (![403, 404].includes(statusOf(failure) ?? 0)) throw failure;
    });

const metaOfLeaving = ({ type: activity, payload }: Leaving) => ({ ...payload, activity, path: activity });

/** Tells a sign-out or a switch to another box, after which nothing is said, from a box that has failed. */
const withoutAnswer = (outcome: ActionRecord) => (wasCancelled(outcome) ? 'cancelled' : undefined);

/** The permission by which the person has the album. */
function* findPermissionForAlbum(leaving: Leaving) {
  const { itemId: fileGroupID, proxyURL } = leaving.payload;
  const userId = yield* select(getUserId);
  const search = orEnded(yield* select(getGetFileGroupPermsId));
  const query = { proxyURL, msgid: leaving.type, fileGroupID };
  const found = yield* requestSequence([search, query], metaOfLeaving(leaving));
  if (!hasSucceeded(found)) return withoutAnswer(found);
  if (!found.payload) return ENDED;
  return found.payload.fileGroupPerms?.find(({ entity }) => entity?.id === userId);
}

/** The permission by which the person has the file or folder. */
function* findPermissionForFile(leaving: Leaving) {
  const { itemId, proxyURL } = leaving.payload;
  const meta = metaOfLeaving(leaving);
  const search = orEnded(yield* select(getGetFilePermIdForCurrentUser));
  const own = yield* requestSequence([search, { proxyURL, msgid: leaving.type, fileID: itemId }], meta);
  if (!hasSucceeded(own)) return withoutAnswer(own);
  if (!own.payload) return ENDED;
  // Among them are those on the folders above, which the person means to keep. The ids do not tell which they are.
  const { token = '' } = yield* select(getRequestContext);
  const all = yield* requestSequence([getFilePermissionInfo, proxyURL, token, itemId, leaving.type], meta);
  if (!hasSucceeded(all)) return withoutAnswer(all);
  const ids = own.payload.filePerms?.map(({ id }) => id);
  return all.payload.filePerms?.find(({ id, fileId }) => fileId === itemId && ids?.includes(id));
}

function* onRemoveShareFromAccount(leaving: Leaving) {
  const { itemId, mimeType, proxyURL } = leaving.payload;
  const isFileGroup = isAlbum(mimeType);
  const permission = yield* isFileGroup ? findPermissionForAlbum(leaving) : findPermissionForFile(leaving);
  if (permission === 'cancelled') return;
  if (!permission) return yield* put(sharedWithMe.onRemoveFromAccountErrored(itemId));

  const activity = leaving.type;
  const own = { proxyURL, restSDKPermId: permission.id, isFileGroup };
  const meta = { ...own, activity, path: DELETE_PERM_BY_ID_FOR_CURR_USER, itemId };
  const drop = yield* select(getDeletePermByIdForCurrentUser);
  yield* requestSequence([async () => permission === ENDED || drop({ ...own, msgid: activity })], meta);
}

export const accessWatchers = [
  every(PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE, changePersonalPermissionType),
  every(PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE, removePersonalPermissionType),
  every(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_ACCEPT, approveSharedAuthorizationRequest),
  every(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_REJECT, denySharedAuthorizationRequest),
  every(SWM.REMOVE_FROM_ACCOUNT, onRemoveShareFromAccount),
];
