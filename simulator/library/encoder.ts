import { execFile, spawn } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { PassThrough, type Readable } from 'node:stream';
import { promisify } from 'node:util';

/** Looked for at first use, so that a computer without the program still has all the rest. */
const program = async () => (await import('@ffmpeg-installer/ffmpeg')).default.path;

const QUIET = ['-nostdin', '-loglevel', 'error'];

export const words = (text: string) => text.trim().split(/\s+/);

/** Makes a whole file of the one that is handed in. Both rest on disk meanwhile, as most formats go back to their head. */
export async function encode(input: (folder: string) => Promise<string>, options: string): Promise<Buffer> {
  const folder = await mkdtemp(join(tmpdir(), 'encoder-'));
  const output = join(folder, 'output');
  try {
    await promisify(execFile)(await program(), [...QUIET, '-i', await input(folder), ...words(options), output]);
    return await readFile(output);
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

/** The first picture of a video, and all that the encoder says of the file. */
export async function firstFrame(file: string) {
  const options = ['-nostdin', '-i', file, ...words('-frames:v 1 -f mjpeg pipe:1')];
  const { stdout, stderr } = await promisify(execFile)(await program(), options, { encoding: 'buffer' });
  return { still: stdout, report: stderr.toString() };
}

/** Yields a way to start the encoder. It runs for as long as its stream is read, and its failure breaks the stream. */
export async function liveEncoder(options: readonly string[]): Promise<() => Readable> {
  const path = await program();
  return () => {
    const child = spawn(path, [...QUIET, ...options, 'pipe:1'], { stdio: ['ignore', 'pipe', 'ignore'] });
    const stream = child.stdout.pipe(new PassThrough(), { end: false });
    child.on('error', (error) => stream.destroy(error));
    child.on('close', (code) => (code === 0 ? stream.end() : stream.destroy(new Error('The encoder has failed'))));
    return stream.on('close', () => child.kill('SIGKILL'));
  };
}
