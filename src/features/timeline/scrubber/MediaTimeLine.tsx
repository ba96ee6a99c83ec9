/*
 * Shows a panel that slides in at the right edge, with the loaded months in one column and their
 * years in another. The store's month groups become entries, and the years are drawn from those. A
 * press on a year only scrolls the months, while a press on a month closes the panel and then
 * moves the timeline. Scrolling near the end asks the store for more months, which come back
 * through the same selector. Until there are any, a state for loading, failure or emptiness fills
 * the panel.
 */
import { useCallback, useMemo, useRef, useState } from 'react';
import { Animated, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { groundTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { useLayer, usePageName } from '@/components/dialogs/layers';
import { ListEnd } from '@/components/list/ListState';
import { Page } from '@/components/page/Page';
import { Rows } from '@/components/rows/Rows';
import type { RowsHandle } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { media } from '@/store/actions/content/timeline';
import {
  getMTG,
  getMTGErrored,
  getMTGMediaLoading,
  getMTGRefreshing,
  getMTGTopPaginationDate,
} from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { ListStateEmpty, ListStateErrored } from '../tab/listStates';
import { type MonthEntry, monthEntries, yearsOf } from './months';
import { PANEL_WIDTH, useSlide } from './useSlide';

/**
 * `heightOf` tells the list this height and the `row` style draws it, so both must go on using the
 * same constant.
 */
const ROW_HEIGHT = 50;
/** The timeline changes once the panel is out of the way. */
const JUMP_DELAY = 600;
/** How many screens before its end the list asks for more months. */
const NEAR_END = 20;
/**
 * The panel's left side lies inside the window and needs no inset.
 */
const EDGES = ['top', 'right', 'bottom'] as const;

const keyOf = ({ topMonth }: MonthEntry) => topMonth;
const heightOf = () => ROW_HEIGHT;

/** The panel at the right edge from which the timeline jumps to any month that holds photos. */
export function MediaTimeLine() {
  const { shift, close, leave, panHandlers } = useSlide();
  useLayer(leave);
  usePageName(t('select-date'));
  const groups = useSelector(getMTG);
  // Groups that are not loaded yet and an empty list both give no entries here; `NoMonths` tells
  // them apart.
  const months = useMemo(() => monthEntries(groups ?? []), [groups]);
  // The backdrop fades with the panel's way: 0.7 at a shift of 0, 0.35 at half of `PANEL_WIDTH`
  // and 0 when it is fully out. The clamp holds these limits if the shift goes beyond its range.
  const opacity = shift.interpolate({ inputRange: [0, PANEL_WIDTH], outputRange: [0.7, 0], extrapolate: 'clamp' });

  return (
    <View {...panHandlers} style={styles.scene}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity }]}>
        <Pressable role="button" aria-label={t('cancel')} onPress={groundTap(close)} style={styles.outside} />
      </Animated.View>
      <Animated.View
        role="dialog"
        aria-label={t('select-date')}
        style={[styles.panel, styleAtoms.activityCardsShadow, { transform: [{ translateX: shift }] }]}
      >
        <Page edges={EDGES}>{months.length ? <Columns months={months} onPicked={close} /> : <NoMonths />}</Page>
      </Animated.View>
    </View>
  );
}

