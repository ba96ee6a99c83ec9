import { APPTENTIVE_EVENTS } from '@/config/constants';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import type { RequestMeta } from '@/store/actions/app/requests';
import { carrying, when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import { REQUEST } from '@/store/types/app/requests';
import { FAMILY_TAB, INVITE } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { every, latest } from '@/store/workflows/watch';
import type { Page } from './state/feed';
import { INVITING } from './state/invite';
import * as inviting from './workflows/inviting';
import { getFamilyDetailsData, onRemoveInvite } from './workflows/members';
import { getFamilyPostsPage, initFamilyTab, onGotFamilyPosts, setFTFPassed } from './workflows/paging';
import * as posting from './workflows/posting';

const pageReceived = succeeded<Page | undefined>({ activity: FAMILY_TAB.GET_POSTS });
const posted = carrying<posting.Posted['payload'], posting.Posted['meta']>(FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED);
const filesRemoved = carrying<unknown, RequestMeta | undefined>(
  [FILES.DELETE_SUCCEEDED, REQUEST.SUCCEEDED],
  ({ type, meta }) => type === FILES.DELETE_SUCCEEDED || meta?.activity === FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST,
);
const contactsAllowed = when(FAMILY_TAB.CONTACTS_PERMISSIONS, ({ payload }) => payload === 'authorized');

export const familyWatchers = Object.values({
  watchRefreshPostToFamily: every(FAMILY_TAB.REFRESH, initFamilyTab),
  watchFamilyTabThresholdReached: every(FAMILY_TAB.THRESHOLD_REACHED, () => getFamilyPostsPage()),
  watchGetFamilyPostSucceededToFetchAuth0UsersInfo: every(pageReceived, onGotFamilyPosts),
  watchSetFTFPassed: every(FAMILY_TAB.SET_FTF_PASSED, setFTFPassed),

  watchPostToFamily: posting.watchPostToFamily,
  watchPostToFamilySucceeded: every(posted, posting.getNewFamilyPost),
  watchDeleteFamilyPost: every(FAMILY_TAB.REMOVE_MEMORY, posting.onDeleteFamilyPost),
  watchRemoveFileFromFamilyPost: every(FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, posting.onRemoveFileFromFamilyPost),
  watchFilesRemovedFromPosts: latest(filesRemoved, posting.onFileDeleteAffectsFamilyPosts),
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
