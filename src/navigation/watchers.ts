import { watchAndroidBackButtonPressed } from './backButton';
import { watchSignedOutRoute, watchStartRoute } from './startRoute';

export const navigationWatchers = [watchStartRoute, watchSignedOutRoute, watchAndroidBackButtonPressed];
