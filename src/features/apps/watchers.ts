import { catalogueWatchers } from './workflows/catalogue';
import { appCheckConfigure } from './workflows/check';
import { installingWatchers } from './workflows/installing';

export const appsWatchers = [...catalogueWatchers, ...installingWatchers, appCheckConfigure];
