import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { ListEnd } from '@/components/list/ListState';
import { usePull } from '@/components/list/usePull';
import { useUsedUp } from '@/components/list/useUsedUp';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { LateSpinner } from '@/components/page/Spinner';
import { Scroller } from '@/components/rows/Scroller';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { useDeviceStateBody } from '@/features/albums/deviceState';
import { titleOfGroup } from '@/features/albums/groups/rows';
import { setSelectMode } from '@/features/files/selectMode';
import { createGesture } from '@/features/timeline/grid/controls';
import { bookmarkOf, type LastPlace } from '@/features/timeline/grid/MediaListView';
import { MonthGrid, type MonthGridProps } from '@/features/timeline/grid/MonthGrid';
import { SelectionFooter } from '@/features/timeline/selection/SelectionFooter';
import type { SelectionHost } from '@/features/timeline/selection/shareEntries';
import { useSelection } from '@/features/timeline/selection/useSelection';
import { getIsPickingForAlbum } from '@/features/timeline/selectors';
import { titleOfSelection } from '@/features/timeline/tab/MediaPageHeader';
import { MediaTabActionButton } from '@/features/timeline/tab/MediaTabActionButton';
import { t } from '@/i18n/t';
import { close, getCurrentScene } from '@/navigation/nav';
import { useSceneClosed } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { shownOf } from '@/store/lists/rules';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { PrepareToExport } from '../PrepareToExport';
import { useAlbumsBlock } from './albumsBlock';

/**
 * Taken apart once here, so that the plain functions below can dispatch without hooks.
 */
const { detailView, media, search } = actions;

const SCENE = 'filesByGroupListView';
const COLUMNS = 3;
/**
 * Handed to the grid as olderAhead, the distance at which it asks for older items before the end
 * is reached.
 */
const WINDOWS_AHEAD = 10;
/** For the action button, or the footer in its place. */
const BOTTOM_SPACE = 110;

/**
 * One stable function serves the close button, the footer's host and the cleanup on unmount, so
 * all of them end the same 'photos' mode.
 */
const leaveSelectMode = () => setSelectMode('photos', false);
const HOST: SelectionHost = { scene: SCENE, postSource: SCENE, leaveSelectMode };

/** A group that was opened from a suggestion has no albums, and nothing to ask for them by. */
function getHasAlbumsPart(state: RootState) {
  // A name or a city is enough. With { name: '', city: 'Rome' } the albums are asked for; with
  // both empty only the files are.
  const { name, city } = select.getAlbumsByGroupRequestData(state);
  return !!(name || city);
}

/**
 * The state is read at the time of the call, not at render, so the function can be shared by the
 * pull, the retry buttons and the list's end.
 */
function refresh() {
  if (getHasAlbumsPart(store.getState())) store.dispatch(search.onRefreshAlbumsFromGroup());
  store.dispatch(search.onRefreshFilesFromGroup());
}

/**
 * This is the way out by the back button. A swipe doesn't pass here, which is why clearing the
 * group and leaving select mode hang on the scene and the unmount instead.
 */
function goBack() {
  close(SCENE);
  store.dispatch(media.onOpenAlbumsFromSelectMode(''));
}

/**
 * Both lists go together, so that the next group doesn't open on the albums or files of this one.
 */
function forgetGroup() {
  store.dispatch(search.onClearAlbumsFromGroup());
  store.dispatch(search.onClearFilesFromGroup());
}

/**
 * The void drops what dispatch returns, so callers get a plain function without a result.
 */
const loadMore = () => void store.dispatch(search.onThresholdReachedFilesFromGroups());

function open(id: string) {
  // A second tap may come while the viewer is already on its way in.
  if (getCurrentScene(true) === SCENE) store.dispatch(detailView.onItemSelectedById(id));
}

