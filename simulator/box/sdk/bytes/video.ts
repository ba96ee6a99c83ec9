// The box's transcoder. Assumed: the clock of a stream starts at 0 whatever its offset, a refusal has the status 400,
// and the optimized stream is 480 pixels high.
import type { Readable } from 'node:stream';
import { json, type Reply } from '../../../http/reply';
import { liveEncoder, words } from '../../../library/encoder';
import type { Footage } from '../../../library/items';
import { type Ask, badParameter, itemOf, readChoice, refusal } from '../ask';

/** What the box says of a video in place of the truth. With a key it refuses to transcode it. */
export interface Verdict {
  readonly maxResolution?: string;
  readonly optimizedAvailable?: boolean;
  readonly key?: string;
}

/** The verdicts by the id of the file, and the streams that are running. */
export const transcoder = () => ({ verdicts: new Map<string, Verdict>(), streams: new Set<Readable>() });

const OPTIMIZED_HEIGHT = 480;
/** A box is only so many times faster than the video, so a stream stays open for a while. */
const SPEED = 4;

const containers = {
  matroska: { type: 'video/x-matroska', options: '-cluster_time_limit 300 -f matroska' },
  fmp4: { type: 'video/mp4', options: '-movflags frag_keyframe+empty_moov+default_base_moof -f mp4' },
  mpegTS: { type: 'video/mp2t', options: '-f mpegts' },
};

function readNumber({ query }: Ask, name: string, usual: number) {
  const value = Number(query.get(name) ?? usual);
  if (!Number.isFinite(value) || value < 0) throw badParameter(name);
  return value;
}

/** As the encoder wants it; -2 is an even width that keeps the shape. Nothing is enlarged. */
function frameFor(ask: Ask, { width, height }: Footage, verdict: Verdict) {
  const even = (edge: number, most: number) => 2 * Math.ceil(Math.min(edge || most, most) / 2);
  const resolution = ask.query.get('resolution');
  if (!resolution) return `${even(readNumber(ask, 'width', 0), width)}:${even(readNumber(ask, 'height', 0), height)}`;
  if (resolution === 'optimized' && verdict.optimizedAvailable) return `-2:${OPTIMIZED_HEIGHT}`;
  const [, wanted] = /^(\d+)p(-[a-z]+)?$/.exec(resolution) ?? [];
  if (!wanted) throw badParameter('resolution');
  return `-2:${even(Number(wanted), height)}`;
}

/** Says what the box could make of a video, or makes it. */
export async function readVideo(ask: Ask): Promise<Reply> {
  const { id, body, takenAt } = itemOf(ask);
  if (!body?.footage) throw refusal(400, 'badRequest', 'This is no video');
  const { footage } = body;
  const { verdicts, streams } = ask.world.state(transcoder);
  const verdict = {
    maxResolution: `${Math.min(footage.width, footage.height)}p`,
    optimizedAvailable: footage.hasOptimized ?? false,
    ...verdicts.get(id),
  };
  if (verdict.key) throw refusal(400, verdict.key, 'The box cannot transcode this video');
  if (ask.query.get('checkOnly') === 'true') return json(verdict);

  const { type, options } = containers[readChoice(ask, 'container', ['matroska', 'fmp4', 'mpegTS'], 'matroska')];
  const pace = `settb=AVTB,setpts=PTS/${SPEED},realtime,setpts=PTS*${SPEED}`;
  const filters = `scale=${frameFor(ask, footage, verdict)},${pace}`;
  const start = readNumber(ask, 'startOffset', 0) / 1000;
  const file = await body.original(takenAt);
  if (typeof file !== 'string') throw refusal(500, 'errTranscode', 'The video cannot be read');

  const run = await liveEncoder([
    ...['-ss', start.toFixed(3), '-i', file, '-vf', filters],
    ...words(`-c:v libx264 -preset ultrafast -tune zerolatency -g 30 -c:a aac ${options}`),
  ]);
  const open = () => {
    const stream = run();
    streams.add(stream);
    return stream.on('close', () => streams.delete(stream));
  };
  return { status: 200, headers: { 'content-type': type, 'cache-control': 'no-store' }, body: { open } };
}
