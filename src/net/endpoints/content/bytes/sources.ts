// The addresses of a file's content, which pictures, players, the cast receiver and other apps load by themselves.
import { EXPECTABLE_SIZE, SIZE_200_C, type ThumbnailSize, VALID_SIZES_FOR } from '@/config/constants';
import { encodeId, type Query, toQueryString } from '../../../http';

/** Addresses are built while a screen is drawn, so a refused id leads to no file and does not fail. */
function idOrNone(id: string) {
  try {
    return encodeId(id);
  } catch {
    return '';
  }
}

export function sourceUrl(base: string, version: 'v2' | 'v3', id: string, tail: string, fields: Query = {}) {
  const query = toQueryString(fields);
  return `${base}/sdk/${version}/files/${idOrNone(id)}/${tail}${query && `?${query}`}`;
}

const content = (base: string, version: 'v2' | 'v3', id: string, fields?: Query) =>
  sourceUrl(base, version, id, 'content', fields);

export const getContentURI = (base: string, token: string, id: string) =>
  content(base, 'v2', id, { access_token: token });

export const getDownloadContentV3URI = (base: string, token: string, id: string) => ({
  uri: `${content(base, 'v3', id, { download: true })}&access_token=${token}`,
});

export const getMediaSource = (base: string, token: string, _firmware: string, id: string) => ({
  uri: getContentURI(base, token, id),
});

export const getSharedContentURI = (token: string, base: string, id: string) =>
  content(base, 'v3', id, { access_token: token });

/** For the cast receiver, which has parameters of its own. */
export const getThumbnailURL = (base: string, id: string, parameters: Query) => content(base, 'v2', id, parameters);

/** Up to this size, an older box may send a rough picture until it has made the real one. */
const SMALL = 200;

/** What the full-screen view builds its own addresses on. */
const bareAddresses = (base: string, id: string) => ({
  baseImageUri: content(base, 'v3', id),
  baseVideoUri: sourceUrl(base, 'v2', id, 'content/1'),
});

/** Makes a bare address fit for a player, which can send no header. */
export const withAccessToken = (uri: string, token: string) => `${uri}?${toQueryString({ access_token: token })}`;

interface WantedOriginal {
  /** The box keeps a picture in fixed sizes, and makes no others. */
  readonly hasFixedSizes: boolean;
  /** The least width and height. */
  readonly size?: number;
}

export function getOriginalURI(
  base: string,
  token: string,
  id: string,
  { hasFixedSizes, size = 10_000 }: WantedOriginal,
) {
  const pixels = Math.ceil(size);
  const uri = hasFixedSizes
    ? content(base, 'v3', id, { access_token: token })
    : content(base, 'v2', id, {
        allowTemporary: pixels > SMALL ? false : undefined,
        allowOriginal: true,
        minWidth: pixels,
        minHeight: pixels,
      });
  return { uri, ...bareAddresses(base, id) };
}

export const getSharedFileOriginalURI = (token: string, base: string, id: string) => ({
  uri: getSharedContentURI(token, base, id),
  ...bareAddresses(base, id),
});

/** How large a rough picture may be that stands in for each size. */
const TEMPORARY_LIMITS: Readonly<Record<ThumbnailSize, number>> = {
  '200c': 50,
  '480h': 300,
  '720h': 500,
  '1080h': 1000,
};

function fitted(previewHeight: number, size: ThumbnailSize) {
  const pixels = VALID_SIZES_FOR[size]?.find((valid) => valid <= previewHeight);
  return pixels && EXPECTABLE_SIZE[pixels];
}

/** The best size that a picture is large enough for, up to the wanted one. */
export const getImageSize = (previewHeight: number, size: ThumbnailSize) => fitted(previewHeight, size) ?? size;

interface WantedFixed {
  readonly size?: ThumbnailSize;
  /** How high the picture is from which the box makes the others. */
  readonly previewHeight?: number;
  /** `Picture` sends the token as a header, so only other views ask for it in the address. */
  readonly withToken?: boolean;
}

interface WantedThumbnail extends WantedFixed {
  readonly hasFixedSizes: boolean;
  /** For a box without fixed sizes. */
  readonly width?: number;
  readonly height?: number;
}

export function getThumbnailSource(base: string, token: string, id: string, wanted: WantedThumbnail) {
  const { hasFixedSizes, width = SMALL, height = SMALL, size = SIZE_200_C, previewHeight, withToken } = wanted;
  if (!hasFixedSizes) {
    const [minWidth, minHeight] = [Math.ceil(width), Math.ceil(height)];
    const allowTemporary = minWidth > SMALL && minHeight > SMALL ? false : undefined;
    return { uri: content(base, 'v2', id, { allowTemporary, minWidth, minHeight }) };
  }
  const uri = content(base, 'v3', id, {
    size: previewHeight ? getImageSize(previewHeight, size) : size,
    tempSizeMax: TEMPORARY_LIMITS[size] ?? TEMPORARY_LIMITS[SIZE_200_C],
    access_token: withToken ? token : undefined,
  });
  return { uri };
}

export const getSharedFileThumbnailSource = (
  token: string,
  base: string,
  id: string,
  { size, previewHeight, tempSizeMax, withToken }: WantedFixed & { readonly tempSizeMax?: number } = {},
) => {
  const best = previewHeight ? (size ? fitted(previewHeight, size) : SIZE_200_C) : undefined;
  const uri = content(base, 'v3', id, {
    size: best ?? size ?? SIZE_200_C,
    tempSizeMax: tempSizeMax ?? (best ? undefined : TEMPORARY_LIMITS[SIZE_200_C]),
    access_token: withToken ? token : undefined,
  });
  return { uri };
};
