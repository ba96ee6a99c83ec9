import sharp from 'sharp';
import { mix } from './colour';
import type { Light } from './light';
import { noise, rough } from './noise';

const WIDTH = 640;
const HEIGHT = 320;

/** How dense something soft is at every point, from 0 to 255. */
type Density = Uint8Array;

function density(at: (x: number, y: number) => number): Density {
  return Uint8Array.from({ length: WIDTH * HEIGHT }, (_, pixel) => {
    const share = at((pixel % WIDTH) / WIDTH, Math.floor(pixel / WIDTH) / HEIGHT);
    const part = Math.min(1, Math.max(0, share));
    return 255 * part * part * (3 - 2 * part);
  });
}

function makeDensities() {
  const sky = (seed: number, cover: number) => {
    const puffs = rough(noise(seed), 6);
    return density((x, y) => (puffs(x * 5, y * (3.6 + 4.8 * y)) - cover) / 0.28);
  };
  const waves = rough(noise(11), 4);
  return {
    clouds: [sky(3, 0.52), sky(8, 0.46), sky(21, 0.38)],
    ripples: density((x, y) => (waves(x * 7, y * 60) - 0.42) / 0.3),
  };
}

/** The address of a picture that shows a density in colours running from its top to its foot. */
async function paint(shape: Density, top: string, foot: string): Promise<string> {
  const pixels = Buffer.alloc(shape.length * 4);
  for (let row = 0; row < HEIGHT; row++) {
    const colour = Number.parseInt(mix(top, foot, row / HEIGHT).slice(1), 16) * 256;
    for (let pixel = row * WIDTH; pixel < (row + 1) * WIDTH; pixel++)
      pixels.writeUInt32BE(colour + (shape[pixel] as number), pixel * 4);
  }
  const png = await sharp(pixels, { raw: { width: WIDTH, height: HEIGHT, channels: 4 } })
    .png()
    .toBuffer();
  return `data:image/png;base64,${png.toString('base64')}`;
}

export interface Textures {
  /** Skies of different weather. */
  readonly clouds: readonly string[];
  readonly ripples: string;
}

let densities: ReturnType<typeof makeDensities> | undefined;
const painted = new Map<Light, Promise<Textures>>();

async function paintAll({ clouds: [high, low], sky: [, middle, horizon] }: Light): Promise<Textures> {
  densities ??= makeDensities();
  return {
    clouds: await Promise.all(densities.clouds.map((shape) => paint(shape, high, low))),
    ripples: await paint(densities.ripples, horizon, middle),
  };
}

/** What every picture in a light shares, because it takes long to make. */
export function texturesIn(light: Light): Promise<Textures> {
  const textures = painted.get(light) ?? paintAll(light);
  painted.set(light, textures);
  return textures;
}
