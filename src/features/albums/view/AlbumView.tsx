import { type ReactNode, useContext, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { ActionButton } from '@/components/button/ActionButton';
import { Button } from '@/components/button/Button';
import { ToastNoInternet } from '@/components/connection/toasts';
import { LateSpinner } from '@/components/page/Spinner';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { gridWidth } from '@/components/rows/gridSize';
import { useRowsWidth } from '@/components/rows/Rows';
import type { Bookmark } from '@/components/rows/types';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { IS_PVO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { Question } from '@/features/viewer/Layers';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { feelTap } from '@/platform/haptics';
import { getIsOffline, isDescriptionsAvailable, shownName } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import { isImported } from '../album';
import { CreationBar, EditBar, ViewBar } from './AlbumBar';
import { AlbumGrid, type AlbumItem } from './AlbumGrid';
import { AlbumHeader, DescriptionBar, heroShotHeight, subheaderOf, type Talk } from './AlbumHeader';
import { type Editing, type Removal, removalOf } from './editing';
import { NameAlbumModal, whenEditable } from './editors';

/** What a page does with its album. A command that is left out is not offered. */
export interface AlbumCommands {
  readonly onClose: () => void;
  readonly onMenu: () => void;
  readonly onOpen: (id: string) => void;
  readonly onRename: (name: string) => void;
  readonly onSetCover?: (file: FileRecord) => void;
  readonly onShare?: () => void;
  readonly onRefresh: () => void;
  readonly onNearEnd?: () => void;
  readonly removal?: Removal;
  readonly talk: Talk;
}

interface AlbumViewProps {
  readonly album: Partial<FileGroupRecord>;
  readonly files: readonly FileRecord[];
  /** These are only what is known of them until the album has loaded. */
  readonly isPreview?: boolean;
  readonly cover?: AlbumItem;
  /** Without them the pictures come from the selected box. */
  readonly thumbnails?: AddressBuilders;
  readonly editing: Editing;
  readonly commands: AlbumCommands;
  readonly creators?: ReadonlyMap<string, UserRecord>;
  readonly people?: ReactNode;
  /** Stands above the cover. */
  readonly notice?: ReactNode;
  readonly isLoading?: boolean;
  readonly isRefreshing?: boolean;
  readonly bookmark?: Bookmark;
  /** Stands under the last file. */
  readonly end?: ReactNode;
  /** On the button that takes the chosen cover. */
  readonly coverText?: string;
}

/** How far the list is scrolled when the floating button shrinks. */
const COLLAPSE = 10;

const useAlbumWidth = () => gridWidth(useRowsWidth());

/** While somebody selects from the files, those that others add above wait, or a tap would meet another photo. */
function useStill(files: readonly FileRecord[], isHeld: boolean, isPreview?: boolean) {
  const settled = useRef<readonly FileRecord[]>([]);
  return useMemo(() => {
    const held = new Set(isHeld ? settled.current.map(({ id }) => id) : []);
    const end = files.findLastIndex(({ id }) => held.has(id));
    const shown = end < 0 ? files : files.filter(({ id }, place) => place > end || held.has(id));
    if (!isPreview) settled.current = shown;
    return shown;
  }, [files, isHeld, isPreview]);
}

/** An album under its cover, with the modes in which files are removed and a cover is picked. */
export function AlbumView(props: AlbumViewProps) {
  const { album, thumbnails, editing, commands } = props;
  const { mode, chosen } = editing;
  const files = useStill(props.files, mode !== 'view', props.isPreview);
  const { removal } = commands;
  const width = useAlbumWidth();
  const hasDescriptions = useSelector(isDescriptionsAvailable);
  const [isPastCover, setIsPastCover] = useState(false);
  const [isCollapsed, setIsCollapsed] = useState(false);

  const name = shownName(album.name);
  const isViewing = mode === 'view';
  const pick = mode === 'cover' ? chosen[0] : undefined;
  const cover = pick ?? props.cover;
  const coverMark = useMark(cover?.id ?? '');

  function follow(offset: number) {
    setIsPastCover(offset > heroShotHeight);
    if (offset !== COLLAPSE) setIsCollapsed(offset > COLLAPSE);
  }
  function beginSelection(id: string) {
    feelTap();
    editing.select(id);
  }
  const finish = (change: () => void) => {
    change();
    editing.leave();
  };

  const header = (
    <View style={[styles.column, { width }]}>
      {props.notice}
      <AlbumHeader
        {...{ cover, width, thumbnails }}
        title={name}
        subheader={subheaderOf(album)}
        people={isViewing && props.people}
      />
      {hasDescriptions && !isImported(album) && (
        <DescriptionBar album={album} talk={isViewing ? commands.talk : undefined} />
      )}
    </View>
  );

  /** For each mode, the bar above the files, how they are marked and pressed, and what floats over them. */
  const modes = {
    view: {
      bar: <ViewBar title={isPastCover ? name : undefined} onClose={commands.onClose} onMenu={commands.onMenu} />,
      grid: { creators: props.creators, onPress: commands.onOpen },
      control: commands.onShare && (
        <ActionButton
          src="link"
          text={t('album-share')}
          accessibilityLabel={t('album-page-action-button')}
          testID="album-page-action-button"
          isCollapsed={isCollapsed}
          onPress={commands.onShare}
        />
      ),
    },
    select: {
      bar: <EditBar selected={chosen.length} onLeave={editing.leave} />,
      grid: { creators: props.creators, marked: editing.ids, onPress: editing.press },
      control: removal && chosen.length > 0 && (
        <FooterToolbar hideBorder>
          <FooterToolbarButton
            iconSrc="delete"
            text={t('remove-photo')}
            onPress={() => whenEditable(() => editing.ask(removalOf(chosen, removal, editing.leave)))}
          />
        </FooterToolbar>
      ),
    },
    cover: {
      bar: <EditBar onLeave={editing.leave} />,
      grid: { marked: coverMark, onPress: editing.press },
      control: (
        <ContinueButton
          text={props.coverText}
          disabled={!pick || pick.id === props.cover?.id}
          onPress={() => pick && whenEditable(() => finish(() => commands.onSetCover?.(pick)))}
        />
      ),
    },
  };
  const { bar, grid, control } = modes[mode];

  return (
    <>
      {bar}
      <OfflineNotice />
      <AlbumGrid
        {...{ files, width, thumbnails, header }}
        {...grid}
        footer={<GridEnd>{files.length === 0 && props.isLoading ? <LateSpinner /> : props.end}</GridEnd>}
        refreshing={props.isRefreshing}
        onRefresh={commands.onRefresh}
        onNearEnd={commands.onNearEnd}
        onScroll={follow}
        bookmark={props.bookmark}
        // It stays in the other modes: without it, the finger that lifts after a long press would count as a tap.
        onLongPress={removal && ((id) => isViewing && beginSelection(id))}
      />
      {control}
      {editing.isRenaming && (
        <NameAlbumModal
          title={t('rename-album')}
          confirmText={t('rename')}
          initialValue={name}
          draftName={`album name ${album.id}`}
          confirmAction={(newName) => finish(() => commands.onRename(newName))}
          cancelAction={editing.leave}
        />
      )}
      {editing.question && <Question question={editing.question} onAnswered={editing.ask} />}
    </>
  );
}

interface DraftProps {
  readonly name: string;
  readonly files: readonly AlbumItem[];
  readonly cover?: AlbumItem;
  /** Set while the cover is being chosen. */
  readonly choice?: {
    readonly onPick: (id: string) => void;
    readonly onContinue: () => void;
    readonly onCancel: () => void;
  };
}

const doNothing = () => {};

/** An album that is not made yet: it has a name, files and a cover, and nothing else. */
export function AlbumDraft({ name, files, cover, choice }: DraftProps) {
  const width = useAlbumWidth();
  const marked = useMark(choice && cover?.id);
  const header = (
    <View style={[styles.column, { width }]}>
      <AlbumHeader title={name} cover={cover} width={width} />
    </View>
  );
  return (
    <>
      <CreationBar onCancel={choice?.onCancel} />
      <OfflineNotice />
      <AlbumGrid
        {...{ files, width, marked, header }}
        footer={<GridEnd />}
        onScroll={doNothing}
        onPress={choice?.onPick ?? doNothing}
      />
      {choice && <ContinueButton disabled={!cover} onPress={choice.onContinue} />}
    </>
  );
}

const useMark = (id?: string) => useMemo(() => (id === undefined ? undefined : new Set([id])), [id]);

const useBottomInset = () => useContext(SafeAreaInsetsContext)?.bottom ?? 0;

const OfflineNotice = () => (useSelector(getIsOffline) ? <ToastNoInternet /> : null);

/** Leaves room below the last row for what floats over the list. */
const GridEnd = ({ children }: { readonly children?: ReactNode }) => (
  <View style={[styles.end, { minHeight: 96 + useBottomInset() }]}>{children}</View>
);

interface ContinueProps {
  readonly text?: string;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

function ContinueButton({ text = t('sign-in-continue'), ...props }: ContinueProps) {
  const { bgClr, textClr } = useTheme();
  const label = upperCase(text);
  // The ground keeps the photos from shining through while the button is disabled.
  return (
    <View style={[styles.floating, bgClr.primary, { bottom: Math.max(24, useBottomInset() + space[1]) }]}>
      <Button
        {...props}
        largeButton
        text={label}
        accessibilityLabel={label}
        testID="album-page-edit"
        style={[styles.button, IS_PVO && bgClr.secondary]}
        textStyles={IS_PVO && textClr.primary}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignSelf: 'center' },
  end: { justifyContent: 'center' },
  floating: {
    position: 'absolute',
    borderRadius: 30,
    ...(isTablet ? { right: 24, width: 340, maxWidth: '88%' } : { left: '6%', right: '6%' }),
  },
  button: { width: '100%' },
});
