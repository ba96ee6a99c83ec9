import { expect, test } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { VIDEO } from '@/store/types/content/viewer';

test('a call stops the video on show, and its end starts it; a photo is left alone', async () => {
  const { app, change } = await startScreens({ photos: 15 });
  const idOf = (isVideo: boolean) => app.state.media.files?.find(({ video }) => !!video === isVideo)?.id;
  async function playAfter(state: 'idle' | 'ringing', isVideo: boolean, play: boolean) {
    await change({ fileSlider: { selectedFileId: idOf(isVideo) }, videoPlayer: { play } });
    const before = app.told.length;
    await app.controls.setCall({ state });
    return app.told.slice(before).find(({ type }) => type === VIDEO.PLAY)?.payload;
  }

  expect(await playAfter('ringing', true, true)).toBe(false);
  expect(await playAfter('idle', true, false)).toBe(true);
  expect(await playAfter('ringing', true, false)).toBeUndefined();
  expect(await playAfter('idle', false, false)).toBeUndefined();
});
