import { select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { CONNECTION } from '@/config/constants';
import { anyOf, carrying, when } from '@/store/match';
import { connectivityChanged, errored } from '@/store/requests/outcomes';
import { getFamilyPostsSelector, isInteractionsAvailable } from '@/store/selectors';
import { FAMILY_TAB } from '@/store/types/content/family';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { every, first } from '@/store/workflows/watch';
import type { CommentsPage } from './state';
import * as load from './workflows/loading';
import * as write from './workflows/writing';

const shown = when(INTERACTIONS.VIEW_OPENED, ({ payload }) => payload === true);
/** A file of a post opens in the viewer, and what is said of it comes on show only when the person asks for it. */
const fetchedAhead = when(INTERACTIONS.VIEW_OPENED, ({ payload }) => payload === null);
const closed = when(INTERACTIONS.VIEW_OPENED, ({ payload }) => payload === false);

const answered = (...types: string[]) => carrying<CommentsPage | undefined, load.PageMeta>(types, ({ meta }) => !!meta);

const whereAvailable = <Action>(worker: (action: Action) => Generator) =>
  function* (action: Action) {
    if (yield* select(isInteractionsAvailable)) yield* worker(action);
  };

const feedFailed = errored({ activity: FAMILY_TAB.GET_POSTS });

/** Posts that have come stay on show, though reading them again or reading more fails behind the back of whoever is writing. */
function* closeWithoutFeed() {
  if (!(yield* select(getFamilyPostsSelector))) yield* load.closeOpenViews();
}

export const interactionsWatchers = [
  every(shown, whereAvailable(load.getComments)),
  every(fetchedAhead, whereAvailable(load.getMoreComments)),
  every(anyOf(shown, fetchedAhead), whereAvailable(load.getReactions)),
  every(closed, load.cancelOnGoingRequestAndClearPageTokenByKey),
  every(INTERACTIONS.COMMENT_SCROLL_THRESHOLD_REACHED, load.getMoreComments),
  every(
    answered(INTERACTIONS.GET_COMMENTS_SUCCEEDED, INTERACTIONS.GET_COMMENTS_ERRORED),
    load.setTimeoutToGetCommentsChanges,
  ),
  every(INTERACTIONS.COMMENTS_REFRESH, load.refreshComments),
  every(answered(INTERACTIONS.CREATE_COMMENT_SUCCEEDED), load.getLastComments),
  first(INTERACTIONS.GET_COMMENTS_CREATOR_INFO_BY_AUTH0_ID, load.getUsersFromAnotherDevice),

  every(feedFailed, closeWithoutFeed),
  every(connectivityChanged, function* ({ payload }) {
    if (!isIOS && payload.type === CONNECTION.NONE_CONNECTION) yield* load.closeOpenViews();
  }),

  every(INTERACTIONS.CREATE_COMMENT, write.setComment),
  every(INTERACTIONS.CHANGE_COMMENT, write.changeComment),
  every(INTERACTIONS.DELETE_COMMENT, write.deleteComment),
  every(INTERACTIONS.CREATE_FILE_GROUP_REACTION, write.createFileGroupReaction),
  every(INTERACTIONS.CREATE_FILE_REACTION, write.createFileReaction),
  every(INTERACTIONS.DELETE_FILE_GROUP_REACTION, write.deleteFileGroupReaction),
  every(INTERACTIONS.DELETE_FILE_REACTION, write.deleteFileReaction),
  every(INTERACTIONS.SET_FILE_DESCRIPTION, write.setFileDescription),
  every(INTERACTIONS.SET_FILE_GROUP_DESCRIPTION, write.setFileGroupDescription),
  every(INTERACTIONS.SET_SHARED_FILE_DESCRIPTION, write.setSharedFileDescription),
  every(INTERACTIONS.SET_SHARED_FILE_GROUP_DESCRIPTION, write.setSharedFileGroupDescription),
];
