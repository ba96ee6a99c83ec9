// A browser shares with an installed page through `public/share/worker.js`. The simulator shares as any other app would.
import type { PhoneEvents } from '../../../simulator/phones/record';
import { files } from '../files';
import { fileAt } from '../files/browserPaths';
import { onPhoneEvent } from '../simulatedPhone';
import { createShareExtension, type Offered, refusal, stage } from './shares';
import type { ShareExtension } from './types';

const offerOf = (reply: Response): Offered => ({
  name: decodeURIComponent(reply.headers.get('x-name') ?? ''),
  mimeType: reply.headers.get('content-type') || undefined,
  // With no size given, stage counts the file as 0 and so passes on the original error when a copy
  // fails.
  async copyTo(path) {
    const copy = await fileAt(path, true);
    // pipeTo closes the writable at the end, and only then does the file hold the data, so getFile
    // must come after it.
    await reply.body?.pipeTo(await copy.createWritable());
    return URL.createObjectURL(await copy.getFile());
  },
});

async function takeFromWorker(id: string) {
  const name = `shared-${id}`;
  try {
    const replies = await (await caches.open(name)).matchAll();
    // Opening a cache that does not exist creates an empty one, so an unknown or already used id
    // ends here.
    if (replies.length === 0) throw refusal('NOT_SUPPORTED');
    // Without this await, the cache would be deleted while the copies are still being made.
    return await stage(replies.map(offerOf));
  } finally {
    await caches.delete(name);
  }
}

async function takeFromSimulator(share: PhoneEvents['share']) {
  if (share.refusal) throw refusal(share.refusal);
  return stage(
    share.files.map(({ text, ...file }) => ({
      ...file,
      size: text.length,
      copyTo: (path) => files.write(path, text).then(() => path),
    })),
  );
}

export const shareExtension: ShareExtension = createShareExtension((open) => {
  onPhoneEvent('share', (share) => open(takeFromSimulator(share)));
  const id = new URLSearchParams(location.search).get('shared');
  if (id === null) return;
  // Takes the id out of the address, because after a reload its cache would be gone and the share
  // refused.
  history.replaceState(history.state, '', location.pathname);
  open(takeFromWorker(id));
});