/** The albums, photos and videos of one tag or place. Whoever opens the page has asked for them. */
export function FilesByGroupListView() {
  // The title also serves as the grid's list key and as the key of the bookmark, so another group
  // gets its own place in the list.
  const title = titleOfGroup(useSelector(select.getFilesByGroupRequestData));
  // The store may hold null for files that have not come; the hook and the grid take undefined
  // instead.
  const data = useSelector(select.getFilesByGroup) ?? undefined;
  const removedItems = useSelector(select.getRemovedItems);
  const isSelectMode = useSelector(select.getIsMediaSelectMode);
  const isForAlbum = useSelector(getIsPickingForAlbum);
  const isExporting = useSelector(select.getPrepareToExport);
  const hasMore = !!useSelector(select.getFilesByGroupPageToken);
  const hasFailed = useSelector(select.getFilesByGroupRequestErrored);
  // Without a page token there is nothing older to fetch, and useSelection is told so by getting
  // no function at all.
  const onOlder = hasMore ? loadMore : undefined;
  const { selection, selected, isReading } = useSelection({ data, removedItems, isSelectMode, onOlder, hasFailed });
  const trouble = useDeviceStateBody(false);
  // Both a device problem and an empty or missing list count as having no list, which also hides
  // the selection footer.
  const hasList = !trouble && !!data?.length;
  // The setter is left out on purpose of use: the same object is kept across renders, and writing
  // to it causes no new render.
  const [lastPlace] = useState<LastPlace>({});

  // Select mode ends once nothing is left to select, for example after the last files were
  // deleted. The scene check keeps a page lying under another one from ending a mode that is in
  // use there.
  useEffect(() => {
    if (isSelectMode && !hasList && getCurrentScene(true) === SCENE) leaveSelectMode();
  }, [isSelectMode, hasList]);
  // A swipe back passes no button, and the photos tab shares the mode.
  useEffect(() => leaveSelectMode, []);
  // Clearing waits until the scene has closed, so the list doesn't go empty while the page is
  // still in sight.
  useSceneClosed(forgetGroup);

  return (
    <Page edges={OPEN_BOTTOM}>
      <NavigationBar
        noBorder
        ellipsizeMode={isSelectMode ? 'tail' : 'middle'}
        title={isSelectMode ? titleOfSelection(selected.length) : title}
        titleStyles={isSelectMode ? styles.count : styles.title}
        left={
          isSelectMode ? (
            <IconButton name="close" accessibilityLabel={t('cancel')} onPress={leaveSelectMode} />
          ) : (
            <IconButton name="back" accessibilityLabel={t('search-button-cancel')} onPress={goBack} />
          )
        }
      />
      {trouble ??
        (hasList ? (
          <Months listKey={title} bookmark={bookmarkOf(lastPlace, title)} {...{ data, removedItems, selection }} />
        ) : (
          <FilesListStates title={title} />
        ))}
      {hasList && selected.length > 0 && !isReading && !isForAlbum && (
        <SelectionFooter selected={selected} host={HOST} />
      )}
      {isExporting && <PrepareToExport />}
    </Page>
  );
}

/**
 * Holds the state that matters only while there is a grid, such as the pull and the collapsed
 * button. It goes away with the list and starts afresh when files return.
 */
