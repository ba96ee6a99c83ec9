// What the information page says of an item.
import { createSelector } from 'reselect';
import { IS_PVO } from '@/config/flags';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import { getBoxNameOf } from '@/net/itemBox';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UserRecord } from '@/store/state/app/users';
import type { GeoLocationRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';

const joined = (...parts: unknown[]) => parts.filter(Boolean).join(' ');

/** Nothing for an item that somebody else shares. */
export const getOwnFile = (state: RootState) => select.getFiles(state).get(select.getShowFileInfoId(state));

export const getShownFile = (state: RootState): Partial<FileRecord> =>
  getOwnFile(state) ?? select.getSWMFileInfo(state);

/** The box of the item. One that the person does not use has no name here, and its items are found in the share tab. */
const getTopName = (state: RootState) => getBoxNameOf(state, getShownFile(state)) || t('shared-with-me');

/** The path of the item, from the name of the box down, without the folder that is named after the person's id. */
export const getFileInfoFolderName = createSelector(
  [getTopName, select.getFileAncestors, select.getFileSystems, getShownFile, select.getUserId],
  (top, ancestors, fileSystems, { id, name }, userId) => {
    const shown = (folder: string) => (IS_PVO && fileSystems?.find((share) => share.id === folder)?.name) || folder;
    const folders = (ancestors ?? []).flatMap((folder) => (folder.name ? shown(folder.name) : [])).reverse();
    const path = [top, ...folders].join('/');
    return id && name ? `${path}/${name}`.replace(`${userId}/`, '') : path;
  },
);

type Person = Partial<UserRecord> & { readonly isPreUser?: boolean };

export const getPeopleWithAccess = createSelector(
  [select.getShowFileInfoPWA, select.getPWAList, select.getPWAItem, select.getShowFileInfoId],
  (own, loadedLast, item, fileId) => {
    // The second list is that of whichever item was asked about last.
    const people: readonly Person[] = own.length > 0 || item.id !== fileId ? own : loadedLast;
    return people.filter(({ isPreUser, user_id }) => user_id && !isPreUser);
  },
);

export function getExposureTime(seconds?: number) {
  if (!seconds || seconds < 0) return undefined;
  return seconds < 1 ? `1/${Math.round(1 / seconds)}` : `${Math.round(seconds)}`;
}

/** The lines of the camera section. It has none for a file without picture data. */
export function getFileCameraInfo({ image, video }: Partial<FileRecord> = {}): string[] {
  if (!image) return [];
  if (video) {
    const { videoCodec, audioCodec, bitRate, frameRate, duration } = video;
    const numbers = localNumber(joined(bitRate, frameRate, duration));
    return [joined(t('file-info.camera-info.properties'), videoCodec, audioCodec, numbers)];
  }
  const { cameraMake, cameraModel, aperture, exposureTime, focalLength, isoSpeed } = image;
  const settings = joined(
    aperture && `ƒ/${localNumber(aperture)}`,
    getExposureTime(exposureTime),
    focalLength && `${localNumber(Number(focalLength).toFixed(2))}${t('file-info.camera-info.unit-millimeters')}`,
    isoSpeed && `${t('file-info.camera-info.iso-speed')}${isoSpeed}`,
  );
  return [joined(cameraMake, cameraModel), settings].filter(Boolean);
}

/** A street needs its city, and all of it a country. */
export function addressOf({ revLookup, ...place }: Partial<GeoLocationRecord>) {
  const part = (name: 'city' | 'state' | 'country') => revLookup?.[name] || place[name];
  if (!part('country')) return '';
  const lines = [part('city') && joined(revLookup?.street, part('city')), joined(part('state'), part('country'))];
  return lines.filter(Boolean).join('\n');
}
