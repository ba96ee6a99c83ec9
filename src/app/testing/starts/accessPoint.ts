// For tests: what a person does with a box's own Wi-Fi, and what the logs tell of it.
import { expect } from 'vitest';
import type { TestApp } from '../startApp';

export const HELLO = '0c97f1e6-a555-11e7-abc4-cec278b6b50a';

/** Leaves the app for the phone's settings, changes something there and comes back. */
export async function visitSettings(app: TestApp, change: () => unknown = () => {}) {
  await app.settle(() => app.phone.appState.set('background'));
  await change();
  await app.settle(() => app.phone.appState.set('active'));
  // A return makes the app ask the cloud for news, which is out of reach on a box's own Wi-Fi.
  for (const error of app.takeErrors()) expect(error).toMatchObject({ cause: { message: 'Network request failed' } });
}

/** From the page with the reset button until the app has tried to greet the box. */
export async function joinBox(app: TestApp, box?: string) {
  await app.press('Continue');
  await app.press('Continue');
  await visitSettings(app, () => app.controls.joinAccessPoint({ box }));
}

export const goHome = (app: TestApp, name?: string) =>
  visitSettings(app, () => app.controls.setNetwork({ type: 'wifi', name }));

/** The records that have reached the collector, of the operations that begin so, each once and in order. */
export async function recordsOf(app: TestApp, start: string) {
  const posts = await app.controls.readReceived({ receiver: 'logs' });
  const lines = new Set(posts.flatMap(({ text }) => text.split('\n')));
  const records = [...lines].map((line) => JSON.parse(line));
  return records
    .map(({ options, body }) => ({ operation: String(options?.operation), body }))
    .filter(({ operation }) => operation.startsWith(start));
}
