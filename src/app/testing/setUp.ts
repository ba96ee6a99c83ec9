// For tests of workflows: the app's own reducers, and a host of files that answers as it is told.
import { vi } from 'vitest';
import { action } from '@/store/actions/action';
import { createStore } from '@/store/createStore';
import { createRootReducer, HYDRATE } from '@/store/rootReducer';
import type { RootState } from '@/store/state';
import { guarded } from '@/store/workflows/watch';
import { slices } from '../slices';

export { watchLogout } from '../session/logout';

export const reduce = createRootReducer(slices);

/** What the host sends by the name of a file: a text as it is, anything else as JSON. It has no other files. */
export type Files = Readonly<Record<string, unknown>>;

const reply = (file: unknown) => {
  if (file === undefined) return Response.json({}, { status: 404 });
  return typeof file === 'string' ? new Response(file) : Response.json(file);
};

export function setUp(files: Files, stored: Partial<RootState> = {}) {
  vi.stubGlobal('fetch', async (url: string) => reply(files[url.split('/').at(-1) ?? '']));
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  store.dispatch(action(HYDRATE, stored));
  return {
    store,
    /** Runs a workflow to its end. */
    run: (workflow: () => Generator) => store.runSaga(guarded(workflow)).toPromise(),
  };
}
