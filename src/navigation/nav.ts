import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { type ActionRecord, action } from '@/store/actions/action';
import { bindScenes } from '@/store/scenes';
import { noteUnlock } from './grace';
import { ROUTER } from './router/actions';
import {
  addParams,
  beneathLock,
  dropFilesOfBox,
  dropSwiped,
  goBack,
  goBackTo,
  restart,
  setDrawer,
  show,
  withoutLock,
} from './router/changes';
import { type Change, frontOf, holds, type Params, pathTo, type Route, sceneOnShow } from './router/route';
import { getPreviousScene, getRoot, navigate as navigateAnywhere, subscribe } from './router/router';
import { hasScene, sceneOf } from './router/sceneTable';
import type { RouteName } from './scenes';

/** How many levels below the top of the tree the drawer lies, and the innermost scenes. */
const DRAWER_DEPTH = 3;
const SCENE_DEPTH = 6;

/** The route in front `depth + 1` levels down, or the last one on the way there. */
export function calculateCurrentRoute(depth: number, root = getRoot()): Route {
  let route = root;
  for (let level = 0; level <= depth; level++) route = frontOf(route) ?? route;
  return route;
}

export const getIsDrawerOpenedFromRouter = (): boolean => !!calculateCurrentRoute(DRAWER_DEPTH).isDrawerOpen;

/** The scene on show. An open drawer counts as one, unless the scene under it is asked for. */
export function getCurrentSceneRoot(underDrawer = false): SceneKey {
  if (!underDrawer && getIsDrawerOpenedFromRouter()) return sceneKeys.drawerOpen;
  return calculateCurrentRoute(SCENE_DEPTH).routeName as SceneKey;
}

export const getCurrentScene = getCurrentSceneRoot;
bindScenes(getCurrentScene);

/** The scene that was on show before this one, whether it was left for it or closed. */
export const prevScene = getPreviousScene;

/** While the passcode is asked for, scenes open and close only beneath its screen. */
export const isLocked = (): boolean => !!sceneOf(sceneOnShow(getRoot()).routeName).lock;

/** The scene on show, or the one that will be once the lock is opened. */
export const getSceneBeneathLock = () => sceneOnShow(withoutLock(getRoot())).routeName as SceneKey;

/** The scene lies open, in front or beneath others. */
export const isOpen = (scene: RouteName): boolean => !!pathTo(getRoot(), scene);

/** Settles once the scene is in front, with neither the lock nor another scene over it. */
export const untilOnShow = (scene: SceneKey) =>
  new Promise<void>((resolve) => {
    const end = subscribe(look);
    function look() {
      if (sceneOnShow(getRoot()).routeName !== scene) return;
      end();
      resolve();
    }
    look();
  });

const navigate = (describe: (root: Route) => ActionRecord, change: Change) =>
  navigateAnywhere((root) => describe(withoutLock(root)), beneathLock(change));

/** What opens or comes back beneath the side menu would not be seen. The scenes of the lightbox lie over the menu. */
function drawMenuAside() {
  if (calculateCurrentRoute(DRAWER_DEPTH, withoutLock(getRoot())).isDrawerOpen) drawerClose();
}

/** Opens a scene, or comes back to it where it lies open. On the scene on show it does nothing, whatever the params. */
export function navToScene(scene: SceneKey, props?: Params | null | false | 0): void {
  if (getCurrentScene() === scene || !hasScene(scene)) return;
  const target = { routeName: scene, params: props || undefined };
  const kindOf = (root: Route) => (pathTo(root, scene) && !sceneOf(scene).clone ? ROUTER.NAVIGATE : ROUTER.PUSH);
  navigate((root) => action(kindOf(root), target), show(scene, target.params));
  drawMenuAside();
}

const openers = Object.entries(sceneKeys).map(([name, scene]) => [name, () => navToScene(scene)]);

/** `onPress={navToSceneCb.settings}` */
export const navToSceneCb: { readonly [Name in keyof typeof sceneKeys]: () => void } = Object.fromEntries(openers);

const backFrom = (payload?: unknown) => (root: Route) => action(ROUTER.BACK, payload, sceneOnShow(root).routeName);

/** Closes the scene on show. The payload tells slices that keep something for it that they may drop it. */
export const pop = ({ payload }: { payload?: string } = {}) => navigate(backFrom(payload), goBack);

/** Closes a scene only if it is the one on show, so that a second press or a late timer takes no other with it. */
export function close(scene: SceneKey, payload?: string): void {
  if (getSceneBeneathLock() === scene) pop({ payload });
}

/** The only way past the lock: for the right passcode, and for a sign-out, which leaves nothing to guard. */
export function unlock(): void {
  if (!isLocked()) return;
  noteUnlock();
  navigateAnywhere(backFrom(), withoutLock);
}

/** A gesture of the phone has already taken a scene off the screen, with `count - 1` below it. */
export function onSwipedAway(key: string, count: number): void {
  if (holds(getRoot(), key)) navigate(backFrom(), dropSwiped(key, count));
}

/** After a switch to another box, nobody goes back to a photo or an album of the old one. */
export function closeFilesOfBox(): void {
  if (dropFilesOfBox(getRoot()) !== getRoot()) navigate(backFrom(), dropFilesOfBox);
}

export const popTo = (scene: SceneKey) => navigate(backFrom(), goBackTo(scene));

/** A notification opens a page without those that usually lead there. Then only the page closes. */
export const popToOrBack = (scene: SceneKey) => (isOpen(scene) ? popTo(scene) : pop());

/** Opens a container anew, with its initial scene. */
export const reset = (routeName: SceneKey) => navigate(() => action(ROUTER.RESET, { routeName }), restart(routeName));

/** Switches to a tab. */
export function jump(routeName: RouteName, params?: Params): void {
  navigate(() => action(ROUTER.JUMP, { routeName, params }), show(routeName, params));
  drawMenuAside();
}

/** Gives the scene on show further params. */
export const refresh = (params?: Params) =>
  navigate((root) => action(ROUTER.REFRESH, { routeName: sceneOnShow(root).routeName, params }), addParams(params));

export const drawerOpen = () => navigate(() => action(ROUTER.OPEN_DRAWER), setDrawer(true));
export const drawerClose = () => navigate(() => action(ROUTER.DRAWER_CLOSED), setDrawer(false));
