import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { store } from './access';
import { getIsDrawerOpen } from './selectors/app/navigation';

/** The scene on show, or "" while there is none. An open drawer counts as one, unless the scene under it is asked for. */
type CurrentScene = (underDrawer?: boolean) => SceneKey | '';

let bound: CurrentScene = () => '';

/** Called once by the navigation, which builds on the store and so cannot be imported here. */
export const bindScenes = (getCurrentScene: CurrentScene) => {
  bound = getCurrentScene;
};

export const getCurrentScene: CurrentScene = (underDrawer) => bound(underDrawer);

/** With `checkDrawer` an open drawer answers first, as the store knows it. */
export const getCurrentSceneWithDrawerOpened = (underDrawer: boolean, checkDrawer: boolean): SceneKey | '' =>
  checkDrawer && getIsDrawerOpen(store.getState()) ? sceneKeys.drawerOpen : getCurrentScene(underDrawer);
