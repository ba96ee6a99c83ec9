import type { ReactNode } from 'react';
import type { RouteName } from '../scenes';
import { isStack, sceneOf } from './sceneTable';

export type Params = Readonly<Record<string, unknown>>;

/** What is open: one level of the tree, with the levels it holds. It lives outside React and is never changed in place. */
export interface Route {
  /** Fresh for every opening, so that a scene that is closed and opened again starts anew. */
  readonly key: string;
  readonly routeName: RouteName;
  readonly params?: Params;
  readonly routes?: readonly Route[];
  /** Which of the routes is in front. */
  readonly index?: number;
  readonly isDrawerOpen?: boolean;
}

/** From the open scenes before to those after. */
export type Change = (root: Route) => Route;

let opened = 0;

export function openRoute(routeName: RouteName, params?: Params): Route {
  opened += 1;
  const route = { key: `${routeName}-${opened}`, routeName, params };
  const { kind, scenes } = sceneOf(routeName);
  if (!scenes) return route;
  const initial = isStack(routeName) ? scenes.slice(0, 1) : scenes;
  return {
    ...route,
    routes: initial.map(({ key }) => openRoute(key)),
    index: 0,
    ...(kind === 'drawer' && { isDrawerOpen: false }),
  };
}

export const frontOf = ({ routes, index = 0 }: Route): Route | undefined => routes?.[index];

/** The innermost route in front: the scene that the person sees. */
export function sceneOnShow(route: Route): Route {
  const front = frontOf(route);
  return front ? sceneOnShow(front) : route;
}

/** The names on the way down to the newest open route of a name, or nothing. */
export function pathTo({ routes = [] }: Route, name: RouteName): readonly RouteName[] | undefined {
  for (const route of [...routes].reverse()) {
    if (route.routeName === name) return [name];
    const path = pathTo(route, name);
    if (path) return [route.routeName, ...path];
  }
  return undefined;
}

export const holds = (route: Route, key: string): boolean =>
  route.key === key || !!route.routes?.some((inner) => holds(inner, key));

export interface ContainerProps {
  readonly route: Route;
  /** What each of the routes shows, in their order. */
  readonly children: readonly ReactNode[];
}
