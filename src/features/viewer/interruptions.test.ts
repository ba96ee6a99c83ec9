import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';

test('a call stops the video on show, and its end starts only what it has stopped', async () => {
  const { app, open } = await startExplorer({
    screens: true,
    before: ({ box }) => box.controls.addSamples(),
  });
  const { player, appState } = app.phone;
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.advance(1000);
  await open('Samples');
  await app.advance(500);
  await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Stored.mp4')));
  await app.advance(500);
  const seen: unknown[] = [];
  const call = async (state: 'ringing' | 'idle') => {
    await app.controls.setCall({ state });
    seen.push(player.current?.paused);
  };

  await app.press('Play video');
  await call('ringing');
  await call('idle');
  await app.press('Pause');
  await call('ringing');
  await call('idle');
  expect(seen.splice(0)).toEqual([true, false, true, true]);

  // The call has the whole screen.
  await app.press('Play');
  await call('ringing');
  await app.settle(() => appState.set('background'));
  await call('idle');
  await app.settle(() => appState.set('active'));
  expect([...seen.splice(0), player.current?.paused, player.loads.length]).toEqual([true, true, false, 2]);

  await call('ringing');
  await app.press('Close full screen');
  await call('idle');
  expect([player.current, app.state.videoPlayer.play]).toEqual([undefined, false]);
});

test('a call stops a video that is still to fill the screen, and its end starts that', async () => {
  const { app } = await startExplorer();
  const { telephony, videoPlayer } = app.actions;
  await app.dispatch(videoPlayer.onVideoPlay(true));
  const seen: boolean[] = [];
  for (const state of [1, 2, 0]) {
    await app.dispatch(telephony.onTelephonyChanged({ data: { state } }));
    seen.push(app.state.videoPlayer.play);
  }
  expect(seen).toEqual([false, false, true]);
});

test('a conversation that a notification opens over a video stops it, and leaves it where it was', async () => {
  const { app, open } = await startExplorer({
    os: 'ios',
    screens: true,
    before: ({ box }) => box.controls.addSamples(),
  });
  const { player } = app.phone;
  const fileGroupId = await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  await app.advance(5000);
  await open('Samples');
  await app.advance(500);
  await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Stored.mp4')));
  await app.advance(500);
  await app.press('Play video');
  const data = { eventType: 'COMMENT_ADDED', deviceId: app.box.world.box.id, fileGroupId };
  await app.controls.pushNotification({ title: 'News', data, isTapped: true, isAppInFocus: true });
  await app.advance(1500);
  expect([!!screen.queryByRole('dialog', { name: 'Conversation' }), player.current?.paused]).toEqual([true, true]);
  await app.press('Done');
  await app.press('Play');
  expect([player.current?.paused, player.loads.length]).toEqual([false, 1]);
});
