import { useEffect, useSyncExternalStore } from 'react';
import { useLanguage } from '@/i18n/currentLanguage';
import { RouteView } from './RouteView';
import { getRoot, onScenesDrawn, subscribe } from './router/router';
import { type Screens, ScreensContext } from './screens';

/** All that is open in the app. A new language draws all of it anew, so that no screen has to listen for one. */
export function Scenes({ screens }: { readonly screens: Screens }) {
  const root = useSyncExternalStore(subscribe, getRoot);
  useEffect(onScenesDrawn, []);
  return (
    <ScreensContext.Provider value={screens}>
      <RouteView key={useLanguage()} route={root} />
    </ScreensContext.Provider>
  );
}
