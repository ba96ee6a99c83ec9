/*
 * Draws the line that names a month and, in select mode, offers to select or deselect all of it.
 * The sticky bar wraps that same title and sets what its host hands in to the right of it. Neither
 * keeps any state: a press on the link goes to the host with the month's key, and the new wording
 * and colours come back with the next `selection`.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { gridWidth } from '@/components/rows/gridSize';
import { useRowsWidth } from '@/components/rows/Rows';
import { scrollbarWidth } from '@/components/rows/scrollbarWidth';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { MEDIA_TAB_HEIGHT } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { titleHeight } from './shapes';
import type { GridSelection } from './types';

interface TitleProps {
  /** As "2026-12"; empty for files without a date, undefined for none at all. */
  readonly month?: string;
  readonly selection?: GridSelection;
}

/** The name of a month, and in select mode the link that selects all of it. */
export function MediaListTitle({ month, selection }: TitleProps) {
  const { textClr } = useTheme();
  // Without a month an empty box of the same size still stands here, so that `right` and the tab
  // bar keep their places. The empty string passes on and gets the "no-date" title.
  if (month === undefined) return <View style={styles.title} />;
  // Outside select mode both are undefined, which gives the title its usual colour.
  const { selected, isAllFilesRemoved } = selection?.ofMonth(month) ?? {};
  const title = month ? getDateFormatted(month, 'PHOTOS_TAB') : t('no-date');
  // Names what a press would do, not how things stand: a month that is wholly selected offers to
  // deselect.
  const link = t(selected ? 'picker.deselect-all' : 'picker.select-all');
  return (
    <View style={styles.title}>
      <Label
        text={title}
        role="heading"
        truncate
        style={[styleAtoms.font16, styles.name, isAllFilesRemoved ? textClr.senary : textClr.secondary]}
      />
      {selection && !selection.isSelectAllDisabled && (
        <Touchable
          accessibilityLabel={`${link}, ${title}`}
          disabled={isAllFilesRemoved}
          onPress={() => selection.onSelectMonth(month)}
          style={styles.link}
        >
          <Label text={link} style={[styleAtoms.font16, isAllFilesRemoved ? textClr.senary : textClr.primary]} />
        </Touchable>
      )}
    </View>
  );
}

interface HeaderProps extends TitleProps {
  /**
   * Stays in select mode too, between the title and the place of the tab bar.
   */
  readonly right?: ReactNode;
  /** Gives way to the link in select mode. */
  readonly tabBar?: ReactNode;
}

/** The bar above a grid, which names the month under it. */
export const MediaListStickyHeader = memo(({ month, selection, right, tabBar }: HeaderProps) => {
  const { bgClr } = useTheme();
  // The inner row takes the grid's width and is centred, while the outer one paints the background
  // on both sides of it.
  const width = gridWidth(useRowsWidth());
  return (
    <View testID="sticky-header" style={[bgClr.primary, { paddingRight: scrollbarWidth() }]}>
      <View style={[styles.header, { width }]}>
        <MediaListTitle month={month} selection={selection} />
        {right}
        {!selection && tabBar}
      </View>
    </View>
  );
});

/**
 * `title` grows and shrinks, so that what stands beside it in the bar keeps its own width.
 */
const styles = StyleSheet.create({
  title: { flexGrow: 1, flexShrink: 1, height: titleHeight, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, paddingLeft: space[2], fontWeight: isAndroid && !IS_ULO ? '700' : '600' },
  link: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: space[2] },
  header: { height: MEDIA_TAB_HEIGHT, flexDirection: 'row', alignItems: 'center', alignSelf: 'center' },
});
