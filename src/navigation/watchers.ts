import { delay, select } from 'typed-redux-saga';
import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentSceneId } from '@/store/selectors';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { UI } from '@/store/types/app/ui';
import { latest, throttled } from '@/store/workflows/watch';
import { navToScene, pop, reset } from './nav';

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

/** The phone's back button leaves the scene on show. */
export const watchAndroidBackButtonPressed = throttled(500, UI.ANDROID_BACK_BUTTON, function* () {
  pop();
});

export const navigationWatchers = [watchStartRoute, watchSignedOutRoute, watchAndroidBackButtonPressed];
