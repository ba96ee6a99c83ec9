/*
 * Draws a heading row of a given height, with a "show more" link at its end when a handler is
 * passed. The link's spoken label carries the section's name as well, since several sections on
 * one screen would otherwise all read the same.
 */
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

interface Props {
  readonly text: string;
  /**
   * Fixed by the caller, so neither a long text, which is cut, nor a larger `fontSize` changes the
   * row's height.
   */
  readonly height: number;
  readonly fontSize?: number;
  /** Given when there is more than the section shows. */
  readonly onShowMore?: () => void;
}

/** Names a few rows of tiles, and leads to all the rest. */
export function SectionHeading({ text, height, fontSize = 14, onShowMore }: Props) {
  const { textClr } = useTheme();
  return (
    <View style={[styles.heading, { height }]}>
      <BaseText role="heading" text={text} truncate style={[styles.title, { fontSize }, textClr.primary]} />
      {onShowMore && (
        <Touchable accessibilityLabel={`${t('show-more')}, ${text}`} onPress={onShowMore} style={styles.link}>
          <BaseText text={t('show-more')} style={[styles.more, textClr.default]} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The title takes all the free width and so pushes the link to the end. The link stretches over
 * the full height of the row, which makes it easier to hit than its text alone.
 */
const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, paddingLeft: space[2], fontWeight: '600' },
  link: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: space[2] },
  more: { fontSize: 14, fontWeight: '600' },
});
