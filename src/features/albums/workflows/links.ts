// A link has two halves: a share in the cloud, and a permission on the box that lets this share read the album.
import { put, select, spawn } from 'typed-redux-saga';
import { shareFileDialog } from '@/components/prompts/showShareSheet';
import { APP_THEME, LOCALYTICS_EVENT_TYPE as EVENT, GET_ALBUMS_SHARE_IDS_LIMIT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { lookUpUsers, withoutRemoved } from '@/features/sharing/accounts';
import { deletingLinks, type Grant, makingLink, type Sheet } from '@/features/sharing/links/deletions';
import { getRequestContext } from '@/net/binder';
import { getGetAlbumShareId } from '@/net/bound';
import { getAlbumAccessRequests } from '@/net/endpoints/cloud/invitations';
import {
  createAlbumShareOnDevice,
  createAlbumSharePermissions,
  deleteAlbumShareLinks,
  linkOf,
} from '@/net/endpoints/content/permissions';
import { type ActionOf, actions } from '@/store/actions';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAccessRequests, getAppTheme, getIsOnline } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PermissionRecord } from '@/store/state/content/records';
import { ALBUMS } from '@/store/types/content/albums';
import { guarded } from '@/store/workflows/watch';
import { isLink } from '../album';
import { getExistingUsersCount } from '../selectors';
import { sendAlbumShareActionAnalytics } from './analytics';

/**
 * Gathers what the requests for sharing need. Missing values become empty strings, so callers can
 * pass them on without checks of their own.
 */
export function getSharingContext(state: RootState) {
  const { deviceId = '', deviceUrl = '', shareUrl = '', token = '', userId = '' } = getRequestContext(state);
  const cloudServiceUrl = getAccessRequests(state) ?? '';
  return { deviceId, deviceUrl, shareUrl, token, userId, cloudServiceUrl };
}

/**
 * Reads who has a permission for the album. Removed ones are filtered inside the request, so the
 * payload of the outcome and what the callers see are the same list.
 */
export function* searchPermissions(fileGroupID: string, activity: string, path: string) {
  const search = yield* select(getGetAlbumShareId);
  async function read() {
    const list = await search(fileGroupID, activity);
    return { ...list, fileGroupPerms: withoutRemoved(list.fileGroupPerms) };
  }
  return yield* requestSequence([read], { activity, path, fileGroupID });
}

/**
 * The token goes into the query alone and is kept out of the meta, which travels with the
 * request's actions.
 */
export function* listAccessRequests(fileGroupID: string, activity: string = ALBUMS.GET_ALBUM_ACCESS_REQUESTS) {
  const { cloudServiceUrl, deviceId, userId, token } = yield* select(getSharingContext);
  const query = { cloudServiceUrl, deviceId, userId, token, fileGroupID, msgid: activity };
  const meta = { activity, path: 'getAlbumAccessRequests', deviceId, userId, fileGroupID };
  return yield* requestSequence([getAlbumAccessRequests, query], meta);
}

type LinkPress = ActionOf<typeof ALBUMS.GET_ALBUM_SHARE_LINK>;

/**
 * Makes the share first, opens the share sheet with its url, and only then grants the permission
 * on the box. The permission needs the authId that the share returns, so the two requests can't
 * swap places.
 */
function* createLink(fileGroupID: string, { payload }: LinkPress, grant: Grant, sheet: Sheet) {
  const { deviceId, deviceUrl, shareUrl, token, userId } = yield* select(getSharingContext);
  // Read before the requests, so the event at the end tells how many users there were before the
  // link was made.
  const usersCount = yield* select(getExistingUsersCount);
  // The payload only says whether a theme is wanted; the theme itself comes from the store.
  const theme = payload?.appTheme && (yield* select(getAppTheme));

  const msgid = ALBUMS.CREATE_SHARE_ON_DEVICE;
  const createShare = () =>
    createAlbumShareOnDevice(shareUrl, token, userId, deviceId, fileGroupID, msgid).then(linkOf);
  const share = yield* requestSequence([createShare], { activity: msgid, path: '', fileGroupID });
  // Nothing is yielded between this check and sheet.open(), so no other saga can open the sheet in
  // between.
  if (!hasSucceeded(share) || sheet.hasOpened()) return;

  const { authId, url } = share.payload;
  sheet.open();
  // Spawned, so the permission is requested while the person is still choosing where to send the
  // link. The theme is encoded to survive as one parameter: "a b" gives ?theme=a%20b. The url must
  // not have a query already.
  yield* spawn(guarded(shareFileDialog), theme ? `${url}?theme=${encodeURIComponent(theme)}` : url);
  if (theme) {
    yield* localyticsTagEvent(EVENT.share_with_love, {
      [APP_THEME.type]: theme,
      [APP_THEME.album]: 'YES',
      [APP_THEME.count]: String(payload.count ?? 0),
      [APP_THEME.photos]: String(payload.photos ?? 0),
      [APP_THEME.videos]: String(payload.videos ?? 0),
    });
  }

  const activity = ALBUMS.GET_ALBUM_SHARE_LINK;
  const meta = { activity, path: 'getAlbumShareLink', fileGroupID };
  // The request is handed to grant as a function, so it has not begun when grant is called.
  const granted = yield* requestSequence(
    [() => grant(() => createAlbumSharePermissions(deviceUrl, token, fileGroupID, authId, activity))],
    meta,
  );
  // The event counts links with both halves; a share without its permission is not reported.
  if (!hasSucceeded(granted)) return;
  yield* sendAlbumShareActionAnalytics(EVENT.notification_get_link_for_album, fileGroupID, usersCount);
}

