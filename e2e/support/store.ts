import type { Page } from '@playwright/test';

interface Fiber {
  readonly child?: Fiber;
  readonly stateNode: { readonly current: Fiber };
  readonly memoizedProps?: { readonly store?: { dispatch(action: object): void } };
}

/** For what only a real phone brings about: tells the store itself, which is found at the top of React's tree. */
export const dispatch = (page: Page, action: { readonly type: string; readonly payload?: unknown }) =>
  page.locator('#root').evaluate((root, told) => {
    const top: Fiber = Object.entries(root).find(([key]) => key.startsWith('__reactContainer'))?.[1];
    let fiber: Fiber | undefined = top.stateNode.current;
    while (fiber && !fiber.memoizedProps?.store) fiber = fiber.child;
    fiber?.memoizedProps?.store?.dispatch(told);
  }, action);
