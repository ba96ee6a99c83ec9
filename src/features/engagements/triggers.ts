// When a prompt opens by itself, and what analytics hear of the answer.
import { call, delay, select, take } from 'typed-redux-saga';
import { LOCALYTICS_NOTIFICATION_TAG as TAG } from '@/config/constants';
import { IS_CRH, IS_PVO, IS_ULO, SHOW_ENGAGEMENT_NOTIFICATIONS } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { focused, ROUTER } from '@/navigation/router/actions';
import { getAppState } from '@/platform/app-state';
import { untilInFront } from '@/platform/untilInFront';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { appBecomes, type Pattern } from '@/store/match';
import {
  areAlbumsAvailable,
  getAppHolidayTheme,
  getAppThemeEnabled,
  getEngagementKinfoldPostMemory,
  getEngagementOrganizeAlbum,
  getEngagementsTriggerCoolDownTime,
  getFilterPhotosTab,
  getIsLinuxDeviceType,
  getIsPipEnabled,
  getNotificationTimeSpent,
  getSelectAlbumMode,
  getStashwellService,
  getSyncCloudStorage,
  isCommentsBlockVisible,
  isFtueFinishedByUser,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { Engagement } from '@/store/state/app/engagements';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { accepts, latest, type Workflow } from '@/store/workflows/watch';

/** The page that a prompt speaks of is seen first. */
const PROMPT_DELAY = 200;
const FAMILY_FEED_DELAY = 1000;

const isCool = (state: RootState) => Date.now() > getEngagementsTriggerCoolDownTime(state);
const isOnPhotos = () => getCurrentScene() === 'mediaView';

interface Trigger {
  readonly on: Pattern;
  readonly opens: SceneKey;
  readonly isDue: (state: RootState) => unknown;
}

/** Those of the photos exclude one another, so they come one at a visit and in this order. */
const TRIGGERS: readonly Trigger[] = [
  {
    on: focused('albumsTab'),
    opens: 'organizeAlbums',
    // Whoever has come to choose an album for their photos is not offered to begin with others.
    isDue: (state) =>
      SHOW_ENGAGEMENT_NOTIFICATIONS &&
      areAlbumsAvailable(state) &&
      !getEngagementOrganizeAlbum(state) &&
      !getSelectAlbumMode(state),
  },
  {
    on: ROUTER.OPEN_DRAWER,
    opens: 'syncCloudStorage',
    isDue: (state) => SHOW_ENGAGEMENT_NOTIFICATIONS && !getSyncCloudStorage(state),
  },
  {
    on: focused('mediaView'),
    opens: 'photosTabFilterPhotos',
    isDue: (state) => SHOW_ENGAGEMENT_NOTIFICATIONS && getIsLinuxDeviceType(state) && !getFilterPhotosTab(state),
  },
  {
    on: focused('mediaView'),
    opens: 'stashwellService',
    isDue: (state) =>
      SHOW_ENGAGEMENT_NOTIFICATIONS &&
      IS_ULO &&
      isOnPhotos() &&
      getFilterPhotosTab(state) &&
      !getStashwellService(state),
  },
  {
    on: focused('mediaView'),
    opens: 'holidayTheme',
    isDue: (state) =>
      getAppThemeEnabled(state) &&
      isOnPhotos() &&
      !getAppHolidayTheme(state) &&
      (getStashwellService(state) || (IS_CRH && getFilterPhotosTab(state))),
  },
];

const watchTrigger = ({ on, opens, isDue }: Trigger) =>
  latest(on, function* () {
    if (!(yield* select(isCool)) || !(yield* select(isDue))) return;
    yield* delay(PROMPT_DELAY);
    navToScene(opens);
  });

/** Asks the box for its people. Without a network or a box it yields no list. */
type ReadFamily = () => Generator<unknown, readonly unknown[] | undefined>;

const isPostPromptDue = (state: RootState) =>
  SHOW_ENGAGEMENT_NOTIFICATIONS &&
  getIsLinuxDeviceType(state) &&
  getCurrentScene() === 'activity' &&
  // Somebody may be writing a comment by now.
  !isCommentsBlockVisible(state) &&
  !getEngagementKinfoldPostMemory(state) &&
  isCool(state);

function* kinfoldEngagement(readFamily: ReadFamily) {
  // A phone may start the app for the backup many times a day, and each time the pictures of the family would come anew.
  if (getAppState() === 'background') yield* call(untilInFront);
  yield* delay(FAMILY_FEED_DELAY);
  if (!(yield* select(isFtueFinishedByUser))) return;
  const family = yield* readFamily();
  if (family && family.length <= 1) return;
  if (yield* select(isPostPromptDue)) navToScene('kinfoldPostMemory');
}

const EVENTS: Readonly<Partial<Record<Engagement, string>>> = {
  [ENGAGEMENTS.ALBUMS_TAB_ORGANIZE]: TAG.engagement_albums_tab_organize,
  [ENGAGEMENTS.STASHWELL_SERVICE]: TAG.engagement_stashwell,
  [ENGAGEMENTS.HAMBURGER_MENU_SYNC_CLOUD_APP]: TAG.engagement_hamburger_menu_sync_cloud_app,
  [ENGAGEMENTS.PHOTOS_TAB_FILTER_PHOTOS]: TAG.engagement_photos_tab_filter_photo,
  [ENGAGEMENTS.POOR_CONNECTION_EDUCATION]: TAG.engagement_poor_connection_education,
  [ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION]: TAG.engagement_siv_add_description,
  [ENGAGEMENTS.KINFOLD_POST_MEMORY]: TAG.engagement_kinfold_post_memory,
};

/** How long the phone has been put away since the latest prompt opened, be it for the night: nobody reads it then. */
let timeAway = 0;

const watchTimeAway = latest(ENGAGEMENTS.DIALOG_MOUNTED, function* () {
  timeAway = 0;
  while (true) {
    // During a backup it may also open while the phone is put away.
    const since = Date.now();
    yield* call(untilInFront);
    timeAway += Date.now() - since;
    yield* take(accepts(appBecomes('background')));
  }
});

const watchForOpenCloseNotification = latest([ENGAGEMENTS.OPENED, ENGAGEMENTS.CLOSED], function* ({ type, payload }) {
  if (!(yield* select(getIsPipEnabled))) return;
  const shownAt = yield* select(getNotificationTimeSpent);
  const timeSpent = shownAt && Date.now() - shownAt - timeAway;
  localyticsEventTagWithPayload(EVENTS[payload?.msgid], { type, timeSpent: `${timeSpent}` });
});

/** The family feed builds on this feature, so the app hands in how its people are read. */
export function promptWatchers(readFamily: ReadFamily): readonly Workflow[] {
  if (IS_PVO) return [];
  const watchForNavToKinfold = latest(focused('activity'), () => kinfoldEngagement(readFamily));
  const reports = [watchTimeAway, watchForOpenCloseNotification];
  return [...TRIGGERS.map(watchTrigger), ...(IS_ULO ? [watchForNavToKinfold] : []), ...reports];
}
