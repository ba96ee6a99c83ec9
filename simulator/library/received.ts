// What a box finds out about a file that it has been sent.
import sharp from 'sharp';
import { firstFrame } from './encoder';
import type { Body } from './items';
import { readFacts } from './own';

type Findings = Pick<Body, 'picture' | 'duration' | 'footage'> & { readonly takenAt?: number };

async function examinePhoto(file: string, key: string): Promise<Findings> {
  const facts = await readFacts(file);
  return facts ? { takenAt: facts.takenAt, picture: { ...facts, key, source: async () => file } } : {};
}

async function examineVideo(file: string, key: string): Promise<Findings> {
  const { still, report } = await firstFrame(file);
  const { width, height } = await sharp(still).metadata();
  const clock = /Duration: ([\d:.]+)/.exec(report)?.[1] ?? '0';
  const [videoCodec, audioCodec] = [/Video: (\w+)/, /Audio: (\w+)/].map((line) => line.exec(report)?.[1]);
  return {
    picture: { key, width, height, orientation: 1, source: async () => still },
    duration: clock.split(':').reduce((seconds, part) => seconds * 60 + Number(part), 0),
    footage: { width, height, videoCodec, audioCodec },
  };
}

/** What cannot be read as a photo or a video is a file like any other. */
export async function examine(file: string, mimeType: string, key: string): Promise<Findings> {
  if (mimeType.startsWith('image/')) return examinePhoto(file, key);
  return mimeType.startsWith('video/') ? examineVideo(file, key).catch(() => ({})) : {};
}
