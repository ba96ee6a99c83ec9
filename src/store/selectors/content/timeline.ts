import { path } from '../path';

export const getMediaFiles = path('media', 'files');
export const getMediaPageToken = path('media', 'pageToken');
export const getMediaErrored = path('media', 'mediaErrored');
