/*
 * Draws a row of standing figures. One list of relative heights is picked, and each figure is
 * painted from its ground shadow up to its hair. Parts are measured in shares of the figure's own
 * height, so one set of numbers fits all sizes.
 */
import { mix } from './colour';
import { faint, type Point, type Sketch } from './sketch';

const groups = [
  [1, 0.94],
  [1, 0.6, 0.92],
  [0.96, 0.5, 0.64, 1],
  [1, 0.58],
];

const clothes = ['#d8574a', '#f2c14e', '#4f8fb8', '#f4f1ea', '#5f9e84', '#e58a6b', '#37507a'];

/** A family that looks into the picture, hand in hand. */
export function people(sketch: Sketch, x: number, foot: number, tall: number, shade: string): void {
  let at = x;
  for (const size of sketch.random.pick(groups)) {
    person(sketch, at, foot, tall * size, shade);
    at += tall * 0.36;
  }
}

function person(sketch: Sketch, x: number, foot: number, tall: number, shade: string): void {
  const { random } = sketch;
  // Turns shares of the height into picture points, with up counted from the feet: at(0, 1) is the
  // crown, at foot - tall.
  const at = (across: number, up: number): Point => [x + across * tall, foot - up * tall];
  const limb = (from: Point, to: Point, thick: number, colour: string) => sketch.line([from, to], colour, tall * thick);
  const skin = mix('#d9a07c', shade, 0.45);
  const top = mix(random.pick(clothes), shade, 0.35);
  const skirt = random.chance(0.45);

  sketch.ellipse(x, foot, tall * 0.24, tall * 0.025, shade, faint(0.25));
  for (const side of [-1, 1]) {
    limb(at(side * 0.05, 0.45), at(side * 0.06, 0.02), 0.075, skirt ? skin : mix(shade, top, 0.15));
    limb(at(side * 0.1, 0.78), at(side * 0.17, 0.47), 0.05, skin);
  }
  // A skirt flares and ends lower, at 0.34. The body is painted after the legs and hides their
  // tops at 0.45.
  const hem = skirt ? 0.15 : 0.085;
  sketch.polygon(
    [at(-0.1, 0.8), at(0.1, 0.8), at(hem, skirt ? 0.34 : 0.44), at(-hem, skirt ? 0.34 : 0.44)],
    top,
    `stroke="${top}" stroke-width="${(tall * 0.04).toFixed(1)}" stroke-linejoin="round"`,
  );
  limb(at(0, 0.8), at(0, 0.88), 0.06, skin);
  // Centre 0.925 plus radius 0.07 puts the crown at 0.995, so tall really is the full height.
  sketch.circle(...at(0, 0.925), tall * 0.07, mix(random.pick(['#3b2a22', '#8a5a34', '#c9a063']), shade, 0.4));
}
