import { path } from '../path';

export const getBrowsedItem = path('localyticsBrowsing');
export const getBrowsedSource = path('localyticsBrowsing', 'Source');
export const getBrowsedTime = path('localyticsBrowsing', 'Time spent [seconds]');
