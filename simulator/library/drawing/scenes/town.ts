/*
 * Paints a harbour street, a city skyline and fireworks above that city. Buildings stand side by
 * side in rows from back to front, each row going from left to right until it passes the edge.
 * Rows farther back are hazier and tend to be taller, so they show above the front ones. Once all
 * of them stand, they are mirrored at the waterline and the water goes on top. The fireworks start
 * from a finished city and add bursts to its sky.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { sky, stars, water } from '../outdoors';
import { faint, type Point, type Sketch } from '../sketch';

const plaster = ['#d9705a', '#e8b04f', '#f1e4cc', '#7fa7b5', '#c98f7a', '#8fae8b', '#e7c7b0', '#5f84a2'];
const lamplight = ['#ffd98a', '#ffe9b8', '#ffc468'];

/** A street of gabled houses that stands at the water. */
export function harbour(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const quay = height * random.between(0.6, 0.68);
  sky(sketch, light, quay);
  // Lamps burn in low light as well as in the dark. This also makes the walls and roofs darker.
  const lit = light.low || light.dark;
  for (const row of [0.5, 1]) {
    let x = -width * 0.04 * random.next();
    while (x < width) {
      const wide = height * random.between(0.095, 0.15) * (0.6 + 0.4 * row);
      // The back row, 0.5, has houses 0.8 times as wide and 1.4 times as tall as the front row, 1.
      house(sketch, light, [x, quay], wide, height * random.between(0.12, 0.23) * (1.8 - 0.8 * row), row, lit);
      x += wide;
    }
  }
  sketch.rect(0, quay - height * 0.008, width, height * 0.01, mix(light.shade, '#8a7a6a', 0.3));
  sketch.reflect(quay);
  water(sketch, light, quay);
}

function house(
  sketch: Sketch,
  light: Light,
  [x, foot]: Point,
  wide: number,
  tall: number,
  row: number,
  lit: boolean,
): void {
  const { random } = sketch;
  const shadow = lit ? 0.42 : 0.08;
  // Haze takes 0.235 of the back row's walls and 0.06 of the front row's.
  const wall = mix(mix(random.pick(plaster), light.shade, shadow), light.haze, 0.35 * (1 - row) + 0.06);
  const roof = mix(
    mix(random.pick(['#8c4a3c', '#5a5560', '#7a5a4a']), light.shade, shadow),
    light.haze,
    0.4 * (1 - row),
  );
  const eaves = foot - tall;
  const gable = wide * random.between(0.45, 0.75);
  // One pixel wider than its place, so that no gap shows between neighbours.
  sketch.rect(
    x,
    eaves,
    wide + 1,
    tall,
    sketch.linear([
      [0, mix(wall, light.sun, 0.12)],
      [1, mix(wall, light.shade, 0.2)],
    ]),
  );
  sketch.polygon(
    [
      [x - wide * 0.03, eaves],
      [x + wide / 2, eaves - gable],
      [x + wide * 1.03, eaves],
    ],
    roof,
  );
  // Aims at floors 0.6 of the width high, with two at least: a house 120 wide and 200 tall gets 3.
  const floors = Math.max(2, Math.round(tall / (wide * 0.6)));
  for (let floor = 0; floor < floors; floor++)
    for (let column = 0; column < 3; column++) {
      // Chance is asked only when lit, so the same seed takes a different course by day than in
      // the evening.
      const pane = lit && random.chance(0.55) ? random.pick(lamplight) : mix(wall, light.shade, 0.55);
      // Windows start at 0.14, 0.41 and 0.68 of the width. The last ends at 0.86, which leaves the
      // same margin on both sides.
      const frame: [number, number, number, number] = [
        x + wide * (0.14 + 0.27 * column),
        eaves + (tall / floors) * (floor + 0.22),
        wide * 0.18,
        (tall / floors) * 0.55,
      ];
      sketch.rect(...frame, pane, `stroke="${mix(wall, '#ffffff', 0.4)}" stroke-width="${(wide * 0.018).toFixed(1)}"`);
    }
}

