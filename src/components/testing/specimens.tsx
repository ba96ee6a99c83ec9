import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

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

const styles = StyleSheet.create({
  spread: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, padding: 16 },
});
