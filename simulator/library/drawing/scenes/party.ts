/*
 * Paints two party scenes, balloons in the sky and a cake in a dark room, borrowing the soft discs
 * and the shadow from other scenes. Balloons are finished one at a time, so a later one may hang
 * in front of an earlier one and its string. The cake grows upwards from the table: a running
 * height and half width pass from tier to tier and then place the candles.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import type { Point, Sketch } from '../sketch';
import { blur } from './garden';
import { shadow } from './home';

const party = ['#f2545b', '#f7b538', '#4fb0c6', '#a78bda', '#7bc47f', '#f58fb4'];

export function balloons(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  sketch.backdrop([
    [0, light.sky[0]],
    [0.7, light.sky[1]],
    [1, light.sky[2]],
  ]);
  sketch.cover(random.pick(sketch.textures.clouds), 0, 0, width * 1.3, height, 0.75);
  // Lies below the lower edge, so the strings draw together without their meeting point being
  // seen.
  const knot: Point = [width * random.between(0.35, 0.65), height * 1.12];
  for (const place of sketch.spread(random.whole(7, 13))) {
    const size = height * random.between(0.075, 0.125);
    const x = width * (0.12 + 0.76 * place);
    const y = height * random.between(0.16, 0.62);
    const colour = random.pick(party);
    // The lowest possible start is 0.77 of the height, so the string always runs down to 0.85
    // before it turns to the knot.
    sketch.line([[x, y + size * 1.2], [x, height * 0.85], knot], '#ffffff', height * 0.0016, 0.6);
    const rubber = sketch.radial(
      [
        [0, mix(colour, '#ffffff', 0.65)],
        [0.3, mix(colour, '#ffffff', 0.15)],
        [0.8, colour],
        [1, mix(colour, '#2a1440', 0.35)],
      ],
      [0.34, 0.27],
    );
    sketch.polygon(
      [
        [x, y + size * 1.12],
        [x - size * 0.1, y + size * 1.26],
        [x + size * 0.1, y + size * 1.26],
      ],
      mix(colour, '#2a1440', 0.2),
    );
    // Painted after the little triangle, whose tip at 1.12 it covers with its own edge at 1.16.
    sketch.ellipse(x, y, size, size * 1.16, rubber);
  }
}

/** A cake with its candles lit, and fairy lights behind. */
export function birthday(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const dark = mix(light.shade, '#3a1c2c', 0.55);
  sketch.backdrop([
    [0, dark],
    [0.7, mix(dark, '#c8683c', 0.35)],
    [1, mix(dark, '#000000', 0.3)],
  ]);
  blur(sketch, ['#ffc36e', '#ff8f6b', '#ffe2a8', random.pick(party)], 44, 0.055);
  const table = height * 0.84;
  sketch.backdrop(
    [
      [0, '#a8663f'],
      [1, '#3a1c18'],
    ],
    table,
  );
  const x = width / 2;
  // Half the width of the cake. The shorter side of the picture limits it, so that it also fits
  // upright pictures.
  const wide = Math.min(width, height) * random.between(0.24, 0.3);
  const icing = random.pick(['#fff3e6', '#f9c9d4', '#cfe6e4', '#6b3f2e']);
  const tiers = random.whole(1, 2);
  shadow(sketch, x, table + height * 0.035, wide * 1.1);
  let top = table + height * 0.03;
  let half = wide;
  // While a tier is drawn, top is the height of its base and half is half its width.
  for (let tier = 0; tier < tiers; tier++, half *= 0.68) {
    const tall = height * (0.17 - 0.03 * tier);
    const sponge = sketch.linear(
      [
        [0, mix(icing, '#7a3a2a', 0.3)],
        [0.4, icing],
        [1, mix(icing, '#5a2430', 0.5)],
      ],
      [1, 0],
    );
    // The lower edge is an arc that bulges towards the viewer. The upper edge is a straight line,
    // which the ellipse of icing painted later hides.
    sketch.path(
      `M${x - half} ${top - tall}L${x - half} ${top}A${half} ${half * 0.16} 0 0 0 ${x + half} ${top}L${x + half} ${top - tall}Z`,
      sponge,
    );
    for (let drop = 0; drop <= 12; drop++) {
      const at = x - half + (half * 2 * drop) / 12;
      // Keeps the drops on the curved lower edge: 0 at both ends and 0.16 of half in the middle.
      // The maximum guards the root against a tiny negative number from rounding.
      const curve = half * 0.16 * Math.sqrt(Math.max(0, 1 - ((at - x) / half) ** 2));
      sketch.circle(at, top - half * 0.02 + curve, half * 0.055, mix(icing, '#ffffff', 0.45));
    }
    sketch.ellipse(x, top - tall, half, half * 0.16, mix(icing, '#ffe9c0', 0.45));
    top -= tall;
  }
  // The loop shrinks half once more after the last tier, and this takes it back. With two tiers
  // from 300 it goes 300, 204, 138.7 and returns to 204, the width the candles stand on.
  half /= 0.68;
  const candles = random.whole(5, 9);
  for (let candle = 0; candle < candles; candle++) {
    const angle = (candle / candles) * Math.PI * 2 + 0.4;
    // A flattened ring inside the icing: 0.72 of half across and 0.1 up and down, where the icing
    // itself has 0.16.
    const at: Point = [x + Math.cos(angle) * half * 0.72, top + Math.sin(angle) * half * 0.1];
    const tall = height * 0.085;
    sketch.rect(at[0] - height * 0.005, at[1] - tall, height * 0.01, tall, random.pick(party));
    sketch.glow(at[0], at[1] - tall * 1.2, height * 0.09, '#ffc65c', 0.75);
    // Painted over its glow. Its lower tip just meets the top of the candle.
    sketch.ellipse(at[0], at[1] - tall * 1.22, height * 0.007, height * 0.018, '#fff4cf');
  }
}
