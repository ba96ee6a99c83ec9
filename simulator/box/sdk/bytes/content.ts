/*
 * Answers requests for the bytes of a file, for a JPEG preview of its picture, or for the motion
 * video that belongs to it. The item is looked up first, then the query decides between a preview
 * size and the original, and the chosen source goes to serve with a tag made from its key.
 */
import type { Call } from '../../../http/call';
import { serve } from '../../../http/content';
import { asDownload } from '../../../http/reply';
import type { Picture } from '../../../library/items';
import { type PreviewSize, previewSizes } from '../../../library/previews';
import { type Ask, found, itemOf, readChoice, refusal } from '../ask';

/** The smallest preview that is at least as large as asked for; without one the original has to do, where it may. */
function fittingSize(picture: Picture, { query }: Call): PreviewSize | undefined {
  // A parameter that is missing counts as 0, since Number(null) is 0, and so sets no lower bound.
  const [minWidth, minHeight] = [Number(query.get('minWidth')), Number(query.get('minHeight'))];
  // Orientations above 4 lie on their side in EXIF numbering, so the edges change places before
  // they are compared.
  const isTurned = picture.orientation > 4;
  const [width, height] = isTurned ? [picture.height, picture.width] : [picture.width, picture.height];
  const fits = (size: PreviewSize) => {
    if (size === '200c') return minWidth <= 200 && minHeight <= 200;
    // A preview is never taken to be higher than the picture. For 4000 by 3000, '1080h' gives 1080
    // by 1440 wide, so a minWidth of 1440 fits and 1441 does not.
    const high = Math.min(height, Number.parseInt(size, 10));
    return high >= minHeight && (high * width) / height >= minWidth;
  };
  // The first fit wins, so previewSizes has to run from small to large.
  return previewSizes.find(fits) ?? (query.get('allowOriginal') === 'true' ? undefined : '1080h');
}

function askedSize(picture: Picture, call: Call): PreviewSize | undefined {
  // An explicit size wins over the minimum edges.
  if (call.query.has('size')) return readChoice(call, 'size', previewSizes, '200c');
  return call.query.has('minWidth') || call.query.has('minHeight') ? fittingSize(picture, call) : undefined;
}

const noPreview = () => refusal(404, 'noPreview', 'No picture can be made of this file');

/** The bytes of a file, or a smaller picture of a photo or a video. */
export async function readContent(ask: Ask) {
  const item = itemOf(ask);
  const { cover, picture = cover, original, mimeType, key } = found(item.body, 'file');
  if (!picture && (ask.query.has('size') || ask.query.has('minWidth'))) throw noPreview();

  const size = picture && askedSize(picture, ask);
  if (size) {
    const source = await ask.library.previews(picture, size).catch(() => Promise.reject(noPreview()));
    return serve(ask, { source, type: 'image/jpeg', tag: `${picture.key}-${size}` });
  }
  return serve(ask, {
    source: await original(item.takenAt),
    type: mimeType,
    tag: `${key}-${item.takenAt.toString(36)}`,
    headers: ask.query.get('download') === 'true' ? asDownload(item.name) : {},
  });
}

/** The short video of a live photo. */
export async function readMotion(ask: Ask) {
  const { body, takenAt } = itemOf(ask);
  const { original, mimeType, key } = found(body?.motion, 'video');
  return serve(ask, { source: await original(takenAt), type: mimeType, tag: key });
}
