import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Keeps the keyboard within the view of a layer, for which a phone offers no way. */
export function useKeyboardTrap(_view: RefObject<View | null>, _layer: number): void {}
