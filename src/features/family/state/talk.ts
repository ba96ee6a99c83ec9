// What people say of a post, or of one of its files.
import { PATH } from '@/config/constants';
import * as talk from '@/features/interactions/talk';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { changeFile, changePost, type FeedState } from './feed';

const apply: talk.Apply<FeedState> = (state, { groupId, fileId }, change) =>
  fileId
    ? changeFile(state, groupId, fileId, change)
    : changePost(state, groupId, (post) => ({ ...post, ...change(post) }));

const rule = (talk.talkRule<FeedState>).bind(null, apply);

/** A file is described in the viewer, so it is one of the post that is open there. */
const openFileRule = (talk.talkRule<FeedState>).bind(null, (state, { fileId }, change) =>
  changeFile(state, state.selectedPost, fileId, change),
);

export const talkRules = [
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION], ({ description }) => talk.describe(description)),
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED], () => talk.restoreDescription),
  openFileRule([INTERACTIONS.SET_FILE_DESCRIPTION], ({ description }) => talk.describe(description)),
  openFileRule([INTERACTIONS.SET_FILE_DESCRIPTION_SUCCEEDED], ({ description }) =>
    talk.confirmDescription(description),
  ),
  openFileRule([INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED], () => talk.restoreDescription),

  rule([INTERACTIONS.GET_COMMENTS_SUCCEEDED, INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED], (_, ...told) =>
    talk.countLoadedComments(...told),
  ),
  rule([INTERACTIONS.GET_REACTIONS_SUCCEEDED], (_, { payload }) => talk.showLoadedReactions(payload)),
  rule([INTERACTIONS.CREATE_COMMENT_SUCCEEDED, INTERACTIONS.DELETE_COMMENT_SUCCEEDED], (_, ...told) =>
    talk.countWrittenComment(...told),
  ),
  ...talk.reactionRules(apply, PATH.familyPosts),
];
