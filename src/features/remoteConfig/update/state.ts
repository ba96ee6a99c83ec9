/*
 * Keeps two slices of the store: the offer of a newer app version, and the notes of the running
 * release. The actions that show and hide the notes reach both reducers: `whatsNew` opens or
 * closes the popup, while `forceUpdate` remembers which version's notes were read. Showing resets
 * that memory to false, and hiding sets it again only if a version comes with the action. Hiding
 * the update card stamps the time, which later decides whether the card may return.
 */
import { buildConfig } from '@/config/build';
import { on, reducer } from '@/store/reducer';
import {
  type ForceUpdateState,
  forceUpdate as initialForceUpdate,
  whatsNew as initialWhatsNew,
  type WhatsNewState,
} from '@/store/state/app/configuration';
import { FORCE_UPDATE, WHATS_NEW } from '@/store/types/app/configuration';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { isNewerVersion } from './versions';

/** Whoever has updated since the last run has what was offered then. */
function endOffer(state: ForceUpdateState): ForceUpdateState {
  // With 4.31.0 known and 4.31.0 now running, no part differs, so the offer is cleared.
  // `skipUpdateTime` and `appUrls` survive. An offer that is still newer returns the same state
  // object, so nothing rerenders for it.
  const { availableAppVersion: known } = state;
  if (!known || isNewerVersion(known, buildConfig.APP_VERSION)) return state;
  return {
    ...state,
    availableAppVersion: null,
    updateAvailableBreadcrumbs: false,
    updateAvailableCardVisible: false,
  };
}

/** The newest version of the app, and what the person has made of it. */
export const forceUpdate = reducer<ForceUpdateState>(
  initialForceUpdate,
  on(REHYDRATE.DONE, endOffer),
  on(FORCE_UPDATE.CARD_VISIBLE, (state, { payload: updateAvailableCardVisible }) => ({
    ...state,
    updateAvailableCardVisible,
    skipUpdateTime: updateAvailableCardVisible ? state.skipUpdateTime : Date.now(),
  })),
  on(FORCE_UPDATE.SET_AVAILABLE_APP_VERSION, (state, { payload }) => ({
    ...state,
    availableAppVersion: payload?.availableAppVersion ?? null,
  })),
  on(FORCE_UPDATE.SET_UPDATE_AVAILABLE_BREADCRUMBS, (state, { payload: updateAvailableBreadcrumbs }) => ({
    ...state,
    updateAvailableBreadcrumbs,
  })),
  on(FORCE_UPDATE.APP_URLS, (state, { payload: appUrls }) => ({ ...state, appUrls })),
  on(WHATS_NEW.SHOW, (state) => ({ ...state, availableAppVersionWhatsNew: false })),
  on(WHATS_NEW.HIDE, (state, { payload: readVersion }) =>
    readVersion ? { ...state, availableAppVersionWhatsNew: readVersion } : state,
  ),
);

/** The notes of the running release. */
export const whatsNew = reducer<WhatsNewState>(
  initialWhatsNew,
  // They are there in one language only.
  on(SETTINGS.SET_APP_LANG, () => initialWhatsNew),
  on(WHATS_NEW.SHOW, (state) => ({ ...state, showWhatsNewPopUp: true })),
  on(WHATS_NEW.HIDE, (state) => ({ ...state, showWhatsNewPopUp: null })),
  on(WHATS_NEW.SET_WHATS_NEW_BODY, (state, { payload: whatsNewBody }) => ({ ...state, whatsNewBody })),
);