/** Towers with their lights on, and the lights again in the water. */
export function city(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const shore = height * random.between(0.62, 0.7);
  sky(sketch, light, shore);
  stars(sketch, shore * 0.5, 60);
  const centre = width * random.between(0.3, 0.7);
  sketch.glow(centre, shore, width * 0.55, '#ffb070', 0.45);
  for (let row = 0; row < 3; row++) {
    const wall = mix(light.haze, light.shade, 0.35 + 0.28 * row);
    // The step sits in the body because it depends on the width of the tower just drawn.
    for (let x = -width * 0.02; x < width; ) {
      const wide = width * random.between(0.025, 0.06);
      // A bell curve that gathers the tall towers at the centre: the factor is 1 there, 0.59 a
      // quarter of the width away, and never below 0.35.
      const rise = 0.35 + 0.65 * Math.exp(-(((x - centre) / (width * 0.25)) ** 2));
      tower(
        sketch,
        [x, shore],
        wide,
        height * rise * random.between(0.14, 0.46) * (1.1 - 0.24 * row),
        wall,
        0.25 + 0.2 * row,
      );
      // Below 1 the next tower overlaps this one, above 1 a gap opens through which the row behind
      // shows.
      x += wide * random.between(0.9, 1.25);
    }
  }
  sketch.reflect(shore);
  water(sketch, light, shore);
}

function tower(sketch: Sketch, [x, foot]: Point, wide: number, tall: number, wall: string, lights: number): void {
  const { random } = sketch;
  sketch.rect(x, foot - tall, wide, tall, wall);
  if (random.chance(0.2)) sketch.rect(x + wide * 0.48, foot - tall * 1.12, wide * 0.04, tall * 0.12, wall);
  const columns = random.whole(3, 5);
  // The extra half step becomes the margins: three columns take 3.5 steps, with windows from 0.45
  // to 3.05.
  const pitch = wide / (columns + 0.5);
  for (let y = foot - tall + pitch; y < foot - pitch; y += pitch * 1.25)
    for (let column = 0; column < columns; column++)
      if (random.chance(lights))
        sketch.rect(
          x + pitch * (column + 0.45),
          y,
          pitch * 0.6,
          pitch * 0.75,
          random.pick(lamplight),
          faint(random.between(0.45, 1)),
        );
}

export function fireworks(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  // Has to come first, because its sky would paint over the bursts.
  city(sketch, light);
  for (let burst = random.whole(3, 5); burst > 0; burst--) {
    const x = width * random.between(0.12, 0.88);
    const y = height * random.between(0.1, 0.36);
    const reach = height * random.between(0.1, 0.21);
    const colour = random.pick(['#ffd27a', '#ff8f9e', '#a8d8ff', '#d9b3ff', '#b6f0c0']);
    sketch.glow(x, y, reach * 1.6, colour, 0.5);
    for (let spark = 0; spark < 90; spark++) {
      const angle = random.next() * 2 * Math.PI;
      const far = reach * random.between(0.45, 1);
      // The drop grows with the square of the distance, as if far sparks had fallen for longer. In
      // a height of 1000 a spark 100 out drops 11, one 200 out drops 44.
      const fall = (far * far) / (height * 0.9);
      const end: Point = [x + Math.cos(angle) * far, y + Math.sin(angle) * far + fall];
      // Starts halfway out and without the drop, so the streaks tilt downwards and the middle of
      // the burst stays open.
      const start: Point = [x + (Math.cos(angle) * far) / 2, y + (Math.sin(angle) * far) / 2];
      sketch.line([start, end], colour, height * 0.0016, random.between(0.4, 1));
      sketch.circle(...end, height * 0.0022, '#fffaf0');
    }
  }
}
