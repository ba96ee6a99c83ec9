import {
  type ComponentType,
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useSyncExternalStore,
} from 'react';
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

/** Gives what tells at any time whether the screen is in front, with no other scene over it. It has nothing drawn anew. */
export function useFocusCheck(): () => boolean {
  const { key } = useContext(RouteContext);
  return useCallback(() => sceneOnShow(getRoot()).key === key, [key]);
}

/** Whether the screen is in front. Where that `matters` only at times, a switch of tabs has it drawn anew only then. */
export function useIsFocused(matters = true): boolean {
  const isInFront = useFocusCheck();
  return useSyncExternalStore(subscribe, () => matters && isInFront());
}

const isBehindSibling = (route: Route, key: string): boolean =>
  !!route.routes?.some((inner) => (inner.key === key ? frontOf(route) !== inner : isBehindSibling(inner, key)));

/**
 * Tells a tab that another one has taken its place, as after a link. A scene that opens over the tabs does not count. It
 * shows nothing, and is a component so that the tab itself is not drawn anew.
 */
export function TabLeft({ onLeft }: { readonly onLeft: () => void }) {
  const { key } = useContext(RouteContext);
  const isLeft = useSyncExternalStore(subscribe, () => isBehindSibling(getRoot(), key));
  useOnChange(isLeft, () => isLeft && onLeft());
  return null;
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
