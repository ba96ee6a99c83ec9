/*
 * Paints a jug of twigs and some fruit on a table by a sunlit wall. The room comes first and
 * returns the height of the table's far edge, from which the jug and the fruit are placed. The jug
 * in turn returns the height of its mouth, where the twigs start. Jug and fruit each lay down
 * their own shadow before their body, and are lit from the left to match.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { faint, type Point, type Sketch } from '../sketch';

const walls = ['#e9dccb', '#c9d6d2', '#d9c3b4', '#a9b8c4', '#e6cf9f', '#8fa396'];

/** A wall with window light on it, and a table top. Returns where the table begins. */
function room(sketch: Sketch, light: Light): number {
  const { width, height, random } = sketch;
  const wall = mix(random.pick(walls), light.shade, light.low ? 0.18 : 0.04);
  const table = height * random.between(0.6, 0.68);
  sketch.backdrop([
    [0, mix(wall, '#2b2420', 0.22)],
    [1, wall],
  ]);
  const x = width * random.between(0.05, 0.4);
  // Four patches of sun in two columns and two rows: pane 3 is the lower right one. Each is 0.135
  // wide in a step of 0.15, and the gap left between them is the shadow of the window bars.
  for (const pane of [0, 1, 2, 3]) {
    const left = x + width * 0.15 * (pane % 2);
    const top = height * (0.08 + 0.25 * Math.floor(pane / 2));
    const slant = height * 0.07;
    const points: Point[] = [
      [left, top],
      [left + width * 0.135, top + slant],
      [left + width * 0.135, top + slant + height * 0.22],
      [left, top + height * 0.22],
    ];
    sketch.polygon(points, mix(light.sun, wall, 0.25), faint(0.6));
  }
  const wood = mix(random.pick(['#a8744a', '#d8b48a', '#6f4a35', '#e8e0d4']), light.shade, 0.08);
  // Starts at the table's edge and paints over the lower part of the wall.
  sketch.backdrop(
    [
      [0, mix(wood, light.sun, 0.35)],
      [0.15, wood],
      [1, mix(wood, '#2b1c14', 0.4)],
    ],
    table,
  );
  return table;
}

/**
 * Here wide is half the width of the thing. The shadow reaches from one wide left of x to 1.7
 * right of it, away from the light.
 */
export function shadow(sketch: Sketch, x: number, foot: number, wide: number): void {
  const paint = sketch.radial([
    [0, '#1c1210', 0.6],
    [0.6, '#1c1210', 0.28],
    [1, '#1c1210', 0],
  ]);
  sketch.ellipse(x + wide * 0.35, foot, wide * 1.35, wide * 0.24, paint);
}

function ball(sketch: Sketch, x: number, foot: number, size: number, colour: string): void {
  shadow(sketch, x, foot, size);
  const skin = sketch.radial(
    [
      [0, mix(colour, '#ffffff', 0.55)],
      [0.35, colour],
      [0.85, mix(colour, '#3a1418', 0.45)],
      [1, mix(colour, '#3a1418', 0.6)],
    ],
    [0.33, 0.3],
  );
  // The size is the radius. A centre at 0.94 of it sinks the ball slightly below foot, into its
  // shadow.
  sketch.circle(x, foot - size * 0.94, size, skin);
}

/**
 * Returns the height of the mouth, 1.9 sizes above the foot.
 */
function jug(sketch: Sketch, x: number, foot: number, size: number, colour: string): number {
  shadow(sketch, x, foot, size * 0.8);
  const clay = sketch.linear(
    [
      [0, mix(colour, '#ffffff', 0.25)],
      [0.35, mix(colour, '#ffffff', 0.1)],
      [1, mix(colour, '#201820', 0.5)],
    ],
    [1, 0],
  );
  const at = (across: number, up: number) => `${(x + across * size).toFixed(1)} ${(foot - up * size).toFixed(1)}`;
  // Runs up the left side over the belly to the neck at 1.55 and the lip at 1.9, then down the
  // right side with the same numbers mirrored. Change both halves together.
  sketch.path(
    `M${at(-0.3, 0)}C${at(-0.9, 0.6)} ${at(-0.6, 1.2)} ${at(-0.24, 1.55)}L${at(-0.3, 1.9)}L${at(0.3, 1.9)}L${at(0.24, 1.55)}C${at(0.6, 1.2)} ${at(0.9, 0.6)} ${at(0.3, 0)}Z`,
    clay,
  );
  sketch.ellipse(x, foot - size * 1.9, size * 0.3, size * 0.07, mix(colour, '#201820', 0.6));
  return foot - size * 1.9;
}

function twigs(sketch: Sketch, light: Light, x: number, y: number, size: number): void {
  const { random } = sketch;
  const colours = random.pick([
    ['#f7d9e2', '#f0a9bd'],
    ['#f4c542', '#f8e08a'],
    ['#5f8a5a', '#8fb07a'],
    ['#e8654a', '#f2a07a'],
  ]);
  for (let twig = 0; twig < 9; twig++) {
    // The angle is measured from upright, hence sine for across and cosine for up. Twig 4 stands
    // straight, and the outer ones lean 0.8 radians, give or take 0.08.
    const lean = (twig - 4) * 0.2 + random.between(-0.08, 0.08);
    const long = size * random.between(0.75, 1.15);
    const end: Point = [x + Math.sin(lean) * long, y - Math.cos(lean) * long];
    // The middle point lies right above the mouth, so each twig leaves the jug upright and bends
    // later.
    sketch.line([[x, y], [x, y - long / 2], end], mix('#5a4a34', light.shade, 0.2), size * 0.014);
    for (let bud = 0; bud < 16; bud++) {
      const up = random.between(0.35, 1.03);
      // The power follows that bend: a bud halfway up has gone only a third of the way sideways.
      const across = x + (end[0] - x) * up ** 1.6 + size * random.between(-0.06, 0.06);
      sketch.circle(
        across,
        y + (end[1] - y) * up + size * random.between(-0.04, 0.04),
        size * random.between(0.018, 0.04),
        random.pick(colours),
      );
    }
  }
}

export function stillLife(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const table = room(sketch, light);
  const side = random.pick([0.3, 0.7]);
  const size = height * random.between(0.13, 0.17);
  const foot = table + height * 0.1;
  const mouth = jug(
    sketch,
    width * side,
    foot,
    size,
    random.pick(['#5b7f95', '#f0e6d6', '#c9704f', '#3f5a56', '#d9b25a']),
  );
  twigs(sketch, light, width * side, mouth, height * 0.32);
  const fruit = random.pick([
    ['#e8862e', '#f0a03c'],
    ['#b8313a', '#d9543f'],
    ['#e9c93c', '#f2dc6a'],
    ['#8fb04a', '#a9c45f'],
  ]);
  const count = random.whole(3, 5);
  for (let piece = 0; piece < count; piece++) {
    // Fruit fills the side without the jug. With the jug at 0.3, five pieces run from 0.52 to 0.92
    // of the width; with it at 0.7, from 0.1 to 0.5.
    const x = width * (side < 0.5 ? 0.52 + 0.1 * piece : 0.1 + 0.1 * piece);
    // Odd pieces lie lower on the table and so look nearer, which breaks up the row.
    ball(sketch, x, foot + height * (piece % 2 ? 0.1 : 0.03), height * random.between(0.055, 0.07), random.pick(fruit));
  }
}
