// The back buttons that the open pages show. The phone's own does what the one on show does.
import { passKey } from '@/components/button/leading';
import type { SceneKey } from '@/config/sceneKeys';
import { sceneOnShow } from '../router/route';
import { getRoot } from '../router/router';

interface PageButton {
  /** The key of the route that the page is drawn for. */
  readonly route: string;
  readonly press: () => void;
}

let buttons: readonly PageButton[] = [];

export const registerPageButton = (route: string) => (press: () => void) => {
  const button = { route, press };
  buttons = [...buttons, button];
  return () => {
    buttons = buttons.filter((other) => other !== button);
  };
};

/** Only while the scene is in front: an earlier rule may have closed it. A page within a page has come last. */
export function getPageButton(scene: SceneKey): (() => void) | undefined {
  const { key, routeName } = sceneOnShow(getRoot());
  const button = routeName === scene && buttons.findLast(({ route }) => route === key);
  return button ? () => passKey(button.press) : undefined;
}
