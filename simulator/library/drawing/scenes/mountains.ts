/*
 * Paints two landscapes from the sky forward, with ranges whose returned line carries a wood. The
 * mountains end in a dark crest close to the eye, the lake in water that begins at the shore.
 */
import { mix } from '../colour';
import type { Light } from '../light';
import { glitter, ground, heightAt, outline, ranges, sky, water, wood } from '../outdoors';
import { people } from '../people';
import type { Sketch } from '../sketch';

export function mountains(sketch: Sketch, light: Light): void {
  const { height, width, random } = sketch;
  const horizon = height * random.between(0.5, 0.62);
  sky(sketch, light, horizon + height * 0.1);
  const valley = ranges(sketch, light, horizon, height * 0.86, 5, 5);
  wood(sketch, valley, 90, height * 0.09, mix(light.shade, light.haze, 0.2));
  const crest = outline(sketch, { top: height * 0.8, foot: height * 0.97, hills: 2, detail: 3 });
  wood(sketch, crest, 70, height * 0.2, light.shade);
  // Comes after the trees so that the crest covers their feet.
  ground(sketch, crest, light.shade);
  if (random.chance(0.4)) {
    // The same crest line gives the ground under the people.
    const x = width * random.between(0.3, 0.6);
    people(sketch, x, heightAt(sketch, crest, x) + height * 0.01, height * 0.09, light.shade);
  }
}

export function lake(sketch: Sketch, light: Light): void {
  const { height, random } = sketch;
  const shore = height * random.between(0.54, 0.64);
  const sun = sky(sketch, light, shore);
  const far = ranges(sketch, light, shore - height * 0.1, shore, 3, 5);
  wood(sketch, far, 160, height * 0.07, mix(light.shade, light.haze, 0.15));
  // Has to follow everything that should appear in the lake, and come before the water that goes
  // over it.
  sketch.reflect(shore);
  water(sketch, light, shore);
  if (light.low) glitter(sketch, sun, shore, light.sun, 160);
}
