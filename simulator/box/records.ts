import { type Folder, type Item, isPhoto, type Photo } from '../library/items';

/** The time on a clock; the closing Z names no zone. */
export const timeText = (time: number): string => `${new Date(time).toISOString().slice(0, 19)}Z`;

/** The members of a record that a request asked for, or all of them. */
export const pick = (record: Readonly<Record<string, unknown>>, fields: readonly string[] | undefined) =>
  fields ? Object.fromEntries(Object.entries(record).filter(([name]) => fields.includes(name))) : record;

const common = ({ id, name, parentID }: Item) => ({
  id,
  name,
  parentID,
  publiclyShared: false,
  privatelyShared: false,
  sharedWithMe: false,
  trashed: false,
  storageType: 'local',
  description: '',
  tags: [],
  autoTags: [],
});

function photoRecord(photo: Photo) {
  const { takenAt, picture, place, addedBy } = photo;
  const { width, height, orientation } = picture;
  const date = timeText(takenAt);
  return {
    ...common(photo),
    mimeType: picture.mimeType,
    mimeTypes: [picture.mimeType],
    extension: picture.extension,
    size: picture.size,
    cTime: date,
    mTime: date,
    eTag: `${picture.key}-${takenAt.toString(36)}`,
    image: { date, width, height, orientation, previewSourceHeight: orientation > 4 ? width : height, ...place },
    creatorEntity: { id: addedBy, type: 'user' },
  };
}

function folderRecord(folder: Folder) {
  const changed = timeText(folder.changedAt);
  return {
    ...common(folder),
    mimeType: 'application/x.hv.dir',
    cTime: changed,
    mTime: changed,
    eTag: `${folder.id}-${folder.changedAt}`,
  };
}

/** An item as the app receives it. */
export const itemRecord = (item: Item, fields?: readonly string[]) =>
  pick(isPhoto(item) ? photoRecord(item) : folderRecord(item), fields);
