/*
 * Draws two winter pictures on a sketch, from the back to the front, since each shape covers what
 * was added before it. An outline gives the line of a hill, `ground` fills it, and `heightAt`
 * reads the same line again so that trees, tent, cabin or people stand on it. Sizes are shares of
 * the picture's height, and y grows downwards, so a height is subtracted from a foot.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { fir, ground, heightAt, outline, ranges, sky, stars } from '../outdoors';
import { people } from '../people';
import { faint, type Point, type Sketch } from '../sketch';

const snow = (light: Light) => mix('#f7faff', light.sky[1], 0.22);

/**
 * Hands back the line of the field it has painted, because the caller needs it to place things on
 * this very snow.
 */
function snowField(sketch: Sketch, light: Light, top: number): Point[] {
  const { height } = sketch;
  const line = outline(sketch, { top, foot: top + height * 0.1, hills: 1.5, detail: 2 });
  const white = snow(light);
  const fill = sketch.linear([
    [0, mix(white, light.sun, 0.3)],
    [0.3, white],
    [1, mix(white, light.sky[0], 0.35)],
  ]);
  ground(sketch, line, fill);
  return line;
}

/** A fir with snow on its branches. */
function whiteFir(sketch: Sketch, light: Light, x: number, foot: number, tall: number): void {
  fir(sketch, x, foot, tall, mix(light.shade, '#3e6b62', 0.3));
  const white = snow(light);
  for (let branch = 0; branch < 34; branch++) {
    // The share of the way from the tip to the foot. At 0.5 a fir 100 tall gets its patch 50 above
    // the foot, at most 8.5 to the left: the lower the patch, the wider it may stray, as the
    // branches do.
    const down = 0.08 + 0.86 * sketch.random.next();
    const reach = tall * 0.17 * down;
    const across = reach * sketch.random.between(-1, 0.75);
    sketch.ellipse(x + across, foot - tall * (1 - down), reach * 0.3, tall * 0.011, white, faint(0.9));
  }
}

function cabin(sketch: Sketch, light: Light, x: number, foot: number, size: number): void {
  const wood = mix('#6e4632', light.shade, 0.35);
  // Turns shares of the size into places, counted from the middle of the foot: with x 500, foot
  // 700 and size 100, [-0.5, -0.42] becomes [450, 658].
  const at = (points: readonly Point[]): Point[] => points.map(([dx, dy]) => [x + dx * size, foot + dy * size]);
  // Comes before the walls, which hide its middle and leave a shine around the cabin.
  sketch.glow(x, foot - size * 0.2, size * 1.6, '#ffc36e', 0.7);
  sketch.polygon(
    at([
      [-0.5, 0.05],
      [-0.5, -0.42],
      [0, -0.84],
      [0.5, -0.42],
      [0.5, 0.05],
    ]),
    wood,
  );
  // The lower edge peaks at -0.8, below the wall's tip at -0.84, so no gap opens between snow and
  // wood.
  sketch.polygon(
    at([
      [-0.64, -0.36],
      [0, -0.98],
      [0.64, -0.36],
      [0.58, -0.27],
      [0, -0.8],
      [-0.58, -0.27],
    ]),
    snow(light),
  );
  for (const pane of [-0.3, 0.1]) sketch.rect(x + pane * size, foot - size * 0.32, size * 0.2, size * 0.2, '#ffdc94');
}

