/*
 * Joins the watchers of updates, end of life and remote messages into one flat list.
 */
import { watchEndOfLife } from './endOfLife/workflows';
import { watchRemoteMessage } from './message/workflows';
import { watchCheckAppUpdateAvailable } from './update/workflows';

export const remoteConfigWatchers = [watchCheckAppUpdateAvailable, ...watchEndOfLife, ...watchRemoteMessage];
