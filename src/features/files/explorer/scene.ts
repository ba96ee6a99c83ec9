import { IS_ULO } from '@/config/flags';
import { getCurrentScene } from '@/navigation/nav';

/** The explorer has a scene of its own in every edition, and is also the first tab where there is no family feed. */
export const isExplorerScene = (scene: string | null | undefined = getCurrentScene()): boolean =>
  scene === 'fileExplorer' || (!IS_ULO && scene === 'activity');
