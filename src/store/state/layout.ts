/** The stored slices by name, as an earlier version wrote them. Any of them may be missing. */
export type Stored = Readonly<Record<string, unknown>>;

/**
 * The migrations: each takes over what one release has renamed, removed or given another form. They are only ever added,
 * at the end. A new field needs none, as it comes with its initial value.
 */
export const steps: readonly ((stored: Stored) => Stored)[] = [];

/** An older state is replaced whole. */
export const OLDEST_LAYOUT = 10;

/** The number of the layout that this build stores. */
export const version = OLDEST_LAYOUT + steps.length;
