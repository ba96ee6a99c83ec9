import { GET_MEDIA_LIMIT, MEDIA_FIELDS } from '@/config/constants';
import type { MediaPage } from '@/store/state/content/timeline';
import { ask, toQueryString, url } from './http';

export interface MediaQuery {
  readonly pageToken?: string;
  readonly limit?: number;
  readonly msgid: string;
}

/** One page of the photos and videos of a box, newest first. */
export async function getMedia(
  base: string,
  token: string,
  { pageToken, limit = 2 * GET_MEDIA_LIMIT, msgid }: MediaQuery,
): Promise<MediaPage> {
  const query = {
    startTime: new Date(0).toISOString(),
    mimeGroups: ['image', 'video'],
    limit,
    pageToken,
    fields: MEDIA_FIELDS,
  };
  const { files, ...page } = await ask<Partial<MediaPage>>('getMedia', url`${base}/sdk/v2/filesSearch/mediaTime`, {
    token,
    msgid,
    query,
  });
  return { ...page, files: files ?? [] };
}

/** The addresses of a whole picture: as the box sends it best, and the bare ones that the full-screen view builds on. */
export function getOriginalURI(base: string, token: string, hasFixedSizes: boolean, id: string, size = 10_000) {
  const file = (version: string) => `${base}/sdk/${version}/files/${id}/content`;
  const pixels = Math.ceil(size);
  const query = toQueryString({
    allowTemporary: pixels > 200 ? false : undefined,
    allowOriginal: true,
    minWidth: pixels,
    minHeight: pixels,
  });
  return {
    uri: hasFixedSizes ? `${file('v3')}?access_token=${token}` : `${file('v2')}?${query}`,
    baseImageUri: file('v3'),
    baseVideoUri: `${file('v2')}/1`,
  };
}

/** The address of a square thumbnail. The picture view adds the token. */
export const getThumbnailSource = (base: string, id: string) => ({
  uri: `${base}/sdk/v3/files/${id}/content?size=200c&tempSizeMax=50`,
});
