import { fileAt } from '../files/browserPaths';
import { piecesOf } from '../files/browserStreams';
import { photoLibrary } from '../photo-library';
import type { ContentRequest, OnProgress, OpenSource } from './types';

async function hash(file: File, signal: AbortSignal) {
  const hasher = await (await import('hash-wasm')).createSHA256();
  for await (const piece of piecesOf(file.stream())) {
    signal.throwIfAborted();
    hasher.update(piece);
  }
  return hasher.digest('hex');
}

/** Not `fetch`, which tells nothing of a body's progress. The browser reads the file as it goes. */
const send = (file: File, { url, method, headers }: ContentRequest, signal: AbortSignal, onProgress: OnProgress) =>
  new Promise<number>((resolve, reject) => {
    signal.throwIfAborted();
    const request = new XMLHttpRequest();
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded }) => onProgress({ bytesSent: loaded });
    request.onloadend = () => (request.status ? resolve(request.status) : reject(new Error('No reply has come')));
    signal.addEventListener('abort', () => request.abort());
    request.send(file);
  });

/** Only the files of the page's origin outlive a reload, so the library brings its photos there. */
export const openSource: OpenSource = async (uri) => {
  const file = await (await fileAt(await photoLibrary.fileOf(uri))).getFile();
  return {
    get address() {
      return URL.createObjectURL(file);
    },
    name: file.name,
    mimeType: file.type || undefined,
    size: file.size,
    modified: file.lastModified,
    hash: (signal) => hash(file, signal),
    send: (...how) => send(file, ...how),
  };
};