function Columns({ months, onPicked }: { readonly months: readonly MonthEntry[]; readonly onPicked: () => void }) {
  const { onScrollThresholdReachedMTG, onSetMtPaginationMonth } = useActions(media);
  const { borderClr, textClr } = useTheme();
  const list = useRef<RowsHandle<MonthEntry>>(null);
  // Only years of loaded months are offered, so older ones appear as further pages come in.
  const years = useMemo(() => yearsOf(months), [months]);
  // Until a year is pressed the state is undefined and the first year counts as selected, even if
  // another one becomes the first. Scrolling the months by hand does not change the selection.
  const [selectedYear = years[0], setSelectedYear] = useState<string>();

  // Keeps its identity while a year is being selected, so that this alone does not hand the list a
  // new renderer.
  const renderMonth = useCallback(
    ({ text, topMonth: month }: MonthEntry) => {
      const pick = () => {
        // Closing comes first and the jump waits for the delay. The timer is not tied to this
        // component, so the jump still happens when the panel is gone by then.
        onPicked();
        setTimeout(() => onSetMtPaginationMonth({ month }), JUMP_DELAY);
      };
      return (
        <Touchable activeOpacity={0.2} onPress={pick} style={[styles.row, styles.month]}>
          <Label text={text} truncate style={[styles.text, textClr.primary]} />
        </Touchable>
      );
    },
    [onPicked, onSetMtPaginationMonth, textClr],
  );
  const showYear = (year: string) => {
    setSelectedYear(year);
    // Goes to the first entry of the year in list order: with entries of 2025, 2025 and 2024, a
    // press on 2024 scrolls to the third.
    list.current?.scrollTo({ row: months.find((month) => month.year === year), animated: true });
  };

  return (
    <View style={styles.columns}>
      <View style={styles.fill}>
        <Rows
          ref={list}
          testID="timeline-months"
          rows={months}
          keyOf={keyOf}
          heightOf={heightOf}
          renderRow={renderMonth}
          nearEnd={NEAR_END}
          onNearEnd={onScrollThresholdReachedMTG}
          footer={<MonthsEnd />}
        />
      </View>
      <ScrollView role="radiogroup" showsVerticalScrollIndicator={false} style={[styles.years, borderClr.quaternary]}>
        {years.map((year) => (
          <Touchable
            key={year}
            role="radio"
            aria-checked={year === selectedYear}
            activeOpacity={0.2}
            onPress={() => showYear(year)}
            style={[styles.row, styles.year]}
          >
            <Label
              text={year}
              truncate
              style={[styles.text, year === selectedYear ? textClr.primary : textClr.quaternary]}
            />
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Reads the loading flags itself, so that a change in them draws only the footer again and not
 * both columns.
 */
function MonthsEnd() {
  const { onRefreshMTG, onScrollThresholdReachedMTG } = useActions(media);
  const isLoading = !!useSelector(getMTGMediaLoading);
  const hasFailed = useSelector(getMTGErrored);
  const hasMore = !!useSelector(getMTGTopPaginationDate);
  // While a pagination date is left, a retry asks for the next page; without one there is nothing
  // to go on from, and the list is refreshed instead.
  const retry = hasMore ? onScrollThresholdReachedMTG : onRefreshMTG;
  return <ListEnd isLoading={isLoading} hasFailed={hasFailed} onRetry={retry} />;
}

function NoMonths() {
  const { onRefreshMTG } = useActions(media);
  const isErrored = useSelector(getMTGErrored);
  const isLoading = !!useSelector(getMTGMediaLoading);
  // An empty list counts as known, an undefined one does not. So the panel shows loading before
  // the first answer, even if no request is running yet, and never claims too early that there are
  // no months. A failure counts as an answer, or its state would go on loading.
  const isKnown = !!useSelector(getMTG) || isErrored;
  const refreshing = useSelector(getMTGRefreshing);
  const State = isErrored ? ListStateErrored : ListStateEmpty;
  return <State loading={isLoading || !isKnown} refreshing={refreshing} onRefresh={onRefreshMTG} />;
}

/**
 * `scene` cuts off what overflows, which hides the part of the panel that is shifted past the
 * right edge.
 */
const styles = StyleSheet.create({
  scene: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', overflow: 'hidden', userSelect: 'none' },
  fill: { flex: 1 },
  backdrop: { backgroundColor: colors.black },
  // Beside the panel, because an iPhone's screen reader taps the middle.
  outside: { flex: 1, marginRight: PANEL_WIDTH },
  panel: { width: PANEL_WIDTH },
  columns: { flex: 1, flexDirection: 'row' },
  years: { flexGrow: 0, flexShrink: 0, width: 64, borderLeftWidth: 1 },
  row: { height: ROW_HEIGHT, justifyContent: 'center' },
  month: { alignItems: 'flex-end', paddingLeft: 5, paddingRight: 20 },
  year: { alignItems: 'center', paddingHorizontal: 5 },
  text: { maxWidth: '100%', fontSize: 16, fontWeight: '600' },
});
