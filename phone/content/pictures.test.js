import { Image } from 'expo-image';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { NO_ANSWER, untilRetry } from '@/components/pictures/loading/untilRetry';
import { bindStore } from '@/store/access';

// The signal that React Native gives the app in place of Node's.
const { AbortController } = require('abort-controller/dist/abort-controller');

test('the wait for a picture that is given up ends with an error, though the signal has no reason', async () => {
  const wish = new AbortController();
  const waiting = untilRetry({ status: NO_ANSWER, token: 'token', failures: 1 }, wish.signal);
  wish.abort();
  await expect(waiting).rejects.toBeInstanceOf(Error);
});

test('a cache that cannot be emptied is reported, and the other is emptied all the same', async () => {
  const dispatch = jest.fn();
  bindStore({ dispatch });
  const failure = new Error('No room');
  jest.spyOn(Image, 'clearMemoryCache').mockRejectedValue(failure);
  const clearDiskCache = jest.spyOn(Image, 'clearDiskCache').mockResolvedValue(true);
  clearPictures();
  await new Promise(setImmediate);
  expect(clearDiskCache).toHaveBeenCalled();
  expect(dispatch.mock.calls).toEqual([[expect.objectContaining({ payload: failure })]]);
});
