import { createContext, type ReactNode, use } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** What a page puts above the rows of its list, or above what stands in for that list. It scrolls with them. */
export const ListTop = createContext<ReactNode>(undefined);

interface Content {
  readonly children: ReactNode;
  readonly contentContainerStyle?: StyleProp<ViewStyle>;
}

/** The content of a scroller, with the page's top above it. */
export function useTopped(content: Content): Content {
  const top = use(ListTop);
  if (!top) return content;
  return {
    contentContainerStyle: styles.whole,
    children: (
      <ListTop value={undefined}>
        {top}
        <View style={[styles.content, content.contentContainerStyle]}>{content.children}</View>
      </ListTop>
    ),
  };
}

const styles = StyleSheet.create({
  whole: { flexGrow: 1 },
  content: { width: '100%' },
});
