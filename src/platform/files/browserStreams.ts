const PIECE = 1024 ** 2;

/** Not every browser can read into a buffer that it is given. */
function fillingReader(stream: ReadableStream<Uint8Array<ArrayBuffer>>) {
  try {
    return stream.getReader({ mode: 'byob' });
  } catch {
    return undefined;
  }
}

/**
 * Reads again and again into one buffer, so a piece holds only until the next is asked for. Fresh ones would pile up by
 * the hundred before the browser clears them away.
 */
export async function* piecesOf(stream: ReadableStream<Uint8Array<ArrayBuffer>>) {
  const filling = fillingReader(stream);
  const plain = filling ? undefined : stream.getReader();
  let buffer = new ArrayBuffer(PIECE);
  try {
    while (true) {
      const read = await (filling?.read(new Uint8Array(buffer)) ?? plain?.read());
      if (!read || read.done) return;
      yield read.value;
      buffer = read.value.buffer;
    }
  } finally {
    (filling ?? plain)?.cancel().catch(() => {});
  }
}
