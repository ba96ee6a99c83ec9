/*
 * Shows the open source notices as a scrolling page under a navigation bar. The texts sit in a
 * module of their own that is imported on demand; `useLoaded` hands the result to the component,
 * which passes it to a `FlatList` that draws one text block per notice. The back button closes the
 * scene by its name, `openSourceLicenses`.
 */
import { FlatList, StyleSheet } from 'react-native';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { useLoaded } from '../useLoaded';

/**
 * The dynamic import puts off evaluating the notices until this function is called, so importing
 * the page does not load them. It stands outside the component so that each render passes the same
 * function to `useLoaded`.
 */
const loadNotices = () => import('./licenses').then(({ licensesArray }) => licensesArray);
/**
 * Keys come from the position, so two notices with identical text still get different keys, such
 * as `key-0` and `key-1`. This holds up because the array is read-only and its rows are not
 * reordered.
 */
const keyExtractor = (_: string, index: number) => `key-${index}`;

/** How high running text is cannot be computed, so this list measures its rows and is no `Rows`. */
export function OpenSourceLicenses() {
  const { textClr } = useTheme();
  // `FlatList` treats null or undefined `data` as an empty list, so the bar and page can be drawn
  // before there are notices to show.
  const notices = useLoaded(loadNotices);

  // A single notice may run to many screens, so the first render mounts just one row and later
  // batches add at most two, which keeps each step of text layout small. The low
  // `decelerationRate` makes a fling stop sooner, and `tabIndex` lets the keyboard focus reach the
  // list.
  return (
    <Page>
      <NavigationBar defaultLeft leftOnPress={() => close('openSourceLicenses')} title={t('open-source-licenses')} />
      <FlatList
        data={notices}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => <BaseText text={item} style={[styles.entry, textClr.primary]} />}
        initialNumToRender={1}
        maxToRenderPerBatch={2}
        decelerationRate={0.8}
        contentContainerStyle={styles.list}
        tabIndex={0}
      />
    </Page>
  );
}

/**
 * On wide screens the column stops at 806 and is centred; with the margin of 16 on both sides, a
 * line of text is at most 806 - 32 = 774 wide.
 */
const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 806, alignSelf: 'center', paddingTop: 8 },
  entry: { marginHorizontal: 16, fontSize: 14, lineHeight: 20 },
});
