// Which move comes next: by chance, but rather one that was seldom made, or that leads to where such moves are.
import { createHash } from 'node:crypto';

export interface Option {
  readonly name: string;
  readonly weight: number;
  /** Options of one kind, such as the rows of a list, wear out together. */
  readonly kind?: string;
}

/** How much of what is new behind a move counts for the move itself. */
const FARTHER = 0.12;
const HORIZON = 3;

/** A number between 0 and 1 that depends on nothing but these words. */
export const chance = (...words: readonly unknown[]) =>
  (createHash('sha1').update(words.join()).digest().readUInt32BE() + 0.5) / 2 ** 32;

/** Each option draws a lot of its own, so that one more or less on the page seldom changes the winner. */
export function draw<Drawn extends Option>(options: readonly Drawn[], ...words: readonly unknown[]) {
  const lots = options.map(({ name, weight }) => Math.log(chance(...words, name)) / weight);
  return options[lots.indexOf(Math.max(...lots))];
}

/** Remembers of each place what it offers, how often that was taken, and where it led. */
export class Atlas {
  private readonly offers = new Map<string, readonly Option[]>();
  private readonly taken = new Map<string, { times: number; ledTo: string }>();
  private readonly kindsTaken = new Map<string, number>();

  weigh<Weighed extends Option>(place: string, options: readonly Weighed[]): Weighed[] {
    this.offers.set(place, options);
    return options.map((option) => ({ ...option, weight: this.appeal(place, option, HORIZON) }));
  }

  note(place: string, { name, kind }: Option, ledTo: string) {
    if (kind) this.kindsTaken.set(place + kind, (this.kindsTaken.get(place + kind) ?? 0) + 1);
    const key = `${place} ${name}`;
    this.taken.set(key, { times: (this.taken.get(key)?.times ?? 0) + 1, ledTo });
  }

  private appeal(place: string, { name, weight, kind }: Option, horizon: number): number {
    const taken = this.taken.get(`${place} ${name}`);
    if (!taken) return weight / (1 + (this.kindsTaken.get(place + kind) ?? 0));
    const { times, ledTo } = taken;
    const beyond = horizon > 0 && ledTo !== place ? (this.offers.get(ledTo) ?? []) : [];
    const news = beyond.reduce((sum, option) => sum + this.appeal(ledTo, option, horizon - 1), 0);
    return weight / (1 + times) ** 3 + (FARTHER * Math.min(news, 8)) / times;
  }
}
