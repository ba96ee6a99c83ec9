import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { ListEnd } from '@/components/list/ListState';
import { usePull } from '@/components/list/usePull';
import { useUsedUp } from '@/components/list/useUsedUp';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import type { Bookmark } from '@/components/rows/types';
import { PATH } from '@/config/constants';
import { AlbumFrame } from '@/features/albums/view/AlbumFrame';
import { type AlbumCommands, AlbumView } from '@/features/albums/view/AlbumView';
import { type Editing, useEditing } from '@/features/albums/view/editing';
import { toggleReaction } from '@/features/interactions/toggleReaction';
import { InteractionsView } from '@/features/interactions/view/InteractionsView';
import { useAddressesBeside } from '@/features/sharing/holders/ShareTabThumbnails';
import { UploadProgressBar } from '@/features/uploads/queue/UploadProgressBar';
import { isWholeAlbum, nextCover } from '@/features/viewer/actions/removal';
import { t } from '@/i18n/t';
import { close as closeScene } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedItemRecord } from '@/store/state/content/shareTab';
import { SWM } from '@/store/types/content/shareTab';

const { detailView, importItems, interactions, sharedAlbum, sharedWithMe } = actions;
const { dispatch } = store;

const ITEMS = SWM.GET_ALBUM_ITEMS_FROM_DEVICE;

const getIsLoading = (state: RootState) =>
  select.isAnyOf(select.getOnGoingRequests(state), ITEMS, SWM.GET_ALBUMS_FROM_DEVICE);
const getHasFailed = (state: RootState) => !!select.getErroredRequests(state)[ITEMS];
const getPageToken = (state: RootState) => select.getSWMPageTokens(state)[select.getShareTabAlbumId(state) ?? ''];
const getHasNextPage = (state: RootState) => !!getPageToken(state);

const close = () => closeScene('sharedAlbumPage');
const openItem = leading((id: string) => dispatch(detailView.onItemSelectedById(id)));

function refresh() {
  const id = select.getShareTabAlbumId(store.getState());
  dispatch(sharedWithMe.onGetAlbumItems(true));
  if (id) dispatch(sharedAlbum.onSharedAlbumRefreshData(id));
}

const loadMore = () => dispatch(sharedWithMe.onGetAlbumItems());

function AlbumEnd() {
  const hasNextPage = useSelector(getHasNextPage);
  return <ListEnd hasFailed={useSelector(getHasFailed)} onRetry={hasNextPage ? loadMore : refresh} />;
}

const showMenu = (editing: Editing, hasItems: boolean) =>
  showOverflowSheet('albumView', [
    { text: t('select-and-edit'), condition: hasItems, action: () => editing.select() },
    { text: t('set-cover'), condition: hasItems, action: editing.pickCover },
    { text: t('album-add-photos'), action: () => dispatch(importItems.onShowChooseImportSource()) },
    { text: t('rename'), action: editing.rename },
  ]);

const commentsOf = ({ id }: SharedItemRecord) => ({ fileGroupID: id, sceneName: PATH.sharedAlbums });

function openComments(album: SharedItemRecord, isFromCommentBtn?: boolean) {
  const sharedAlbumData = { deviceId: album.deviceId ?? '', network: { proxyURL: album.network?.proxyURL ?? '' } };
  const opened = { ...commentsOf(album), mediaType: t('mediaType.album'), isFromCommentBtn, sharedAlbumData };
  dispatch(interactions.onInteractionsViewVisibility(true, opened));
}

/** An album on somebody else's box. What opened it has already asked for its items. Another album begins it anew. */
export const SharedAlbumPage = () => <AlbumPage key={useSelector(select.getShareTabAlbumId)} />;

