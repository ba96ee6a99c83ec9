// The events of comments, likes and descriptions. Reports depend on every spelling and way of counting here.

import { select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, INTERACTIONS_SOURCE as SOURCE } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { yesOrNo } from '@/store/analytics/kinds';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { getFileSliderTargetScene, getIsPipEnabled, getShareTabAlbumItems } from '@/store/selectors';
import type { ItemRecord, PostRecord } from '@/store/state/content/records';
import { getMediaType } from '../state';

type Scene = string | null | undefined;

/** An item, with the marks that screens add to it. */
type Item = Partial<ItemRecord> &
  Pick<PostRecord, 'estMinTime' | 'estMaxTime'> & {
    readonly source?: Scene;
    readonly pathForSliderItem?: Scene;
    readonly fromNotification?: boolean;
    readonly cTimeComment?: string;
  };

/** The payload of the action that led to the request. */
export interface Told {
  readonly itemInfo?: Item;
  readonly info?: Item;
  readonly file?: Item;
  readonly fileGroup?: Item;
  readonly source?: Scene;
  readonly path?: string;
}

export type Sender = (action: { readonly payload: Told }) => Generator;

type Files = readonly { readonly mimeType?: string }[];
type Values = Readonly<Record<string, string | number | undefined>>;

interface Context extends Told {
  readonly sharedItems: Files;
  readonly viewerOrigin: Scene;
}

const SOURCES: Readonly<Record<string, string>> = {
  fileExplorer: SOURCE.FILES,
  activity: SOURCE.FAB,
  albumPage: SOURCE.ALBUMS,
  sharedAlbumPage: SOURCE.SHARED,
  mediaView: SOURCE.PHOTOS,
};

export const getElementSourceString = (scene?: Scene) => SOURCES[scene ?? ''] ?? '';

const likesOf = ({ reactions }: Item) => reactions?.[0]?.count ?? 0;
const commentsOf = ({ commentsCount }: Item) => commentsCount ?? 0;
const filesAt = (scene: Scene, item: Item, { sharedItems }: Context) =>
  scene === sceneKeys.sharedAlbumPage ? sharedItems : (item.files ?? []);

function kindsOf(files: Files, both: string, isOf: (mimeType: string, kind: string) => boolean) {
  const [photos, videos] = ['image', 'video'].map((kind) => files.some(({ mimeType = '' }) => isOf(mimeType, kind)));
  return { photos: yesOrNo(photos), videos: yesOrNo(videos), [both]: yesOrNo(photos && videos) };
}

/** Of an album on another box, the estimated times are not told. */
const groupComment = (item: Item, numberOfComments: number, source: string, sharedItems?: Files): Values => {
  const files = sharedItems ?? item.files ?? [];
  return {
    ...kindsOf(files, 'photosAndVideos', (mimeType, kind) => mimeType.includes(kind)),
    source,
    numberOfFiles: item.count || files.length,
    numberOfComments,
    numberOfLikes: likesOf(item),
    creationTime: item.cTime,
    oldestFile: item.maxTime ?? (sharedItems ? '' : item.estMaxTime),
    newestFile: item.minTime ?? (sharedItems ? '' : item.estMinTime),
  };
};

const groupFacts = (item: Item, files: Files, source: string): Values => ({
  ...kindsOf(files, 'Photos & Videos', (mimeType, kind) => mimeType.startsWith(`${kind}/`)),
  source,
  'Newest file': item.minTime ?? item.estMinTime,
  'Oldest file': item.maxTime ?? item.estMaxTime,
  'Number of comments': commentsOf(item),
  'Number of files': files.length,
  'Number of likes': likesOf(item),
});

const group: typeof groupFacts = (item, ...rest) => ({ ...groupFacts(item, ...rest), 'Created time': item.cTime });

function groupLike(item: Item, context: Context) {
  const scene = context.path || item.source;
  return group(item, filesAt(scene, item, context), getElementSourceString(scene));
}

const videoFacts = ({ video, extension }: Item): Values => ({
  'Audio codec': video?.audioCodec,
  'Video codec': video?.videoCodec,
  'Duration of Video': video?.duration ?? 0,
  'Video container': extension,
});

const photoFacts = ({ image, extension }: Item): Values => ({
  'Created Date': image?.date,
  'Photo Extension': extension,
});

const fileFacts = (item: Item, comments: number, source: string): Values => ({
  source,
  notification: yesOrNo(item.fromNotification),
  'Number of comments': comments,
  'Number of likes': likesOf(item),
  'Uploaded date': item.cTime,
});

const kindByData = ({ video }: Item) => (video ? 'video' : 'image');
const kindByType = ({ mimeType }: Item) => (mimeType?.includes('video') ? 'video' : getMediaType(mimeType));

function fileComment(item: Item, kind: string | undefined, comments: number, source: string): Values {
  if (!kind) return {};
  const own = kind === 'video' ? videoFacts(item) : { ...photoFacts(item), 'Photo Format': item.mimeType };
  return { ...own, ...fileFacts(item, comments, source) };
}

