// Draws the tiles of a plain map of the world: land, water, borders, a grid of degrees and the family's towns.
import { readFile } from 'node:fs/promises';
import sharp from 'sharp';
import { feature } from 'topojson-client';
import { towns } from '../library/samples/calendar';

const SIDE = 256;
/** Outlines are cut off this far outside a tile, where nobody sees the cut. */
const MARGIN = 8;
/** From this zoom on the fine outlines are used. */
const FINE = 6;

type Point = readonly [x: number, y: number];

/** The whole world lies between 0 and 1, both ways. */
function project(longitude: number, latitude: number): Point {
  const angle = (Math.max(-85.05, Math.min(85.05, latitude)) * Math.PI) / 180;
  return [longitude / 360 + 0.5, 0.5 - Math.asinh(Math.tan(angle)) / (2 * Math.PI)];
}

const latitudeAt = (y: number) => (Math.atan(Math.sinh(Math.PI * (1 - 2 * y))) * 180) / Math.PI;

/** An outline that crosses the date line goes on beyond the edge, and is drawn once more from the other side. */
function outlinesOf(ring: number[][]) {
  let before = ring[0]?.[0] ?? 0;
  const points = ring.map(([longitude = 0, latitude = 0]) => {
    before = longitude + 360 * Math.round((before - longitude) / 360);
    return project(before, latitude);
  });
  const shift = points.some(([x]) => x > 1) ? -1 : Number(points.some(([x]) => x < 0));
  return (shift ? [points, points.map(([x, y]): Point => [x + shift, y])] : [points]).map((outline) => {
    const [xs, ys] = [outline.map(([x]) => x), outline.map(([, y]) => y)];
    return { outline, left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) };
  });
}

async function readCountries(scale: string) {
  const atlas = JSON.parse(await readFile(`node_modules/world-atlas/countries-${scale}.json`, 'utf8'));
  const { features } = feature(atlas, atlas.objects.countries) as unknown as GeoJSON.FeatureCollection<
    GeoJSON.Polygon | GeoJSON.MultiPolygon
  >;
  return features
    .flatMap(({ geometry }) => (geometry.type === 'Polygon' ? [geometry.coordinates] : geometry.coordinates))
    .flatMap(([outer = []]) => outlinesOf(outer));
}

const countries: Record<string, ReturnType<typeof readCountries>> = {};

/** What is left of an outline on one side of a line. The drawing library fails on points far outside a picture. */
function cut(outline: readonly Point[], axis: 0 | 1, limit: number, side: 1 | -1): Point[] {
  const isKept = (point: Point) => side * (point[axis] - limit) >= 0;
  return outline.flatMap((to, index) => {
    const from = outline.at(index - 1) as Point;
    const kept = isKept(to) ? [to] : [];
    if (isKept(from) === isKept(to)) return kept;
    const share = (limit - from[axis]) / (to[axis] - from[axis]);
    return [[from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])] as Point, ...kept];
  });
}

/** The round degrees from a little before a tile to its end, as a label reaches into the next tile. */
function degrees(from: number, to: number, step: number) {
  const first = Math.floor(from / step) - 1;
  return Array.from({ length: Math.ceil(to / step) - first + 1 }, (_, at) => Number(((first + at) * step).toFixed(6)));
}

export async function drawTile(zoom: number, column: number, row: number): Promise<Buffer> {
  const count = 2 ** zoom;
  const [west, east, north, south] = [column / count, (column + 1) / count, row / count, (row + 1) / count];
  const inTile = ([x, y]: Point): Point => [(x - west) * count * SIDE, (y - north) * count * SIDE];

  const scale = zoom < FINE ? '110m' : '10m';
  countries[scale] ??= readCountries(scale);
  const land = (await countries[scale])
    .filter(({ left, right, top, bottom }) => left < east && right > west && top < south && bottom > north)
    .map(({ outline }) =>
      ([0, 1] as const).reduce(
        (rest, axis) => cut(cut(rest, axis, -MARGIN, 1), axis, SIDE + MARGIN, -1),
        outline.map(inTile),
      ),
    )
    .map((points) => `<polygon points="${points.join(' ')}" fill="#eef0e2" stroke="#a9a3b5"/>`);

  const wanted = 180 / count;
  const power = 10 ** Math.floor(Math.log10(wanted));
  const step = Math.min(30, ([5, 2, 1].find((times) => times * power <= wanted) ?? 1) * power);
  const grid = degrees(west * 360 - 180, east * 360 - 180, step).flatMap((longitude) =>
    degrees(latitudeAt(south), latitudeAt(north), step).map((latitude) => {
      const [x, y] = inTile(project(longitude, latitude));
      const label = `<text x="${x + 4}" y="${y - 4}" font-size="9" fill="#66727a">${latitude}° ${longitude}°</text>`;
      return `<path d="M${x} 0V${SIDE}M0 ${y}H${SIDE}" stroke="#c3cbc9" stroke-width="0.5"/>${label}`;
    }),
  );

  const names = (zoom < 4 ? [] : towns)
    .map(({ city, latitude, longitude }) => [city, ...inTile(project(longitude, latitude))] as const)
    .filter(([, x, y]) => Math.abs(x) < 2 * SIDE && Math.abs(y) < 2 * SIDE)
    .map(
      ([city, x, y]) =>
        `<circle cx="${x}" cy="${y}" r="3"/><text x="${x}" y="${y + 18}" font-size="14" font-weight="bold" text-anchor="middle">${city}</text>`,
    );

  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${SIDE}" height="${SIDE}" font-family="sans-serif" fill="#33404a"><rect width="100%" height="100%" fill="#b5d6e6"/>${[...land, ...grid, ...names].join('')}</svg>`;
  return sharp(Buffer.from(picture)).png().toBuffer();
}
