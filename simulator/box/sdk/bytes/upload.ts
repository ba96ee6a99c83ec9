// Takes the bytes of a file. Assumed: they come whole in one PUT, and `custom` is then their SHA-256 in hex.
import { createHash, randomUUID } from 'node:crypto';
import { createWriteStream, mkdtempSync, rmSync } from 'node:fs';
import { rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { hangUp, silence } from '../../../http/reply';
import type { Answer } from '../../../http/routes';
import type { Library } from '../../../library/library';
import { examine } from '../../../library/received';
import { type Ask, done, found, itemOf, refusal } from '../ask';

export const mishaps = ['cut', 'stall', 'corrupt'] as const;

export const reception = () => ({
  /** How many more bytes each box takes. One that is not listed takes any number. */
  room: new Map<Library, number>(),
  /** What happens to the next bodies, one each. */
  mishaps: [] as (typeof mishaps)[number][],
});

let folder: string | undefined;

/** What is uploaded lasts as long as the simulator, like all else on a box. */
function uploadsFolder() {
  if (folder) return folder;
  const made = mkdtempSync(join(tmpdir(), 'uploads-'));
  process.once('exit', () => rmSync(made, { recursive: true, force: true }));
  folder = made;
  return made;
}

async function receive(ask: Ask, draft: string, isCorrupted: boolean) {
  const hash = createHash('sha256');
  let size = 0;
  async function* counted() {
    for await (const sent of ask.chunks()) {
      const chunk = isCorrupted && size === 0 ? sent.map((byte, at) => (at === 0 ? ~byte : byte)) : sent;
      size += chunk.length;
      hash.update(chunk);
      yield chunk;
    }
  }
  await pipeline(counted, createWriteStream(draft));
  return { size, hash: hash.digest('hex') };
}

/** The file shows its new content only when all of it has come. */
export async function writeContent(ask: Ask): Promise<Answer> {
  const { library, world } = ask;
  const { mimeType } = found(itemOf(ask).body, 'file');
  const { room, mishaps: coming } = world.state(reception);
  const mishap = coming.shift();
  if (mishap === 'cut') return hangUp;
  if (mishap === 'stall') return silence;

  const draft = join(uploadsFolder(), randomUUID());
  try {
    const received = await receive(ask, draft, mishap === 'corrupt').catch(() => undefined);
    if (!received) return hangUp;
    const { size, hash } = received;
    const left = (room.get(library) ?? Number.POSITIVE_INFINITY) - size;
    if (left < 0) throw refusal(507, 'insufficientStorage', 'The box is full');
    room.set(library, left);

    const file = join(uploadsFolder(), hash);
    await rename(draft, file);
    const { takenAt, ...facts } = await examine(file, mimeType, hash);
    // Looked for again, because it may have been deleted meanwhile.
    library.write(itemOf(ask), { key: hash, hash, mimeType, size, original: async () => file, ...facts }, takenAt);
    return done;
  } finally {
    await rm(draft, { force: true });
  }
}
