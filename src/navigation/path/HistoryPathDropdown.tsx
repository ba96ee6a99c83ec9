/*
 * Shows the path to the current folder in a panel over a dark backdrop and takes the user to the
 * level that is pressed. Opening it first stores the scene it was opened from; the selector that
 * picks the rows and the action for a pressed row both depend on that stored scene. The number of
 * rows and the window give the panel its height, which the sliding hook receives together with the
 * function that closes the scene. A press starts the closing and then dispatches the action for
 * its level.
 */
import { useContext, useEffect, useRef } from 'react';
import { Animated, Image, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { groundTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { useLayer } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { NAV_SMALL_HEIGHT, STATUS_BAR_HEIGHT, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { DEFAULT_DEVICE_ICON, FILE_SYSTEM_ICON, FS_ROOT, PVO_DEVICE_ICONS_SOURCES } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { nav } from '@/store/actions/app/navigation';
import { fileSystems, files } from '@/store/actions/content/files';
import { shareTab } from '@/store/actions/content/shareTab';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getCurrentScene, getSceneBeneathLock, navToScene, pop } from '../nav';
import { getHistoryPathInfo, getPathBarState, type PathEntry } from './selectors';
import { useSlidingPanel } from './useSlidingPanel';

const ROW_HEIGHT = 70;
/**
 * Without the status bar's share, because the panel adds the inset of the device itself as
 * padding.
 */
const BAR_HEIGHT = NAV_SMALL_HEIGHT - STATUS_BAR_HEIGHT;

/** For the path under the title of a bar. */
export function openHistoryPathDropdown() {
  // Must come before the navigation, after which the current scene would be the dropdown itself.
  // If the share tab is stored here, the rows come from its active list, otherwise from the
  // explorer.
  store.dispatch(nav.onSetHistoryPathPrevScene(getCurrentScene()));
  navToScene(sceneKeys.historyPathDropdown);
}

/** Something else may have come to the front while the panel slid away, and must not be closed in its place. */
function leave() {
  // Looks beneath the lock, so the dropdown also closes while the passcode screen covers it. The
  // sliding panel and the layer both get this function; once the scene is gone, a further call
  // does nothing.
  if (getSceneBeneathLock() === sceneKeys.historyPathDropdown) pop();
}

/** A path that is too long ends in half a row, which shows that it scrolls. */
export function listHeight(entries: number, windowHeight: number): number {
  // Rows may fill seven tenths of the window: at a height of 640 that is 448 / 70, rounded down to
  // 6.
  const most = Math.floor((0.7 * windowHeight) / ROW_HEIGHT);
  // With a limit of 6, six rows get 6 * 70 + 15 = 435, and seven get 5.5 * 70 = 385, less than six
  // do.
  return entries > most ? (most - 0.5) * ROW_HEIGHT : entries * ROW_HEIGHT + 15;
}

/** The action that leads back to a level. */
function jumpTo({ kind, id }: PathEntry, state: RootState) {
  // The path of the list shared by the user starts with the box, but the explorer is not where it
  // belongs. There the box leads to the root of the list, just as the row below it does.
  if (kind === 'sharedRoot' || (kind === 'device' && getPathBarState(state).sbmTabActive)) {
    return shareTab.onGoToSharedRootFolder(select.getActiveSharedTab(state));
  }
  if (kind === 'device') return files.onFolderSelected(FS_ROOT, true);
  const fileSystem = select.getSelectedFileSystem(state);
  // While no file system is selected, its row falls through to the last line and is opened by its
  // id, the first one in the history.
  if (kind === 'fileSystem' && fileSystem) return fileSystems.onSelectFileSystem(fileSystem, true);
  // The stored scene goes along only for this action; the ones above do without it.
  return files.onFolderSelected(id, true, select.getPrevHistoryPathScene(state));
}

/** Slides down from the top and lists the way to the folder on show, one level in a row. */
export function HistoryPathDropdown() {
  const { bgClr } = useTheme();
  const entries = useSelector(getHistoryPathInfo);
  const deviceName = useSelector(select.getSelectedDeviceName);
  const isSelecting = !!useSelector(select.getSelectModeVisible);
  // Outside a provider the context is null, and the inset counts as 0.
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0;
  // The full height of the panel with inset, bar and rows. The area that closes on a press starts
  // at this same height, so the two never overlap when the panel is fully open.
  const height = top + BAR_HEIGHT + listHeight(entries.length, useWindowDimensions().height);
  const panel = useSlidingPanel(height, leave);
  useLayer(leave);

  const list = useRef<ScrollView>(null);
  const showCurrent = () => list.current?.scrollToEnd({ animated: false });
  // The current folder is the last row, which a long path would hide below the edge. The list
  // scrolls there on mount, and again when its content changes size, for instance when rows are
  // added.
  useEffect(showCurrent, []);

  const onItemPress = (entry: PathEntry) => {
    // Dimmed rows are disabled, but the current one is not, so its press has to be stopped here.
    if (isSelecting) return;
    panel.closeSoon();
    // Reads the state at the time of the press, so the component need not subscribe to what only
    // the action uses.
    store.dispatch(jumpTo(entry, store.getState()));
  };
  // The box and the root of the list head the path; the folders hang on a line below them.
  const heads = entries.filter(({ kind }) => kind !== 'folder').length;

  return (
    <View style={styles.scene} {...panel.dragHandlers}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity: panel.shade }]}>
        <Pressable
          role="button"
          aria-label={t('close')}
          onPress={groundTap(panel.close)}
          // Below the panel, because an iPhone's screen reader taps the middle.
          style={[styles.scene, { marginTop: height }]}
        />
      </Animated.View>
      <Animated.View
        role="dialog"
        aria-label={deviceName}
        style={[styles.panel, bgClr.primary, { height, paddingTop: top, transform: [{ translateY: panel.offset }] }]}
      >
        <NavigationBar title={deviceName} titleStyles={styles.title} style={styles.bar} noBorder />
        <ScrollView ref={list} onContentSizeChange={showCurrent}>
          {entries.map((entry, at) => {
            // The last row is the folder on show: it gets the check mark and is not dimmed during
            // a selection. In Home, Public, a, b there are two heads, so of these only a has a
            // line below it. In Shared with me, Recipes the single head has one too.
            const isCurrent = at === entries.length - 1;
            return (
              <PathRow
                key={`${entry.kind} ${entry.id}`}
                entry={entry}
                isCurrent={isCurrent}
                isDimmed={isSelecting && !isCurrent}
                hasLineBelow={!isCurrent && (at >= heads || heads === 1)}
                onPress={() => onItemPress(entry)}
              />
            );
          })}
        </ScrollView>
      </Animated.View>
    </View>
  );
}

