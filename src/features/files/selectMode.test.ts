/*
 * Takes each of the two lists through off, on, on, off in a started app, so a repeated request
 * that turned the flag over again would show in the recorded values.
 */
import { expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';

test('select mode stays as it was asked for, however often that is', async () => {
  const app = await startApp({ photos: 0 });
  const { setSelectMode } = await import('./selectMode');
  const seen = [];
  for (const list of ['photos', 'files'] as const) {
    for (const isOn of [false, true, true, false]) {
      await app.settle(() => setSelectMode(list, isOn));
      seen.push(list === 'photos' ? app.state.media.isSelectMode : app.state.ui.selectModeVisible);
    }
  }
  expect(seen).toEqual([false, true, true, false, false, true, true, false]);
});
