import { delay, put, select } from 'typed-redux-saga';
import { sceneKeys } from '@/config/sceneKeys';
import { whatsNew } from '@/store/actions/app/configuration';
import { getCurrentSceneId, getIsShowWhatsNewPopUp } from '@/store/selectors';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { latest, throttled } from '@/store/workflows/watch';
import { getCurrentScene, navToScene, pop, reset } from './nav';

/** Where the app goes once its stored state is back: the `nav` slice has already chosen. */
export const watchStartRoute = latest(REHYDRATE.DONE, function* () {
  const scene = yield* select(getCurrentSceneId);
  yield* delay(250);
  if (scene) navToScene(scene);
});

export const watchSignedOutRoute = latest(SESSION.LOGOUT_CLEAR_STATE, function* () {
  reset(sceneKeys.lightbox);
  navToScene(sceneKeys.landing);
});

/** The phone's back button leaves the scene on show, or the release notes that lie over it. */
export const watchAndroidBackButtonPressed = throttled(500, UI.ANDROID_BACK_BUTTON, function* () {
  const hasNotes = (yield* select(getIsShowWhatsNewPopUp)) && getCurrentScene() !== sceneKeys.passcodeVerify;
  if (hasNotes) yield* put(whatsNew.onHideWhatsNew());
  else pop();
});

export const navigationWatchers = [watchStartRoute, watchSignedOutRoute, watchAndroidBackButtonPressed];
