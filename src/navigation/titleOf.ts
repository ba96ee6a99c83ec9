import { t } from '@/i18n/t';
import { sceneOf } from './router/sceneTable';
import type { RouteName } from './scenes';

/** The title of a scene. One that has none is called by its key: "albumPageCameraRoll" is "Album page camera roll". */
export function titleOf(name: RouteName): string {
  const { title } = sceneOf(name);
  if (title) return t(title);
  const words = name.replace(/(?<=[a-z\d])(?=[A-Z])/g, ' ').replace(/ [A-Z](?=[a-z])/g, (start) => start.toLowerCase());
  return words.charAt(0).toUpperCase() + words.slice(1);
}
