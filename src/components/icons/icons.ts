/**
 * Holds the line icons by name, each as one string of SVG path commands. Path data knows no
 * circle, so `ring` makes one from two half arcs, since a single arc that ends where it began
 * draws nothing: ring(11, 11, 7) starts at 18 11, goes 14 to the left and 14 back. `ring` and
 * `dot` begin with an absolute move and close themselves, so they can be joined to other strokes
 * in any order.
 */
const ring = (x: number, y: number, r: number) =>
  `M${x + r} ${y}a${r} ${r} 0 1 1 ${-2 * r} 0 ${r} ${r} 0 0 1 ${2 * r} 0Z`;

/** As large as the stroke is wide, so that no hole is left. */
const dot = (x: number, y: number) => ring(x, y, 0.875);

/**
 * A rounded frame from 3.5 to 20.5 across and from 4.5 to 19.5 down. It is closed and starts
 * absolutely, so more strokes can follow it directly.
 */
const FRAME = 'M5.5 4.5h13a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2Z';

/** The strokes of every icon on a grid of 24 by 24. */
export const icons = {
  albums: 'M5.5 9h13a2 2 0 0 1 2 2v7.5a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2V11a2 2 0 0 1 2-2ZM5.5 6h13M8 3h8',
  back: 'M20 12H4.5M11 5.5 4.5 12l6.5 6.5',
  box: `M7 3.5h10a2.5 2.5 0 0 1 2.5 2.5v12a2.5 2.5 0 0 1-2.5 2.5H7A2.5 2.5 0 0 1 4.5 18V6A2.5 2.5 0 0 1 7 3.5ZM4.5 15h15M8 17.75h3M16 17.75h.01`,
  check: 'M5 12.5 9.5 17 19 7.5',
  chevron: 'm9.5 6 6 6-6 6',
  close: 'm6 6 12 12M18 6 6 18',
  family: `${ring(9, 8, 3.25)}M2.5 19.5v-.5A4.5 4.5 0 0 1 7 14.5h4a4.5 4.5 0 0 1 4.5 4.5v.5M15.5 5a3.25 3.25 0 0 1 0 6M18 14.7a4.5 4.5 0 0 1 3.5 4.3v.5`,
  files: 'M3.5 7a2 2 0 0 1 2-2h3.7a2 2 0 0 1 1.5.7l1.3 1.6h6.5a2 2 0 0 1 2 2v8.2a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2Z',
  'image-broken':
    'M12.5 4.5h-7a2 2 0 0 0-2 2v11a2 2 0 0 0 2 2h13a2 2 0 0 0 2-2v-5.5M3.5 16.5l4-4a1.5 1.5 0 0 1 2.1 0l6.9 7M16 4l4.5 4.5M20.5 4 16 8.5',
  menu: 'M4 6.5h16M4 12h16M4 17.5h16',
  more: `${dot(12, 5.5)}${dot(12, 12)}${dot(12, 18.5)}`,
  offline:
    'M2.5 9.5a14 14 0 0 1 4.2-2.8M10.5 5.6a14 14 0 0 1 11 3.9M5.9 13a9.2 9.2 0 0 1 4-2.3M15.2 11.2a9.2 9.2 0 0 1 2.9 1.8M9.3 16.4a4.4 4.4 0 0 1 5.4 0M12 19.5v.01M4 3.5l16 17',
  photos: `${FRAME}${ring(15.5, 9, 1.25)}M3.5 16l4-4a1.5 1.5 0 0 1 2.1 0l7.4 7.5M13.5 16l1.5-1.5a1.5 1.5 0 0 1 2.1 0l3.4 3.4`,
  refresh: 'M19.5 12a7.5 7.5 0 1 1-2.2-5.3L19.5 9M19.5 4.5V9H15',
  search: `${ring(11, 11, 7)}M16 16l4.5 4.5`,
  settings: `M4 7.5h8.5M17.5 7.5H20M4 16.5h2.5M11.5 16.5H20${ring(15, 7.5, 2.5)}${ring(9, 16.5, 2.5)}`,
  share:
    'M12 15V3.5M7.5 8 12 3.5 16.5 8M7.5 11H6.5a2 2 0 0 0-2 2v5.5a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2V13a2 2 0 0 0-2-2h-1',
  'sign-out': 'M14 4.5H6.5a2 2 0 0 0-2 2v11a2 2 0 0 0 2 2H14M9.5 12H20M16 8l4 4-4 4',
} as const;

export type IconName = keyof typeof icons;
