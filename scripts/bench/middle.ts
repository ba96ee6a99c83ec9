/**
 * Sorts a copy and takes the upper middle: 3 for [4, 1, 3, 2], and 0 for an empty list.
 */
export const middle = (values: readonly number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