export function snowfall(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const horizon = height * random.between(0.48, 0.58);
  sky(sketch, light, horizon + height * 0.1);
  if (light.dark) stars(sketch, horizon, 160);
  // The paler shade goes into a copy, as the firs, cabin and people below still need the light's
  // own.
  ranges(sketch, { ...light, shade: mix(light.shade, '#ffffff', 0.45) }, horizon, horizon + height * 0.14, 3, 5);
  const far = snowField(sketch, light, height * 0.62);
  for (let tree = 0; tree < 34; tree++) {
    const x = width * random.next();
    fir(
      sketch,
      x,
      heightAt(sketch, far, x) + height * 0.01,
      height * random.between(0.05, 0.11),
      mix(light.shade, light.haze, 0.35),
    );
  }
  const near = snowField(sketch, light, height * 0.74);
  const home = width * random.between(0.3, 0.7);
  if (random.chance(0.6)) cabin(sketch, light, home, heightAt(sketch, near, home) + height * 0.03, height * 0.13);
  else people(sketch, home, heightAt(sketch, near, home) + height * 0.06, height * 0.13, light.shade);
  // Keeps at least 0.14 of the width free on both sides of `home`. Tries that land outside the
  // picture are dropped, so fewer than nine firs may stand.
  for (let tree = 0; tree < 9; tree++) {
    const x = home + width * random.between(0.14, 0.6) * random.pick([-1, 1]);
    if (x > 0 && x < width)
      whiteFir(
        sketch,
        light,
        x,
        heightAt(sketch, near, x) + height * random.between(0.03, 0.12),
        height * random.between(0.2, 0.42),
      );
  }
  for (let flake = 0; flake < 240; flake++) {
    // The fourth power keeps most flakes small: in a picture 1000 high, a draw of 0.5 gives a
    // radius of 1.3, and 0.9 gives 4.3.
    const size = height * 0.001 * (1 + 5 * random.next() ** 4);
    sketch.circle(width * random.next(), height * random.next(), size, '#ffffff', faint(random.between(0.4, 0.9)));
  }
}

/** A tent with a lamp in it, under the northern lights. */
export function camp(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const horizon = height * 0.72;
  const [zenith, , low] = light.sky;
  sketch.backdrop([
    [0, zenith],
    [0.75, low],
    [1, low],
  ]);
  stars(sketch, horizon, 420);
  const green = random.pick([
    ['#6df2b0', '#3fb7c9'],
    ['#8ef5a4', '#a77be8'],
    ['#f0a6d8', '#6f8cf0'],
  ]);
  for (const colour of green) {
    // The stops are shares of the shape that is painted, so every strip below fades out at its own
    // top and foot, whatever its height.
    const curtain = sketch.linear([
      [0, colour, 0],
      [0.7, colour, 0.75],
      [1, colour, 0],
    ]);
    const edge = outline(sketch, { top: height * 0.3, foot: height * 0.6, hills: 1.8, detail: 2 });
    const rise = height * random.between(0.22, 0.34);
    for (let step = 0; step < edge.length - 1; step++) {
      const [x, y] = edge[step] as Point;
      const up = rise * random.between(0.8, 1.15);
      // Strips hang side by side with their feet on the edge, which takes its points to be evenly
      // spaced. The extra 1 makes neighbours overlap, so that no seam shows.
      sketch.rect(x, y - up, width / (edge.length - 1) + 1, up, curtain);
    }
  }
  ranges(sketch, light, horizon - height * 0.08, horizon, 2, 5);
  const field = outline(sketch, { top: height * 0.78, foot: height * 0.86, hills: 1.5, detail: 3 });
  const x = width * random.between(0.3, 0.7);
  const foot = heightAt(sketch, field, x) + height * 0.02;
  for (let tree = 0; tree < 26; tree++) {
    const at = width * random.next();
    fir(sketch, at, heightAt(sketch, field, at) + height * 0.02, height * random.between(0.08, 0.26), light.shade);
  }
  // Follows the firs, whose feet reach 0.02 of the height below the line, so that the ground
  // covers them. The tent comes later and stays whole.
  ground(sketch, field, light.shade);
  sketch.glow(x, foot - height * 0.03, height * 0.24, '#ffb45c', 0.8);
  const size = height * 0.075;
  const cloth = sketch.linear([
    [0, '#f08a3c'],
    [1, '#ffe09a'],
  ]);
  sketch.polygon(
    [
      [x - size * 1.2, foot],
      [x, foot - size * 1.25],
      [x + size * 1.2, foot],
    ],
    cloth,
  );
  sketch.polygon(
    [
      [x - size * 0.24, foot],
      [x, foot - size * 1.1],
      [x + size * 0.24, foot],
    ],
    '#fff3cf',
  );
}
