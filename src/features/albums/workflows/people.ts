// Sharing an album with people: who has access, invitations, removals, and answers to those who ask.
import { all, call, fork, put, select, spawn } from 'typed-redux-saga';
import {
  ACCESS_REQUESTS_TYPES,
  APPTENTIVE_EVENTS,
  LOCALYTICS_EVENT_TYPE as EVENT,
  FILE_GROUP_PERMISSIONS,
} from '@/config/constants';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import {
  ACCESS,
  distinctAddresses,
  entityOf,
  failure,
  invited,
  lookUpAddresses,
  lookUpUsers,
  orAnswered,
  removed,
  tellAddresses,
  wasAnswered,
  withoutRemoved,
} from '@/features/sharing/accounts';
import { getContactsSuggestions, type Loading } from '@/features/sharing/suggestions/loading';
import { getCreateAlbumSharePermissionsBatch, getDeleteFileGroupPermission } from '@/net/bound';
import { createAlbumShareOnDevice, patchAccessToAlbum } from '@/net/endpoints/content/permissions';
import { inTurn } from '@/storage/inTurn';
import { type ActionOf, actions } from '@/store/actions';
import { action } from '@/store/actions/action';
import { hasSucceeded } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import { ALBUM_SHARE } from '@/store/types/content/albums';
import { guarded } from '@/store/workflows/watch';
import { getExistingUsersCount } from '../selectors';
import { sendAlbumShareActionAnalytics } from './analytics';
import { getSharingContext, listAccessRequests, searchPermissions } from './links';

const { albums, albumShare, privateShare } = actions;

const CREATED = 201;

const initPath = (activity: string) => `${ALBUM_SHARE.INITIALIZE}.${activity}`;

function* getAlbumSharesUsersInfo() {
  const fileGroupID = yield* select(selectors.getSelectedFileGroupID);
  if (!fileGroupID) return;
  const { GET_FILE_GROUP_PERMS, GET_FILE_GROUP_ACCESS_REQUESTS, GET_USERS_WITH_ACCESS: activity } = ALBUM_SHARE;
  const { held, asked } = yield* all({
    held: call(searchPermissions, fileGroupID, GET_FILE_GROUP_PERMS, initPath(GET_FILE_GROUP_PERMS)),
    asked: call(listAccessRequests, fileGroupID, GET_FILE_GROUP_ACCESS_REQUESTS),
  });
  const permissions = (hasSucceeded(held) && held.payload.fileGroupPerms) || [];
  const invitations = (hasSucceeded(asked) && asked.payload?.invitations) || [];
  const accessRequestors = invitations.map(({ requestAccessUrl, requestorId }) => ({ requestAccessUrl, requestorId }));
  const ids = [...permissions.map(({ entity }) => entity?.id), ...invitations.map(({ requestorId }) => requestorId)];
  const meta = { activity, path: initPath(activity), accessRequestors, fileGroupID };
  if (ids.some(Boolean)) yield* lookUpUsers(ids.filter(Boolean), meta);
}

export function* initializeAlbumShare(loading?: Loading) {
  yield* all([call(guarded(getAlbumSharesUsersInfo)), call(getContactsSuggestions, loading)]);
  yield* put(albumShare.onAlbumShareInitializeFinished());
}

/** It reads the store only at its start: the page may be about another album by the time the box answers. */
function* invite(albumId: string, emails: readonly string[]) {
  const { deviceId, shareUrl, token, userId } = yield* select(getSharingContext);
  const [listed, ownEmail] = [yield* select(selectors.getAlbumSharePermissions), yield* select(selectors.getUserEmail)];
  const grant = yield* select(getCreateAlbumSharePermissionsBatch);
  const { GET_USERS_AUTH0_IDS: finding, CREATE_PERMISSIONS: granting, CREATE_SHARE: sharing } = ALBUM_SHARE;
  // Who is about to lose their access does not have it any more.
  yield* call(() => inTurn(`${ACCESS} ${albumId}`, async () => {}));
  const held = withoutRemoved(listed);

  const found = yield* lookUpAddresses(emails, finding);
  if (!hasSucceeded(found) || !found.payload.data?.length) return failure(found, 'ERROR_ON_FETCH_USERS');

  const people = found.payload.data.map(entityOf);
  const newcomers = people.filter(
    ({ id, type }) => !held.some(({ entity }) => entity.id === id && entity.type === type),
  );
  // Of an earlier invitation that was cut short, the person may not have heard.
  const isUntold = yield* call(invited.readUntold, userId);
  const ids = people.filter((one) => newcomers.includes(one) || isUntold([albumId], [one.id])).map(({ id }) => id);
  if (ids.length === 0) return emails.includes(ownEmail ?? '') ? 'MATCHES_CURRENT_USER' : 'EMAILS_EXIST';

  yield* call(invited.begin, userId, [albumId], ids);
  if (newcomers.length > 0) {
    const granted = yield* requestSequence([grant, albumId, newcomers, FILE_GROUP_PERMISSIONS.OWNER, granting], {
      activity: granting,
      path: '',
    });
    if (!hasSucceeded(granted) || granted.payload.results.some(({ _status }) => _status !== CREATED))
      return failure(granted, 'ERROR_ON_CREATE_SHARE');
  }
  const shared = yield* requestSequence(
    [createAlbumShareOnDevice, shareUrl, token, userId, deviceId, albumId, sharing, ids],
    { activity: sharing, path: '' },
  );
  if (!hasSucceeded(shared)) return failure(shared, 'ERROR_ON_CREATE_SHARE');
  yield* call(invited.end, userId, [albumId], ids);
  return 'SENT';
}

