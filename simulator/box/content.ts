import type { Call } from '../http/call';
import { serve } from '../http/content';
import { isPhoto, type Photo } from '../library/items';
import { type PreviewSize, previewSizes } from '../library/previews';
import type { Box } from './box';
import { readChoice, refusal } from './query';

/** The smallest preview that is at least as large as asked for; without one the original has to do, where it may. */
function fittingSize({ picture }: Photo, { query }: Call): PreviewSize | undefined {
  const [minWidth, minHeight] = [Number(query.get('minWidth')), Number(query.get('minHeight'))];
  const isTurned = picture.orientation > 4;
  const [width, height] = isTurned ? [picture.height, picture.width] : [picture.width, picture.height];
  const fits = (size: PreviewSize) => {
    if (size === '200c') return minWidth <= 200 && minHeight <= 200;
    const high = Math.min(height, Number.parseInt(size, 10));
    return high >= minHeight && (high * width) / height >= minWidth;
  };
  return previewSizes.find(fits) ?? (query.get('allowOriginal') === 'true' ? undefined : '1080h');
}

function askedSize(photo: Photo, call: Call): PreviewSize | undefined {
  if (call.query.has('size')) return readChoice(call, 'size', previewSizes, '200c');
  return call.query.has('minWidth') || call.query.has('minHeight') ? fittingSize(photo, call) : undefined;
}

const asDownload = (name: string) => ({
  'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
});

/** The bytes of a photo, whole or as a smaller picture. */
export const readContent = (box: Box) => async (call: Call) => {
  const photo = box.content.library.find(call.params.id as string);
  if (!photo || !isPhoto(photo)) throw refusal(404, 'notFound', 'There is no such file');
  const { picture, takenAt, name } = photo;

  const size = askedSize(photo, call);
  if (size) {
    const source = await box.content.previews(picture, size).catch(() => {
      throw refusal(404, 'noPreview', 'No picture can be made of this file');
    });
    return serve(call, { source, type: 'image/jpeg', tag: `${picture.key}-${size}` });
  }
  return serve(call, {
    source: await picture.original(takenAt),
    type: picture.mimeType,
    tag: `${picture.key}-${takenAt.toString(36)}`,
    headers: call.query.get('download') === 'true' ? asDownload(name) : {},
  });
};
