/*
 * Paints an open sea with boats and a beach with people. Both start with the sky, which returns
 * the sun's place, then lay the water from the horizon down and let the sun glitter on it. What
 * belongs on or before the water follows after that, since the water would cover it.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { glitter, ground, outline, sky } from '../outdoors';
import { people } from '../people';
import type { Point, Sketch } from '../sketch';

function openWater(sketch: Sketch, light: Light, horizon: number): void {
  const { width, height, textures } = sketch;
  // The water borrows from the sky: at the horizon mostly its third colour, near the eye its
  // first, darkened.
  const far = mix(light.sky[2], light.sky[0], 0.35);
  const near = mix(light.sky[0], light.shade, 0.4);
  sketch.backdrop(
    [
      [0, far],
      [0.25, mix(far, near, 0.55)],
      [1, near],
    ],
    horizon,
  );
  sketch.cover(textures.ripples, 0, horizon, width, (height - horizon) * 0.5, 0.35);
  // The second layer of ripples is wider than the picture and over three times as deep as the
  // first, so the two patterns do not line up and the nearer waves look larger.
  sketch.cover(textures.ripples, -width * 0.4, horizon, width * 1.8, (height - horizon) * 1.6, 0.3);
}

function boat(sketch: Sketch, x: number, y: number, size: number, light: Light): void {
  const sail = mix(light.sun, light.clouds[1], 0.3);
  // Boat points are in units of size around a point on the waterline, with up negative: the mast
  // top is at -1 and the hull dips to 0.04.
  const at = (points: readonly Point[]): Point[] => points.map(([dx, dy]) => [x + dx * size, y + dy * size]);
  sketch.polygon(
    at([
      [0.04, -1],
      [0.04, -0.14],
      [0.52, -0.14],
    ]),
    sail,
  );
  sketch.polygon(
    at([
      [-0.03, -0.9],
      [-0.03, -0.14],
      [-0.36, -0.14],
    ]),
    mix(sail, light.shade, 0.18),
  );
  sketch.polygon(
    at([
      [-0.46, -0.1],
      [0.56, -0.1],
      [0.4, 0.04],
      [-0.32, 0.04],
    ]),
    light.shade,
  );
}

export function sea(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const horizon = height * random.between(0.45, 0.62);
  const sun = sky(sketch, light, horizon);
  if (random.chance(0.6)) {
    // The isles reach below the horizon on purpose. The water is painted next and cuts them off in
    // a level line.
    const isles = outline(sketch, {
      top: horizon - height * 0.09,
      foot: horizon + height * 0.03,
      hills: 2.4,
      detail: 4,
    });
    ground(sketch, isles, mix(light.haze, light.shade, 0.35), horizon + height * 0.04);
  }
  openWater(sketch, light, horizon);
  glitter(sketch, sun, horizon, light.sun, light.low ? 420 : 180);
  // May be 0, which leaves the sea empty.
  for (let count = random.whole(0, 3); count > 0; count--)
    boat(
      sketch,
      width * random.between(0.1, 0.9),
      horizon + height * random.between(0.01, 0.1),
      height * random.between(0.04, 0.12),
      light,
    );
}

export function beach(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const horizon = height * random.between(0.36, 0.46);
  const sun = sky(sketch, light, horizon);
  openWater(sketch, light, horizon);
  glitter(sketch, sun, horizon, light.sun, 200);

  const sand = mix(mix('#f2d6a6', light.haze, 0.3), light.shade, light.low ? 0.2 : 0);
  // Tilts the whole shore about its middle: 0.16 of the height lifts the left end by 0.08 and
  // lowers the right end by as much.
  const slope = height * random.between(-0.16, 0.16);
  const shore = outline(sketch, { top: height * 0.7, foot: height * 0.77, hills: 1.5, detail: 2 });
  // Gives the shore line again, tilted and moved up by a share of the height, so all bands of the
  // beach run parallel.
  const wash = (up: number): Point[] => shore.map(([x, y]) => [x, y + slope * (x / width - 0.5) - height * up]);
  ground(sketch, wash(0.06), mix(light.sky[2], light.sky[0], 0.3));
  // Each band covers all but the top of the one before, so they must go from the highest to the
  // lowest. Of this foam a strip of 0.032 - 0.018 = 0.014 stays visible, 15 pixels in a height of
  // 1080.
  ground(sketch, wash(0.032), mix('#ffffff', light.haze, 0.25));
  ground(sketch, wash(0.018), mix(sand, light.sky[1], 0.5));
  const dry = sketch.linear([
    [0, mix(sand, light.shade, 0.2)],
    [0.25, sand],
    [1, mix(sand, light.shade, 0.1)],
  ]);
  ground(sketch, wash(0), dry);
  if (random.chance(0.75)) {
    const x = width * random.between(0.25, 0.65);
    people(
      sketch,
      x,
      height * random.between(0.84, 0.92),
      height * random.between(0.16, 0.26),
      mix(light.shade, '#000000', 0.2),
    );
  }
}
