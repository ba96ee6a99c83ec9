import { type Folder, type Item, isPhoto, type Photo, timeOf } from './items';
import { byTime } from './timeline';

export type SortKey = 'name' | 'mTime' | 'size';

/** What a listing needs to know of an item to find the ones that follow it. */
export interface Entry {
  readonly id: string;
  readonly isFolder: boolean;
  readonly name: string;
  readonly time: number;
  readonly size: number;
}

export interface ListingRequest {
  readonly orderBy: SortKey;
  readonly isDescending: boolean;
  readonly limit: number;
  /** The last item of the page before. */
  readonly after?: Entry;
}

const names = new Intl.Collator('en', { numeric: true });

const comparisons: Readonly<Record<SortKey, (a: Entry, b: Entry) => number>> = {
  name: (a, b) => names.compare(a.name, b.name),
  mTime: (a, b) => a.time - b.time,
  size: (a, b) => a.size - b.size,
};

/** Folders stand before photos whatever the order is, and items that are otherwise equal by their name. */
function order({ orderBy, isDescending }: ListingRequest) {
  const compare = comparisons[orderBy];
  const direction = isDescending ? -1 : 1;
  return (a: Entry, b: Entry) =>
    Number(b.isFolder) - Number(a.isFolder) ||
    direction * compare(a, b) ||
    names.compare(a.name, b.name) ||
    (a.id < b.id ? -1 : Number(a.id > b.id));
}

const entryOf = (item: Item): Entry => ({
  id: item.id,
  isFolder: !isPhoto(item),
  name: item.name,
  time: timeOf(item),
  size: isPhoto(item) ? item.picture.size : 0,
});

/** The folders and photos on a box, all found by their id. */
export class Library {
  readonly root: Folder;
  /** Newest first. */
  readonly timeline: readonly Photo[];
  readonly #items = new Map<string, Item>();
  readonly #children = new Map<string, Item[]>();

  /** The first folder is the root, and every folder stands before what it holds. */
  constructor(folders: readonly [Folder, ...Folder[]], photos: readonly Photo[]) {
    [this.root] = folders;
    this.timeline = [...photos].sort(byTime);
    for (const folder of folders) this.#children.set(folder.id, []);
    for (const item of [...folders, ...photos]) {
      this.#items.set(item.id, item);
      if (item.parentID) this.#children.get(item.parentID)?.push(item);
    }
  }

  find(id: string): Item | undefined {
    return id === 'root' ? this.root : this.#items.get(id);
  }

  /** A page of what a folder holds, and where the next one begins; nothing when there is no such folder. */
  list(folderId: string, request: ListingRequest) {
    const folder = this.find(folderId);
    const children = folder && this.#children.get(folder.id);
    if (!children) return undefined;
    const compare = order(request);
    const entries = children.map(entryOf).sort(compare);
    const rest = request.after ? entries.filter((entry) => compare(entry, request.after as Entry) > 0) : entries;
    const page = rest.slice(0, request.limit);
    return {
      items: page.map(({ id }) => this.#items.get(id) as Item),
      next: rest.length > page.length ? page.at(-1) : undefined,
    };
  }
}
