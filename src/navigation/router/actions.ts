import type { SceneKey } from '@/config/sceneKeys';
import { type Matcher, when } from '@/store/match';
import type { RouteName } from '../scenes';
import type { Params } from './route';

/** What the router tells the store. All but `FOCUS` come before the change, while the scene being left is on show. */
export const ROUTER = {
  /** The scenes are drawn anew: the phone had closed the app's window and kept its process. */
  INIT: 'Navigation/INIT',
  /** An open scene comes to the front. */
  NAVIGATE: 'Navigation/NAVIGATE',
  /** A scene opens on a stack. */
  PUSH: 'Navigation/PUSH',
  /** A scene is left for the one beneath it. The payload is its leaver's, the meta names it. */
  BACK: 'Navigation/BACK',
  RESET: 'Navigation/RESET',
  JUMP: 'Navigation/JUMP',
  /** The scene on show is given other params. */
  REFRESH: 'Navigation/REFRESH',
  OPEN_DRAWER: 'Navigation/OPEN_DRAWER',
  DRAWER_CLOSED: 'Navigation/DRAWER_CLOSED',
  /** Another scene than before is now on show. */
  FOCUS: 'Navigation/FOCUS',
} as const;

export interface Target {
  readonly routeName: RouteName;
  readonly params?: Params;
}

declare module '@/store/actions' {
  interface Payloads {
    [ROUTER.NAVIGATE]: Target;
    [ROUTER.PUSH]: Target;
    [ROUTER.RESET]: Target;
    [ROUTER.JUMP]: Target;
    [ROUTER.REFRESH]: Target;
    [ROUTER.FOCUS]: Target;
  }
}

/** `latest(opened('settings'), …)` */
export const opened = (scene: SceneKey) =>
  when([ROUTER.NAVIGATE, ROUTER.PUSH], ({ payload }) => payload.routeName === scene);

/** `on(left('passcodeVerify'), () => false)` */
export const left = (scene: SceneKey) => when(ROUTER.BACK, ({ meta }) => meta === scene);

/** `latest(focused('mediaView'), …)` */
export const focused = (scene: SceneKey) => when(ROUTER.FOCUS, ({ payload }) => payload.routeName === scene);

/** The lock has gone. A scene that closes beneath it is told under its own name. */
export const unlocked: Matcher = { types: [ROUTER.BACK], test: ({ meta }) => meta === 'passcodeVerify' };
