// The timeline of photos and videos.

import {
  FILES_FIELDS,
  GET_FILE_SEARCH,
  GET_MEDIA_LIMIT,
  GET_MEDIA_TIME_GROUPS_LIMIT,
  MEDIA_CREATED_BY,
  MEDIA_FIELDS,
  MEDIA_TIME_GROUPS_FIELDS,
  PREV_TOKEN_FIELD,
} from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import type { MediaCreator, MediaPage, MediaTimeGroupRecord } from '@/store/state/content/timeline';
import { ask } from '../../http';
import { having } from '../../readers';
import { type Paging, pageOf, pageOfFiles, pageOfFilesWith, withFields } from './records';

const PHOTOS_AND_VIDEOS = ['image', 'video'];

/** The box's clock may be ahead of the phone's. */
const CLOCK_MARGIN = 100_000;

interface Span {
  readonly endTime?: string;
  readonly mimeGroups?: readonly string[];
  readonly createdBy?: MediaCreator;
}

interface TimeGroupsQuery extends Span {
  readonly unit?: string;
  readonly limit?: number;
}

const aMonth = having<MediaTimeGroupRecord>('minTime', 'maxTime');

/** The months of the timeline, newest first. Photos without a date may be told as a group without times, which is none. */
export async function getMediaTimeGroups(
  base: string,
  token: string,
  options: TimeGroupsQuery,
  sendsCreator: boolean,
  msgid: string,
) {
  const query = {
    unit: options.unit ?? 'month',
    endTime: options.endTime ?? new Date(Date.now() + CLOCK_MARGIN).toISOString(),
    mimeGroups: options.mimeGroups ?? PHOTOS_AND_VIDEOS,
    limit: options.limit ?? GET_MEDIA_TIME_GROUPS_LIMIT,
    fields: MEDIA_TIME_GROUPS_FIELDS,
    createdBy: sendsCreator ? (options.createdBy ?? MEDIA_CREATED_BY.ALL) : undefined,
  };
  const shape = pageOf('mediaTimeGroups', having<MediaTimeGroupRecord>());
  const page = await ask('getMediaTimeGroups', `${base}/sdk/v1/mediaTimeGroups`, { token, msgid, query, shape });
  return { ...page, mediaTimeGroups: page.mediaTimeGroups.filter(aMonth) };
}

interface MediaQuery extends Span, Paging {
  readonly startTime?: string;
  readonly msgid: string;
  readonly tagsAvailable?: boolean;
  readonly isPrivateShare?: boolean;
  readonly isCaptionsAvailable?: boolean;
  readonly isPrevTokenAvailable?: boolean;
}

/** Only in ULO does the person choose whose photos the timeline shows. */
function creatorOf({ createdBy = MEDIA_CREATED_BY.ALL, isCaptionsAvailable }: MediaQuery) {
  if (IS_PVO) return MEDIA_CREATED_BY.ALL;
  if (isCaptionsAvailable) return IS_ULO ? createdBy : MEDIA_CREATED_BY.ME;
}

/** One page of the timeline, newest first. */
export function getMedia(base: string, token: string, options: MediaQuery): Promise<MediaPage> {
  const fields = withFields([...MEDIA_FIELDS, ...(options.isPrevTokenAvailable ? PREV_TOKEN_FIELD : [])], {
    tags: options.tagsAvailable,
    privateSharing: options.isPrivateShare,
    descriptions: options.isCaptionsAvailable,
    storage: IS_PVO,
  });
  const query = {
    startTime: options.startTime ?? new Date(0).toISOString(),
    endTime: options.endTime,
    mimeGroups: options.mimeGroups ?? PHOTOS_AND_VIDEOS,
    limit: options.limit ?? 2 * GET_MEDIA_LIMIT,
    pageToken: options.pageToken,
    fields,
    createdBy: creatorOf(options),
  };
  return ask('getMedia', `${base}/sdk/v2/filesSearch/mediaTime`, {
    token,
    msgid: options.msgid,
    query,
    shape: pageOfFilesWith(fields),
  });
}

const searchAmong =
  (...mimeGroups: string[]) =>
  (base: string, token: string, pageToken?: string | null, limit = GET_FILE_SEARCH) => {
    const query = {
      mimeGroups,
      startTime: '1900-01-01T16:29:53.041Z',
      endTime: '2100-01-01T16:29:53.041Z',
      pageToken,
      limit,
      fields: withFields(FILES_FIELDS, { storage: IS_PVO }),
    };
    return ask('getFileSearch', `${base}/sdk/v2/filesSearch/mediaTime`, { token, query, shape: pageOfFiles });
  };

export const searchImages = searchAmong('image');
export const searchVideos = searchAmong('video');
export const searchAll = searchAmong(...PHOTOS_AND_VIDEOS);
