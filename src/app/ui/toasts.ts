// No screen shows a toast itself: these rules watch what happens, and the first that fits an action words it.
import { call } from 'typed-redux-saga';
import { AUTH0, DELETE_PERM_BY_ID_FOR_CURR_USER } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { INVITING } from '@/features/family/state/invite';
import { wasAnswered } from '@/features/sharing/accounts';
import { type TextKey, t } from '@/i18n/t';
import { isSilence, messageOf, NO_REPLY, statusOf } from '@/net/http/errors';
import { feelSuccess } from '@/platform/haptics';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { type Carried, type Matcher, type Pattern, when } from '@/store/match';
import { on, type Rule, reducer } from '@/store/reducer';
import { errored, refusedWith, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { getIsBoxAtWork, isFolder } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { type UIState, ui } from '@/store/state/app/ui';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { GET_DESKTOP_APP } from '@/store/types/app/engagements';
import { RESET_PASSWORD, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { SCI } from '@/store/types/box/deviceApps';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { USB } from '@/store/types/box/usb';
import { ALBUM_SHARE, ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { RENAME_SHARED_ITEM, SBM, SHARED_ALBUM, SWM } from '@/store/types/content/shareTab';
import { PRIVATE_SHARE } from '@/store/types/content/sharing';
import { BACKUP } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { every } from '@/store/workflows/watch';

type Queue = UIState['notifications'];

/** A text that is already the last in the queue is not said twice. */
export function addToQueue(queue: Queue, message: string): Queue {
  const last = queue.last();
  if (last?.message && last.message === message) return queue;
  return queue.push({ key: last ? last.key + 1 : 0, message });
}

/** A rule: the key of a text, or a function that words one. Where it gives none, no later rule is asked either. */
const say = <const P extends Pattern>(
  pattern: P,
  text: TextKey | ((action: Carried<P>, before: RootState) => string | undefined),
): Rule<Queue> =>
  on(pattern, (queue: Queue, action, before) => {
    const message = typeof text === 'function' ? text(action, before) : t(text);
    return message === undefined ? queue : addToQueue(queue, message);
  });

/** Narrows a pattern by the meta of its actions. */
const withMeta = (
  pattern: Pattern,
  test: (meta: RequestMeta) => unknown,
): Matcher<ActionRecord<string, unknown, RequestMeta>> => when(pattern, ({ meta }) => !!test(meta ?? {}));

const countOf = (list: unknown) => (Array.isArray(list) ? list.length : 0);
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const isGone = (meta: RequestMeta) => refusedWith(meta) === 404;

const ADDING = { activity: [ALBUMS.ADD_FILES_TO_ALBUM, ALBUMS.ADD_FILES_TO_EXISTING_ALBUM] };
const REMOVING = { activity: [ALBUMS.DELETE_FILES_FROM_ALBUM, SHARED_ALBUM.REMOVE_ITEMS] };
const LINKING = {
  activity: [ALBUMS.CREATE_SHARE_ON_DEVICE, ALBUMS.GET_ALBUM_SHARE_LINK, ALBUMS.REMOVE_ALBUM_SHARE_LINKS],
};

const albums = [
  // Filling a new album is part of making it, which has a toast of its own.
  say(succeeded(ADDING), ({ meta }) => {
    if (meta.onCreateAlbum) return undefined;
    return t(countOf(meta.fileIds) === 1 ? 'add-photo-to-album-success' : 'add-photos-to-album-success');
  }),
  say(errored(ADDING), ({ meta }) => (meta.onCreateAlbum ? undefined : t('add-to-album-fail'))),
  say(ALBUMS.ALBUM_CREATED, ({ payload }) => t(payload ? 'success-on-create-album' : 'error-on-create-album')),
  say(succeeded(REMOVING), ({ meta }) =>
    t(
      countOf(meta.fileIds) === 1
        ? 'delete-item-from-album-success'
        : `delete-items-from-album-success.${PROJECT_TYPE}`,
    ),
  ),
  say(errored(REMOVING), 'delete-from-album-fail'),
  say(errored(LINKING), 'something-went-wrong'),
  say(errored({ activity: [SHARED_ALBUM.EDIT, SHARED_ALBUM.DELETE] }), 'something-went-wrong'),
  // What the app does by itself, such as giving an album its first cover, nobody waits for.
  say(
    withMeta(errored({ activity: ALBUMS.DELETE_ALBUM }), ({ isTidying }) => !isTidying),
    'something-went-wrong',
  ),
  say(
    withMeta(requestTypes(ALBUMS.EDIT_ALBUM).errored, ({ refresh }) => refresh),
    // Nobody misses the cover of an album that they have removed meanwhile.
    ({ meta }, { albums }) => (albums.deletedAlbums.includes(textOf(meta.id)) ? undefined : t('something-went-wrong')),
  ),
  say(errored({ path: 'getAlbumSharedId' }), 'something-went-wrong'),
  say(
    when(ALBUMS.UNAVAILABLE, ({ meta }) => !!meta?.hasToast),
    'interactions.reaction-errored-404',
  ),
];

const SHARED_RENAME = { path: RENAME_SHARED_ITEM.RENAME };
const hasBothNames = ({ name, newName }: RequestMeta) => name && newName;

const renamed = ({ meta }: { meta: RequestMeta }) =>
  t(`rename-file-success.${PROJECT_TYPE}`, { name: textOf(meta.name), newName: textOf(meta.newName) });

function notRenamed(error: unknown, isFolder: boolean) {
  if (!messageOf(error)?.includes('409')) return t('rename-file-error');
  return t(isFolder ? 'rename-folder-duplicate-error' : 'rename-file-duplicate-error');
}

function notMoved({ filesToMove, mimeType }: RequestMeta): TextKey {
  if (!filesToMove) return 'move-files-error-default';
  const isSeveral = countOf(filesToMove) > 1;
  if (mimeType === 'folder') return isSeveral ? 'move-folders-error' : 'move-folder-error';
  return isSeveral && mimeType === 'file' ? 'move-files-error' : 'move-file-error';
}

const files = [
  say(errored({ activity: [FILES.FOLDER_CREATED, SWM.CREATE_FOLDER] }), 'create-folder-error'),
  say([SWM.FOLDER_CREATE_FAILED, FILES.FOLDER_CREATE_FAILED], 'create-folder-error'),
  say(errored({ activity: FILES.DELETE_MULTIPLE_SELECTED }), 'delete-multiple-error'),
  say([SWM.DELETE_ERRORED, SBM.DELETE_ERRORED], 'delete-single-error'),
  say(
    withMeta(FILES.DELETE_ERRORED, ({ ids }) => ids),
    ({ meta }) => t(countOf(meta.ids) > 1 ? 'delete-multiple-error' : 'delete-single-error'),
  ),
  // Failed uploads have their own place on the screen; only the limit is worth a toast.
  say(
    withMeta(errored({}), ({ path }) => path?.includes('uploads')),
    ({ meta }) => (meta.message === 'ErrorFileLimit' ? t('upload-file-limit') : undefined),
  ),
  say(errored({ activity: FILES.RENAME }), ({ payload, meta }) => notRenamed(payload, meta.path === 'renameFolder')),
  say(withMeta(errored(SHARED_RENAME), hasBothNames), ({ payload, meta: { mimeType } }) =>
    notRenamed(payload, isFolder(textOf(mimeType))),
  ),
  say(succeeded({ activity: FILES.RENAME }), renamed),
  say(withMeta(succeeded(SHARED_RENAME), hasBothNames), renamed),
  say(errored({ activity: FILES.MOVE_FILES, path: 'moveFiles' }), ({ meta }) => t(notMoved(meta))),
  say(FILE_SYSTEMS.CLOUD_ACCESS_DISABLED, 'file-system-cloud-access-disabled'),
];

const savedSoFar = (progress = '') => t('saving-to-camera-roll-progress', { progress });

/** Once a save has ended, what still waits to be told of its way is no longer true. */
function withoutProgress(queue: Queue) {
  const isProgress = (message: string) =>
    message === t('saving-to-device') || message === savedSoFar(message.match(/\d+/)?.[0]);
  return queue.filter(({ message }, place) => place === 0 || !isProgress(message));
}

const viewer = [
  say(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_STARTED, 'saving-to-device'),
  say(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_PROGRESS, ({ payload }) => savedSoFar(String(payload))),
  on(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_SUCCEEDED, (queue: Queue) =>
    addToQueue(withoutProgress(queue), t('saved-to-device')),
  ),
  // Without an error it is the phone that has no room.
  on(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_ERROR, (queue: Queue, { payload }) =>
    addToQueue(
      withoutProgress(queue),
      t(payload ? 'saving-to-camera-roll-error-generic' : 'saving-to-camera-roll-error'),
    ),
  ),
  say(UI.UNSUPPORTED_VIDEO_OR_AUDIO, ({ payload }) => payload?.message || t('unsupported-audio-format')),
  say([UI.FULL_MOBILE_STORAGE, BACKUP.CHOICE_NOT_STORED], 'storage-is-full'),
];

const ACCEPTING = { activity: ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_ACCEPT };
const REJECTING = { activity: ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_REJECT };
const isAccessRequest = ({ activity }: RequestMeta) => activity === ALBUM_SHARE.ACCESS_REQUEST;

const sharing = [
  say(succeeded({ activity: ALBUM_SHARE.REMOVE_PERMISSION }), 'private-share-user-access-removed'),
  say(errored({ activity: ALBUM_SHARE.REMOVE_PERMISSION }), 'private-share-user-access-removed-not'),
  say(UI.DELETE_SHARE_LINK_FINISHED, ({ payload, meta }) => {
    const [count, name] = [countOf(meta), textOf(payload)];
    if (count === 0) return undefined;
    return t(count === 1 ? 'confirm-delete-share-link' : 'confirm-delete-share-link-multiple-files', { name });
  }),
  say(PRIVATE_SHARE.SENT, 'private-share-sent'),
  say(PRIVATE_SHARE.NOT_SENT, ({ payload }) => (payload ? t(`private-share-not-sent.${payload}`) : undefined)),
  say(PRIVATE_SHARE.USER_ACCESS_UPDATED, 'private-share-user-access-updated'),
  say(PRIVATE_SHARE.USER_ACCESS_REMOVED, 'private-share-user-access-removed'),
  say(PRIVATE_SHARE.USER_ACCESS_UPDATED_NOT, 'private-share-user-access-updated-not'),
  say(PRIVATE_SHARE.USER_ACCESS_REMOVED_NOT, 'private-share-user-access-removed-not'),
  say(succeeded(ACCEPTING), ({ payload }) => t(wasAnswered(payload) ? 'invalid-request-body' : 'request-approved')),
  say(errored(ACCEPTING), 'request-approved-errored'),
  say(succeeded(REJECTING), ({ payload }) => t(wasAnswered(payload) ? 'invalid-request-body' : 'request-denied')),
  say(errored(REJECTING), 'request-denied-errored'),
  say(withMeta(ALBUM_SHARE.ACCESS_REQUEST_SUCCEEDED, isAccessRequest), ({ payload }) => {
    if (wasAnswered(payload)) return t('invalid-request-body');
    const answer = (payload as { data?: { action?: string } } | undefined)?.data?.action;
    return answer === 'approved' || answer === 'denied' ? t(`request-${answer}`) : undefined;
  }),
  say(withMeta(ALBUM_SHARE.ACCESS_REQUEST_ERRORED, isAccessRequest), 'something-went-wrong'),
  say(errored({ activity: SWM.REMOVE_FROM_ACCOUNT }), 'something-went-wrong'),
  say(succeeded({ activity: SWM.REMOVE_FROM_ACCOUNT, path: DELETE_PERM_BY_ID_FOR_CURR_USER }), 'user-access-removed'),
  say(errored({ activity: UI.GET_LINK_PRESSED }), ({ payload }) =>
    t(messageOf(payload)?.includes('code 404') ? 'product-improvement.public-share-404' : 'something-went-wrong'),
  ),
  say([UI.SHARE_LINK_ERRORED, SWM.REMOVE_FROM_ACCOUNT_ERRORED], 'something-went-wrong'),
  say(errored({ activity: UI.GET_OPEN_LINK }), 'something-went-wrong'),
];

const didReactionErrored = [
  INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_FILE_REACTION_ERRORED,
  INTERACTIONS.DELETE_FILE_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_REACTION_ERRORED,
];
const COMMENT_FAILURES = [
  INTERACTIONS.CREATE_COMMENT_ERRORED,
  INTERACTIONS.CHANGE_COMMENT_ERRORED,
  INTERACTIONS.DELETE_COMMENT_ERRORED,
];
const didReactionErrored404 = withMeta(
  [...didReactionErrored, ...COMMENT_FAILURES, INTERACTIONS.GET_COMMENTS_ERRORED],
  isGone,
);

const family = [
  say(FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED, 'family-tab.posted'),
  say([FAMILY_TAB.POST_TO_FAMILY_FAILED, FAMILY_TAB.POST_TO_FAMILY_ERRORED], 'family-tab.not-posted'),
  // The box has refused some of its photos. Requests that fail as a whole may be repeated.
  say(
    withMeta(errored({ activity: FAMILY_TAB.ADD_FILES_TO_FAMILY_POST }), ({ isPartlyPosted }) => isPartlyPosted),
    'something-went-wrong',
  ),
  say(succeeded({ activity: FAMILY_TAB.REMOVE_MEMORY }), 'family-tab.delete-post-success'),
  say(errored({ activity: FAMILY_TAB.REMOVE_MEMORY }), 'family-tab.delete-post-error'),
  say(succeeded({ activity: FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST }), 'delete-item-from-memory-success'),
  say(errored({ activity: FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST }), 'something-went-wrong'),
  say(succeeded(INVITING), 'email-sent'),
  say(errored(INVITING), 'email-not-sent'),
  say(FAMILY_TAB.INVITE_FAILED, 'email-not-sent'),
  say(INVITE.DEVICE_USER_EMAIL_ENTERED, 'email-to-device-user-not-sent'),
  say(INVITE.USER_NOT_DEVICE_OWNER, 'not-device-owner'),
  say(
    [INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED],
    'interactions.description-add-failed-update-error',
  ),
  say(
    errored({ activity: [INTERACTIONS.SET_SHARED_FILE_GROUP_DESCRIPTION, INTERACTIONS.SET_SHARED_FILE_DESCRIPTION] }),
    'interactions.description-add-failed-update-error',
  ),
  say(didReactionErrored404, 'interactions.reaction-errored-404'),
  say(didReactionErrored, 'interactions.reaction-errored'),
  say(COMMENT_FAILURES, 'something-went-wrong'),
  say(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_ANOTHER_DEVICE, 'interactions.notification-detailed-view-another-device'),
];

const ATTACHING = { activity: [ONBOARDING.LOCAL_CODE_ATTACHMENT, ONBOARDING.CONNECT_ZEPH_TO_CLOUD] };

/** Over Bluetooth every failure to attach a box has a page, elsewhere only those that another try would not help. */
const hasPage = (error: unknown, { onboarding }: RootState) =>
  onboarding.zephBoarding.bleConnectedUloId ||
  onboarding.localDeviceDiscovery.alreadyOnboardedError ||
  messageOf(error)?.includes('ADMIN_ATTACH');

const MAILING = { activity: [GET_DESKTOP_APP.ON_SEND, RESET_PASSWORD.SEND_EMAIL] };

const accountAndBox = [
  say(errored(ATTACHING), ({ payload }, before) => (hasPage(payload, before) ? undefined : t('something-went-wrong'))),
  say(errored({ activity: SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE }), 'something-went-wrong'),
  say(succeeded(MAILING), 'email-sent'),
  say(errored(MAILING), 'email-not-sent'),
  say(SESSION.PASSWORD_HISTORY, 'password-history-error-message'),
  say(SESSION.PASSWORD_DICTIONARY_ERROR, 'password-dictionary-error-message'),
  say(SETTINGS.CHANGE_PROFILE_IMAGE, 'error-on-changing-profile-photo'),
  say(
    errored({ activity: [SESSION.UPDATE_USER, SESSION.UPDATE_USER_AVATAR, SESSION.DELETE_USER_AVATAR] }),
    'something-went-wrong',
  ),
  say(errored({ activity: PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP }), 'something-went-wrong'),
  say(errored({ activity: SETTINGS.PIP_STATUS_UPDATED, path: AUTH0 }), 'something-went-wrong'),
  say(SETTINGS.SEND_LOGS_STARTED, 'sending-logs'),
  say(SETTINGS.SEND_LOGS_ERRORED, 'sending-logs-error'),
  // A box that says nothing may be erasing itself, and a restart could damage it.
  say(errored({ activity: SETTINGS.UPDATE_DEVICE_STATUS, path: 'factoryReset' }), ({ payload }) =>
    t(messageOf(payload) === NO_REPLY ? 'something-went-wrong' : 'factory-reset-errored'),
  ),
  // A box that says nothing may be on its way all the same. One that is at work on its database has refused.
  say(errored({ activity: SETTINGS.UPDATE_DEVICE_STATUS }), ({ payload }, before) =>
    isSilence(payload) && !getIsBoxAtWork(before) ? undefined : t('something-went-wrong'),
  ),
  say(errored({ activity: SETTINGS.DEVICE_NAME_UPDATED }), 'something-went-wrong'),
  // Whoever is still let in must not be thought gone.
  say(errored({ activity: SETTINGS.USER_REMOVED_FROM_DEVICE }), ({ payload }) =>
    statusOf(payload) === 404 ? undefined : t('something-went-wrong'),
  ),
  say(
    withMeta(requestTypes(FAMILY_TAB.REMOVE_INVITE).errored, (meta) => !isGone(meta)),
    'something-went-wrong',
  ),
  say(errored({ activity: USB.OPENED, path: 'usb' }), 'error-detecting-usb'),
  say(errored({ activity: [USB.CANCEL, USB.CANCEL_COPY_TO_USB] }), 'something-went-wrong'),
  say(USB.NOT_FOUND, 'usb-general.not-plugged-in'),
  say(SCI.GENERIC_ERROR, 'something-went-wrong'),
];

/** The toasts that wait to be shown, each already in the language of the moment at which it happened. */
export const notifications = reducer<Queue>(
  ui.notifications,
  on(UI.NOTIFICATION_COMPLETED, (queue, { payload }) =>
    queue.first()?.key === payload.notificationKey ? queue.shift() : queue,
  ),
  ...albums,
  ...files,
  ...viewer,
  ...sharing,
  ...family,
  ...accountAndBox,
);

/** A new album and a new post can also be felt. */
export const watchSuccessHaptic = every(
  when(
    [ALBUMS.ALBUM_CREATED, FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED],
    ({ type, payload }) => type !== ALBUMS.ALBUM_CREATED || !!payload,
  ),
  function* () {
    yield* call(feelSuccess);
  },
);
