// Every change of the open scenes, as a function from the tree before to the tree after.
// What a change does not concern stays the same object, and the screen keeps what it shows there.
import type { RouteName } from '../scenes';
import { type Change, frontOf, openRoute, type Params, pathTo, type Route, sceneOnShow } from './route';
import { isStack, pathOf, sceneOf } from './sceneTable';

const withRoutes = (route: Route, routes: readonly Route[], index = routes.length - 1): Route => {
  const isSame = index === route.index && routes.length === route.routes?.length;
  return isSame && routes.every((inner, at) => inner === route.routes?.[at]) ? route : { ...route, routes, index };
};

const withParams = (route: Route, params: Params = {}): Route => {
  const isNews = Object.entries(params).some(([name, value]) => route.params?.[name] !== value);
  return isNews ? { ...route, params: { ...route.params, ...params } } : route;
};

const replaceAt = (routes: readonly Route[], at: number, route: Route) =>
  routes.map((old, index) => (index === at ? route : old));

/** Changes the routes in front from the inside out, up to the first that the change makes a difference to. */
function changeInnermost(route: Route, change: (route: Route) => Route): Route {
  const { routes = [], index = 0 } = route;
  const front = frontOf(route);
  if (!front) return route;
  const changed = changeInnermost(front, change);
  return changed === front ? change(route) : withRoutes(route, replaceAt(routes, index, changed), index);
}

function changeNamed(route: Route, name: RouteName, change: (route: Route) => Route): Route {
  if (route.routeName === name) return change(route);
  if (!route.routes) return route;
  return withRoutes(
    route,
    route.routes.map((inner) => changeNamed(inner, name, change)),
    route.index,
  );
}

/** What stays of the routes under one that comes to the front of a stack. */
function remaining(beneath: readonly Route[], front: Route): readonly Route[] {
  const { clone, home } = sceneOf(front.routeName);
  if (clone) return beneath;
  return home ? [] : beneath.filter(({ routeName }) => !sceneOf(routeName).passing);
}

const layOnStack = (stack: Route, beneath: readonly Route[], front: Route): Route =>
  withRoutes(stack, [...remaining(beneath, front), front]);

/** The tree as it will be when the lock is opened. */
export const withoutLock: Change = (root) =>
  changeNamed(root, 'lightbox', (box) => withRoutes(box, box.routes?.filter((r) => !sceneOf(r.routeName).lock) ?? []));

/** Makes a change to what lies beneath the lock, which stays in front. Without a lock it is the change itself. */
export const beneathLock =
  (change: Change): Change =>
  (root) => {
    const beneath = withoutLock(root);
    if (beneath === root) return change(root);
    const changed = change(beneath);
    if (changed === beneath) return root;
    const lock = sceneOnShow(root);
    return changeNamed(withoutLock(changed), 'lightbox', (box) => withRoutes(box, [...(box.routes ?? []), lock]));
  };

/** Walks down the names and opens what is missing. A scene that lies open in a stack loses what lies on it. */
function bringToFront(route: Route, [name, ...deeper]: readonly RouteName[], params?: Params): Route {
  if (!name) return withParams(route, params);
  const { routes = [] } = route;
  const at = routes.findLastIndex(({ routeName }) => routeName === name);
  const front = bringToFront(routes[at] ?? openRoute(name), deeper, params);
  if (!isStack(route.routeName)) return withRoutes(route, replaceAt(routes, at, front), at);
  return layOnStack(route, at < 0 ? routes : routes.slice(0, at), front);
}

const layClone =
  (name: RouteName, params?: Params): Change =>
  (root) =>
    changeInnermost(root, (route) =>
      isStack(route.routeName) ? layOnStack(route, route.routes ?? [], openRoute(name, params)) : route,
    );

const withoutBuried = (root: Route, name: RouteName) =>
  changeNamed(root, 'drawer1', (stack) =>
    withRoutes(stack, stack.routes?.filter((open, at, all) => open.routeName !== name || at === all.length - 1) ?? []),
  );

/** Opens a scene, or comes back to it where it lies open. */
export function show(name: RouteName, params?: Params): Change {
  const { clone, anew } = sceneOf(name);
  if (clone) return layClone(name, params);
  return (root) => bringToFront(anew ? withoutBuried(root, name) : root, pathOf(name), params);
}

/** Closes the scene on show. The last one of a stack stays, and the stack around it is asked instead. */
export const goBack: Change = (root) =>
  changeInnermost(root, (route) => {
    const { routes = [] } = route;
    return isStack(route.routeName) && routes.length > 1 ? withRoutes(route, routes.slice(0, -1)) : route;
  });

/** Goes back until an open scene of that name is in front. */
export const goBackTo =
  (name: RouteName): Change =>
  (root) =>
    changeInnermost(root, (route) => {
      const path = pathTo(route, name);
      return path ? bringToFront(route, path) : route;
    });

/** Drops what a gesture of the phone has already taken off the screen: a scene and `count - 1` below it. */
export const dropSwiped =
  (key: string, count: number): Change =>
  (root) =>
    changeInnermost(root, (route) => {
      const { routes = [] } = route;
      const last = routes.findIndex((inner) => inner.key === key);
      const kept = routes.filter((_, at) => at > last || at <= last - count);
      return last < 0 ? route : withRoutes(route, kept);
    });

const withoutBox = (route: Route) =>
  withRoutes(route, route.routes?.filter(({ routeName }) => !sceneOf(routeName).ofBox) ?? []);

/** Closes what shows or commands one box, wherever it lies on or over the tabs. */
export const dropFilesOfBox: Change = (root) =>
  changeNamed(changeNamed(root, 'drawer1', withoutBox), 'lightbox', withoutBox);

/** Opens a container anew, with its initial scene. */
export const restart =
  (name: RouteName): Change =>
  (root) =>
    changeNamed(root, name, () => openRoute(name));

/** Gives the scene on show further params. */
export const addParams =
  (params?: Params): Change =>
  (root) => {
    const front = frontOf(root);
    if (!front) return withParams(root, params);
    const { routes = [], index = 0 } = root;
    return withRoutes(root, replaceAt(routes, index, addParams(params)(front)), index);
  };

export const setDrawer =
  (isDrawerOpen: boolean): Change =>
  (root) =>
    changeNamed(root, 'drawer', (drawer) =>
      drawer.isDrawerOpen === isDrawerOpen ? drawer : { ...drawer, isDrawerOpen },
    );
