import type { RootState } from '../state';

type At<T, Key> = T extends null | undefined ? undefined : Key extends keyof T ? T[Key] : undefined;
type Keys<T> = T extends null | undefined ? never : keyof T;
type Selector<T> = (state: RootState) => T;

interface Path {
  <A extends keyof RootState>(a: A): Selector<RootState[A]>;
  <A extends keyof RootState, B extends Keys<RootState[A]>>(a: A, b: B): Selector<At<RootState[A], B>>;
  <A extends keyof RootState, B extends Keys<RootState[A]>, C extends Keys<At<RootState[A], B>>>(
    a: A,
    b: B,
    c: C,
  ): Selector<At<At<RootState[A], B>, C>>;
  <
    A extends keyof RootState,
    B extends Keys<RootState[A]>,
    C extends Keys<At<RootState[A], B>>,
    D extends Keys<At<At<RootState[A], B>, C>>,
  >(
    a: A,
    b: B,
    c: C,
    d: D,
  ): Selector<At<At<At<RootState[A], B>, C>, D>>;
}

const read = (value: unknown, key: string) => (value as Record<string, unknown> | null | undefined)?.[key];

/**
 * Reads one path of the store: `path('session', 'token', 'idToken')`.
 * It yields the stored value itself, and undefined where anything on the way is missing.
 */
export const path = ((...keys: string[]) =>
  (state: unknown) =>
    keys.reduce(read, state)) as Path;
