/*
 * Shows the screen of one album, or the steps for making a new one, depending on the creating mode
 * in the store. AlbumPage keeps what must outlast a switch between the two: the grid's bookmark,
 * the editing state and the draft of the new album. OpenAlbum reads the album from the store and
 * gathers what the user may do with it into one commands object for AlbumView, where an undefined
 * entry means that the action is not offered. Changes go out as store actions or through the
 * commands module and come back through the selectors.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { ListEnd } from '@/components/list/ListState';
import { usePull } from '@/components/list/usePull';
import { LateSpinner } from '@/components/page/Spinner';
import type { Bookmark } from '@/components/rows/types';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { useOnChange } from '@/components/useOnChange';
import { IS_PVO } from '@/config/flags';
import { UploadProgressBar } from '@/features/uploads/queue/UploadProgressBar';
import { nextCover } from '@/features/viewer/actions/removal';
import { t } from '@/i18n/t';
import { close as closeScene } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { store } from '@/store/access';
import { albums } from '@/store/actions/content/albums';
import * as select from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { isImported } from '../album';
import { Creation, useCreation } from '../creation/Creation';
import { getOpenAlbum } from '../selectors';
import { AlbumFrame } from '../view/AlbumFrame';
import { AlbumSharedWith, spokenSharedWith } from '../view/AlbumSharedWith';
import { type AlbumCommands, AlbumView } from '../view/AlbumView';
import { type Editing, useEditing } from '../view/editing';
import * as commands from './commands';
import { Place } from './places';
import * as page from './selectors';
import { useCover, useUpkeep } from './upkeep';

const close = () => commands.closeAlbum();
/**
 * Wrapped once at module level, so that each render hands the grid the same function.
 */
const openItem = leading(commands.openItem);

/** The open album. In creating mode it first makes one of the chosen files. */
export function AlbumPage({ params }: ScreenProps) {
  const files = useSelector(page.getFilesOnShow);
  const isCreating = useSelector(select.getCreatingAnAlbumMode);
  const failure = useFailure();
  const [bookmark] = useState<Bookmark>({});
  // The grid makes way while the box sorts, and leaves its place here. In another order it opens at its top.
  useOnChange(useSelector(select.getAlbumShowSpinner), () => {
    // The object is changed in place. It is state without a setter, so the same one lasts as long
    // as the page, and writing to it causes no render.
    bookmark.place = undefined;
  });
  // It belongs to the page, so that what is selected outlives a moment without the box.
  const editing = useEditing(files);
  useUpkeep();

  // Called here and not inside Creation, because the draft's description is still needed by
  // OpenAlbum once creating mode has ended.
  const creation = useCreation({
    scene: 'albumPage',
    items: files,
    send({ name, coverId, description }) {
      // Read from the store at the moment of sending, so the ids are the current selection and not
      // the one from the last render.
      const ids = select.getSelectedMediaFiles(store.getState());
      store.dispatch(albums.onCreateAlbum(name, coverId, ids, params.source ? 'Photos' : 'Albums', description));
    },
    leave: () => closeScene('albumPage'),
  });

  // In creating mode the frame gets false for the failure, whatever useFailure found.
  return (
    <AlbumFrame hasFiles={files.length > 0} failure={!isCreating && failure} onClose={close}>
      {isCreating ? (
        <Creation {...creation} onClose={close} />
      ) : (
        <OpenAlbum firstDescription={creation.draft.description} {...{ bookmark, editing }} />
      )}
    </AlbumFrame>
  );
}

/**
 * Tells the frame what to show in place of the files, or undefined when they can be shown. Sorting
 * counts here too, though nothing has gone wrong then.
 */
function useFailure() {
  const hasFailed = useSelector(page.getHasFailed);
  const albumCreationError = useSelector(select.getAlbumCreationErrored);
  const isEmpty = useSelector(page.getFilesOnShow).length === 0;
  const isSorting = useSelector(select.getAlbumShowSpinner);
  const isLoading = useSelector(page.getIsLoading);
  const isBeingMade = useSelector(select.getAlbumCreationStarted);
  const refreshing = useSelector(page.getIsRefreshing);
  // A failed load matters only with nothing to show: with 12 files on show and hasFailed set the
  // result is still undefined, with 0 files it is an object. A creation error or a running sort
  // gives one in either case.
  if (!(hasFailed && isEmpty) && !albumCreationError && !isSorting) return undefined;
  // Refreshing reloads an album, so it is not offered when the creation itself failed.
  const onRefresh = albumCreationError ? undefined : commands.refreshAlbum;
  return { albumCreationError, loading: isLoading || isBeingMade, refreshing, onRefresh };
}

interface OpenAlbumProps {
  /** The one given to a new album, which the store gets only after the files have arrived. */
  readonly firstDescription?: string;
  /**
   * Shared by reference with AlbumPage, which clears its place. A copy would miss that.
   */
  readonly bookmark: Bookmark;
  readonly editing: Editing;
}

