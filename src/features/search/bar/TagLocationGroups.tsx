/*
 * Offers two sections of groups, places above tags, in one scroller that can be pulled to refresh.
 * The same hook reads each section's groups, flags and retry action from the store, and the result
 * is spread into Section as props. Section draws one or two rows once there are groups, and
 * otherwise gives their space to StandIn, which chooses between a retry button, a spinner and a
 * text.
 */
import { useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { usePull } from '@/components/list/usePull';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { LateSpinner } from '@/components/page/Spinner';
import { useRowsWidth } from '@/components/rows/Rows';
import { Scroller } from '@/components/rows/Scroller';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { GROUPS_THUMBNAILS_DENSITY, TABLET_MAX_WIDTH } from '@/config/constants';
import { isIPhoneX } from '@/config/phone';
import { KINDS } from '@/features/albums/groups/pages';
import { type Group, getGroupRowHeight, TagLocationGroupsRow } from '@/features/albums/groups/rows';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { search } from '@/store/actions/content/search';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { SectionHeading } from '../SectionHeading';

/** With more groups than these, a link leads to all of them. */
const FEW = isIPhoneX ? 6 : 3;
const HEADING_HEIGHT = 40;

/**
 * Calls hooks, so it must run unconditionally and in the same order at each render. All selectors
 * and the retry action come from one entry of KINDS, which keeps the two sections from mixing
 * their data.
 */
function useKind(name: keyof typeof KINDS) {
  const kind = KINDS[name];
  return {
    isLocationGroups: name === 'locations',
    groups: useSelector<RootState, readonly Group[] | null>(kind.getGroups),
    isErrored: !!useSelector(kind.getErrored),
    isLoading: !!useSelector(kind.getIsLoading),
    onRetry: useActions(search)[kind.refresh],
  };
}

type SectionProps = ReturnType<typeof useKind> & { readonly width: number };

/** What the search offers before anything is typed: the places and the tags with the most photos. */
export function TagLocationGroups() {
  const { onRefreshSuggestions } = useActions(search);
  // One capped width serves both sections, so their rows line up; on a wider screen the content
  // style centres them.
  const width = Math.min(useRowsWidth(), TABLET_MAX_WIDTH);
  const [places, tags] = [useKind('locations'), useKind('tags')];
  const { isPulled, pull } = usePull(places.isLoading || tags.isLoading, onRefreshSuggestions);
  // A section without groups has a spinner of its own.
  const isRefreshing = isPulled && !!places.groups?.length && !!tags.groups?.length;
  // An iPhone's keyboard opens over the tags.
  return (
    <Scroller
      testID="search-groups"
      refreshing={isRefreshing}
      onRefresh={pull}
      onScrollBeginDrag={Keyboard.dismiss}
      contentContainerStyle={styles.content}
    >
      <Section {...places} width={width} />
      <Section {...tags} width={width} />
    </Scroller>
  );
}

function Section(props: SectionProps) {
  const { groups, isLocationGroups, width } = props;
  // Null and an empty list both count as 0 here; StandIn tells them apart.
  const count = groups?.length ?? 0;
  // Strictly more than the density, as a second row sliced from that index would otherwise be
  // empty.
  const hasSecondRow = isIPhoneX && count > GROUPS_THUMBNAILS_DENSITY;
  // Remembers whether the previous render had no groups yet, so the fade is set up just for the
  // render in which they arrive and bring a second row. An empty list counts as arrived. It is
  // updated after the test, or the change could not be seen.
  const wasUnset = useRef(!groups);
  if (wasUnset.current && hasSecondRow) configureNextLayoutAnimation(200, 'opacity');
  wasUnset.current = !groups;

  const showAll = () => navToScene('groupsPage', isLocationGroups ? { isLocationGroups } : undefined);
  const rowFrom = (first: number) => (
    <TagLocationGroupsRow groups={groups?.slice(first) ?? []} {...{ width, isLocationGroups }} />
  );
  return (
    <View style={{ width }}>
      <SectionHeading
        text={t(isLocationGroups ? 'file-info.geolocation.title' : 'for-you')}
        height={HEADING_HEIGHT}
        onShowMore={count > FEW ? showAll : undefined}
      />
      {count === 0 ? (
        <View style={[styles.standIn, { height: getGroupRowHeight(width, true) }]}>
          <StandIn {...props} />
        </View>
      ) : (
        <>
          {rowFrom(0)}
          {hasSecondRow && rowFrom(GROUPS_THUMBNAILS_DENSITY)}
        </>
      )}
    </View>
  );
}

/**
 * Reached only with no groups to show, so an error leaves groups already on screen alone. The
 * order matters: an error wins over loading, and null groups mean a spinner even when nothing is
 * loading yet. Only a list that came back empty gets the text.
 */
function StandIn({ groups, isErrored, isLoading, onRetry }: SectionProps) {
  const { textClr } = useTheme();
  if (isErrored) {
    return <IconButton name="refresh" size={45} accessibilityLabel={t('zeph.retry')} onPress={() => onRetry()} />;
  }
  if (isLoading || !groups) return <LateSpinner />;
  return <Label text={t('locations-empty')} style={[styles.empty, textClr.secondary]} />;
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingBottom: 80 },
  standIn: { alignItems: 'center', justifyContent: 'center' },
  empty: { fontSize: 16, textAlign: 'center' },
});
