// Videos and music that really play. Each is made when somebody first asks for its bytes, and is kept in a folder.
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { createFileStore } from '../../files';
import { encode } from '../encoder';
import type { Body, Picture } from '../items';
import { tune } from './documents';

export const FRAME_RATE = 30;
const SHORT_EDGE = 720;
/** How far the camera pans, in pixels. */
const PAN = 120;

const H264 = '-c:v libx264 -preset superfast -crf 26 -c:a aac';
const MP4 = '-movflags +faststart -f mp4';

const videoForms = {
  mp4: { mimeType: 'video/mp4', videoCodec: 'h264', audioCodec: 'aac', options: `${H264} ${MP4}` },
  'h264-avi': { mimeType: 'video/x-msvideo', videoCodec: 'h264', audioCodec: 'aac', options: `${H264} -bf 0 -f avi` },
  'mpeg4-avi': {
    mimeType: 'video/x-msvideo',
    videoCodec: 'mpeg4',
    audioCodec: 'aac',
    options: '-c:v mpeg4 -b:v 900k -c:a aac -f avi',
  },
};

const soundForms = {
  mp3: { mimeType: 'audio/mpeg', options: '-c:a libmp3lame -id3v2_version 0 -f mp3' },
  m4a: { mimeType: 'audio/mp4', options: `-c:a aac ${MP4}` },
};

/** More bytes than a second ever takes, so that a record can tell the size of a file that is not made yet. */
const VIDEO_RATE = 200_000;
const SOUND_RATE = 9000;
const sizeFor = (seconds: number, rate: number) => Math.ceil(seconds + 2) * rate;

/** Brings a file to its size with an empty block, which players skip. */
function filled(file: Buffer, size: number): Buffer {
  const gap = size - file.length;
  if (gap < 10) throw new Error(`A recording of ${file.length} bytes does not fit into ${size}`);
  // What follows an MP3 would count as sound, so its gap is an empty tag in front, whose length has 7 bits a byte.
  if (file[0] === 0xff) {
    const length = [21, 14, 7, 0].map((shift) => ((gap - 10) >> shift) & 0x7f);
    return Buffer.concat([Buffer.concat([Buffer.from('ID3\x03\0\0'), Buffer.from(length)], gap), file]);
  }
  const whole = Buffer.concat([file], size);
  if (file.toString('latin1', 4, 8) === 'ftyp') whole.write('free', whole.writeUInt32BE(gap, file.length));
  return whole;
}

function frameOf({ width, height }: Picture) {
  const scaled = (edge: number) => 2 * Math.round((edge * SHORT_EDGE) / Math.min(width, height) / 2);
  return { width: scaled(width), height: scaled(height) };
}

/** A slow pan over a picture, with a soft tone. A white line grows along its foot, and tells how far it has come. */
function film(picture: Picture, seconds: number, options: string) {
  const { width, height } = frameOf(picture);
  const still = async (folder: string) => {
    const file = join(folder, 'still.jpg');
    await sharp(await picture.source())
      .resize(width + PAN, height)
      .toFile(file);
    return file;
  };
  const filters = [
    `[0]format=yuv420p,loop=-1:1,settb=1/${FRAME_RATE},setpts=N,crop=${width}:${height}:${PAN}*t/${seconds}:0[pan]`,
    `color=white:${width}x12:${FRAME_RATE}[line]`,
    `[pan][line]overlay=W*t/${seconds}-W:H-h`,
    'sine=262,tremolo=1:0.8',
  ];
  const limits = `-t ${seconds} -r ${FRAME_RATE} -g ${FRAME_RATE} -maxrate 1400k -bufsize 1400k -b:a 48k`;
  return encode(still, `-filter_complex ${filters.join(';')} ${limits} ${options}`);
}

function record(notes: readonly number[], options: string) {
  const played = async (folder: string) => {
    const file = join(folder, 'tune.wav');
    await writeFile(file, await tune(...notes).original(0));
    return file;
  };
  return encode(played, `-ar 44100 -b:a 64k ${options}`);
}

/** The same record, over bytes that no player can read. */
export const damaged = (body: Body): Body => ({
  ...body,
  key: `${body.key}-damaged`,
  original: async () => Buffer.alloc(body.size, 'damaged '),
});

export function createRecordings(folder: string) {
  const store = createFileStore();
  const kept = (key: string, size: number, make: () => Promise<Buffer>) => ({
    key,
    size,
    original: () => store(join(folder, key), async () => filled(await make(), size)),
  });

  return {
    /** A video that looks like a photo. */
    video({ key, picture, tags }: Body, duration: number, form: keyof typeof videoForms = 'mp4'): Body {
      const { mimeType, options, ...codecs } = videoForms[form];
      const shown = picture as Picture;
      const bytes = kept(`${key}-${duration}s-${form}`, sizeFor(duration, VIDEO_RATE), () =>
        film(shown, duration, options),
      );
      return { ...bytes, mimeType, picture, tags, duration, footage: { ...frameOf(shown), ...codecs } };
    },

    /** A melody of half-second notes, given in hertz. */
    track(name: string, notes: readonly number[], form: keyof typeof soundForms = 'mp3'): Body {
      const { mimeType, options } = soundForms[form];
      const duration = notes.length / 2;
      const bytes = kept(`${name}-${duration}s.${form}`, sizeFor(duration, SOUND_RATE), () => record(notes, options));
      return { ...bytes, mimeType, duration };
    },
  };
}

export type Recordings = ReturnType<typeof createRecordings>;
