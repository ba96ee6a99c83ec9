import { TOP_DATE_OF_NEXT_MONTH } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import type { FileRecord } from './records';

export type MediaType = 'ALL' | 'PHOTOS' | 'VIDEOS';
export type MediaCreator = 'all' | 'me';

/** A page of the timeline, newest first. An empty token ends the timeline in that direction. */
export interface MediaPage {
  readonly files: readonly FileRecord[];
  readonly pageToken?: string;
  readonly prevToken?: string;
}

/** One month of the timeline; `minTime` identifies it. */
export interface MediaTimeGroupRecord {
  readonly count: number;
  readonly minTime: string;
  readonly maxTime: string;
}

/** The first page of each pair of filters. */
type MediaCache = Readonly<Partial<Record<MediaType, Readonly<Partial<Record<MediaCreator, readonly FileRecord[]>>>>>>;

export interface MediaState {
  /** Newest first; unset until the first page has arrived. */
  readonly files?: readonly FileRecord[];
  /** In their place after a jump to a month, until the page above it has arrived or failed. */
  readonly bottomFiles?: readonly FileRecord[];
  /** Where the next older and the next newer page begin: unset before the first page, empty after the last. */
  readonly pageToken?: string;
  readonly prevToken?: string;
  readonly mediaCache: MediaCache;
  /** Thumbnails in a row of the grid. */
  readonly imagesDensity: number;
  readonly selectedMediaType: MediaType;
  readonly selectedCreator: MediaCreator;
  /** Where the timeline begins: at its top, or at the end of the month that was jumped to. */
  readonly mediaTopPaginationMonth: string;
  /** Where the next page of months begins: at the top before the first page, unset after the last. */
  readonly mtgTopPaginationDate?: string;
  readonly MTG?: readonly MediaTimeGroupRecord[];
  readonly requestCancelled: boolean;
  /** The last request for the first page failed. */
  readonly mediaErrored: boolean;
  readonly mtgErrored: boolean;
  readonly mtgRefreshing: boolean;
  /** How the last request for a page of the list ended. */
  readonly prevRequestType: string;
  readonly albumAddPhotoMode: boolean;
  readonly isSelectMode: boolean;
  /** The scene to return to from the choice of an album. */
  readonly selectAlbumFromPage: string;
  /** Deleted while the timeline shows, which hides them. */
  readonly removedItems: readonly string[];
  /** The person's offset, such as "+02:00", and "Z" until it is known. */
  readonly timeZoneGMT: string;
  readonly timeLineJumpTimeStamp: number;
}

/** As a time. The person's zone is not known yet. */
const TOP = `${TOP_DATE_OF_NEXT_MONTH}Z`;

export const media: MediaState = {
  mediaCache: { ALL: {} },
  imagesDensity: isTablet ? 4 : 3,
  selectedMediaType: 'ALL',
  selectedCreator: IS_PVO ? 'all' : 'me',
  mediaTopPaginationMonth: TOP,
  mtgTopPaginationDate: TOP,
  requestCancelled: false,
  mediaErrored: false,
  mtgErrored: false,
  mtgRefreshing: false,
  prevRequestType: '',
  albumAddPhotoMode: false,
  isSelectMode: false,
  selectAlbumFromPage: '',
  removedItems: [],
  timeZoneGMT: 'Z',
  timeLineJumpTimeStamp: Date.now(),
};
