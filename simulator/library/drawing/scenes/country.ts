/*
 * Paints a meadow and a misty forest from back to front, so the order of the calls is the order of
 * depth and later shapes cover earlier ones. Contour lines from outline are filled as ground, and
 * in the meadow they also tell where the tree and the people stand. Random numbers come from the
 * sketch's one generator, so a draw added or moved changes what is painted after it.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { ground, heightAt, outline, ranges, sky, wood } from '../outdoors';
import { people } from '../people';
import { faint, type Point, type Sketch } from '../sketch';

/**
 * A tapering trunk reaches 0.6 of the height, and 260 discs of leaf cover it from 0.36 up to about
 * 0.96.
 */
function tree(sketch: Sketch, x: number, foot: number, tall: number, leaf: string, shade: string): void {
  const { random } = sketch;
  const bark = mix(shade, '#6b4a34', 0.35);
  const width = tall * 0.035;
  sketch.polygon(
    [
      [x - width, foot],
      [x - width * 0.5, foot - tall * 0.6],
      [x + width * 0.5, foot - tall * 0.6],
      [x + width, foot],
    ],
    bark,
  );
  for (let cluster = 0; cluster < 260; cluster++) {
    // The power below 1 moves discs upwards: the middle one, 130 of 260, sits at 0.57 of the
    // crown.
    const up = (cluster / 260) ** 0.8;
    // Makes the crown round: the sine is 0.48 at the bottom, 1 a little below the middle and 0.31
    // at the top.
    const reach = Math.sin(Math.PI * (0.16 + 0.74 * up));
    const across = (random.next() - 0.5) * 0.74 * reach;
    // Leaves get lighter upwards and to the right. The random factor can lift the value just past
    // 1, so it is capped before it serves as a mixing share.
    const sunny = 0.1 + 0.7 * up + 0.35 * across;
    const lit = mix(mix(leaf, shade, 0.6), mix(leaf, '#fff4c8', 0.3), Math.min(1, sunny * random.between(0.75, 1.2)));
    sketch.circle(x + across * tall, foot - tall * (0.36 + 0.6 * up), tall * random.between(0.018, 0.05), lit);
  }
}

/** Rolling hills with flowers near the eye. */
export function meadow(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const horizon = height * random.between(0.42, 0.52);
  sky(sketch, light, horizon + height * 0.08);
  ranges(sketch, light, horizon, horizon + height * 0.1, 2, 3);
  const grass = mix(random.pick(['#7fae4e', '#9dbb55', '#6aa06a']), light.shade, light.low ? 0.3 : 0.06);
  // Hill 0 is the farthest. The tops lie 0.04, 0.16 and 0.28 of the height below the horizon, and
  // the share of haze falls from 0.45 to 0.05.
  const hills = [0, 1, 2].map((near) => {
    const top = horizon + height * (0.04 + 0.12 * near);
    const line = outline(sketch, { top, foot: top + height * 0.13, hills: 1.6, detail: 2 });
    const lit = mix(grass, light.haze, 0.45 - 0.2 * near);
    ground(
      sketch,
      line,
      sketch.linear([
        [0, mix(lit, light.sun, 0.22)],
        [0.5, lit],
        [1, mix(lit, light.shade, 0.35)],
      ]),
    );
    // The front hill gets no wood, which leaves it free for the single tree and the people.
    if (near < 2)
      wood(sketch, line, 26, height * 0.05 * (1 + near), mix(mix('#3d6a48', light.shade, 0.4), light.haze, 0.3));
    return line;
  });
  const front = hills[2] as Point[];
  const x = width * random.between(0.2, 0.8);
  const leaf = random.pick(['#6f9a45', '#8aa84a', '#d8924a', '#e9b7c4']);
  tree(
    sketch,
    x,
    heightAt(sketch, front, x) + height * 0.03,
    height * random.between(0.26, 0.4),
    mix(leaf, light.shade, light.low ? 0.25 : 0),
    light.shade,
  );
  // The group mirrors the tree: a tree at 0.3 of the width puts it at 0.7. Its feet are 0.07 below
  // the contour against 0.03 for the trunk, so it stands nearer and is painted later.
  if (random.chance(0.5))
    people(sketch, width - x, heightAt(sketch, front, width - x) + height * 0.07, height * 0.12, light.shade);
  flowers(sketch, light, height * 0.78);
}

