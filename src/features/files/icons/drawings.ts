// The type pictures, on a grid of 48: a sheet or a folder in the family's colour, with a white sign on it.

export interface Drawing {
  readonly shape: 'sheet' | 'folder';
  /** Left out, it is the edition's. */
  readonly color?: string;
  /** A path to stroke, around the point 0, 0. */
  readonly sign?: string;
}

const ring = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;

const SIGNS = {
  lines: 'M-7-5H7M-7 0H7M-7 5H2',
  table: 'M-7-6H7V6H-7ZM-7-2H7M-7 2H7M-2-6V6',
  screen: 'M-7-6H7V3H-7ZM0 3V7M-3 7H3',
  hills: `M-8 6-3-1 1 4 4 1 8 6Z${ring(4, -5, 1.5)}`,
  play: 'M-4-6 6 0-4 6Z',
  cloud: 'M-4.5 5a4 4 0 0 1-.5-8 5.5 5.5 0 0 1 10.5 1 3.5 3.5 0 0 1-.5 7Z',
};

const sheet = (color: string, sign?: string): Drawing => ({ shape: 'sheet', color, sign });
const folder = (color?: string, sign?: string): Drawing => ({ shape: 'folder', color, sign });

export const DRAWINGS = {
  file: sheet('#8A94A0', 'M-7-2H7M-7 3H2'),
  audio: sheet('#C2558F', `M-2 5V-5L7-7V3${ring(-4.5, 5, 2.5)}${ring(4.5, 3, 2.5)}`),
  image: sheet('#2A9D9A', SIGNS.hills),
  video: sheet('#7B61C9', SIGNS.play),
  pdf: sheet('#D6503F', 'M0-4C-2-6-5-6-8-6V5C-5 5-2 5 0 7 2 5 5 5 8 5V-6C5-6 2-6 0-4V7'),
  archive: sheet('#B0873A', 'M-2-10H0M0-7H2M-2-4H0M-2.5 0h5v7h-5Z'),
  document: sheet('#3B76CC', SIGNS.lines),
  spreadsheet: sheet('#2F8F5B', SIGNS.table),
  presentation: sheet('#DB6F32', SIGNS.screen),
  notebook: sheet('#8B4FB0', 'M-5-7H6V7H-5ZM-7-3H-3M-7 3H-3M0-3H3'),
  email: sheet('#2D88B8', 'M-8-5H8V6H-8ZM-8-5 0 1 8-5'),
  pages: sheet('#E08E1B', 'M-6 6-5 2 4-7 7-4-2 5ZM2 7H7'),
  numbers: sheet('#4BA83E', 'M-6 6V1M-2 6V-6M2 6V-2M6 6V-4'),
  keynote: sheet('#3E9BE0', 'M-7-2H7L5-6H-5ZM0-2V7M-4 7H4'),
  folder: folder(),
  album: folder(undefined, SIGNS.hills),
  share: folder(undefined, 'M-3-7H3V-2H-3ZM0-2V2M-7 6V2H7V6M0 2V6'),
  syncDesktop: folder(undefined, 'M-6-1a6 6 0 0 1 11-2M5.5-7v4h-4M6 1a6 6 0 0 1-11 2M-5.5 7v-4h4'),
  dropbox: folder('#3567D6', 'M0-7V2M-4-2 0 2 4-2M-7 2V6H7V2'),
  'google-drive': folder('#2F9460', SIGNS.cloud),
  'google-photos': folder('#D9604C', SIGNS.hills),
  plex: folder('#C98A14', SIGNS.play),
  facebook: folder('#4A62A8', `${ring(0, -3, 3)}M-6 7a6 5 0 0 1 12 0`),
  instagram: folder('#BE4A8B', `M-8-4H-4L-2-6H2L4-4H8V6H-8Z${ring(0, 1, 2.5)}`),
  onedrive: folder('#2A86CF', SIGNS.cloud),
  box: folder('#27709E', 'M-7-6H7V-2H-7ZM-6-2V6H6V-2M-2 1.5H2'),
} satisfies Record<string, Drawing>;

export type Family = keyof typeof DRAWINGS;
