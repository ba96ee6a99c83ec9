// Making a post of files that lie on the box, opening it, and removing it or one of its files.

import { delay, fork, put, select } from 'typed-redux-saga';
import { APPTENTIVE_EVENTS, LOCALYTICS_EVENT_TYPE as EVENT, POST_FILE_LIMIT } from '@/config/constants';
import { readWithOwn, withOwnInBatch, withOwnInFiles, withOwnInGroup } from '@/features/interactions/workflows/own';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { fillGroup, forgetFilling } from '@/features/uploads/imports/filling';
import { granting, type Wish } from '@/features/uploads/imports/wishes';
import { obtainPost, removePost } from '@/features/uploads/imports/workflows';
import * as bound from '@/net/bound';
import { addFilesToFamilyPost } from '@/net/endpoints/content/albums';
import type { ActionOf } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { familyTab } from '@/store/actions/content/family';
import { detailView } from '@/store/actions/content/viewer';
import { summarizeKinds } from '@/store/analytics/kinds';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getFamilyPostsSelector,
  getFiles,
  getIsOnline,
  getPostUploadsCount,
  getUploadingPostIds,
} from '@/store/selectors';
import type { FileRecord, PostRecord } from '@/store/state/content/records';
import { FAMILY_TAB } from '@/store/types/content/family';
import { postings } from './paging';

const OPEN_POST_FILE_LIMIT = 1000;
const REFETCH_PAUSE = 1500;

/**
 * The activity doubles as the path unless `more` brings one, since `more` is spread last.
 */
const metaOf = (activity: string, more?: object) => ({ activity, path: activity, ...more });

/** Whether there are photos, videos and both, as analytics want it. */
function kindsOf(files: readonly (FileRecord | undefined)[]) {
  // A file that is not loaded counts with an undefined type instead of making this throw.
  const { photos, videos, photosAndVideos } = summarizeKinds(files.map((file) => file?.mimeType));
  return { photos, videos, photosAndVideos };
}

export type Posted = ActionRecord<
  string,
  { readonly postId?: string } | undefined,
  { readonly localyticsInfo: Readonly<Record<string, string>> } | undefined
>;

type Posting = ActionOf<typeof FAMILY_TAB.POST_TO_FAMILY>;

/**
 * Accepts one id, a list or nothing. The result is a new array each time, so a caller may sort it
 * without touching the action's payload.
 */
const idsIn = ({ payload }: Posting) => (typeof payload === 'string' ? [payload] : [...(payload ?? [])]);

/**
 * Obtains the post first, fills it with the files, and only then reports. The report is a failure
 * when nothing was added, a success when everything was, and a success followed by an error when
 * only some files were.
 */
function* postToFamily(wish: Wish<Posting>) {
  const { action: asked, box } = wish;
  const ids = idsIn(asked);
  // Without ids no post is asked for, and the wish ends with neither a success nor a failure.
  const postId = ids.length > 0 && (yield* obtainPost(wish));
  if (!postId) return;

  const activity = FAMILY_TAB.ADD_FILES_TO_FAMILY_POST;
  // Adds some of the files through the box that the wish belongs to, which supplies the address
  // and the token. `fillGroup` gets this as a callback, so it must work for whatever part of the
  // ids it is handed.
  const add = (fileIds: readonly string[]) =>
    box.ask(
      (base, token) => addFilesToFamilyPost(base, token, postId, fileIds, activity),
      (send) => requestSequence([send], metaOf(activity, { postId, ids: fileIds })),
    );
  // An empty list and undefined mean different things here. The empty list has the post removed
  // again, while undefined leaves it on the box. Both end in the failure below.
  const added = yield* fillGroup({ box, groupId: postId, add }, ids);
  // What the box has never told may have arrived.
  if (added?.length === 0) yield* removePost(box, postId);
  // Stands after the removal, so an empty post is taken away even if nothing is to be reported any
  // more. From here on the store is told, which is pointless once the box is not here.
  if (!box.isHere()) return;
  if (!added?.length) {
    // The person is asked to try again, and would have the post twice.
    forgetFilling(box, postId);
    return void (yield* put(familyTab.onPostToFamilyFailed()));
  }

  // The feed is read within `readSettled` of the same `postings`, so this has to come once the
  // post has its files, and before the success is told.
  postings.end();
  const files = yield* select(getFiles);
  // Kinds and the number of files describe what was asked for, not what was added.
  const kinds = kindsOf(ids.map((id) => files.get(id)));
  const localyticsInfo = {
    'Number of folders': '0',
    'Number of files': String(ids.length),
    Photos: kinds.photos,
    Videos: kinds.videos,
    'Photos & Videos': kinds.photosAndVideos,
    Source: asked.meta.source,
  };
  // Forked, so the success below does not wait for it. The fork stays attached to this saga, which
  // therefore ends only after it and fails if it throws.
  yield* fork(onApptentiveEngageEvent, APPTENTIVE_EVENTS.post_kinfold);
  yield* put(action(FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED, { postId }, { localyticsInfo }));
  // With 3 files asked for and 2 added, the success has been told already and this error follows
  // it, marked as partly posted. With 3 of 3 nothing follows.
  if (added.length < ids.length)
    yield* put(request.onError(undefined, metaOf(activity, { postId, isPartlyPosted: true })));
}

