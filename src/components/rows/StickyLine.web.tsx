import { StyleSheet, View } from 'react-native';
import type { StickyLineProps } from './StickyLine';

/** A row that stays at the top of the list while its section scrolls by, held there by the browser. */
export function StickyLine({ top, height, sectionEnd, onFocus, children }: StickyLineProps) {
  return (
    <View style={[styles.section, { top, height: sectionEnd - top }]}>
      <View onFocus={onFocus} style={[styles.title, { height }]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { position: 'absolute', left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
  title: { position: 'sticky', top: 0 } as object,
});
