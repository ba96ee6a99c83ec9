// What the rules of the back button ask about a press, and the words in which they answer.
import { IS_PVO } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import type { ActionRecord } from '@/store/actions/action';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { prevScene } from '../nav';
import { isExplorer } from '../tabs/selectors';
import { isTab } from '../tabs/tabs';

export interface Press {
  /** Where the button was pressed. It stays the same while the rules close that scene. */
  readonly scene: SceneKey;
  readonly state: RootState;
}

/** As the last step of a rule: the rules after it are asked too. */
export const GO_ON = Symbol('go on');

/** An action to dispatch, something to call, or a pause. */
export type Step = ActionRecord | (() => unknown) | { readonly wait: number } | typeof GO_ON;

export type Condition = (press: Press) => unknown;

export interface Rule {
  readonly when: Condition;
  readonly does: (press: Press) => readonly Step[];
}

export const on =
  (...scenes: readonly SceneKey[]): Condition =>
  ({ scene }) =>
    scenes.includes(scene);

export const is =
  (selector: (state: RootState) => unknown): Condition =>
  ({ state }) =>
    selector(state);

export const not =
  (condition: Condition): Condition =>
  (press) =>
    !condition(press);

export const all =
  (...conditions: readonly Condition[]): Condition =>
  (press) =>
    conditions.every((condition) => condition(press));

export const any =
  (...conditions: readonly Condition[]): Condition =>
  (press) =>
    conditions.some((condition) => condition(press));

export const inPvo: Condition = () => IS_PVO;

export const onTab: Condition = ({ scene }) => isTab(scene);
/** In crh and pvo the first tab is the explorer. */
export const onFilesTab: Condition = ({ scene }) => isExplorer(scene);
export const onFiles = any(on('fileExplorer'), onFilesTab);

export const depthOf = ({ state }: Press) => select.getFilesHistory(state).size;
export const atRoot: Condition = (press) => depthOf(press) === 1;
export const searchShows = is(select.getSearchActiveState);

export const cameFrom =
  (...scenes: readonly string[]): Condition =>
  () =>
    scenes.includes(prevScene() ?? '');

/** Where there is nothing left to go back to. The lock is no such place while it interrupts work that would be lost. */
export const onExitScene = any(
  on('landing', 'endUserLicenseAgreement'),
  all(onTab, any(not(onFilesTab), atRoot)),
  all(
    on('passcodeVerify'),
    not(is(select.getCreatingAnAlbumMode)),
    not(cameFrom('zephOnBoarding', 'zephWiFiSettings')),
  ),
);
