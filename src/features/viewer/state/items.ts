// What a page of the viewer needs of its file: the addresses to load and the sizes to draw.
import { createSelector } from 'reselect';
import { wholeSource } from '@/components/pictures/thumbnailSource';
import { isIOS } from '@/config/checks';
import { SIZE_720_H, SIZE_1080_H } from '@/config/constants';
import { isImage } from '@/features/files/selectors';
import { getBoxOf, getContentOf } from '@/net/itemBox';
import { device } from '@/platform/device';
import { pictureStateOf } from '@/store/lists/pictures';
import { getDeviceDimensions } from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { FileRecord } from '@/store/state/content/records';

interface Size {
  readonly width: number;
  readonly height: number;
}

/** The largest size of the same shape that fits, but never more than the size itself. */
export function fitToScreen({ width = Number.NaN, height = Number.NaN }: Partial<Size>, screen: Size): Size {
  if (![width, height, screen.width, screen.height].every((side) => side > 0)) return { width: 0, height: 0 };
  if (width / height > screen.width / screen.height) {
    const fitted = Math.round(Math.min(width, screen.width));
    return { width: fitted, height: Math.round((fitted * height) / width) };
  }
  const fitted = Math.round(Math.min(height, screen.height));
  return { width: Math.round((fitted * width) / height), height: fitted };
}

const getMeans = structured({ screen: getDeviceDimensions, boxOf: getBoxOf, contentOf: getContentOf });

type Means = ReturnType<typeof getMeans>;

function previewOf(file: FileRecord, means: Means, size: typeof SIZE_720_H | typeof SIZE_1080_H, frame?: Size) {
  const content = means.contentOf(file);
  // A box that has not looked into a photo yet has no other picture of it.
  if (!file.image && !file.video) return { uri: content.original().baseImageUri };
  return wholeSource(file, {
    size,
    getThumbnailSource: (_, { size: fitting, previewHeight }) => content.thumbnail(fitting, { frame, previewHeight }),
    getThumbnailOriginalSource: () => content.original(),
  });
}

const mediaProperties = (file: FileRecord, means: Means) => ({
  id: file.id,
  fileName: file.name,
  hash: file.custom ?? '',
  version: pictureStateOf(file),
  previewSourceHeight: file.image?.previewSourceHeight || undefined,
  previewSource: previewOf(file, means, SIZE_720_H),
  box: means.boxOf(file),
});

function imageItem(file: FileRecord, means: Means) {
  const { image: { width = Number.NaN, height = Number.NaN, orientation = 1, cameraModel } = {} } = file;
  const { screen } = means;
  const frame = orientation > 4 ? { width: screen.height, height: screen.width } : screen;
  const ratio = width / height;
  const asked = isIOS && ratio ? { width, height } : frame;
  const source1080H = previewOf(file, means, SIZE_1080_H, frame);
  return {
    ...mediaProperties(file, means),
    type: 'image' as const,
    source1080H,
    imageProperties: {
      source: device.isTablet ? source1080H : previewOf(file, means, SIZE_720_H, frame),
      original: {
        width: Math.round(frame.width),
        height: Math.round(Number.isFinite(ratio) ? frame.width * ratio : frame.height),
      },
    },
    originalSource: means.contentOf(file).original(Math.round(asked.height)),
    mimeType: file.mimeType,
    mimeTypes: file.mimeTypes,
    isFromCamera: !!cameraModel,
    size: means.boxOf(file).isSelected ? file.size : undefined,
  };
}

const videoItem = (file: FileRecord, means: Means) => ({
  ...mediaProperties(file, means),
  ...fitToScreen(file.video ?? {}, means.screen),
  type: 'video' as const,
  source1080H: previewOf(file, means, SIZE_1080_H),
  source: means.contentOf(file).video(),
  video: file,
});

function fileItem(file: FileRecord, means: Means) {
  const { id, name, mimeType, extension } = file;
  return { type: 'file' as const, id, fileName: name, mimeType, extension, path: means.contentOf(file).whole() };
}

export type ImageItem = ReturnType<typeof imageItem>;
export type VideoItem = ReturnType<typeof videoItem>;
type FileItem = ReturnType<typeof fileItem>;
export type SliderItem = ImageItem | VideoItem | FileItem;

/** Gives the video item of a record, be it on the selected box or on another. */
export const getVideoDetailProperties = createSelector(
  [getMeans],
  (means) => (file: FileRecord) => videoItem(file, means),
);

/** Gives the item of one record, and the same item for as long as the record stays. A long list is read through this. */
export const getItemOf = createSelector([getMeans], (means) => {
  const built = new WeakMap<FileRecord, SliderItem>();
  const build = (file: FileRecord) => {
    if (file.video) return videoItem(file, means);
    return isImage(file) ? imageItem(file, means) : fileItem(file, means);
  };
  return (file: FileRecord): SliderItem => {
    const item = built.get(file) ?? build(file);
    built.set(file, item);
    return item;
  };
});
