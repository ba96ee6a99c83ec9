/*
 * Reads how far changes to the content have been followed, from `changes`, and how the requests
 * for them stand, from `changesRequests`.
 */
import { path } from '../path';

export const getDeltaChangesToken = path('changes', 'pageToken');
export const getDeltaChangesLastUpdate = path('changes', 'lastUpdate');
export const getAutoUpdateContentRequestsCount = path('changesRequests', 'activeRequests');
export const getAutoUpdateContentFileUploadedState = path('changesRequests', 'fileUploadedState');
export const getIsDeltaApiChangesLocked = path('changesRequests', 'isDeltaApiLocked');
