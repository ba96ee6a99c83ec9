/*
 * Paints a flower bed with a shallow depth of field. Large soft discs over a green backdrop stand
 * for what is out of focus, and a few sharp flowers on stems follow from far to near. One kind of
 * bloom and two colours are picked for the whole picture, so the flowers look like one planting.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import type { Point, Sketch } from '../sketch';

/** Things far out of focus: soft discs in a few colours. */
export function blur(sketch: Sketch, colours: readonly string[], count: number, size: number): void {
  const { width, height, random } = sketch;
  for (let disc = 0; disc < count; disc++) {
    const colour = random.pick(colours);
    // The paint thickens again to 0.42 just before the rim and then drops to nothing, which gives
    // the bright edge of a light spot out of focus.
    const paint = sketch.radial([
      [0, colour, 0.4],
      [0.7, colour, 0.34],
      [0.9, colour, 0.42],
      [1, colour, 0],
    ]);
    sketch.circle(width * random.next(), height * random.next(), height * size * random.between(0.4, 1.3), paint);
  }
}

/**
 * The lengths and widths of petals are shares of the flower's size.
 */
interface Bloom {
  readonly petals: number;
  readonly long: number;
  readonly wide: number;
  readonly rings: number;
  readonly heart: string;
}

const blooms: readonly Bloom[] = [
  { petals: 17, long: 1, wide: 0.17, rings: 1, heart: '#f2b632' },
  { petals: 6, long: 0.85, wide: 0.5, rings: 2, heart: '#2e2230' },
  { petals: 11, long: 0.95, wide: 0.3, rings: 4, heart: '#d98a3a' },
  { petals: 5, long: 0.9, wide: 0.52, rings: 1, heart: '#f7d66a' },
];

const petalColours = ['#ffffff', '#f4633f', '#f58fb4', '#f7c64a', '#a585dc', '#e8435a', '#ffd7c2', '#6f9de0'];

function flower(sketch: Sketch, [x, y]: Point, size: number, bloom: Bloom, colour: string): void {
  const { random } = sketch;
  const petal = sketch.linear([
    [0, mix(colour, '#ffffff', 0.35)],
    [0.6, colour],
    [1, mix(colour, '#6a2440', 0.35)],
  ]);
  const turn = random.next() * 360;
  for (let ring = 0; ring < bloom.rings; ring++) {
    // Inner rings are shorter. The extra 0.6 keeps the last one from shrinking away: with four
    // rings it still has 0.35 of the full length.
    const long = size * bloom.long * (1 - ring / (bloom.rings + 0.6));
    for (let index = 0; index < bloom.petals; index++) {
      // Half a step more for each ring puts its petals over the gaps of the ring before: six
      // petals stand 60 degrees apart, and the second ring is turned by 30.
      const angle = turn + (360 / bloom.petals) * (index + ring / 2) + random.between(-4, 4);
      const wide = size * bloom.wide * (1 - 0.12 * ring);
      // The steps apply from right to left: the petal is turned about the origin, then the whole
      // flower is flattened, then moved into place. Another order would flatten each petal along
      // its own axis.
      const place = `translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(1 0.86) rotate(${angle.toFixed(1)})`;
      sketch.ellipse(0, -long * 0.55, wide * 0.5, long * 0.5, petal, `transform="${place}"`);
    }
  }
  const heart = sketch.radial(
    [
      [0, mix(bloom.heart, '#ffffff', 0.35)],
      [0.7, bloom.heart],
      [1, mix(bloom.heart, '#3a2418', 0.45)],
    ],
    [0.4, 0.35],
  );
  sketch.ellipse(x, y, size * 0.2, size * 0.175, heart);
}

function stem(sketch: Sketch, [x, y]: Point, foot: number, thick: number, colour: string): void {
  // Only the foot swings out, by up to 14 thicknesses. The upper half hangs straight below the
  // flower.
  const bend = x + sketch.random.between(-1, 1) * thick * 14;
  sketch.line(
    [
      [x, y],
      [x, (y + foot) / 2],
      [bend, foot],
    ],
    colour,
    thick,
  );
}

export function garden(sketch: Sketch, light: Light): void {
  const { width, height, random } = sketch;
  const leaf = mix(random.pick(['#5f8f4a', '#7ba04c', '#4d8268']), light.shade, 0.15);
  sketch.backdrop([
    [0, mix(light.sky[2], leaf, 0.35)],
    [0.6, leaf],
    [1, mix(leaf, light.shade, 0.55)],
  ]);
  const colour = random.pick(petalColours);
  // Picked independently, so it may equal the first colour.
  const second = random.pick(petalColours);
  blur(
    sketch,
    [mix(leaf, '#ffffff', 0.35), mix(leaf, light.sun, 0.55), mix(colour, leaf, 0.4), mix(second, leaf, 0.45)],
    46,
    0.085,
  );
  const bloom = random.pick(blooms);
  const places = sketch.spread(random.whole(3, 7));
  for (const [index, place] of places.entries()) {
    // The last flower is always 1, the largest and free of haze. Of five, the first has 0.2 and a
    // haze of 0.24.
    const near = (index + 1) / places.length;
    const at: Point = [width * (0.04 + 0.92 * place), height * random.between(0.26, 0.66)];
    const size = height * (0.08 + 0.13 * near) * random.between(0.85, 1.1);
    const haze = 0.3 * (1 - near);
    // The stem goes first so that the flower covers its upper end.
    stem(sketch, at, height, size * 0.07, mix(mix('#4f7a3a', light.shade, 0.25), leaf, haze));
    flower(sketch, at, size, bloom, mix(random.chance(0.75) ? colour : second, leaf, haze));
  }
}
