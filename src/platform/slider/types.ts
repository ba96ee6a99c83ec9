/** A white slider for a dark ground, in whole steps from 0. It is as wide as its parent. */
export interface SliderProps {
  readonly label: string;
  readonly value: number;
  /** The value as a screen reader should say it. */
  readonly valueText: string;
  readonly maximum: number;
  /** A second mark, which cannot be moved. */
  readonly secondValue?: number;
  readonly onChange: (value: number) => void;
  readonly onRelease: (value: number) => void;
}

export const SLIDER = { height: 44, track: 4, filled: '#ffffff', empty: 'rgba(255, 255, 255, 0.3)' } as const;
