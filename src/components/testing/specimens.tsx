import { type ComponentType, type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Provider, useSelector } from 'react-redux';
import { legacy_createStore } from 'redux';
import type { RootState } from '@/store/state';

/** What a file named `….specimens.tsx` exports as its default: one page of the gallery. */
export interface Shelf {
  readonly title: string;
  /** Components by their captions. They may use hooks and the store; no workflow runs. */
  readonly specimens: Readonly<Record<string, ComponentType>>;
}

export const doNothing = () => {};

/** Sets small specimens side by side. */
export const Spread = ({ children }: { readonly children: ReactNode }) => <View style={styles.spread}>{children}</View>;

/** A piece of screen for what fills its parent or is pinned to it. */
export const Stage = ({ height, children }: { readonly height: number; readonly children: ReactNode }) => (
  <View style={{ height }}>{children}</View>
);

/** Draws a screen on the gallery's state with some slices changed, so that several states can stand side by side. */
export function Suppose({ slices, children }: { readonly slices: object; readonly children: ReactNode }) {
  const state = useSelector((whole: RootState) => whole, { devModeChecks: { identityFunctionCheck: 'never' } });
  const store = useMemo(() => legacy_createStore(() => ({ ...state, ...slices })), [state, slices]);
  return <Provider store={store}>{children}</Provider>;
}

const styles = StyleSheet.create({
  spread: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, padding: 16 },
});
