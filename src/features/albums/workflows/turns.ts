// Work on one album must neither hold up nor cancel work on another, so these watchers keep a run for each album.
import type { Task } from 'redux-saga';
import { call, cancel, fork, select } from 'typed-redux-saga';
import type { ActionRecord } from '@/store/actions/action';
import type { Carried, Pattern } from '@/store/match';
import { memory } from '@/store/memory';
import { getSelectedAlbumId } from '@/store/selectors';
import { every, guarded, isTaskRunning } from '@/store/workflows/watch';

type Worker<P extends Pattern> = (albumId: string, action: Carried<P>) => Generator;
type Names = Partial<Record<'id' | 'albumID' | 'albumId' | 'selectedAlbumId' | 'fileGroupID', string>>;

/** The album that an action names, or else the one that is open as it is dispatched. */
function* albumOf({ payload, meta }: ActionRecord) {
  const names = ((meta ?? payload) as Names | undefined) ?? {};
  const named = names.id || names.albumID || names.albumId || names.selectedAlbumId || names.fileGroupID;
  return named || (yield* select(getSelectedAlbumId));
}

const perAlbum = (second: 'isDropped' | 'takesOver') =>
  function watch<const P extends Pattern>(pattern: P, worker: Worker<P>) {
    const tasks = memory(() => new Map<string, Task>());
    return every(pattern, function* (action) {
      const id = yield* albumOf(action as ActionRecord);
      const running = tasks.current.get(id);
      if (!id || (isTaskRunning(running) && second === 'isDropped')) return;
      if (running) yield* cancel(running);
      tasks.current.set(id, yield* fork(guarded(worker), id, action));
    });
  };

/** A matching action is dropped while a run for the same album is under way. */
export const firstPerAlbum = perAlbum('isDropped');

/** A matching action cancels the run that is under way for the same album. */
export const latestPerAlbum = perAlbum('takesOver');

const queue = memory(() => ({ last: Promise.resolve() }));

/** Changes reach the box one after the other, as they were made. Those still waiting at a sign-out or a switch are dropped. */
export function* afterEarlierChanges(work: () => Generator) {
  const own = queue.current;
  const earlier = own.last;
  let finish = () => {};
  own.last = new Promise((resolve) => {
    finish = resolve;
  });
  try {
    yield* call(() => earlier);
    if (own === queue.current) yield* work();
  } finally {
    finish();
  }
}

/** Every matching action has a run of its own. */
export const everyForAlbum = <const P extends Pattern>(pattern: P, worker: Worker<P>) =>
  every(pattern, function* (action) {
    const id = yield* albumOf(action as ActionRecord);
    if (id) yield* worker(id, action);
  });

export const queued = <const P extends Pattern>(pattern: P, worker: Worker<P>) =>
  everyForAlbum(pattern, (id, action) => afterEarlierChanges(() => worker(id, action)));