export function* onCreatePermissions({ payload: text }: ActionOf<typeof ALBUM_SHARE.ADD_EMAILS>) {
  const albumId = yield* select(selectors.getSelectedFileGroupID);
  const emails = distinctAddresses(yield* select(selectors.getAlbumShareEmails));
  const { userId, deviceId } = yield* select(getSharingContext);
  const usersCount = yield* select(getExistingUsersCount);
  if (!albumId || emails.length === 0 || !userId || !deviceId)
    return yield* tellAddresses(albumId ?? '', text, 'ERROR_ON_FETCH_USERS');

  yield* put(action(ALBUM_SHARE.ADD_USERS_STARTED, true));
  const ending = yield* invite(albumId, emails);
  if (ending === 'SENT') {
    yield* fork(sendAlbumShareActionAnalytics, EVENT.notification_invite_to_album, albumId, usersCount, emails);
    yield* put(albums.onGetAlbumShared());
    yield* fork(onApptentiveEngageEvent, APPTENTIVE_EVENTS.private_share_album);
  }
  yield* put(action(ALBUM_SHARE.ADD_USERS_STARTED, false));
  if (ending === 'CANCELLED') return;
  yield* tellAddresses(albumId, text, ending);
  yield* put(ending === 'SENT' ? privateShare.onPrivateShareSent() : privateShare.onPrivateShareNotSent(ending));
}

export function* onRemovePermission({ payload: permission }: ActionOf<typeof ALBUM_SHARE.REMOVE_PERMISSION>) {
  const { id: fileGroupPermissionId, fileGroupID = '', entity } = permission;
  const { cloudServiceUrl, deviceId } = yield* select(getSharingContext);
  const [remove, count] = [yield* select(getDeleteFileGroupPermission), yield* select(getExistingUsersCount)];
  const userWithAccess = (yield* select(selectors.getAlbumShareUsersWithAccess))[entity.id];

  const msgid = ALBUM_SHARE.REMOVE_PERMISSION;
  const removal = { cloudServiceUrl, deviceId, fileGroupID, fileGroupPermissionId, inviteeId: entity.id, msgid };
  const meta = { activity: msgid, path: '', permission, userWithAccess };
  async function removeAccess() {
    await remove(removal);
    removed.current.add(fileGroupPermissionId);
  }
  const outcome = yield* requestSequence([() => inTurn(`${ACCESS} ${fileGroupID}`, removeAccess)], meta);
  if (!hasSucceeded(outcome)) return;
  yield* fork(getAlbumSharesUsersInfo);
  // The album's page may have read its people while this one was still among them.
  if (fileGroupID === (yield* select(selectors.getSelectedAlbumId))) yield* put(albums.onGetAlbumShared());
  // The count still holds the album's maker and the person who has just left.
  const others = count > 1 ? count - 2 : count - 1;
  yield* sendAlbumShareActionAnalytics(EVENT.notification_remove_from_album, fileGroupID, others);
}

export function* onApproveRequest({ payload: { requestData, type } }: ActionOf<typeof ALBUM_SHARE.ACCESS_REQUEST>) {
  const { requestAccessUrl, requestorId } = requestData;
  const { token } = yield* select(getSharingContext);
  const msgid = ALBUM_SHARE.ACCESS_REQUEST;
  const meta = { activity: msgid, path: '', requestorId, requestAccessUrl, type };
  const answer = () => orAnswered(patchAccessToAlbum({ requestAccessUrl, type, token, msgid }));
  const outcome = yield* request(msgid, [answer], meta);
  if (!hasSucceeded(outcome)) return;
  const openId = yield* select(selectors.getSelectedAlbumId);
  // The album's page shows who has access and how many ask for it. A no changes only the latter.
  if (type === ACCESS_REQUESTS_TYPES.APPROVED || wasAnswered(outcome.payload)) {
    yield* fork(getAlbumSharesUsersInfo);
    if (openId) yield* put(albums.onGetAlbumShared());
  } else if (openId) yield* spawn(guarded(listAccessRequests), openId);
}