const fileInBrief = (item: Item, comments: number, source: string): Values => ({
  ...(item.video
    ? { 'Video container': item.extension }
    : { 'Created date': item.image?.date, 'Photo Format': item.mimeType }),
  ...fileFacts(item, comments, source),
});

const fileDescription = (item: Item, source: string): Values => ({
  ...(item.video ? videoFacts(item) : { ...photoFacts(item), 'Photo Mimetype': item.mimeType }),
  cTime: item.cTime,
  source,
});

function deletedComment(item: Item, context: Context): Values {
  const source = getElementSourceString(item.source === sceneKeys.fileSlider ? item.pathForSliderItem : item.source);
  const left = Math.max(0, commentsOf(item) - 1);
  const facts =
    item.video || item.image
      ? fileInBrief(item, left, source)
      : { ...groupFacts(item, filesAt(item.source, item, context), source), 'FileGroupID Created time': item.cTime };
  return { ...facts, 'Number of comments': left, 'Comment added': item.cTimeComment };
}

const sender = (event: string | ((item: Item) => string), valuesOf: (item: Item, context: Context) => Values): Sender =>
  function* ({ payload }) {
    const item = payload.itemInfo ?? payload.info ?? payload.file ?? payload.fileGroup;
    if (!item || !(yield* select(getIsPipEnabled))) return;
    const sharedItems = (yield* select(getShareTabAlbumItems)) ?? [];
    const values = valuesOf(item, { ...payload, sharedItems, viewerOrigin: yield* select(getFileSliderTargetScene) });
    const texts = Object.entries(values).map(([name, value]) => [name, String(value ?? '')]);
    yield* localyticsTagEvent(typeof event === 'string' ? event : event(item), Object.fromEntries(texts));
  };

const descriptionEvent = ({ video }: Item) =>
  video ? EVENT.notification_description_added_video : EVENT.notification_description_added_photo;

export const sendCommentAddedLocalitycs = sender(EVENT.notification_comment_added, (item, { source }) =>
  groupComment(item, commentsOf(item) + 1, getElementSourceString(source)),
);
export const sendSharedCommentAddedLocalitycs = sender(EVENT.notification_comment_added, (item, { sharedItems }) =>
  groupComment(item, commentsOf(item), SOURCE.SHARED, sharedItems),
);
export const sendEditFileGroupCommentLocalitycs = sender(EVENT.notification_comment_edited, (item, { source }) =>
  groupComment(item, commentsOf(item) || 1, getElementSourceString(source)),
);
export const sendEditSharedAlbumCommentLocalitycs = sender(EVENT.notification_comment_edited, (item, { sharedItems }) =>
  groupComment(item, commentsOf(item) || 1, SOURCE.SHARED, sharedItems),
);
export const sendFileSetCommentLocalitycs = sender(EVENT.notification_comment_added_on_item, (item, told) =>
  fileComment(item, kindByType(item), commentsOf(item) + 1, getElementSourceString(told.viewerOrigin || told.source)),
);
export const sendSharedFileSetCommentLocalitycs = sender(EVENT.notification_comment_added_on_item, (item) =>
  fileComment(item, kindByData(item), commentsOf(item) + 1, SOURCE.SHARED),
);
export const sendEditFileCommentLocalitycs = sender(EVENT.notification_comment_edited_on_item, (item, told) =>
  fileComment(item, kindByData(item), commentsOf(item), getElementSourceString(told.viewerOrigin)),
);
export const sendEditSharedFileCommentLocalitycs = sender(EVENT.notification_comment_edited_on_item, (item) =>
  fileComment(item, kindByType(item), commentsOf(item) || 1, SOURCE.SHARED),
);
export const sendDeleteCommentLocalitycs = sender(EVENT.notification_comment_deleted, deletedComment);
export const sendCreateFileGroupReactionLocalitycs = sender(EVENT.notification_like_added, (item, context) => ({
  ...groupLike(item, context),
  'Number of likes': likesOf(item) || 1,
}));
export const sendDeleteFileGroupReactionLocalitycs = sender(EVENT.notification_like_removed, groupLike);
export const sendCreateFileReactionLocalitycs = sender(EVENT.notification_like_added_item, (item, { path }) =>
  fileInBrief(item, commentsOf(item), getElementSourceString(path || item.source)),
);
export const sendFileDescriptionLocalitycs = sender(descriptionEvent, (item, { source }) =>
  fileDescription(item, getElementSourceString(source)),
);
export const sendSharedFileDescriptionLocalitycs = sender(descriptionEvent, (item) =>
  fileDescription(item, SOURCE.SHARED),
);
export const sendFileGroupDescriptionLocalitycs = sender(EVENT.notification_description_added, (item, { source }) =>
  group(item, item.files ?? [], source ?? ''),
);
export const sendSharedFileGroupDescriptionLocalitycs = sender(EVENT.notification_description_added, (item, told) =>
  group(item, told.sharedItems, SOURCE.SHARED),
);