function OpenAlbum({ firstDescription, bookmark, editing }: OpenAlbumProps) {
  const { onDeleteFilesFromAlbum, onMediaEditAlbum, onMediaGetMoreAlbumFiles } = useActions(albums);
  const id = useSelector(select.getSelectedAlbumId);
  // The spread comes last, so the store's values win over these defaults. If no open album is
  // found, spreading undefined adds nothing and the id and empty name remain.
  const album = { id, name: '', ...useSelector(getOpenAlbum) };
  const files = useSelector(page.getFilesOnShow);
  // True as long as the selected album's own list is empty, even if there are already files on
  // show.
  const isPreview = useSelector(select.getSelectedAlbumFiles).length === 0;
  const total = useSelector(page.getTotal);
  const isCreator = useSelector(page.getIsCreator);
  const creators = useSelector(page.getCreators);
  const isLoading = useSelector(page.getIsLoading);
  const { isPulled, pull } = usePull(useSelector(page.getIsRefreshing), commands.refreshAlbum);
  const isAdding = useSelector(select.getIsOpenAlbumGrowing);
  const isOnline = useSelector(select.getIsOnline);
  const pageToken = useSelector(select.getSelectedAlbumPageToken);
  const hasNextPage = useSelector(page.getHasNextPage);
  const hasFailed = useSelector(page.getHasEndFailed);
  const showsComments = useSelector(select.getInteractionsViewVisibilityAlbumPage);
  const [cover, setCover] = useCover();

  // The prop is read only on mount, which comes when creating mode ends. Later changes to it have
  // no effect.
  const [pendingDescription, setPendingDescription] = useState(firstDescription);
  useEffect(() => {
    // Once the store has a description the first one is dropped for good, so clearing the
    // description later does not bring it back.
    if (album.description) setPendingDescription(undefined);
  }, [album.description]);

  // The next cover is worked out before the delete is sent, while the list still holds the files
  // to be removed. If no file matches the id found, the cover stays as it is.
  function onRemove(ids: readonly string[]) {
    const nextId = nextCover(files, ids, cover?.id);
    const next = files.find((file) => file.id === nextId);
    if (next) setCover(next);
    onDeleteFilesFromAlbum(ids);
  }

  // With a page token the next page is asked for again. Without one there is nothing to continue
  // from, so the whole album is reloaded.
  const onRetry = () => (pageToken ? onMediaGetMoreAlbumFiles() : commands.refreshAlbum());

  // Sharing needs a connection, closed comments and an album that is not imported. Removal is left
  // out for an album with a cloudProvider.
  const offered: AlbumCommands = {
    onClose: close,
    onMenu: () => commands.showAlbumMenu(editing),
    onOpen: openItem,
    onRename: (name) => onMediaEditAlbum({ id, name }),
    onSetCover: setCover,
    onShare: isOnline && !showsComments && !isImported(album) ? () => commands.showShareSheet(editing) : undefined,
    onRefresh: pull,
    onNearEnd: hasNextPage ? () => onMediaGetMoreAlbumFiles() : undefined,
    removal: album.cloudProvider ? undefined : { total, isCreator, onRemove, onDelete: commands.deleteAlbum },
    talk: {
      pendingDescription,
      onOpen: (isFromCommentBtn) => commands.openComments(album, isFromCommentBtn),
      onReaction: (name) => commands.react(album, name),
    },
  };

  // The end of the list shows loading while files are being added, or while online with a page
  // token and no failure. Offline, a leftover token alone does not keep it loading.
  return (
    <>
      <AlbumView
        {...{ album, files, isPreview, cover, editing, creators, isLoading, bookmark }}
        end={<ListEnd isLoading={isAdding || (isOnline && !!pageToken && !hasFailed)} {...{ hasFailed, onRetry }} />}
        isRefreshing={isPulled}
        commands={offered}
        notice={<UploadProgressBar />}
        people={!!id && isOnline && !IS_PVO && !isImported(album) && <People ownerId={album.creatorEntity?.id} />}
      />
      {showsComments && (
        <Place
          name="comments"
          itemInfo={album}
          onCloseInteractionsView={() => commands.closeComments(album)}
          onDescriptionSet={(text) => commands.setDescription(album, text)}
        />
      )}
    </>
  );
}

/**
 * The button that opens the share page. It shows a spinner, an icon or the people, depending on
 * what is known about the users.
 */
function People({ ownerId }: { readonly ownerId?: string }) {
  const users = useSelector(select.getAlbumSharedWithUsers);
  const isInviting = useSelector(select.getAlbumsShareStarted);
  const currentUserId = useSelector(select.getUserId);
  const accessRequestsCount = useSelector(select.getAlbumAccessRequestsCount);
  // During an invitation the present list counts as unknown, so the spinner replaces it until the
  // invitation is done.
  const known = isInviting ? undefined : users;
  const sharedWith =
    known && known.length > 1 ? { users: known, ownerId, currentUserId, accessRequestsCount } : undefined;
  // Exactly one of the three children shows: no list gives the spinner, a list of 0 or 1 users the
  // icon, and 2 or more the people.
  return (
    <Touchable
      accessibilityLabel={t('albums-private-share-button')}
      spokenNote={sharedWith ? spokenSharedWith(sharedWith) : ''}
      onPress={commands.openSharePage}
      style={styles.people}
    >
      {!known && <LateSpinner size="small" color={colors.white} />}
      {known && !sharedWith && <Icon name="family" size={28} color={colors.white} />}
      {sharedWith && <AlbumSharedWith {...sharedWith} />}
    </Touchable>
  );
}

/**
 * These are minimum sizes, so the button can widen with its content. At the minimum size the
 * radius makes it a circle.
 */
const styles = StyleSheet.create({
  people: {
    minWidth: MIN_TOUCH_SIZE,
    minHeight: MIN_TOUCH_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: MIN_TOUCH_SIZE / 2,
  },
});
