// For tests: what a phone has stored once the app has introduced itself. Browser tests import this too, so it must
// need no build record.
import { type EngagementsState, engagements, finishedFtue } from '../../store/state/app/engagements';

/** Every prompt that a tab or the menu would open has been answered. */
export const answeredPrompts: EngagementsState = {
  ...engagements,
  albums: { organizeAlbum: true },
  hamburgerMenu: { syncCloudStorage: true },
  holidayTheme: { holidayEngagementShow: true },
  kinfoldView: { postMemory: true },
  mediaView: { filterPhotosTab: true },
  stashwellService: { stashwellServiceShown: true },
  poorConnection: { coolDownTime: 0 },
  triggerRules: { ...engagements.triggerRules, coolDownTime: 0 },
};

/** These people have passed the first run. */
export const finishedBy = (userIds: readonly string[]) => ({
  ...finishedFtue,
  ...Object.fromEntries(userIds.map((id) => [id, true as const])),
});

/** The key under which those are listed who have been given the hints about pulling a list down. */
export const HINTED = 'PullToRefreshToastUser';