interface PathRowProps {
  readonly entry: PathEntry;
  readonly isCurrent: boolean;
  /**
   * Also turns off the press.
   */
  readonly isDimmed: boolean;
  /**
   * Depends on the place in the list, which a row cannot tell from its entry.
   */
  readonly hasLineBelow: boolean;
  readonly onPress: () => void;
}

/**
 * A connecting line is made of two halves: a folder draws the one at its top edge itself, and the
 * row above adds the one at its bottom edge. Both are 15 high and meet where the rows touch, 30 in
 * all.
 */
function PathRow({ entry, isCurrent, isDimmed, hasLineBelow, onPress }: PathRowProps) {
  const { borderClr, textClr, tintClr } = useTheme();
  return (
    <Touchable onPress={onPress} disabled={isDimmed} style={[styles.row, isDimmed && styles.dimmed]}>
      {entry.kind === 'folder' && <View style={[styles.line, styles.above, borderClr.secondary]} />}
      {hasLineBelow && <View style={[styles.line, styles.below, borderClr.secondary]} />}
      <View style={styles.icon}>
        <LevelIcon entry={entry} />
      </View>
      <Label text={entry.name} truncate style={[styles.name, isCurrent && styles.current, textClr.primary]} />
      {isCurrent && <Icon name="check" style={tintClr.tertiary} />}
    </Touchable>
  );
}

/**
 * Folders and shared roots are drawn as icons and return first, which leaves only the box and the
 * file system for the pictures. A model that is not in the table, or not known yet, gets the
 * default picture.
 */
function LevelIcon({ entry: { kind, type } }: { readonly entry: PathEntry }) {
  if (kind === 'folder' || kind === 'sharedRoot') return <Icon name="files" size={kind === 'folder' ? 20 : 36} />;
  const picture = kind === 'device' ? (PVO_DEVICE_ICONS_SOURCES[`${type}`] ?? DEFAULT_DEVICE_ICON) : FILE_SYSTEM_ICON;
  return <Image source={picture} resizeMode="contain" aria-hidden style={styles.picture} />;
}

const styles = StyleSheet.create({
  scene: { flex: 1 },
  backdrop: { backgroundColor: colors.black },
  panel: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16, overflow: 'hidden' },
  bar: { height: BAR_HEIGHT },
  title: { fontSize: 22, lineHeight: 28 },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[2],
    paddingLeft: 13,
    paddingRight: space[2],
  },
  dimmed: { opacity: 0.3 },
  icon: { width: 41, alignItems: 'center' },
  picture: { width: 41, height: 36 },
  name: { flex: 1, fontSize: 18, lineHeight: 24 },
  current: { fontWeight: '700' },
  line: { position: 'absolute', left: 33, height: 15, borderLeftWidth: 1 },
  above: { top: 0 },
  below: { bottom: 0 },
});
