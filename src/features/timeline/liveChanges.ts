// How the timeline takes in what the box's change feed tells. After a jump to a month it takes in nothing.
import { FILE_UPDATE_LIMIT } from '@/config/constants';
import type { MediaCheck } from '@/store/actions/content/changes';
import { getMTGForFile, getValidDate, insertToArray } from '@/store/mediaDates';
import type { ChangeRecord } from '@/store/state/content/changes';
import type { FileRecord } from '@/store/state/content/records';
import type { MediaState, MediaTimeGroupRecord, MediaType } from '@/store/state/content/timeline';
import { isAtTop } from './position';

type Files = readonly FileRecord[];

export function withUpdatedFiles(state: MediaState, entries: readonly ChangeRecord[]): MediaState {
  const updated = new Map<string, FileRecord>();
  for (const { fileID, file } of entries) if (fileID && file) updated.set(fileID, file);
  if (!isAtTop(state) || !state.files?.some(({ id }) => updated.has(id))) return state;
  return { ...state, files: state.files.map((file) => updated.get(file.id) ?? file) };
}

/** The filter that shows a record. None does until the box has read the details of the picture. */
function typeOf({ mimeType = '', image, video }: FileRecord): MediaType | undefined {
  if (mimeType.startsWith('image') && image) return 'PHOTOS';
  if (mimeType.startsWith('video') && image && video) return 'VIDEOS';
}

const timeOf = (file: FileRecord) => Date.parse(getValidDate(file) ?? '');

/** What is older than the loaded stretch comes with a later page, unless the stretch is so short that it is all there is. */
function belongsIn(files: Files = [], file: FileRecord) {
  const [time, oldest] = [timeOf(file), files.at(-1)];
  if (Number.isNaN(time)) return false;
  if (!oldest) return time >= 0;
  return !getValidDate(oldest) || time >= timeOf(oldest) || files.length <= FILE_UPDATE_LIMIT;
}

function withMonth(months: readonly MediaTimeGroupRecord[] | undefined, month?: MediaTimeGroupRecord) {
  if (!month || !months?.length || months.some(({ minTime }) => minTime === month.minTime)) return months;
  const next = months.findIndex(({ minTime }) => minTime < month.minTime);
  const at = next < 0 ? months.length : next;
  return [...months.slice(0, at), month, ...months.slice(at)];
}

/** Photos and videos that are new or have changed take their places in the list, the months and the cached first pages. */
export function withChangedMedia(before: MediaState, changed: Files, viewer: MediaCheck): MediaState {
  if (!isAtTop(before)) return before;
  const withFile = (state: MediaState, file: FileRecord): MediaState => {
    const type = typeOf(file);
    if (!type) return state;
    const isBack = state.removedItems.includes(file.id);
    const removedItems = isBack ? state.removedItems.filter((id) => id !== file.id) : state.removedItems;
    if (!belongsIn(before.files, file)) return isBack ? { ...state, removedItems } : state;

    const isMine = file.creatorEntity?.id === viewer.currentUserID;
    const isShown = ['ALL', type].includes(viewer.selectedMediaType) && (isMine || state.selectedCreator !== 'me');
    const { all, me } = state.mediaCache.ALL ?? {};
    return {
      ...state,
      removedItems,
      MTG: withMonth(state.MTG, getMTGForFile(file, state.timeZoneGMT)),
      files: isShown ? insertToArray(state.files, file) : state.files,
      mediaCache: {
        ...state.mediaCache,
        ALL: { all: insertToArray(all, file), me: isMine ? insertToArray(me, file) : me },
      },
    };
  };
  return changed.reduce(withFile, before);
}
