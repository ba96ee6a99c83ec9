// What a page of the viewer needs of its file: the addresses to load and the sizes to draw.
import { createSelector } from 'reselect';
import { type AddressBuilders, wholeSource } from '@/components/pictures/thumbnailSource';
import { isIOS } from '@/config/checks';
import { SIZE_720_H, SIZE_1080_H } from '@/config/constants';
import * as box from '@/net/bound';
import { device } from '@/platform/device';
import { getDeviceDimensions } from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { FileRecord } from '@/store/state/content/records';
import { isImage } from './currentFiles';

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

const getMeans = structured({
  screen: getDeviceDimensions,
  thumbnail: box.getGetThumbnailSource,
  original: box.getGetOriginalSource,
  video: box.getGetVideoSource,
  document: box.getGetOriginalDocumentSource,
  sharedThumbnail: box.getGetShareTabThumbnailSource,
  sharedOriginal: box.getGetSharedFileOriginalURI,
  sharedVideo: box.getGetShareTabVideoSource,
  sharedDocument: box.getGetSharedContentURI,
});

type Means = ReturnType<typeof getMeans>;

/** A file that somebody shares from another box is loaded through that box's relay. */
const relayOf = ({ network }: FileRecord) => network && (network.proxyURL ?? '');

function buildersOf(file: FileRecord, means: Means): AddressBuilders {
  const relay = relayOf(file);
  if (relay === undefined) return { getThumbnailSource: means.thumbnail, getThumbnailOriginalSource: means.original };
  return {
    getThumbnailSource: (id, _width, _height, ...size) => means.sharedThumbnail(relay, id, ...size),
    getThumbnailOriginalSource: (id) => means.sharedOriginal(relay, id),
  };
}

const previewOf = (file: FileRecord, means: Means, size: typeof SIZE_720_H | typeof SIZE_1080_H, frame?: Size) =>
  wholeSource(file, { ...buildersOf(file, means), size, frame });

const mediaProperties = (file: FileRecord, means: Means) => ({
  id: file.id,
  fileName: file.name,
  hash: file.custom ?? '',
  previewSourceHeight: file.image?.previewSourceHeight || undefined,
  previewSource: previewOf(file, means, SIZE_720_H),
  proxyURL: relayOf(file),
});

function imageItem(file: FileRecord, means: Means) {
  const { id, image: { width = Number.NaN, height = Number.NaN, orientation = 1 } = {} } = file;
  const { screen } = means;
  const frame = orientation > 4 ? { width: screen.height, height: screen.width } : screen;
  const ratio = width / height;
  const asked = isIOS && ratio ? { width, height } : frame;
  const relay = relayOf(file);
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
    originalSource:
      relay === undefined
        ? means.original(id, Math.round(asked.width), Math.round(asked.height))
        : means.sharedOriginal(relay, id),
    mimeType: file.mimeType,
    mimeTypes: file.mimeTypes,
    size: relay === undefined ? file.size : undefined,
  };
}

function videoItem(file: FileRecord, means: Means) {
  const relay = relayOf(file);
  return {
    ...mediaProperties(file, means),
    ...fitToScreen(file.video ?? {}, means.screen),
    type: 'video' as const,
    source: relay === undefined ? means.video(file.id) : means.sharedVideo(relay, file.id),
    video: file,
  };
}

function fileItem(file: FileRecord, means: Means) {
  const { id, name, mimeType, extension } = file;
  const relay = relayOf(file);
  const path = relay === undefined ? means.document(id) : means.sharedDocument(relay, id);
  return { type: 'file' as const, id, fileName: name, mimeType, extension, path };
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
