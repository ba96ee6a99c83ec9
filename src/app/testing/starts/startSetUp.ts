// For tests: somebody who has an account but no box yet.
import { fireEvent, screen } from '@testing-library/react';
import { personOf } from '../../../../simulator/family';
import { type Setting, startApp } from '../startApp';

export const ada = personOf('ada@example.com');

/** Longer than the longest search: its list, its pings and its pause. */
const SEARCH = 18_600;

/** The family's box stands in another house, so that a search finds only what the test adds. */
export async function startSetUp({ before, ...setting }: Setting = {}) {
  const app = await startApp({
    screens: true,
    person: ada,
    photos: 2,
    ...setting,
    async before(world) {
      await world.box.controls.addPerson({ email: ada.email, firstName: 'Ada' });
      await world.box.controls.setBoxState({ isAtHome: false });
      await before?.(world);
    },
  });
  const type = (value: string) =>
    app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value } }));

  return {
    app,
    type,
    scene: () => app.nav.getCurrentScene(),
    heading: () => screen.getAllByRole('heading')[0]?.textContent,
    /** Presses what starts a search, and waits until that is over. */
    async search(button = 'Continue') {
      await app.press(button);
      await app.advance(SEARCH);
    },
    /** Opens the code entry unless it is on show, and sends a code. */
    async send(code: string) {
      await app.settle(() => app.nav.navToScene('enterDeviceCode'));
      await type(code);
      await app.press(/^Get started/);
    },
  };
}
