// The invented apps, and how each of them stands on a box.
import type { Box } from '../box/box';
import type { World } from '../world/world';

export interface App {
  readonly id: string;
  readonly name: string;
  readonly company: string;
  readonly summary: string;
  readonly colour: string;
  /** White lines on a square of 96. */
  readonly sign: string;
  readonly isPromoted?: boolean;
  readonly isOutside?: boolean;
  readonly isLocalOnly?: boolean;
  /** The version that a box has at the start. */
  readonly has?: string;
  /** Why every install of it fails. */
  readonly failure?: string;
}

export const NEWEST_VERSION = '2.4.0';
const APP_SIZE = 200_000_000;

// biome-ignore format: a table
export const apps: readonly App[] = [
  { id: 'lumiframe', name: 'Lumiframe', company: 'Lumi Works', summary: 'Turns any screen at home into a frame for your photos.', colour: '#7a5c99', sign: 'M24 28h48v40H24zM24 62l16-16 12 12 8-7 12 11', isPromoted: true },
  { id: 'tunewell', name: 'Tunewell', company: 'Tunewell Audio', summary: 'Plays the music on your box in every room.', colour: '#c4553b', sign: 'M26 42v12M37 32v32M48 24v48M59 36v24M70 44v8', has: NEWEST_VERSION },
  { id: 'pantrybook', name: 'Pantrybook', company: 'Little Kitchen Software', summary: 'Keeps the family’s recipes together.', colour: '#2f7d6b', sign: 'M48 32q-10-7-24-4v38q14-3 24 4 10-7 24-4V28q-14-3-24 4v38', has: '2.1.3' },
  { id: 'printleaf', name: 'Printleaf', company: 'Printleaf', summary: 'Makes books and calendars of your albums.', colour: '#5d8b2f', sign: 'M28 68q-4-40 42-42 2 44-34 38M26 72l28-30', isOutside: true },
  { id: 'hearthboard', name: 'Hearthboard', company: 'Hearth Labs', summary: 'A notice board that never leaves your home network.', colour: '#b7791f', sign: 'M24 48l24-22 24 22M31 43v27h34V43M48 70V56', isLocalOnly: true },
  { id: 'skydiary', name: 'Skydiary', company: 'Northlight', summary: 'Notes the weather of the day on each of your photos.', colour: '#3f6f9f', sign: 'M35 64a11 11 0 0 1-1-22 15 15 0 0 1 29 1 10.500 10.500 0 0 1-1 21z', failure: 'The app could not be unpacked.' },
];

export const descriptionOf = ({ name, summary }: App) =>
  `${summary} ${name} is set up in a minute and works for everyone in the family. It reads only the folders that you choose, and whatever it makes stays with you, also after you have disabled it.`;
export const RELEASE_NOTES =
  'Starts faster, and finds new files sooner. Long names are no longer cut off in the settings.';
export const siteOf = ({ id }: App) => `https://${id}.example.com`;
export const supportOf = ({ id }: App) => `help@${id}.example.com`;
export const iconOf = (world: World, { id }: App) => `${world.url}/cloud/appcatalog/icons/${id}`;

type State = 'notInstalled' | 'installing' | 'installed' | 'uninstalling' | 'error';

/** An app on a box. A change takes time, and is through when somebody looks after its end. */
export class Installation {
  version: string;
  failure?: string;
  lastError = '';
  /** What its page answers to a good token. */
  pageStatus = 200;
  /** Its page has not been asked for since the install. */
  isStarting = false;
  #state: State;
  #pending?: { readonly at: number; readonly end: () => State };

  constructor(readonly app: App) {
    this.version = app.has ?? '';
    this.failure = app.failure;
    this.#state = app.has ? 'installed' : 'notInstalled';
  }

  get state(): State {
    if (this.#pending && Date.now() >= this.#pending.at) {
      this.#state = this.#pending.end();
      this.#pending = undefined;
    }
    return this.#state;
  }

  get isChanging(): boolean {
    return this.state === 'installing' || this.state === 'uninstalling';
  }

  install({ storage: { capacity = Number.POSITIVE_INFINITY, used = 0 } }: Box, pace: number): void {
    this.lastError = '';
    this.#begin('installing', pace, () => {
      this.lastError = (used + APP_SIZE > capacity ? 'insufficient storage' : this.failure) ?? '';
      if (this.lastError) return 'error';
      this.version = NEWEST_VERSION;
      this.isStarting = true;
      return 'installed';
    });
  }

  uninstall(pace: number): void {
    this.version = '';
    this.#begin('uninstalling', pace, () => 'notInstalled');
  }

  #begin(state: State, pace: number, end: () => State) {
    this.#state = state;
    this.#pending = { at: Date.now() + pace, end };
  }
}

/** In milliseconds: an install or a removal, and each file of an import. */
export const paces = () => ({ app: 4000, file: 250 });

const installations = () => new WeakMap<Box, readonly Installation[]>();

export function appsOn(world: World, box: Box): readonly Installation[] {
  const all = world.state(installations);
  const found = all.get(box) ?? apps.map((app) => new Installation(app));
  all.set(box, found);
  return found;
}

/** The models whose names end in a 2 list their apps themselves. */
export const listsItsApps = ({ model }: Box) => model.endsWith('2');
