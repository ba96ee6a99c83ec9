// The lists of the share tab load page by page: each page once, until a refresh cancels what is under way.
import type { Task } from 'redux-saga';
import { cancel, fork } from 'typed-redux-saga';
import { memory } from '@/store/memory';
import { guarded } from '@/store/workflows/watch';

/** Nothing before the first page, and empty after the last. */
type PageToken = string | null | undefined;

export interface Wish {
  /** Asks for the first page, which replaces the list. */
  readonly isRefresh?: boolean;
  readonly isManualRefresh?: boolean;
  readonly isRefreshUnderTheHood?: boolean;
}

export function createPages() {
  /** By list, the request of each page that has been asked for. */
  const lists = memory(() => new Map<string, Map<PageToken, Task>>());
  return {
    /** Starts `load`, unless the list is complete or that page has been asked for. */
    *pull(list: string, held: PageToken, { isRefresh }: Wish, load: (pageToken?: string) => Generator) {
      const pageToken = isRefresh ? undefined : (held ?? undefined);
      const pages = lists.current.get(list) ?? new Map<PageToken, Task>();
      if (pageToken === '' || pages.has(pageToken)) return;
      lists.current.set(list, pages);
      pages.set(pageToken, yield* fork(guarded(load), pageToken));
    },
    /** Of one list, or of all. Their pages may then be asked for again. */
    *cancel(list?: string) {
      const names = list ? [list] : [...lists.current.keys()];
      const tasks = names.flatMap((name) => [...(lists.current.get(name)?.values() ?? [])]);
      for (const name of names) lists.current.delete(name);
      yield* cancel(tasks);
    },
  };
}
