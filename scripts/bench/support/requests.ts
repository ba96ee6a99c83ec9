import { slices } from '@/app/slices';
import { askBatch, getBatchGetFilesByIds } from '@/net/batch';
import { getMedia } from '@/net/endpoints/content/media';
import { createStore } from '@/store/createStore';

declare global {
  var timeRequests: () => Promise<{ page: number[]; batch: number[] }>;
}

const BASE = 'https://box.invalid';
const question = { token: 'x'.repeat(900), msgid: 'BENCH' };

const file = (index: number) => ({
  id: String(index).padStart(24, 'f'),
  parentID: 'p'.repeat(24),
  name: `Geburtstag in Köln ${index}.jpg`,
  mimeType: 'image/jpeg',
  size: 3_000_000 + index,
  mTime: new Date(index * 1e9).toISOString(),
  eTag: `"${index}"`,
  image: { width: 4032, height: 3024, orientation: 1, date: new Date(index * 1e9).toISOString() },
});

function answerTo(content: object, index: number) {
  const body = JSON.stringify(content);
  const size = new TextEncoder().encode(body).length.toString(16);
  return `--b\r\nContent-Id: ${index}\r\n\r\nHTTP/1.1 200 OK\r\n\r\n${size}\r\n${body}\r\n0\r\n\r\n\r\n`;
}

/** The milliseconds of one request, many times over. The reply is there at once, so all of it is the app's own work. */
async function time(reply: string, repeats: number, request: () => Promise<unknown>) {
  const { buffer } = new TextEncoder().encode(reply);
  const response = {
    status: 200,
    headers: new Headers(),
    bodyUsed: true,
    text: async () => reply,
    arrayBuffer: async () => buffer,
  };
  globalThis.fetch = async () => response as Response;
  const times: number[] = [];
  for (let turn = 0; turn < 15; turn++) {
    const start = performance.now();
    for (let i = 0; i < repeats; i++) await request();
    times.push((performance.now() - start) / repeats);
  }
  return times;
}

globalThis.timeRequests = async () => {
  createStore(slices, { read: async () => ({}), write: async () => {} });
  const files = Array.from({ length: 1000 }, (_, index) => file(index));
  const ids = files.map(({ id }) => id);
  return {
    page: await time(JSON.stringify({ files: files.slice(0, 300), pageToken: '' }), 20, () =>
      getMedia(BASE, question.token, { limit: 300, msgid: question.msgid }),
    ),
    batch: await time(`${files.map(answerTo).join('')}--b--`, 1, () =>
      askBatch('batchGetFiles', BASE, getBatchGetFilesByIds(ids, { pretty: false }), question),
    ),
  };
};
