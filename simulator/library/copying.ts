// The box's copy jobs. Assumed: every file takes the same time whatever its size, a taken name gets a free one, and a
// job that is cancelled needs a second to stop.
import type { Item } from './items';
import type { Library } from './library';

const STOPPING = 1_000;

export type CopyEnd = 'done' | 'error' | 'aborted' | 'insufficientStorage';

interface Order {
  readonly id: string;
  readonly ownerId: string;
  readonly sources: readonly Item[];
  readonly destination: Item;
  /** "mount" is an import from the network. */
  readonly storageType: 'usb' | 'mount';
  /** It does nothing until a control ends it. */
  readonly isHeld?: boolean;
  readonly onEnd?: (end: CopyEnd) => void;
}

/** One file or folder to be made, in the folder that an earlier step makes or else in the destination. */
interface Step {
  readonly item: Item;
  readonly above?: Step;
  made?: Item;
}

export class Copy {
  readonly #steps: readonly Step[];
  readonly #totalBytes: number;
  #status: 'running' | 'aborting' | CopyEnd = 'running';
  #next = 0;
  #copiedCount = 0;
  /** When the last file was finished, or the cancel came. */
  #since = Date.now();

  constructor(
    private readonly library: Library,
    readonly order: Order,
  ) {
    const plan = (item: Item, above?: Step): Step[] => {
      const step = { item, above };
      return [step, ...library.tree.children(item).flatMap((child) => plan(child, step))];
    };
    this.#steps = order.sources.flatMap((source) => plan(source));
    this.#totalBytes = this.#steps.reduce((sum, { item }) => sum + (item.body?.size ?? 0), 0);
  }

  get isRunning(): boolean {
    return this.#status === 'running' || this.#status === 'aborting';
  }

  get record() {
    const { id, storageType, destination } = this.order;
    const counts = { copiedCount: this.#copiedCount, totalBytes: this.#totalBytes };
    return { id, status: this.#status, ...counts, storageType, destid: destination.id };
  }

  /** Does the work that is due by now. */
  catchUp(): void {
    if (this.#status === 'aborting' && Date.now() - this.#since >= STOPPING) this.end('aborted');
    if (!this.order.isHeld) this.work(this.library.copyPace);
  }

  /** At a pace of 0 it does all that is left. */
  work(pace: number): void {
    const end = this.#status === 'running' && this.#copyWhatIsDue(pace);
    if (end) this.end(end);
  }

  cancel(): void {
    if (this.#status !== 'running') return;
    this.#status = 'aborting';
    this.#since = Date.now();
  }

  /** What has been copied stays. */
  end(status: CopyEnd): void {
    if (!this.isRunning) return;
    this.#status = status;
    this.order.onEnd?.(status);
  }

  #copyWhatIsDue(pace: number): CopyEnd | undefined {
    const { library } = this;
    const { destination, ownerId } = this.order;
    for (; this.#next < this.#steps.length; this.#next++) {
      const step = this.#steps[this.#next] as Step;
      const folder = step.above?.made ?? destination;
      // The drive has been pulled, or somebody has deleted what the job needs.
      if (!library.tree.find(step.item.id) || !library.tree.find(folder.id)) return 'error';
      const { name, body, takenAt, place } = step.item;
      if (body) {
        if (Date.now() - this.#since < pace) return undefined;
        if (library.isDriveFull && library.tree.top(folder) === library.drive) return 'insufficientStorage';
        this.#since += pace;
        this.#copiedCount++;
      }
      step.made = library.create({ name, body, takenAt, place, ownerId, parentID: folder.id });
    }
    return 'done';
  }
}
