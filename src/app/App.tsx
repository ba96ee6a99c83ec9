import { type ReactNode, useEffect } from 'react';
import { onHardwareBack } from '@/navigation/hardwareBack';
import { getCurrentScene } from '@/navigation/nav';
import { onAppStateChange } from '@/platform/app-state';
import { store } from '@/store/access';
import type { settingsActions } from '@/store/actions/settings';
import { UI } from '@/store/types/session';

export interface AppProps {
  readonly onAppStateChange: typeof settingsActions.onAppStateChange;
  readonly children: ReactNode;
}

/** The root of everything on screen. It tells the store what happens to the app from outside. */
export function App({ onAppStateChange: report, children }: AppProps) {
  useEffect(() => onAppStateChange(report), [report]);
  useEffect(
    () => onHardwareBack(() => store.dispatch({ type: UI.ANDROID_BACK_BUTTON, scene: getCurrentScene(true) } as never)),
    [],
  );
  return children;
}
