/*
 * Turns a scene name and a variation number into a JPEG. The number picks the size and the light
 * from short lists that are cycled through, and together with the name it gives the seed for
 * everything random. The scene's function then paints on a sketch, and sharp renders the sketch's
 * text.
 */
import sharp from 'sharp';
import { dawn, day, dusk, golden, type Light, misty, night, sunset, winter } from './light';
import { Random } from './random';
import { forest, meadow } from './scenes/country';
import { garden } from './scenes/garden';
import { stillLife } from './scenes/home';
import { lake, mountains } from './scenes/mountains';
import { balloons, birthday } from './scenes/party';
import { beach, sea } from './scenes/sea';
import { city, fireworks, harbour } from './scenes/town';
import { camp, snowfall } from './scenes/winter';
import { Sketch } from './sketch';
import { texturesIn } from './textures';

interface Scene {
  readonly draw: (sketch: Sketch, light: Light) => void;
  /**
   * Must not be empty, or the remainder in draw is NaN and there is no light. A light listed twice
   * turns up more often.
   */
  readonly lights: readonly Light[];
}

/**
 * The order of the keys feeds the seed. A scene put in the middle changes every picture of the
 * scenes after it, so add new ones at the end.
 */
export const scenes = {
  mountains: { draw: mountains, lights: [day, golden, dawn, sunset, misty, dusk, winter] },
  lake: { draw: lake, lights: [day, sunset, dawn, golden, dusk, misty] },
  sea: { draw: sea, lights: [sunset, day, golden, dawn, dusk] },
  beach: { draw: beach, lights: [day, golden, day, sunset, dawn] },
  meadow: { draw: meadow, lights: [day, golden, dawn, day, sunset] },
  forest: { draw: forest, lights: [golden, misty, dawn, day] },
  harbour: { draw: harbour, lights: [day, dusk, golden, sunset, dawn] },
  city: { draw: city, lights: [dusk, night, sunset] },
  fireworks: { draw: fireworks, lights: [night, dusk] },
  snowfall: { draw: snowfall, lights: [winter, day, dusk, night, dawn, misty] },
  camp: { draw: camp, lights: [night, dusk, night] },
  garden: { draw: garden, lights: [day, golden, dawn, misty] },
  stillLife: { draw: stillLife, lights: [day, golden, dawn, misty] },
  balloons: { draw: balloons, lights: [day, sunset, dawn, golden] },
  birthday: { draw: birthday, lights: [dusk, sunset, night] },
} satisfies Record<string, Scene>;

export type SceneName = keyof typeof scenes;

/** Stands in every drawing where a camera writes the date. */
export const DATE_TEXT = '1970:01:01 00:00:00';

/** How many different pictures there are of each scene. */
export const VARIATIONS = 16;

export interface Size {
  readonly width: number;
  readonly height: number;
}

/**
 * Repeats are weights: four of the eight entries are 1440 by 1080.
 */
const sizes: readonly Size[] = [
  { width: 1440, height: 1080 },
  { width: 1440, height: 1080 },
  { width: 1080, height: 1440 },
  { width: 1440, height: 1080 },
  { width: 1600, height: 900 },
  { width: 1080, height: 1440 },
  { width: 1440, height: 1080 },
  { width: 1200, height: 1200 },
];

/**
 * Expects a whole number from 0 up. Variation 9 gives entry 1, but -1 gives undefined, which the
 * cast hides.
 */
export const sizeOf = (variation: number): Size => sizes[variation % sizes.length] as Size;

/** One picture of a scene as a JPEG file: always the same for the same variation. */
export async function draw(name: SceneName, variation: number): Promise<Buffer> {
  const { width, height } = sizeOf(variation);
  const scene: Scene = scenes[name];
  // Both factors are prime, so two scenes share a seed only when their variations lie a multiple
  // of 104729 apart. Variation 2 of lake, at index 1, gives 15838 + 104729 = 120567.
  const seed = variation * 7919 + Object.keys(scenes).indexOf(name) * 104_729;
  const light = scene.lights[variation % scene.lights.length] as Light;
  const sketch = new Sketch(width, height, new Random(seed), await texturesIn(light));
  scene.draw(sketch, light);
  // Sharp reads a plain string as a file path, so the drawing has to go in as bytes.
  return sharp(Buffer.from(String(sketch)))
    .withExif({ IFD2: { DateTimeOriginal: DATE_TEXT } })
    .jpeg({ quality: 84 })
    .toBuffer();
}
