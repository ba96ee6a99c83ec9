import { t } from '@/i18n/t';
import { type RouteName, type Scene, sceneTree } from '../scenes';

interface Place {
  readonly scene: Scene;
  /** The names on the way down to it, its own last. */
  readonly path: readonly RouteName[];
}

const places = new Map<string, Place>();

function enter(scene: Scene, path: readonly RouteName[]) {
  places.set(scene.key, { scene, path });
  for (const inner of scene.scenes ?? []) enter(inner, [...path, inner.key]);
}

enter(sceneTree, []);

const placeOf = (name: RouteName): Place => {
  const place = places.get(name);
  if (!place) throw new Error(`There is no scene "${name}"`);
  return place;
};

export const hasScene = (name: string): boolean => places.has(name);
export const sceneOf = (name: RouteName): Scene => placeOf(name).scene;
export const pathOf = (name: RouteName): readonly RouteName[] => placeOf(name).path;

/** In a stack, as in the lightbox, scenes lie on one another; the other containers always hold all of theirs. */
export const isStack = (name: RouteName): boolean => ['stack', 'lightbox'].includes(sceneOf(name).kind ?? '');

export function titleOf(name: RouteName): string {
  const { title } = sceneOf(name);
  return title ? t(title) : '';
}
