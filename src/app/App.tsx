import { type ReactNode, useEffect, useState } from 'react';
import { isAndroid } from '@/config/checks';
import { onHardwareBack } from '@/navigation/hardwareBack';
import { getCurrentScene } from '@/navigation/nav';
import { onAppStateChange } from '@/platform/app-state';
import { store } from '@/store/access';
import { UI } from '@/store/types/app/ui';
import { type AppStateActions, appStateHandler } from './appStateHandler';

export interface AppProps extends AppStateActions {
  readonly children: ReactNode;
}

/** The root of everything on screen. It tells the store what happens to the app from outside. */
export function App({ children, ...actions }: AppProps) {
  const [handleAppState] = useState(() => appStateHandler(actions));
  useEffect(() => {
    // Android does not tell that an app has come to the front with its first view.
    if (isAndroid) handleAppState('active');
    return onAppStateChange(handleAppState);
  }, [handleAppState]);
  useEffect(
    () => onHardwareBack(() => store.dispatch({ type: UI.ANDROID_BACK_BUTTON, scene: getCurrentScene(true) } as never)),
    [],
  );
  return children;
}
