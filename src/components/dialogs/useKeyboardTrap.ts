import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Keeps the keyboard within the view of a layer. On a phone the system does that for a view marked as modal. */
export function useKeyboardTrap(_view: RefObject<View | null>, _layer: number): void {}