function flowers(sketch: Sketch, light: Light, from: number): void {
  const { width, height, random } = sketch;
  const colours = random.pick([
    ['#e2503f', '#f07a5a', '#fff3e0'],
    ['#f6d04d', '#fff6d5', '#f3a83b'],
    ['#9a7fd1', '#c3a6e8', '#f7e9ff'],
    ['#f08fb0', '#fbd0dc', '#ffffff'],
  ]);
  for (let flower = 0; flower < 420; flower++) {
    // Runs from far to near, so large flowers cover small ones. The power crowds them into the
    // distance: flower 210 of 420 is only 0.38 of the way down.
    const near = (flower / 420) ** 1.4;
    const size = height * (0.0025 + 0.011 * near) * random.between(0.7, 1.2);
    const colour = mix(random.pick(colours), light.shade, light.low ? 0.22 : 0.03);
    sketch.ellipse(width * random.next(), from + (height * 1.02 - from) * near, size, size * 0.7, colour, faint(0.95));
  }
}

/** Trunks that vanish in the mist, with light between them. */
export function forest(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const leaf = random.pick(['#5d8a4c', '#c98a3c', '#7d9c4a', '#4f8271']);
  const air = mix(light.haze, leaf, 0.25);
  sketch.backdrop([
    [0, mix(air, leaf, 0.25)],
    [0.5, mix(air, '#ffffff', 0.35)],
    [1, mix(air, leaf, 0.4)],
  ]);
  const sun: Point = [width * random.between(0.3, 0.7), height * random.between(0.18, 0.36)];
  sketch.glow(...sun, height * 0.8, light.sun, 0.95);
  // Layer 1 is the farthest. The share of dark in its colour is about 0.16, and in layer 5 it is
  // 0.9, which makes the near trunks stand out from the mist.
  for (let layer = 1; layer <= 5; layer++) {
    const near = layer / 5;
    const colour = mix(air, mix(light.shade, '#2b2420', 0.4), 0.1 + 0.8 * near ** 1.6);
    // The limit need not be whole: layer 1 stops below 11.4 and has 12 trunks, layer 5 has 5.
    for (let trunk = 0; trunk < 13 - layer * 1.6; trunk++) {
      const x = width * random.next();
      const thick = width * (0.004 + 0.02 * near ** 1.5) * random.between(0.7, 1.3);
      const lean = thick * random.between(-1.5, 1.5);
      const foot = height * (0.66 + 0.3 * near);
      sketch.polygon(
        [
          [x + lean, 0],
          [x + lean + thick * 0.75, 0],
          [x + thick, foot],
          [x - thick * 0.3, foot],
        ],
        colour,
      );
    }
    for (let cluster = 0; cluster < 90; cluster++) {
      // The power gathers the leaves at the upper edge. The band they hang in narrows from 0.31 of
      // the height to 0.19 in the nearest layer.
      const y = height * (0.34 - 0.03 * layer) * random.next() ** 1.7;
      const lit = mix(mix(air, leaf, 0.35 + 0.5 * near), random.pick([light.sun, light.shade]), random.between(0, 0.3));
      sketch.circle(width * random.next(), y, height * random.between(0.012, 0.045), lit, faint(0.6));
    }
    // Shares its foot with the trunks and is painted after them, so that the ground can cover
    // their straight lower ends.
    const floor = outline(sketch, {
      top: height * (0.6 + 0.28 * near),
      foot: height * (0.66 + 0.3 * near),
      hills: 2.5,
      detail: 4,
    });
    ground(
      sketch,
      floor,
      sketch.linear([
        [0, mix(colour, leaf, 0.45)],
        [1, mix(colour, air, 0.3)],
      ]),
    );
  }
  for (let ray = 0; ray < 6; ray++) {
    const x = sun[0] + width * random.between(-0.5, 0.6);
    const wide = width * random.between(0.03, 0.09);
    const shaft = sketch.linear([
      [0, light.sun, 0.5],
      [1, light.sun, 0],
    ]);
    // A triangle with its tip in the sun. The rays come last, so their light falls over trunks and
    // ground alike.
    sketch.polygon([sun, [x, height * 0.95], [x + wide, height * 0.95]], shaft, faint(0.35));
  }
}
