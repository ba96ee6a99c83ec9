import { mix } from './colour';
import type { Light } from './light';
import { noise, rough } from './noise';
import { faint, type Point, type Sketch } from './sketch';

export interface Sun {
  readonly x: number;
  readonly y: number;
}

/** A sky with its sun and clouds down to the horizon, and where the sun stands. */
export function sky(sketch: Sketch, light: Light, horizon: number): Sun {
  const { width, height, random } = sketch;
  const [zenith, middle, low] = light.sky;
  sketch.backdrop(
    [
      [0, zenith],
      [0.6, middle],
      [1, low],
    ],
    0,
    horizon,
  );

  const sun = {
    x: width * random.between(0.22, 0.78),
    y: horizon * (light.low ? random.between(0.74, 0.92) : random.between(0.14, 0.34)),
  };
  sketch.glow(sun.x, sun.y, height * (light.low ? 0.75 : 0.5), light.sun, 0.85);
  if (light.low) sketch.circle(sun.x, sun.y, height * 0.03, light.sun);

  const stretch = random.between(1.1, 1.9);
  const shift = random.between(0, (stretch - 1) * width);
  const texture = random.pick(sketch.textures.clouds);
  sketch.cover(texture, -shift, 0, width * stretch, horizon, random.between(0.65, 0.95));
  return sun;
}

export function stars(sketch: Sketch, below: number, count: number): void {
  const { width, height, random } = sketch;
  for (let star = 0; star < count; star++) {
    const size = height * 0.0009 * (1 + 2.2 * random.next() ** 6);
    const opacity = faint(random.between(0.3, 1));
    sketch.circle(width * random.next(), below * random.next() ** 1.3, size, '#fff', opacity);
  }
}

export interface Ridge {
  /** Where its highest and lowest points may lie. */
  readonly top: number;
  readonly foot: number;
  /** How many hills fit across the picture. */
  readonly hills: number;
  /** From rounded to jagged, in octaves. */
  readonly detail: number;
}

/** The outline of a range of hills, from the left edge to the right in even steps. */
export function outline(sketch: Sketch, { top, foot, hills, detail }: Ridge): Point[] {
  const { width, random } = sketch;
  const shape = rough(noise(random.whole(1, 1e6)), detail);
  const steps = 40 + 40 * detail;
  const heights = Array.from({ length: steps + 1 }, (_, step) => shape((step / steps) * hills));
  const lowest = Math.min(...heights);
  const scale = (foot - top) / (Math.max(...heights) - lowest);
  return heights.map((height, step) => [(step / steps) * width, foot - (height - lowest) * scale] as const);
}

/** Fills everything below an outline. */
export function ground(sketch: Sketch, line: readonly Point[], fill: string, to = sketch.height): void {
  sketch.polygon([...line, [sketch.width, to], [0, to]], fill);
}

/** How high the outline runs at a place. */
export function heightAt(sketch: Sketch, line: readonly Point[], x: number): number {
  const step = Math.round((x / sketch.width) * (line.length - 1));
  return (line[step] as Point)[1];
}

/** Ranges of hills, the far ones lost in the haze of the light. */
export function ranges(sketch: Sketch, light: Light, from: number, to: number, count: number, detail: number): Point[] {
  const { height } = sketch;
  let nearest: Point[] = [];
  for (let range = 0; range < count; range++) {
    const near = (range + 1) / count;
    const foot = from + (to - from) * near;
    const tall = height * (0.3 - 0.14 * near);
    nearest = outline(sketch, { top: foot - tall, foot, hills: 3 + 2.4 * near, detail });
    const colour = mix(light.haze, light.shade, 0.16 + 0.74 * near ** 1.5);
    const fill = sketch.linear([
      [0, colour],
      [0.55, mix(colour, light.haze, 0.45)],
      [1, mix(colour, light.haze, 0.75)],
    ]);
    ground(sketch, nearest, fill, foot + height * 0.12);
  }
  return nearest;
}

export function fir(sketch: Sketch, x: number, foot: number, tall: number, fill: string): void {
  const { random } = sketch;
  const tiers = 9;
  const side = (direction: 1 | -1) =>
    Array.from({ length: tiers }, (_, tier) => {
      const down = (tier + 1) / tiers;
      const reach = tall * 0.21 * down * random.between(0.8, 1.15);
      const y = foot - tall * (1 - down * 0.94);
      return [
        [x + direction * reach, y],
        [x + direction * reach * 0.45, y - tall * 0.012],
      ] as const;
    }).flat();
  const trunk = tall * 0.018;
  sketch.polygon([[x, foot - tall], ...side(1), [x + trunk, foot], [x - trunk, foot], ...side(-1).reverse()], fill);
}

/** A wood along an outline, thicker in some places than in others. */
export function wood(sketch: Sketch, line: readonly Point[], count: number, tall: number, fill: string): void {
  const { width, random } = sketch;
  const groves = noise(random.whole(1, 1e6));
  for (let tree = 0; tree < count; tree++) {
    const x = width * random.next();
    if (groves((x / width) * 4) < 0.36) continue;
    fir(sketch, x, heightAt(sketch, line, x) + tall * 0.1, tall * random.between(0.5, 1.1), fill);
  }
}

/** Still water from a line down, over whatever it mirrors. */
export function water(sketch: Sketch, light: Light, from: number): void {
  const { width, height } = sketch;
  const depth = height - from;
  const tint = mix(light.sky[0], light.shade, 0.45);
  sketch.backdrop(
    [
      [0, tint, 0.12],
      [0.5, tint, 0.4],
      [1, tint, 0.85],
    ],
    from,
  );
  sketch.cover(sketch.textures.ripples, 0, from, width, depth, 0.28);
}

/** The way of sunlight over water towards the eye. */
export function glitter(sketch: Sketch, sun: Sun, from: number, colour: string, count = 260): void {
  const { width, height, random } = sketch;
  for (let spark = 0; spark < count; spark++) {
    const near = random.next() ** 1.6;
    const y = from + (height - from) * near;
    const spread = width * (0.012 + 0.1 * near);
    const x = sun.x + spread * (random.next() + random.next() + random.next() - 1.5) * 1.4;
    const long = width * (0.004 + 0.026 * near) * random.between(0.5, 1.4);
    const opacity = faint(random.between(0.25, 0.9));
    sketch.ellipse(x, y, long, height * (0.0007 + 0.0022 * near), colour, opacity);
  }
}
