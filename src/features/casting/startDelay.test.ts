/*
 * Sends the same load event through a started app twice, first with no message pending and then
 * with one placed in the state. Only the second may be logged, and the message is then cleared.
 */
import { expect, test, vi } from 'vitest';
import { startApp } from '@/app/testing/startApp';

test("the television's delay is logged in seconds, and only while a start is pending", async () => {
  const app = await startApp({ photos: 0 });
  const { onLoadedState } = await import('@/store/rootReducer');
  const logged = vi.spyOn(await import('@/net/logs/records'), 'chromecastSumoMessage');
  const loaded = app.actions.chromecast.onChromecastMediaLoaded(true);
  await app.dispatch(loaded);
  // 1500 ms ago, logged as 1.5. The type START gives way to that of the log entry.
  const pending = { message: { type: 'START', videoId: 'a' }, timeStamp: Date.now() - 1500 };
  await app.dispatch(onLoadedState({ chromecastSumoMessageData: pending }));
  await app.dispatch(loaded);
  expect(logged.mock.calls).toEqual([
    ['VIDEO_PLAYER_CHROMECAST', { type: 'PLAYBACK_START_DELAY', videoId: 'a', delay: 1.5 }],
  ]);
  expect(app.told.at(-1)).toEqual(app.actions.chromecast.onChromecastSumoMessageClear());
});
