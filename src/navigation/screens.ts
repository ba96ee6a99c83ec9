import { type ComponentType, createContext, useContext, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { useOnChange } from '@/components/useOnChange';
import { getIsDrawerOpenedFromRouter, isOpen } from './nav';
import { frontOf, type Params, type Route, sceneOnShow } from './router/route';
import { getRoot, subscribe } from './router/router';
import type { RouteName } from './scenes';

export interface ScreenProps {
  /** What the scene was opened or refreshed with. */
  readonly params: Params;
}

/** The screen of each scene; `toast` lies over them all. */
export type Screens = { readonly [Name in RouteName]?: ComponentType | ComponentType<ScreenProps> };

export const ScreensContext = createContext<Screens>({});

/** The route that a screen is drawn for. */
export const RouteContext = createContext<Route>(getRoot());

/** Whether the screen is in front, with no other scene over it. */
export function useIsFocused(): boolean {
  const { key } = useContext(RouteContext);
  return useSyncExternalStore(subscribe, () => sceneOnShow(getRoot()).key === key);
}

const isBehindSibling = (route: Route, key: string): boolean =>
  !!route.routes?.some((inner) => (inner.key === key ? frontOf(route) !== inner : isBehindSibling(inner, key)));

/** Tells a tab that another one has taken its place, as after a link. A scene that opens over the tabs does not count. */
export function useTabLeft(listener: () => void): void {
  const { key } = useContext(RouteContext);
  const isLeft = useSyncExternalStore(subscribe, () => isBehindSibling(getRoot(), key));
  useOnChange(isLeft, () => isLeft && listener());
}

let backListeners: readonly (() => void)[] = [];

/** What the screen in front does on the back button by itself, if anything. */
export const getBackListener = () => backListeners.at(-1);

/** Takes the back button ahead of the scenes' rules, for as long as there is a listener and the screen is in front. */
export function useHardwareBack(listener: (() => void) | false): void {
  const isTaken = useIsFocused() && !!listener;
  const onPress = useEffectEvent(() => {
    if (listener) listener();
  });
  useEffect(() => {
    if (!isTaken) return undefined;
    const press = () => onPress();
    backListeners = [...backListeners, press];
    return () => {
      backListeners = backListeners.filter((other) => other !== press);
    };
  }, [isTaken]);
}

/**
 * Tells a screen that its scene is closed. A screen alone may go and come back: a new language draws all of them anew, and
 * so does Android with each new window that it makes for the app.
 */
export function useSceneClosed(listener: () => void): void {
  const { routeName } = useContext(RouteContext);
  const onGone = useEffectEvent(() => {
    if (!isOpen(routeName)) listener();
  });
  useEffect(() => () => onGone(), []);
}

export const useIsDrawerOpen = (): boolean => useSyncExternalStore(subscribe, getIsDrawerOpenedFromRouter);
