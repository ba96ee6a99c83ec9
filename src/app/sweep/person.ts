// For tests: the eyes and hands of somebody who waits patiently, and gives up when what they look for does not come.
import { fireEvent } from '@testing-library/react';
import type { TestApp } from '../testing/startApp';

export class GaveUp extends Error {}

/** Together longer than any request may take. */
const PATIENCE = [500, 1500, 3000, 5000, 10_000, 45_000];
const MOMENT = 500;

const CONTROLS = ['button', 'tab', 'radio', 'checkbox', 'switch'].map((role) => `[role=${role}]`).join();

/** Testing Library's search by role computes styles, which over thousands of runs takes longer than the app. */
const inFront = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].filter((one) => !one.closest('[aria-hidden=true]'));

const nameOf = (control: Element) => control.getAttribute('aria-label') ?? control.textContent ?? '';
const isCalled = (name: string | RegExp) => (control: Element) =>
  typeof name === 'string' ? nameOf(control) === name : name.test(nameOf(control));
const controls = () => inFront(`button,${CONTROLS}`).filter((one) => one.getAttribute('aria-disabled') !== 'true');

export const showsSpinner = () => inFront('[role=progressbar][aria-label^=Loading]').length > 0;

export function personAt(app: TestApp) {
  let seen = '';
  const eyes = new MutationObserver((changes) => {
    for (const { target, addedNodes, type } of changes)
      for (const node of type === 'childList' ? addedNodes : [target]) seen += `${node.textContent}\n`;
  });
  eyes.observe(document.body, { subtree: true, childList: true, characterData: true });

  async function until<Found>(what: unknown, find: () => Found) {
    for (const pause of PATIENCE) {
      if (find()) break;
      await app.advance(pause);
    }
    const found = find();
    if (found) return found;
    throw new GaveUp(`No ${what} on ${app.nav.getCurrentScene()}, but: ${controls().map(nameOf).join(' | ')}`);
  }

  async function act(step: () => unknown) {
    await app.settle(step);
    await app.advance(MOMENT);
  }

  return {
    /** Whether such a text has been on show at any time. */
    saw: (text: RegExp) => text.test(seen),
    sees: (name: RegExp) => controls().some(isCalled(name)),
    leave: () => eyes.disconnect(),
    reach: (scene: string) => until(scene, () => app.nav.getCurrentScene() === scene),
    async press(...names: (string | RegExp)[]) {
      for (const name of names) {
        const control = await until(name, () => controls().findLast(isCalled(name)));
        await act(() => fireEvent.click(control));
      }
    },
    async type(value: string) {
      const field = await until('field', () => inFront('input:not([type=checkbox]),textarea')[0]);
      await app.settle(() => fireEvent.change(field, { target: { value } }));
      await act(() => fireEvent.blur(field));
    },
    /** Answers the phone's own alert. */
    async answer(label: string) {
      await until('alert', () => app.phone.alert.shown);
      await act(() => app.phone.alert.press(label));
    },
    /** Picks from the phone's own sheet. */
    async choose(entry: RegExp) {
      const option = await until(entry, () => app.phone.sheet.shown?.options.find((one) => entry.test(one)));
      await act(() => app.phone.sheet.choose(option));
    },
  };
}

export type Hands = ReturnType<typeof personAt>;
