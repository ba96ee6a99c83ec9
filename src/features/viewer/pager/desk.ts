// What only a computer has: keys and a mouse. A phone is served by the touches alone.
import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { Point } from './zoom';

/** By the name of the key, as a browser tells it. */
export type Keys = Readonly<Record<string, (() => void) | undefined>>;

type Surface = RefObject<View | null>;

/** Takes keys while no dialog or text field has them. */
export const useKeys = (_keys: Keys | false): void => {};

/** Tells by which factor a wheel or a touchpad zooms, and where in the window. */
export const useWheel = (_surface: Surface, _onZoom: (factor: number, at: Point) => void): void => {};

/** Keeps the end of a drag from pressing what was dragged. */
export const useDragWithoutClick = (_surface: Surface): void => {};
