import { extensionOf, firstPlace, type Item } from './items';
import { byTime } from './timeline';

const names = new Intl.Collator('en', { numeric: true });

/** What an order needs to know of an item to find the ones that follow it. */
const entryOf = (item: Item) => ({
  id: item.id,
  isFolder: !item.body,
  name: item.name,
  type: extensionOf(item),
  time: item.mTime ?? item.takenAt,
  size: item.body?.size ?? 0,
});
export type Entry = ReturnType<typeof entryOf>;

const comparisons = {
  name: (a, b) => names.compare(a.name, b.name),
  type: (a, b) => names.compare(a.type, b.type),
  mTime: (a, b) => a.time - b.time,
  size: (a, b) => a.size - b.size,
} satisfies Record<string, (a: Entry, b: Entry) => number>;

export type SortKey = keyof typeof comparisons;
export const sortKeys = Object.keys(comparisons) as SortKey[];

export interface Order {
  readonly orderBy: SortKey;
  readonly isDescending: boolean;
}

/** Folders stand before files whatever the order is, and items that are otherwise equal by their name. */
const comparing =
  ({ orderBy, isDescending }: Order) =>
  (a: Entry, b: Entry) =>
    Number(b.isFolder) - Number(a.isFolder) ||
    (isDescending ? -1 : 1) * comparisons[orderBy](a, b) ||
    names.compare(a.name, b.name) ||
    (a.id < b.id ? -1 : Number(a.id > b.id));

export function sorted(items: Iterable<Item>, order: Order): Item[] {
  const compare = comparing(order);
  return Array.from(items, (item) => ({ item, entry: entryOf(item) }))
    .sort((a, b) => compare(a.entry, b.entry))
    .map(({ item }) => item);
}

/** What a folder holds by name, and in each order that was asked for since it last changed. */
interface Inside {
  readonly byName: Map<string, Item>;
  readonly orders: Map<string, readonly Item[]>;
}

/** The files and folders of a box, found by id, by folder and by time. It knows nothing of rights. */
export class Tree {
  /** The photos and videos, newest first. */
  timeline: Item[] = [];
  readonly #items = new Map<string, Item>();
  readonly #insides = new Map<string, Inside>();

  find = (id: string | undefined): Item | undefined => this.#items.get(id as string);
  all = (): Iterable<Item> => this.#items.values();
  named = (folder: Item, name: string): Item | undefined => this.#insides.get(folder.id)?.byName.get(name);
  children = (folder: Item): Item[] => [...(this.#insides.get(folder.id)?.byName.values() ?? [])];
  childCount = (folder: Item): number | undefined => this.#insides.get(folder.id)?.byName.size;
  top = (item: Item): Item => this.lineOf(item).at(-1) as Item;

  /** An item, then the folders above it. */
  lineOf(item: Item): Item[] {
    const line: Item[] = [];
    for (let step: Item | undefined = item; step; step = this.find(step.parentID)) line.push(step);
    return line;
  }

  /** An item and all below it. */
  within = (item: Item): Item[] => (item.body ? [item] : [item, ...this.children(item).flatMap(this.within)]);

  /** Every folder has to come before what it holds. What lies on a drive is no part of the timeline. */
  add(items: readonly Item[]): void {
    for (const item of items) {
      this.#items.set(item.id, item);
      if (!item.body) this.#insides.set(item.id, { byName: new Map(), orders: new Map() });
      this.#changing(item)?.set(item.name, item);
    }
    if (items[0] && this.top(items[0]).storage === 'usb') return;
    const media = items.filter(({ body }) => body?.picture);
    if (media.length > 1) this.timeline = this.timeline.concat(media).sort(byTime);
    else if (media[0]) this.timeline.splice(this.#placeInTime(media[0]), 0, media[0]);
  }

  change(item: Item, changes: Partial<Item>): void {
    this.#changing(item)?.delete(item.name);
    Object.assign(item, changes, { version: (item.version ?? 0) + 1 });
    this.#changing(item)?.set(item.name, item);
  }

  remove(item: Item): void {
    for (const { id } of this.within(item)) {
      this.#items.delete(id);
      this.#insides.delete(id);
    }
    this.#changing(item)?.delete(item.name);
    const place = this.#placeInTime(item);
    if (!item.body) this.timeline = this.timeline.filter(({ id }) => this.#items.has(id));
    else if (this.timeline[place] === item) this.timeline.splice(place, 1);
  }

  /** A page of a folder. It follows an entry, not a count, so what comes or goes meanwhile shifts no page. */
  list(folder: Item, order: Order, limit: number, after?: Entry) {
    const orders = this.#insides.get(folder.id)?.orders;
    const key = `${order.orderBy} ${order.isDescending}`;
    const all = orders?.get(key) ?? sorted(this.children(folder), order);
    orders?.set(key, all);
    const compare = comparing(order);
    const from = after ? firstPlace(all, (item) => compare(entryOf(item), after) > 0) : 0;
    const items = all.slice(from, from + limit);
    return { items, next: from + limit < all.length ? entryOf(items.at(-1) as Item) : undefined };
  }

  #placeInTime = (item: Item) => firstPlace(this.timeline, (other) => byTime(other, item) >= 0);

  /** The names in an item's folder, whose orders no longer hold. */
  #changing(item: Item) {
    const inside = this.#insides.get(item.parentID as string);
    if (inside?.orders.size) inside.orders.clear();
    return inside?.byName;
  }
}
