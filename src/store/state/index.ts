import { type AppState, eula, themeColor } from './app';
import { connectionInfo, network } from './connection';
import { nav } from './navigation';
import { requests } from './requests';
import { context, session } from './session';
import { media } from './timeline';

/** Every slice with its initial value. The state's layout version is the number of its last migration. */
export const initialState = {
  appLaunched: 0,
  appState: 'active' as AppState,
  backButtonExitedApp: null as boolean | null,
  backButtonRecentScene: null as string | null,
  connectionInfo,
  context,
  eula,
  isHydrateComplete: false,
  language: '',
  languageIso: '',
  media,
  nav,
  network,
  requests,
  session,
  themeColor,
  version: 10,
};

export type RootState = Readonly<typeof initialState>;
export type SliceName = keyof RootState;
