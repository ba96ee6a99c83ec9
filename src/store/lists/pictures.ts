// Albums and posts keep records of their own, often of the moment when a file joined them. The box may look into the file
// only after that, and until then has no picture of it. Later, somebody may turn or crop it on a computer.
import { changed } from '../reducer';
import type { ChangeRecord } from '../state/content/changes';
import type { FileGroupRecord, FileRecord } from '../state/content/records';

function mapped<T>(items: readonly T[], change: (item: T) => T): readonly T[] {
  const after = items.map(change);
  return after.some((item, index) => item !== items[index]) ? after : items;
}

/**
 * Another for each state of a file's picture. The box may tell of a new size before it has looked into the file, and of the
 * hash not in every list, nor of what was edited on a computer.
 */
export const pictureStateOf = ({ size, image }: Partial<FileRecord>) =>
  [size, image?.orientation ?? 1, image?.width, image?.height].join(' ');

/** What files and groups become with the pictures that they lack or have as they were, and of which the change feed tells. */
export function withNewPictures(news: readonly ChangeRecord[]) {
  const told = new Map<string, FileRecord>();
  for (const { file } of news) if (file?.image) told.set(file.id, file);
  const ofFile = (file: FileRecord): FileRecord => {
    const fresh = told.get(file.id);
    if (!fresh || (file.image && pictureStateOf(file) === pictureStateOf(fresh))) return file;
    const { image, video, size } = fresh;
    return { ...file, image, video, size };
  };
  const ofFiles = (files: readonly FileRecord[]) => mapped(files, ofFile);
  const ofGroup = <Group extends FileGroupRecord>(group: Group): Group => {
    const { files, previewFile } = group;
    const fields: Partial<FileGroupRecord> = {
      files: files && ofFiles(files),
      previewFile: previewFile && ofFile(previewFile),
    };
    return changed(group, fields as Partial<Group>);
  };
  const ofGroups = <Group extends FileGroupRecord>(groups: readonly Group[]) => mapped(groups, ofGroup);
  return { ofFiles, ofGroup, ofGroups };
}