function Months(props: Pick<MonthGridProps, 'listKey' | 'bookmark' | 'data' | 'removedItems' | 'selection'>) {
  // Select mode is read from the selection itself, so the grid, the albums and the button agree
  // with what the grid was given.
  const isSelectMode = !!props.selection;
  const isLoading = !!useSelector(select.getFilesByGroupInProgress);
  const hasFailed = useSelector(select.getFilesByGroupRequestErrored);
  const hasMore = !!useSelector(select.getFilesByGroupPageToken);
  // A pull and a page load share one progress flag. The hook's isPulled tells them apart: a pull
  // shows the spinner at the top, and the list's end then shows none.
  const { isPulled, pull } = usePull(isLoading, refresh);
  const hasAlbums = !!useSelector(select.getAlbumsByGroup)?.length;
  const isAddingToAlbum = useSelector(select.getIsAlbumAddPhotoMode);
  const albums = useAlbumsBlock(isSelectMode);
  const [isCollapsed, setIsCollapsed] = useState(false);
  // The initializer runs once, so the gesture keeps its own memory of the scroll between renders.
  // It reports back through setIsCollapsed.
  const [gesture] = useState(() => createGesture(setIsCollapsed));
  // The gesture is reset on mount and at each switch of the mode, so a scroll made in one mode
  // doesn't decide about the button in the other.
  useEffect(gesture.reset, [isSelectMode]);

  return (
    <>
      <MonthGrid
        {...props}
        testID="group-files"
        isMosaicGrid={false}
        density={COLUMNS}
        lead={albums}
        noStickyHeader={hasAlbums}
        bottomSpace={BOTTOM_SPACE}
        olderAhead={WINDOWS_AHEAD}
        onOlder={hasMore ? () => getCurrentScene(true) === SCENE && loadMore() : undefined}
        olderEnd={
          <ListEnd isLoading={isLoading && !isPulled} hasFailed={hasFailed} onRetry={hasMore ? loadMore : refresh} />
        }
        onItemSelected={open}
        onScroll={(place) => gesture.follow(place, isSelectMode)}
        refreshing={isPulled}
        onRefresh={() => !isSelectMode && !isAddingToAlbum && pull()}
      />
      <MediaTabActionButton
        isVisible={!isSelectMode}
        isEmpty={false}
        isCollapsed={isCollapsed}
        onSelectMode={() => setSelectMode('photos', true)}
      />
    </>
  );
}

/**
 * Progress is looked at first, so a retry shows as loading even while an old error is still in the
 * store. A failure of the albums counts too, as nothing else on the empty page would tell of it.
 */
function getListState(state: RootState) {
  if (select.getFilesByGroupInProgress(state) || select.getAlbumsByGroupInProgress(state)) return 'loading';
  const hasFailed = select.getFilesByGroupRequestErrored(state) || select.getAlbumsByGroupRequestErrored(state);
  const items = select.getFilesByGroup(state) ?? undefined;
  const pageToken = select.getFilesByGroupPageToken(state);
  const shown = shownOf({ items, pageToken }, hasFailed);
  // No request is running at this point. If shownOf still answers 'loading' and a token is held,
  // the next page has to be asked for: no items with token 'p2' gives 'usedUp', while the same
  // without a token keeps shownOf's answer.
  return shown === 'loading' && pageToken ? 'usedUp' : shown;
}

/** What stands in for the files while there are none. */
function FilesListStates({ title }: { readonly title: string }) {
  const { textClr } = useTheme();
  const state = useSelector(getListState);
  // Asks for the next page while the pages so far have left nothing to show. The spinner stays for
  // this state, so the user sees one unbroken wait.
  useUsedUp(state === 'usedUp', loadMore);

  return (
    <Scroller refreshing={false} onRefresh={refresh} contentContainerStyle={styles.centre}>
      {(state === 'loading' || state === 'usedUp') && <LateSpinner />}
      {state === 'failure' && (
        <IconButton name="refresh" size={45} accessibilityLabel={t('zeph.retry')} onPress={refresh} />
      )}
      {state === 'nothing' && (
        <Label
          text={t('files-from-group-empty-state', { groupTitle: title })}
          style={[styles.empty, textClr.secondary]}
        />
      )}
    </Scroller>
  );
}

/**
 * The centred container must grow to the full height, or the spinner and the text would sit at the
 * top of the scroller.
 */
const styles = StyleSheet.create({
  title: { fontSize: 24, lineHeight: 32 },
  count: { fontSize: 16 },
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  empty: { paddingHorizontal: space[4], fontSize: 16, textAlign: 'center' },
});
