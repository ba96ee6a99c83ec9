import { NO_ANSWER, untilRetry } from '@/components/pictures/untilRetry';

// The signal that React Native gives the app in place of Node's.
const { AbortController } = require('abort-controller/dist/abort-controller');

test('the wait for a picture that is given up ends with an error, though the signal has no reason', async () => {
  const wish = new AbortController();
  const waiting = untilRetry({ status: NO_ANSWER, token: 'token', failures: 1 }, wish.signal);
  wish.abort();
  await expect(waiting).rejects.toBeInstanceOf(Error);
});