function AlbumPage() {
  const album = useSelector(select.getShareTabAlbum);
  // They belong to the page, so that the place in the list and what is selected outlive a moment without a network.
  const [bookmark] = useState<Bookmark>({});
  const editing = useEditing(useSelector(select.getShareTabAlbumItems));
  const isLoaded = useSelector(select.getShareTabAlbumItemsLoadedOnce);
  const hasFailed = useSelector(getHasFailed);
  const isLeft = useIsFocused() && !album?.id;
  useEffect(() => {
    if (isLeft) close();
  }, [isLeft]);

  return (
    <AlbumFrame isOnOtherBox failure={!isLoaded && { loading: !hasFailed, onRefresh: refresh }} onClose={close}>
      {!!album?.id && <OpenAlbum album={album as SharedItemRecord} {...{ bookmark, editing }} />}
    </AlbumFrame>
  );
}

interface OpenAlbumProps {
  readonly album: SharedItemRecord;
  readonly bookmark: Bookmark;
  readonly editing: Editing;
}

function OpenAlbum({ album, bookmark, editing }: OpenAlbumProps) {
  const files = useSelector(select.getShareTabAlbumItems);
  const isLoading = useSelector(getIsLoading);
  const hasFailed = useSelector(getHasFailed);
  const { isPulled, pull } = usePull(isLoading, refresh);
  useUsedUp(useSelector(getHasNextPage) && files.length === 0 && !isLoading && !hasFailed, loadMore);
  const showsComments = useSelector(select.getInteractionsViewVisibilitySharedAlbumPage);
  const isAwaitingUploads = useSelector((state: RootState) => select.getIsAwaitingUploads(state, album.id));
  const isWhole = isWholeAlbum({
    files,
    pageToken: useSelector(getPageToken),
    count: album.count,
    isAwaitingUploads,
  });
  const thumbnails = useAddressesBeside(album);
  // A new cover is known by its id alone, until the album has been read again.
  const { previewFileID, previewFile } = album;
  const cover = useMemo(
    () => files.find(({ id }) => id === previewFileID) ?? previewFile,
    [files, previewFileID, previewFile],
  );

  function onRemove(ids: readonly string[]) {
    const next = nextCover(files, ids, cover?.id);
    if (next) dispatch(sharedAlbum.onSharedAlbumSetCover(next));
    dispatch(sharedAlbum.onSharedAlbumRemoveItems(ids));
  }
  function onDelete(ids: readonly string[]) {
    dispatch(sharedAlbum.onSharedAlbumDelete(album, ids));
    close();
  }

  const commands: AlbumCommands = {
    onClose: close,
    onMenu: () => showMenu(editing, files.length > 0),
    onOpen: openItem,
    onRename: (name) => dispatch(sharedAlbum.onSharedAlbumSetTitle(name)),
    onSetCover: ({ id }) => dispatch(sharedAlbum.onSharedAlbumSetCover(id)),
    onRefresh: pull,
    onNearEnd: loadMore,
    removal: { total: isWhole ? files.length : undefined, isCreator: false, onRemove, onDelete },
    talk: {
      onOpen: (isFromCommentBtn) => openComments(album, isFromCommentBtn),
      onReaction: (name) => toggleReaction({ item: album, path: PATH.sharedAlbums }, name),
    },
  };

  return (
    <>
      <AlbumView
        {...{ album, files, cover, thumbnails, editing, commands, isLoading, bookmark }}
        isRefreshing={isPulled}
        notice={<UploadProgressBar />}
        end={<AlbumEnd />}
        coverText={t('set-cover')}
      />
      {showsComments && (
        <InteractionsView
          itemInfo={album}
          path={PATH.sharedAlbums}
          title={select.shownName(album.name)}
          backgroundImage={cover}
          addresses={thumbnails}
          onCloseInteractionsView={() => dispatch(interactions.onInteractionsViewVisibility(false, commentsOf(album)))}
          onDescriptionSet={(text) => dispatch(interactions.onSetSharedFileGroupDescription(album.id, text, album))}
        />
      )}
    </>
  );
}
