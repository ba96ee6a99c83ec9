import {
  extensionOf,
  type Group,
  type Item,
  isGroup,
  type Picture,
  type Place,
  type Talk,
  typeOf,
} from '../../library/items';
import { type Permission, userEntity } from '../../library/rights';
import { towns } from '../../library/samples/calendar';
import { FRAME_RATE } from '../../library/samples/recordings';
import { type Ask, readList } from './ask';

type Fields = readonly string[] | undefined;

/** The time on a clock; the closing Z names no zone. */
export const timeText = (time: number): string => `${new Date(time).toISOString().slice(0, 19)}Z`;

/** The members of a record that a request asked for, or all of them. */
export const pick = (record: Readonly<Record<string, unknown>>, fields: Fields) =>
  fields ? Object.fromEntries(Object.entries(record).filter(([name]) => fields.includes(name))) : record;

/** A field may be named with the list that it stands in, as in `files.storageType`. */
export const fieldsOf = (ask: Ask): Fields => readList(ask, 'fields')?.map((name) => name.replace(/^files\./, ''));

function imageFacts({ width, height, orientation }: Picture) {
  return { width, height, orientation, previewSourceHeight: orientation > 4 ? width : height };
}

/** A sample photo that knows its town also knows where that lies, and how it was taken. */
function cameraFacts(place: Place | undefined, takenAt: number) {
  const town = towns.find(({ city }) => city === place?.city);
  if (!town) return place;
  const step = Math.floor(takenAt / 1000) % 4;
  const camera = { cameraMake: 'Norrsken', cameraModel: 'N5', aperture: 1.8, focalLength: 4.2 };
  return { ...place, ...town, ...camera, isoSpeed: 50 * 2 ** step, exposureTime: 0.001 * 2 ** step };
}

/** The `image` of a video or a track tells of its still or its cover, and that the box has one. */
function mediaFacts({ body, takenAt, place }: Item) {
  if (!body) return {};
  const { picture, duration, footage, title, cover } = body;
  const date = timeText(takenAt);
  if (!picture)
    return duration
      ? { audio: { duration, title }, image: cover && imageFacts(cover) }
      : { document: { creationDate: date } };
  const image = { date, ...imageFacts(picture) };
  if (!footage || !duration) return { image: { ...image, ...cameraFacts(place, takenAt) } };
  const { hasOptimized: _, ...facts } = footage;
  const rates = { frameRate: FRAME_RATE, bitRate: (body.size * 8) / duration };
  return { image, video: { date, duration, videoCodecLevel: 31, ...rates, ...facts } };
}

export function itemRecord(ask: Ask, item: Item, fields = fieldsOf(ask)) {
  const { tree, rights } = ask.library;
  const { id, name, parentID, takenAt, body, ownerId } = item;
  const top = tree.top(item);
  const sharedWith = rights.on(id).flatMap(({ grantedBy, entity }) => (grantedBy ? entity.type : []));
  const record = {
    id,
    name,
    parentID,
    mimeType: typeOf(item),
    mimeTypes: body?.motion ? [typeOf(item), body.motion.mimeType] : [typeOf(item)],
    extension: body || name.startsWith('.') ? extensionOf(item) : undefined,
    size: body?.size,
    custom: body?.hash,
    childCount: tree.childCount(item),
    cTime: timeText(item.cTime ?? takenAt),
    mTime: timeText(item.mTime ?? takenAt),
    eTag: `${body?.key ?? id}-${takenAt.toString(36)}-${item.version ?? 0}`,
    publiclyShared: sharedWith.includes('cloudShare'),
    privatelyShared: sharedWith.includes('user') || sharedWith.includes('preUser'),
    sharedWithDeviceEntity: sharedWith.includes('device'),
    sharedWithMe: !top.storage && top.ownerId !== ask.caller.id,
    trashed: item.isTrashed ?? false,
    storageType: top.storage ?? 'local',
    storageID: top.storage && top.name,
    description: item.description ?? '',
    tags: [],
    autoTags: body?.tags ?? [],
    creatorEntity: userEntity(ownerId),
    ...mediaFacts(item),
  };
  return pick(record, fields);
}

/** A page of files with its token, which is a field like any other. */
export function filesPage(ask: Ask, items: readonly Item[], tokens: Readonly<Record<string, string>>) {
  const fields = fieldsOf(ask);
  return { files: items.map((item) => itemRecord(ask, item, fields)), ...pick(tokens, fields) };
}

const talkRecord = ({ caller }: Ask, { comments, loves }: Talk) => ({
  commentsCount: comments.length,
  myReactions: loves.has(caller.id) ? ['love'] : [],
  reactions: loves.size ? [{ name: 'love', count: loves.size, entities: [...loves].map(userEntity) }] : [],
});

/** A file as it stands in an album or a post. */
export const groupFileRecord = (ask: Ask, group: Group, file: Item) => ({
  ...itemRecord(ask, file),
  ...pick(talkRecord(ask, group.files.get(file) as Talk), fieldsOf(ask)),
  creatorEntity: userEntity(file.ownerId),
});

export function groupRecord(ask: Ask, group: Group, mostFiles: number) {
  const files = [...group.files.keys()];
  const cover = group.isPost ? undefined : ask.library.tree.find(group.coverId);
  const times = files.map(({ takenAt }) => takenAt).sort((a, b) => a - b);
  const record = {
    id: group.id,
    name: group.name,
    description: group.description ?? '',
    count: files.length,
    cTime: timeText(group.cTime),
    mTime: timeText(group.mTime),
    previewFile: cover && itemRecord(ask, cover),
    ...(group.cloudProvider && {
      cloudProvider: group.cloudProvider,
      cloudFilesystemID: `import-${group.cloudProvider}`,
    }),
    ...(files.length > 0 && {
      minTime: timeText(times[0] as number),
      maxTime: timeText(times.at(-1) as number),
    }),
    ...talkRecord(ask, group),
  };
  return {
    ...pick(record, fieldsOf(ask)),
    post: group.isPost,
    creatorEntity: userEntity(group.ownerId),
    files: mostFiles > 0 ? files.slice(0, mostFiles).map((file) => groupFileRecord(ask, group, file)) : undefined,
  };
}

/** Searches name the file `fileId`, the change feed `fileID`; both get both. */
export const permissionRecord = ({ id, on, entity, value, grantedBy }: Permission, target: Item | Group) => ({
  id,
  ...(isGroup(target) ? { fileGroupID: on } : { fileID: on, fileId: on }),
  entity,
  value,
  creatorEntity: grantedBy && userEntity(grantedBy),
});
