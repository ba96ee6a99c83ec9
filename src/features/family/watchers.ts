import { call, put, select } from 'typed-redux-saga';
import { callToTop } from '@/components/rows/callToTop';
import { APPTENTIVE_EVENTS } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { ROUTER } from '@/navigation/router/actions';
import type { RequestMeta } from '@/store/actions/app/requests';
import { familyTab } from '@/store/actions/content/family';
import { carrying, when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import { REQUEST } from '@/store/types/app/requests';
import { SETTINGS } from '@/store/types/app/settings';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { IMPORT } from '@/store/types/content/uploads';
import { every, latest } from '@/store/workflows/watch';
import { getIsFeedToRetry } from './page/selectors';
import type { Page } from './state/feed';
import { INVITING } from './state/invite';
import * as inviting from './workflows/inviting';
import { getFamilyDetailsData, onRemoveInvite } from './workflows/members';
import { getFamilyPostsPage, initFamilyTab, onGotFamilyPosts, onRemovalTold, setFTFPassed } from './workflows/paging';
import * as posting from './workflows/posting';

const pageReceived = succeeded<Page | undefined>({ activity: FAMILY_TAB.GET_POSTS });
/** By the change feed. */
const removalTold = when(pageReceived, ({ payload, meta }) => !!meta.delta && !!payload?.remove?.length);
const posted = carrying<posting.Posted['payload'], posting.Posted['meta']>(FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED);
/** A page may be of before a removal, and lack what has moved up. */
const THINNING: readonly unknown[] = [FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, FAMILY_TAB.GET_POSTS];
const postsThinned = carrying<unknown, RequestMeta | undefined>(
  [FILES.DELETE_SUCCEEDED, REQUEST.SUCCEEDED],
  ({ type, meta }) => type === FILES.DELETE_SUCCEEDED || THINNING.includes(meta?.activity),
);
const tabOpened = when(
  [ROUTER.NAVIGATE, ROUTER.PUSH, ROUTER.JUMP],
  ({ payload }) => payload.routeName === sceneKeys.activity,
);

/** Each visit to the tab tries once more what has failed. */
function* retryFeed() {
  if (yield* select(getIsFeedToRetry)) yield* put(familyTab.onRefreshFamilyTab({}));
}

/**
 * The person makes a post, or has tapped a notification about one, or the tab while that had a dot. The box may take long to
 * make the post, and by then the person may be reading further down.
 */
const newestWanted = carrying<{ readonly breadcrumbs?: string }>(
  [IMPORT.IMPORT_AND_CREATE_POST, FAMILY_TAB.POST_TO_FAMILY, SETTINGS.REMOVE_BREADCRUMBS],
  ({ type, payload }) => type !== SETTINGS.REMOVE_BREADCRUMBS || payload.breadcrumbs === sceneKeys.activity,
);

const contactsAllowed = when(FAMILY_TAB.CONTACTS_PERMISSIONS, ({ payload }) => payload === 'authorized');

export const familyWatchers = Object.values({
  watchFamilyTabOpened: every(tabOpened, retryFeed),
  watchRefreshPostToFamily: every(FAMILY_TAB.REFRESH, initFamilyTab),
  watchFamilyTabThresholdReached: every(FAMILY_TAB.THRESHOLD_REACHED, () => getFamilyPostsPage()),
  watchGetFamilyPostSucceededToFetchAuth0UsersInfo: every(pageReceived, onGotFamilyPosts),
  watchRemovalTold: every(removalTold, onRemovalTold),
  watchSetFTFPassed: every(FAMILY_TAB.SET_FTF_PASSED, setFTFPassed),

  watchNewestWanted: every(newestWanted, function* () {
    yield* call(() => callToTop('feed'));
  }),

  watchPostToFamily: posting.watchPostToFamily,
  watchPostToFamilySucceeded: every(posted, posting.getNewFamilyPost),
  watchDeleteFamilyPost: every(FAMILY_TAB.REMOVE_MEMORY, posting.onDeleteFamilyPost),
  watchRemoveFileFromFamilyPost: every(FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, posting.onRemoveFileFromFamilyPost),
  watchFilesRemovedFromPosts: latest(postsThinned, posting.onFileDeleteAffectsFamilyPosts),
  watchFamilyTabOpenPost: every(FAMILY_TAB.OPEN_FAMILY_POST, posting.openPostDetailedView),

  watchFamilyDetailsInit: latest(FAMILY_TAB.INITIALIZE_DETAILS, getFamilyDetailsData),
  watchRemoveInvite: every(FAMILY_TAB.REMOVE_INVITE, onRemoveInvite),

  watchInitializeInviteMembers: latest(FAMILY_TAB.INITIALIZE_INVITE_MEMBERS, inviting.getInviteFamilyMembersData),
  watchContactsPermissionsAuthorized: latest(contactsAllowed, inviting.getPhoneContactsOnAuthorized),
  watchGetPhoneContacts: latest(FAMILY_TAB.GET_PHONE_CONTACTS, inviting.getPhoneContactsOnPress),
  watchForSetInviteEmails: latest(FAMILY_TAB.SET_INVITE_EMAILS, inviting.inviteMembersSubroutine),
  watchSendEmailInvite: latest(INVITE.SEND_EMAIL, inviting.sendEmailInvite),
  watchInviteToCollaborate: latest(succeeded(INVITING), () =>
    onApptentiveEngageEvent(APPTENTIVE_EVENTS.invite_to_collaborate),
  ),
});