/**
 * The tools that makingLink supplies are the grant and the sheet, in the order createLink expects
 * them.
 */
export const getAlbumShareLink = (fileGroupID: string, press: LinkPress) =>
  makingLink([fileGroupID], (...tools) => createLink(fileGroupID, press, ...tools), press.payload?.appTheme);

/** Finds out who has access to an album, and how many ask for it. */
export function* getAlbumShared(fileGroupID: string) {
  // One meta serves both the cancel and the lookup, so whoever waits for this activity hears of
  // either.
  const users = { activity: ALBUMS.GET_ALBUM_SHARE_USERS, path: '', fileGroupID };
  // The avatars wait for the end of the lookup, so it must also end where it cannot begin.
  if (!(yield* select(getIsOnline))) return yield* put(actions.request.onCancel(users));

  // Spawned, so the requests for access load beside the permissions, and a failure there does not
  // stop the lookup of users.
  yield* spawn(guarded(listAccessRequests), fileGroupID);
  const found = yield* searchPermissions(fileGroupID, ALBUMS.GET_ALBUM_SHARE_IDS, 'getAlbumShared');
  if (!hasSucceeded(found) || IS_PVO) return;
  // A permission whose entity has no id adds nothing: ids a, none and b give a and b.
  const ids = found.payload.fileGroupPerms?.flatMap(({ entity }) => entity?.id ?? []);
  if (ids?.length) yield* lookUpUsers(ids, users);
}

/**
 * Finds the album's links and deletes them round by round. An album without links ends here early,
 * with neither a request to delete nor an event.
 */
function* removeLinks(fileGroupID: string) {
  const usersCount = yield* select(getExistingUsersCount);
  const found = yield* searchPermissions(fileGroupID, ALBUMS.GET_ALBUM_SHARE_IDS, 'getAlbumSharedId');
  if (!hasSucceeded(found)) return;
  const permissions = found.payload.fileGroupPerms;
  const ids = permissions.filter(isLink).map(({ id }) => id);
  if (ids.length === 0) return;

  const { deviceUrl, token } = yield* select(getSharingContext);
  const search = yield* select(getGetAlbumShareId);
  const activity = ALBUMS.REMOVE_ALBUM_SHARE_LINKS;
  /** Each link that was sent has a permission of its own. Not every box tells more than the first hundred, so it is asked again. */
  async function remove(page: readonly PermissionRecord[], gone: readonly string[] = []): Promise<void> {
    // Links deleted in earlier rounds are skipped, since a new reading may still list them. A
    // round that finds no other link ends the recursion, so it can't go on forever over the same
    // ones.
    const links = page.filter(isLink).flatMap(({ id }) => (gone.includes(id) ? [] : id));
    if (links.length === 0) return;
    await deleteAlbumShareLinks(deviceUrl, token, links, activity);
    if (page.length < GET_ALBUMS_SHARE_IDS_LIMIT) return;
    const { fileGroupPerms = [] } = await search(fileGroupID, ALBUMS.GET_ALBUM_SHARE_IDS);
    // Suppose the first round deleted a and b, and the next page lists b and c. Then only c is
    // deleted, and a, b and c count as gone from there on.
    await remove(fileGroupPerms, [...gone, ...links]);
  }
  // These ids are the links of the first reading; any found in later rounds are not among them.
  const meta = { activity, path: 'removeAlbumShareLinks', ids, fileGroupID };
  const removal = yield* requestSequence([remove, permissions], meta);
  if (!hasSucceeded(removal)) return;
  yield* sendAlbumShareActionAnalytics(EVENT.notification_delete_link_for_album, fileGroupID, usersCount);
}

/**
 * The removal runs inside deletingLinks, the counterpart of makingLink above; both are told the
 * album's id in a list.
 */
export const removeAlbumShareLinks = (fileGroupID: string) =>
  deletingLinks([fileGroupID], () => removeLinks(fileGroupID));
