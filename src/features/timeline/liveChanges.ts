// How the timeline takes in what the box's change feed tells.
import type { MediaCheck } from '@/store/actions/content/changes';
import { getMTGForFile, getValidDate, insertToArray } from '@/store/mediaDates';
import type { ChangeRecord } from '@/store/state/content/changes';
import type { FileRecord } from '@/store/state/content/records';
import type { MediaState, MediaType } from '@/store/state/content/timeline';
import { withNewMonths } from './months';
import { heldFiles, heldIn } from './position';

type Files = readonly FileRecord[];

const idsOf = (files: Files) => new Set(files.map(({ id }) => id));

/** Known photos get their new records where they stand, unless they have another date. */
function taking(state: MediaState, told: Files): Partial<MediaState> {
  if (told.length === 0) return {};
  const held = heldFiles(state);
  const toldIds = idsOf(told);
  const known = new Map(held?.filter(({ id }) => toldIds.has(id)).map((file) => [file.id, file]));

  const records = told.map((file) => {
    const before = known.get(file.id);
    return before ? { ...before, trashed: undefined, ...file } : file;
  });
  const renewed = new Map(records.map((record) => [record.id, record]));
  const arriving = [...renewed.values()].filter((record) => {
    const before = known.get(record.id);
    return !before || getValidDate(before) !== getValidDate(record);
  });

  const files = known.size > 0 ? held?.map((file) => renewed.get(file.id) ?? file) : held;
  // A page may have brought them before the feed does, and the months are not read again with it.
  const months = [...told, ...arriving].flatMap((file) => getMTGForFile(file, state.timeZoneGMT) ?? []);
  const open = { above: state.prevToken !== '', below: state.pageToken !== '' };
  return {
    // A list that is still on its way brings them along.
    [heldIn(state)]: files && arriving.length > 0 ? insertToArray(files, arriving, open) : files,
    MTG: withNewMonths(state, months),
  };
}

export function withUpdatedFiles(state: MediaState, entries: readonly ChangeRecord[]): MediaState {
  const told = entries.flatMap(({ file }) => file ?? []);
  const ids = idsOf(told);
  const shown = idsOf(heldFiles(state)?.filter(({ id }) => ids.has(id)) ?? []);
  if (shown.size === 0) return state;
  const records = told.filter(({ id }) => shown.has(id));
  return { ...state, ...taking(state, records) };
}

/** The filter that shows a record. None does until the box has read the details of the picture. */
function typeOf({ mimeType = '', image, video }: FileRecord): MediaType | undefined {
  if (mimeType.startsWith('image') && image) return 'PHOTOS';
  if (mimeType.startsWith('video') && image && video) return 'VIDEOS';
}

/** Photos and videos that are new or have changed take their places in the list, the months and the cached first pages. */
export function withChangedMedia(state: MediaState, changed: Files, viewer: MediaCheck): MediaState {
  const files = changed.filter(typeOf);
  if (files.length === 0) return state;
  const mine = files.filter(({ creatorEntity }) => creatorEntity?.id === viewer.currentUserID);
  const byCreator = state.selectedCreator === 'me' ? mine : files;
  const shown = byCreator.filter((file) => ['ALL', typeOf(file)].includes(viewer.selectedMediaType));

  const ids = idsOf(files);
  const isBack = (id: string) => ids.has(id);
  const { removedItems } = state;
  const { all, me } = state.mediaCache.ALL ?? {};
  const cached = (page: Files | undefined, entering: Files) => page && insertToArray(page, entering, { below: true });
  return {
    ...state,
    ...taking(state, shown),
    removedItems: removedItems.some(isBack) ? removedItems.filter((id) => !isBack(id)) : removedItems,
    mediaCache: { ...state.mediaCache, ALL: { all: cached(all, files), me: cached(me, mine) } },
  };
}
