import { POSTS_LIMIT } from '@/config/constants';
import { ROUTER } from '@/navigation/router/actions';
import type { RequestMeta } from '@/store/actions/app/requests';
import { withNewPictures } from '@/store/lists/pictures';
import { carrying, when } from '@/store/match';
import { changed, on, type Rule, reducer } from '@/store/reducer';
import { errored, failed, LINK_PATHS, succeeded } from '@/store/requests/outcomes';
import { familyTab } from '@/store/state/content/family';
import type { PostRecord } from '@/store/state/content/records';
import { REHYDRATE } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { CHANGES } from '@/store/types/content/changes';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { IMPORT } from '@/store/types/content/uploads';
import {
  asLastKnown,
  changeFile,
  changePost,
  type FeedState,
  type Fetched,
  mergePage,
  type Page,
  withDeletedFiles,
  withoutRemoved,
  withRefetched,
  withRemoval,
} from './feed';
import { peopleRules } from './people';
import { talkRules } from './talk';

const refreshed = carrying<unknown>(
  [FAMILY_TAB.REFRESH, FAMILY_TAB.INITIALIZE_DETAILS],
  ({ type, payload }) => type === FAMILY_TAB.REFRESH || payload === true,
);

const withLink =
  (publiclyShared: boolean) =>
  (state: FeedState, { meta }: { readonly meta: RequestMeta }) =>
    changeFile(state, meta.fileGroupId, Array.isArray(meta.ids) && meta.ids[0], () => ({ publiclyShared }));

const rules: readonly Rule<FeedState>[] = [
  on(REHYDRATE.DONE, (state, { payload }) => {
    const stored = payload?.familyTab?.posts;
    if (!stored?.posts) return state;
    const newest = stored.posts.slice(0, POSTS_LIMIT).map(asLastKnown);
    return { ...stored, posts: newest.length > 0 ? newest : null, pageToken: null, errored: false, removals: {} };
  }),
  on(
    succeeded<Page | undefined>({ activity: [FAMILY_TAB.GET_POSTS, FAMILY_TAB.GET_POST_DATA] }),
    (state, { payload, meta }) => mergePage(state, payload ?? {}, meta),
  ),
  on(errored({ activity: FAMILY_TAB.GET_POSTS }), (state) => ({ ...state, errored: true })),
  on(errored({ activity: FAMILY_TAB.GET_DEVICE_USERS }), (state, { meta }) =>
    meta.isUsersCounter && !state.deviceUsersCount ? { ...state, deviceUsersCount: null } : state,
  ),
  on(refreshed, (state) => ({
    ...state,
    isRefreshingDeviceUserData: true,
    deviceUsersCount: state.deviceUsersCount ?? 0,
  })),
  on(IMPORT.POST_OPTIMISTIC_CREATE, (state, { payload }) => ({
    ...state,
    uploadingPosts: [payload, ...(state.uploadingPosts ?? [])],
  })),

  on(FAMILY_TAB.REMOVE_MEMORY, (state, { payload }) => ({
    ...withRemoval(state, payload, undefined, false),
    deletingPost: payload,
  })),
  on(failed({ activity: FAMILY_TAB.REMOVE_MEMORY }), (state, { meta: { postId = state.deletingPost } }) =>
    withRemoval(state, postId, undefined),
  ),
  on(succeeded({ activity: FAMILY_TAB.REMOVE_MEMORY }), (state, { meta: { postId = state.deletingPost } }) => ({
    ...withRemoval(state, postId, undefined, true),
    deletingPost: state.deletingPost === postId ? '' : state.deletingPost,
  })),
  on(FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, (state, { payload }) =>
    withRemoval(state, payload?.postId, payload?.itemId, false),
  ),
  on(failed({ activity: FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST }), (state, { meta }) =>
    changeFile(withRemoval(state, meta.postId, meta.itemId), meta.postId, meta.itemId, () => ({
      isBeingDeleted: false,
    })),
  ),
  on(succeeded({ activity: FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST }), (state, { meta }) =>
    withRemoval(state, meta.postId, meta.itemId, true),
  ),
  on(CHANGES.FILES_UPDATED, (state, { payload }) =>
    changed(state, { posts: state.posts && withNewPictures(payload).ofGroups(state.posts) }),
  ),
  on(FILES.DELETE_SUCCEEDED, (state, { meta }) => withDeletedFiles(state, meta.ids)),
  on(succeeded<Fetched>({ activity: FAMILY_TAB.POSTS_DATA_REFETCH }), (state, { payload }) =>
    withRefetched(state, payload),
  ),
  on(succeeded<PostRecord>({ activity: FAMILY_TAB.GET_FAMILY_POST_FILES }), (state, { payload, meta }) =>
    changePost(state, meta.postId, (post) => {
      const { files } = payload;
      if (!files?.length) return undefined;
      // As many as were asked for may not be all.
      return { ...post, files, count: files.length < Number(meta.limit) ? files.length : post.count };
    }),
  ),
  on(succeeded({ activity: UI.GET_LINK_PRESSED, path: LINK_PATHS.made }), withLink(true)),
  on(succeeded({ activity: UI.DELETE_SHARE_LINK, path: LINK_PATHS.deleted }), withLink(false)),

  on(FAMILY_TAB.OPEN_FAMILY_POST, (state, { payload }) => ({ ...state, selectedPost: payload.postId })),
  on(
    when(ROUTER.BACK, ({ payload }) => payload === 'close-file-slider'),
    (state) => (state.selectedPost ? { ...state, selectedPost: '' } : state),
  ),
  on(FAMILY_TAB.ADD_MEMORY_OPENED, (state, { payload }) => ({ ...state, addPostViewOpened: payload })),
  on(FAMILY_TAB.GET_FTF_PASSED, (state, { payload }) =>
    typeof payload === 'boolean' ? { ...state, isFTFPassed: payload } : state,
  ),
  ...talkRules,
  ...peopleRules,
];

/** The loaded feed, and what its page knows of the family. */
export const posts = reducer<FeedState>(
  familyTab.posts,
  ...rules.map(
    (rule) => ({ ...rule, handle: (...told) => withoutRemoved(rule.handle(...told)) }) satisfies Rule<FeedState>,
  ),
);
