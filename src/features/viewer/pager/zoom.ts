// The geometry of a zoomed picture. Points count from the middle of the page.
import { clamp } from './paging';

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** How large the picture is drawn, and where its middle is. */
export interface Zoom extends Point {
  readonly scale: number;
}

export const WHOLE: Zoom = { scale: 1, x: 0, y: 0 };
export const MAX_SCALE = 5;
/** A finger that moves less has tapped. */
export const SLOP = 8;

export const isZoomedIn = ({ scale }: Zoom) => scale > 1.01;

export const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);

/** Scales so that the spot of the picture that lay under `from` comes to lie under `to`. */
export const scaled = (zoom: Zoom, scale: number, from: Point, to = from): Zoom => ({
  scale,
  x: to.x - ((from.x - zoom.x) * scale) / zoom.scale,
  y: to.y - ((from.y - zoom.y) * scale) / zoom.scale,
});

/** How large the whole picture is drawn in a page. */
const fitted = (picture: Size, page: Size) => Math.min(page.width / picture.width, page.height / picture.height);

/** Keeps the spot in the middle when the page gets another size, and the picture with it. */
export function refitted({ scale, x, y }: Zoom, from: Size, to: Size, picture: Size): Zoom {
  const growth = fitted(picture, to) / fitted(picture, from);
  return { scale, x: x * growth, y: y * growth };
}

/** Leaves no gap between the picture and an edge of the page that it could cover. */
export function bounded({ scale, x, y }: Zoom, page: Size, picture = page): Zoom {
  const size = scale * fitted(picture, page);
  const [roomX, roomY] = [picture.width * size - page.width, picture.height * size - page.height];
  const within = (value: number, room: number) => (room > 0 ? clamp(value, -room / 2, room / 2) : 0);
  return { scale, x: within(x, roomX), y: within(y, roomY) };
}

/** The middle of the fingers, and how far apart they are: 0 for a single one. */
export interface Grip extends Point {
  readonly span: number;
}

export const gripOf = (first: Point, second = first): Grip => ({
  x: (first.x + second.x) / 2,
  y: (first.y + second.y) / 2,
  span: distance(first, second),
});

/** Follows the fingers. They may pinch a little past both limits, from where the picture glides back. */
export function followed(zoom: Zoom, from: Grip, to: Grip): Zoom {
  const scale = from.span && to.span ? clamp((zoom.scale * to.span) / from.span, 0.7, MAX_SCALE * 1.2) : zoom.scale;
  return scaled(zoom, scale, from, to);
}
