/*
 * Builds the navigation actions, whose scenes are limited to known keys.
 */
import type { SceneKey } from '@/config/sceneKeys';
import { NAV } from '../types/session';
import { action } from './action';

export const nav = {
  onGoToScene: (scene: SceneKey) => action(NAV.GO_TO_SCENE, scene),
  // Null is allowed, for when there is no scene.
  onSetHistoryPathPrevScene: (currentScene: SceneKey | null) =>
    action(NAV.SET_HISTORY_PATH_PREV_SCENE, { currentScene }),
};
