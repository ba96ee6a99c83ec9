import type { Random } from './random';
import type { Textures } from './textures';

/** A colour on the way of a gradient: where it stands, from 0 to 1, and how much of it covers what lies below. */
export type Stop = readonly [at: number, colour: string, opacity?: number];
export type Point = readonly [x: number, y: number];

const short = (value: number) => Math.round(value * 10) / 10;

/** Lets what lies below a shape shine through. */
export const faint = (opacity: number) => `fill-opacity="${opacity.toFixed(2)}"`;

/** A drawing that grows shape by shape, the first one farthest away. */
export class Sketch {
  readonly #definitions: string[] = [];
  readonly #shapes: string[] = [];

  constructor(
    readonly width: number,
    readonly height: number,
    readonly random: Random,
    readonly textures: Textures,
  ) {}

  /** A paint that runs from the top of a shape to its foot, or another way across it. */
  linear(stops: readonly Stop[], [x, y]: Point = [0, 1]): string {
    return this.#gradient('linearGradient', `x1="0" y1="0" x2="${x}" y2="${y}"`, stops);
  }

  /** A paint that runs from a point inside a shape to its rim. */
  radial(stops: readonly Stop[], [x, y]: Point = [0.5, 0.5]): string {
    return this.#gradient('radialGradient', `cx="0.5" cy="0.5" r="0.5" fx="${x}" fy="${y}"`, stops);
  }

  /** As many places from 0 to 1, evenly apart and in no order. */
  spread(count: number): number[] {
    return this.random.shuffle(Array.from({ length: count }, (_, index) => (index + 0.5) / count));
  }

  add(markup: string): void {
    this.#shapes.push(markup);
  }

  rect(x: number, y: number, width: number, height: number, fill: string, more = ''): void {
    this.add(
      `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}" fill="${fill}" ${more}/>`,
    );
  }

  /** Colours across the whole picture, from one height to another. */
  backdrop(colours: readonly Stop[], from = 0, to = this.height): void {
    this.rect(0, from, this.width, to - from, this.linear(colours));
  }

  ellipse(x: number, y: number, width: number, height: number, fill: string, more = ''): void {
    this.add(
      `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(width)}" ry="${short(height)}" fill="${fill}" ${more}/>`,
    );
  }

  circle(x: number, y: number, radius: number, fill: string, more = ''): void {
    this.ellipse(x, y, radius, radius, fill, more);
  }

  path(data: string, fill: string, more = ''): void {
    this.add(`<path d="${data}" fill="${fill}" ${more}/>`);
  }

  polygon(points: readonly Point[], fill: string, more = ''): void {
    this.path(`M${points.map(([x, y]) => `${short(x)} ${short(y)}`).join('L')}Z`, fill, more);
  }

  /** A line with round ends; with three points it bends towards the middle one. */
  line(points: readonly Point[], colour: string, thick: number, opacity = 1): void {
    const [start, ...rest] = points.map(([x, y]) => `${short(x)} ${short(y)}`);
    const stroke = `stroke="${colour}" stroke-width="${thick.toFixed(1)}" stroke-opacity="${opacity.toFixed(2)}"`;
    this.path(`M${start}${rest.length > 1 ? 'Q' : 'L'}${rest.join(' ')}`, 'none', `${stroke} stroke-linecap="round"`);
  }

  /** Light that fades away from a point. */
  glow(x: number, y: number, radius: number, colour: string, strength = 1): void {
    const paint = this.radial([
      [0, colour, strength],
      [0.25, colour, strength * 0.45],
      [0.6, colour, strength * 0.1],
      [1, colour, 0],
    ]);
    this.circle(x, y, radius, paint);
  }

  /** A texture stretched over an area. */
  cover(texture: string, x: number, y: number, width: number, height: number, opacity: number): void {
    const area = `x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}"`;
    this.add(`<image href="${texture}" ${area} preserveAspectRatio="none" opacity="${opacity.toFixed(2)}"/>`);
  }

  /** Everything drawn so far once more, upside down below a line, as still water shows it. */
  reflect(line: number): void {
    const scene = this.#shapes.splice(0).join('');
    const above = this.#define(
      (name) => `<clipPath id="${name}"><rect width="${this.width}" height="${short(line)}"/></clipPath>`,
    );
    const id = this.#define((name) => `<g id="${name}" clip-path="url(#${above})">${scene}</g>`);
    this.add(`<use href="#${id}"/><use href="#${id}" transform="translate(0 ${2 * line}) scale(1 -1)"/>`);
  }

  toString(): string {
    return (
      `<svg xmlns="http://www.w3.org/2000/svg" width="${this.width}" height="${this.height}">` +
      `<defs>${this.#definitions.join('')}</defs>${this.#shapes.join('')}</svg>`
    );
  }

  #gradient(kind: string, line: string, stops: readonly Stop[]): string {
    const colours = stops
      .map(([at, colour, opacity = 1]) => `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`)
      .join('');
    return `url(#${this.#define((id) => `<${kind} id="${id}" ${line}>${colours}</${kind}>`)})`;
  }

  #define(markup: (id: string) => string): string {
    const id = `d${this.#definitions.length}`;
    this.#definitions.push(markup(id));
    return id;
  }
}
