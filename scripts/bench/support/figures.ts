// What a bench finds, and what it should have found.

export interface Goal {
  readonly text: string;
  readonly isMetBy: (value: number) => boolean;
}

export const under = (limit: number): Goal => ({ text: `under ${limit}`, isMetBy: (value) => value < limit });
export const atLeast = (limit: number): Goal => ({ text: `at least ${limit}`, isMetBy: (value) => value >= limit });
export const exactly = (count: number): Goal => ({ text: String(count), isMetBy: (value) => value === count });

/** A figure as it travels from a bench to the table. */
export interface Figure {
  readonly name: string;
  readonly value: string;
  readonly goal: string;
  readonly isMissed: boolean;
}

/** Whole numbers, but for values so small that the fraction is what matters. */
const rounded = (value: number) => (value < 20 ? Number(value.toPrecision(value < 10 ? 2 : 3)) : Math.round(value));

export const figure = (name: string, value: number, unit: string, goal?: Goal): Figure => ({
  name,
  value: `${rounded(value)} ${unit}`.trim(),
  goal: goal ? `${goal.text} ${unit}`.trim() : '',
  isMissed: goal ? !goal.isMetBy(value) : false,
});