export const watchPostToFamily = granting(FAMILY_TAB.POST_TO_FAMILY, {
  // Sorting gives the same files the same name in whatever order they were picked: ['b', 'a'] and
  // ['a', 'b'] both become ["a","b"], and so does a repeated press.
  nameOf: (asked) => JSON.stringify(idsIn(asked).sort()),
  isUnseen: true,
  isOfPhone: () => false,
  grant: postToFamily,
});

/**
 * Shared by the reading of a new post and the filling up of short ones. The activity in `meta`
 * tells the two apart and is also handed to the call itself.
 */
function* fetchPosts(ids: readonly string[], meta: RequestMeta & { readonly activity: string }) {
  const getFamilyPostsByIds = yield* select(bound.getGetFamilyPostsByIds);
  const read = () =>
    readWithOwn(() => getFamilyPostsByIds(ids, POST_FILE_LIMIT, meta.activity), withOwnInBatch(withOwnInGroup));
  return yield* requestSequence([read], meta);
}

/**
 * Reads the post that was just made, then reports it to analytics with the attributes that
 * `postToFamily` put into the action's meta. The two times can only be added here, as they come
 * with the box's answer.
 */
export function* getNewFamilyPost({ payload, meta }: Posted) {
  const outcome = yield* fetchPosts([payload?.postId ?? ''], {
    activity: FAMILY_TAB.GET_POST_DATA,
    uploadsCount: yield* select(getPostUploadsCount),
    cards: yield* select(getUploadingPostIds),
  });
  // One id was asked for, so the first result is the one. A failed request or a result without
  // content ends this without a report.
  const post = hasSucceeded(outcome) && outcome.payload.results[0]?.content;
  if (!post) return;
  const times = { 'Oldest file': post.minTime ?? '', 'Newest file': post.maxTime ?? '' };
  yield* localyticsTagEvent(EVENT.notification_family_sharing, { ...meta?.localyticsInfo, ...times });
}

/** Of a post with more files than are loaded, their kinds are not known. Reports count on the two times being swapped. */
const removalAttributes = ({ count = 0, files = [], ...post }: PostRecord) => ({
  count: String(count),
  ...(count <= POST_FILE_LIMIT && kindsOf(files)),
  numberOfComments: String(post.commentsCount ?? 0),
  numberOfLikes: String(post.reactions?.[0]?.count ?? 0),
  creationTime: post.cTime ?? '',
  oldestFile: post.maxTime ?? post.estMaxTime ?? '',
  newestFile: post.minTime ?? post.estMinTime ?? '',
});

export function* onDeleteFamilyPost({ type, payload: postId }: ActionOf<typeof FAMILY_TAB.REMOVE_MEMORY>) {
  // Looked up before the request, because a successful removal may take the post out of the state
  // and the report needs its details. A post that is not loaded is still deleted, only without a
  // report.
  const post = (yield* select(getFamilyPostsSelector))?.find(({ id }) => id === postId);
  const deleteFamilyPost = yield* select(bound.getDeleteFamilyPost);
  const outcome = yield* requestSequence([deleteFamilyPost, postId, type], metaOf(type, { postId }));
  if (post && hasSucceeded(outcome)) {
    yield* localyticsTagEvent(EVENT.notification_post_removed, removalAttributes(post));
  }
}

export function* onRemoveFileFromFamilyPost({
  type,
  payload,
}: ActionOf<typeof FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST>) {
  const removeFile = yield* select(bound.getRemoveFileFromMemory);
  yield* requestSequence([removeFile, payload.postId, payload.itemId, type], metaOf(type, payload));
}

/** Fills up the posts that now show fewer files than they hold. */
export function* onFileDeleteAffectsFamilyPosts() {
  const posts = (yield* select(getFamilyPostsSelector)) ?? [];
  // The limit caps what a post is expected to show. If it were 5, a post of 50 with 5 files loaded
  // would be full, one of 50 with 4 would be short, and one of 2 with both would be full.
  const short = posts.filter(({ files = [], count = 0 }) => files.length < Math.min(POST_FILE_LIMIT, count));
  if (short.length === 0) return;
  yield* delay(REFETCH_PAUSE);
  // A sign-out or a switch to another box in the meantime has taken the posts away.
  const shown = new Set((yield* select(getFamilyPostsSelector))?.map(({ id }) => id));
  // Keeps the ids found before the pause that are still loaded after it, and asks for them in a
  // single request.
  const ids = short.map(({ id }) => id).filter((id) => shown.has(id));
  if (ids.length > 0) yield* fetchPosts(ids, metaOf(FAMILY_TAB.POSTS_DATA_REFETCH));
}

/**
 * Selects the file at once, so the view does not wait for the network and also opens offline. The
 * post's files, up to 1000 rather than the feed's limit, are read afterwards.
 */
export function* openPostDetailedView({ payload: { postId, itemId } }: ActionOf<typeof FAMILY_TAB.OPEN_FAMILY_POST>) {
  yield* put(detailView.onItemSelectedById(itemId));
  if (!(yield* select(getIsOnline))) return;
  const [activity, limit] = [FAMILY_TAB.GET_FAMILY_POST_FILES, OPEN_POST_FILE_LIMIT];
  const getFamilyPostFiles = yield* select(bound.getGetFamilyPostFiles);
  const read = () => readWithOwn(() => getFamilyPostFiles(postId, limit, activity), withOwnInFiles(postId));
  yield* requestSequence([read], {
    activity,
    path: 'familyPostFiles',
    postId,
    limit,
  });
}
