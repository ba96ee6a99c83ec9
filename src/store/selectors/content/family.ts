import { createSelector } from 'reselect';
import type { UserRecord } from '../../state/app/users';
import { path } from '../path';

export const getContactsPermissions = path('familyTab', 'inviteMembers', 'contactsPermission');
export const getEmailsToInvite = path('familyTab', 'inviteMembers', 'emailsToInvite');
export const getFamilyTabPhoneContacts = path('familyTab', 'inviteMembers', 'phoneContacts');
export const getAreFamilyTabContactsRead = path('familyTab', 'inviteMembers', 'areContactsRead');
export const getInviteEmailsStatus = path('familyTab', 'inviteMembers', 'isInviteSuccessful');

/** The users of the box, then the pending invitations. */
export const getFDetailsUsers = path('familyTab', 'familyDetails', 'deviceUsers');
export const getInvitedUsers = createSelector([getFDetailsUsers], (people) =>
  people.filter((person) => person.isInviteSent === true),
);
export const getFDetailsCounterBeforeInvite = path('familyTab', 'familyDetails', 'invitesCounterBeforeInvite');
export const getFDetailsCounterAfterInvite = path('familyTab', 'familyDetails', 'invitesCounterAfterInvite');
export const getFDetailsLoading = path('familyTab', 'familyDetails', 'isLoading');
export const getFDetailsSucceeded = path('familyTab', 'familyDetails', 'isSucceeded');
export const getFDetailsErrored = path('familyTab', 'familyDetails', 'isErrored');

const nobody: readonly UserRecord[] = [];
/** Nothing fills this list. */
export const getNonDeviceUsers = () => nobody;

export const getFamilyPostsSelector = path('familyTab', 'posts', 'posts');
export const getFamilyUploadingPosts = path('familyTab', 'posts', 'uploadingPosts');
export const getUploadingPostIds = createSelector([getFamilyUploadingPosts], (cards) =>
  (cards ?? []).map(({ id }) => id),
);
export const getFamilyTabPageToken = path('familyTab', 'posts', 'pageToken');
export const getFamilyTabErrored = path('familyTab', 'posts', 'errored');
export const getAddPostViewOpened = path('familyTab', 'posts', 'addPostViewOpened');
export const getSelectedFamilyPostId = path('familyTab', 'posts', 'selectedPost');
export const getDeletingPost = path('familyTab', 'posts', 'deletingPost');
/** By id. */
export const getPostsCreatorsInfo = path('familyTab', 'posts', 'deviceUsersObject');
export const getFDHeaderUsers = path('familyTab', 'posts', 'deviceUsersArray');
export const getFDHeaderInvites = path('familyTab', 'posts', 'invitedUsersArray');
export const getFamilyTabDeviceUsersCount = path('familyTab', 'posts', 'deviceUsersCount');
export const getFamilyTabInvitesCount = path('familyTab', 'posts', 'invitesCounter');
/** The owner knows what the feed is. */
export const getIsFTFPassed = path('familyTab', 'posts', 'isFTFPassed');
