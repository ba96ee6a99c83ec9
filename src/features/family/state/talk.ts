// What people say of a post, or of one of its files.
import { PATH } from '@/config/constants';
import * as talk from '@/features/interactions/talk';
import { changeFile, changePost, type FeedState } from './feed';

const apply: talk.Apply<FeedState> = (state, { groupId, fileId }, change) =>
  fileId
    ? changeFile(state, groupId, fileId, change)
    : changePost(state, groupId, (post) => ({ ...post, ...change(post) }));

/** A file is described in the viewer, so it is one of the post that is open there. */
const applyToOpen: talk.Apply<FeedState> = (state, { groupId, fileId }, change) =>
  apply(state, { groupId: fileId ? state.selectedPost : groupId, fileId }, change);

export const talkRules = [...talk.descriptionRules(applyToOpen), ...talk.conversationRules(apply, PATH.familyPosts)];
