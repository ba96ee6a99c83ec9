// Fetching and opening a PDF in a browser. The reader's files are served beside the app: see scripts/shared/pdfReader.mjs.
import type * as PdfJs from 'pdfjs-dist';
import { failureOfStatus, type PdfFailure } from './types';

const FOLDER = '/pdf/';

let reader: Promise<typeof PdfJs> | undefined;
let tries = 0;

/** A script of its own, as the bundler cannot hold a module that uses `import.meta`. */
export function loadReader() {
  reader ??= new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.type = 'module';
    // A browser remembers that an address has failed.
    script.src = `${FOLDER}pdf.min.mjs?${tries++}`;
    script.onload = () => {
      const { pdfjsLib } = globalThis as unknown as { pdfjsLib: typeof PdfJs };
      pdfjsLib.GlobalWorkerOptions.workerPort = new Worker(`${FOLDER}pdf.worker.min.mjs`, { type: 'module' });
      resolve(pdfjsLib);
    };
    script.onerror = () => {
      reader = undefined;
      reject(new Error('The PDF reader could not be loaded'));
    };
    document.head.append(script);
  });
  return reader;
}

export async function download(
  uri: string,
  signal: AbortSignal,
  onProgress: (bytes: number) => void,
): Promise<Blob | PdfFailure> {
  try {
    // The address holds the token, so the browser is not to keep it.
    const reply = await fetch(uri, { signal, cache: 'no-store' });
    const failure = failureOfStatus(reply.status);
    if (failure) return failure;
    let received = 0;
    const counter = new TransformStream<Uint8Array, Uint8Array>({
      transform(chunk, onward) {
        received += chunk.length;
        onProgress(received);
        onward.enqueue(chunk);
      },
    });
    return await new Response(reply.body?.pipeThrough(counter)).blob();
  } catch {
    return 'download';
  }
}

let worker: PdfJs.PDFWorker | undefined;

/** The document is let go when the signal says so. One worker serves all, and has started by the time a file is here. */
export async function open(
  file: Blob,
  password: string,
  signal: AbortSignal,
): Promise<PdfJs.PDFDocumentProxy | PdfFailure> {
  try {
    const [{ getDocument, PDFWorker, GlobalWorkerOptions }, data] = await Promise.all([
      loadReader(),
      file.arrayBuffer(),
    ]);
    signal.throwIfAborted();
    worker ??= PDFWorker.create({ port: GlobalWorkerOptions.workerPort ?? undefined });
    const at = (name: string) => new URL(`${FOLDER}${name}/`, location.href).href;
    const task = getDocument({
      data,
      password,
      worker,
      cMapUrl: at('cmaps'),
      iccUrl: at('iccs'),
      standardFontDataUrl: at('standard_fonts'),
      wasmUrl: at('wasm'),
      isEvalSupported: false,
      verbosity: 0,
    });
    signal.addEventListener('abort', () => task.destroy());
    const opened = await task.promise;
    await opened.getPage(1);
    return opened;
  } catch (error) {
    return (error as Error).name === 'PasswordException' ? 'password' : 'unreadable';
  }
}
