import { Random } from './random';

const SIZE = 64;

const smooth = (t: number) => t * t * (3 - 2 * t);
const blend = (a: number, b: number, t: number) => a + (b - a) * t;

/** Hills of random height between 0 and 1 on a plane, one to a unit. */
export type Noise = (x: number, y?: number) => number;

export function noise(seed: number): Noise {
  const random = new Random(seed);
  const heights = Float32Array.from({ length: SIZE * SIZE }, () => random.next());
  const at = (x: number, y: number) => heights[(x & (SIZE - 1)) + (y & (SIZE - 1)) * SIZE] as number;

  return (x, y = 0) => {
    const left = Math.floor(x);
    const top = Math.floor(y);
    const across = smooth(x - left);
    const upper = blend(at(left, top), at(left + 1, top), across);
    const lower = blend(at(left, top + 1), at(left + 1, top + 1), across);
    return blend(upper, lower, smooth(y - top));
  };
}

/** The same hills with ever smaller ones on them, as clouds and mountains have. */
export function rough(hills: Noise, octaves: number): Noise {
  return (x, y = 0) => {
    let height = 0;
    for (let octave = 0, size = 0.5, scale = 1; octave < octaves; octave++, size /= 2, scale *= 2.03)
      height += size * hills(x * scale + octave * 7.3, y * scale + octave * 3.1);
    return height;
  };
}
