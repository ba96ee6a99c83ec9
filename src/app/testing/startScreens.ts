// For tests: the app with its screens, in a new window, or in a state that no workflow needs to lead to.
import { cleanup, render } from '@testing-library/react';
import { createElement } from 'react';
import { onTestFinished, vi } from 'vitest';
import { onLoadedState } from '@/store/rootReducer';
import type { RootState } from '@/store/state';
import { type Setting, startApp, type TestApp } from './startApp';

export type Changes = { readonly [Slice in keyof RootState]?: Partial<RootState[Slice]> };

/** Gives all on the screen the size of a phone until the end of the test. Without one the lists draw no rows. */
export function giveSize() {
  const width = vi.spyOn(Element.prototype, 'clientWidth', 'get').mockReturnValue(390);
  const height = vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(800);
  onTestFinished(() => {
    width.mockRestore();
    height.mockRestore();
  });
}

/** What Android does for another display size, or after it has ended the app's window. */
export async function openNewWindow(app: TestApp, meanwhile = () => app.advance(1000)) {
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(cleanup);
  await meanwhile();
  const { Root } = await import('../Root');
  await app.settle(() => void render(createElement(Root)));
  await app.settle(() => app.phone.appState.set('active'));
}

const isPlain = (value: unknown): value is object => value?.constructor === Object;

export async function startScreens(setting?: Setting) {
  const app = await startApp({ screens: true, photos: 2, ...setting });
  await app.advance(1000);

  /** Changes fields of slices, and leaves their other fields. */
  function change(changes: Changes) {
    const slices = Object.entries(changes).map(([name, fields]) => {
      const slice = app.state[name as keyof RootState];
      return [name, isPlain(slice) && isPlain(fields) ? { ...slice, ...fields } : fields];
    });
    return app.dispatch(onLoadedState(Object.fromEntries(slices)));
  }

  /** The types of the actions that a step leads to. */
  async function toldBy(step: () => Promise<unknown>) {
    const before = app.told.length;
    await step();
    return app.told.slice(before).map(({ type }) => type);
  }
  return { app, change, toldBy };
}
