import { useEffect } from 'react';
import { View, type ViewProps } from 'react-native';
import { readOut } from '@/platform/appearance';

interface LiveRegionProps extends Pick<ViewProps, 'role' | 'style' | 'children'> {
  /** What the texts inside say, for an iPhone. */
  readonly text?: string | false;
}

/**
 * For what comes up or changes by itself, such as a fault: a screen reader tells it at once. The role `alert` alone does that
 * in a browser only, and Android builds no view that is `collapsable` and has nothing but a name and a place.
 */
export function LiveRegion({ text, ...view }: LiveRegionProps) {
  useEffect(() => {
    if (text) readOut(text);
  }, [text]);
  return <View aria-live="polite" collapsable={false} {...view} />;
}
