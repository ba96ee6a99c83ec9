// A job that rids folders of what another one holds already. Assumed: it scans for a second and works for four more,
// whatever its size, and it looks only at the files that lie directly in its folders.
import type { Item } from './items';
import type { Library } from './library';

const SCANNING = 1_000;
const DURATION = 5_000;

interface Order {
  readonly id: string;
  readonly ownerId: string;
  readonly destination: Item;
  readonly sources: readonly Item[];
  /** What is no duplicate stays where it is. */
  readonly dedupeOnly: boolean;
}

/** The same for files with the same bytes. A drawn photo has the time at which it was taken among its bytes. */
const contentOf = ({ body, takenAt }: Item) => body?.hash ?? (body?.picture ? `${body.key} ${takenAt}` : body?.key);

export class Merge {
  readonly #counts = { totalFiles: 0, deletedFiles: 0, movedFiles: 0 };
  readonly #startedAt = Date.now();
  #status: 'scanning' | 'in progress' | 'completed' | 'failed' | 'cancelled' = 'scanning';
  /** What the scan has found in the sources, and how many of them have had their turn. */
  #files: readonly Item[] = [];
  #done = 0;

  constructor(
    private readonly library: Library,
    readonly order: Order,
  ) {}

  get isRunning(): boolean {
    return this.#status === 'scanning' || this.#status === 'in progress';
  }

  get record() {
    return { id: this.order.id, status: this.#status, ...(this.#status !== 'scanning' && this.#counts) };
  }

  /** Does the work that is due by now. A box whose jobs are held lets them come half-way. */
  catchUp(): void {
    const share = (Date.now() - this.#startedAt - SCANNING) / (DURATION - SCANNING);
    if (share >= 0) this.workUpTo(Math.min(share, this.library.areMergesHeld ? 0.5 : 1));
  }

  workUpTo(share: number): void {
    const { tree } = this.library;
    const { destination, sources } = this.order;
    if (!tree.find(destination.id)) this.stop('failed');
    if (!this.isRunning) return;
    if (this.#status === 'scanning') this.#files = sources.flatMap(this.#filesIn);
    this.#status = 'in progress';

    const kept = new Set(this.#filesIn(destination).map(contentOf));
    for (; this.#done < Math.floor(share * this.#files.length); this.#done++)
      this.#examine(this.#files[this.#done] as Item, kept);
    if (share < 1) return;

    for (const source of sources) if (tree.childCount(source) === 0) this.library.remove(source);
    this.#status = 'completed';
  }

  /** What has been done stays done. */
  stop(status: 'failed' | 'cancelled'): void {
    if (this.isRunning) this.#status = status;
  }

  #filesIn = (folder: Item) => this.library.tree.children(folder).filter(({ body }) => body);

  #examine(file: Item, kept: Set<string | undefined>) {
    const { library } = this;
    const { destination, sources, dedupeOnly } = this.order;
    // Somebody may have deleted or moved it since the scan.
    if (!library.tree.find(file.id) || !sources.some(({ id }) => id === file.parentID)) return;
    this.#counts.totalFiles += 1;
    if (kept.has(contentOf(file))) {
      library.remove(file);
      this.#counts.deletedFiles += 1;
    } else if (!dedupeOnly) {
      library.change(file, { parentID: destination.id, name: library.freeName(file, destination) });
      kept.add(contentOf(file));
      this.#counts.movedFiles += 1;
    }
  }
}
