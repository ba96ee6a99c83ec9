import { useEffect, useSyncExternalStore } from 'react';
import { RouteView } from './RouteView';
import { getRoot, onScenesDrawn, subscribe } from './router/router';
import { type Screens, ScreensContext } from './screens';

/** All that is open in the app. A scene without a screen shows a placeholder. */
export function Scenes({ screens }: { readonly screens: Screens }) {
  const root = useSyncExternalStore(subscribe, getRoot);
  useEffect(onScenesDrawn, []);
  return (
    <ScreensContext.Provider value={screens}>
      <RouteView route={root} />
    </ScreensContext.Provider>
  );
}
