import { expect, test, vi } from 'vitest';
import { onHardwareBack } from './hardwareBack';

test('a press of the browser’s back button goes to the listener that came last, and never leaves the page', async () => {
  const presses: string[] = [];
  const press = async () => {
    const before = presses.length;
    history.back();
    await vi.waitFor(() => expect(presses).toHaveLength(before + 1));
  };
  const ignoreApp = onHardwareBack(() => presses.push('app'));
  const ignoreViewer = onHardwareBack(() => presses.push('viewer'));
  dispatchEvent(new Event('pointerup'));

  await press();
  await press();
  ignoreViewer();
  ignoreViewer();
  await press();
  expect(presses).toEqual(['viewer', 'viewer', 'app']);
  ignoreApp();
});
