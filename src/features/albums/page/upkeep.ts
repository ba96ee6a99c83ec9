// What the page does by itself as its album changes.
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { isOpen } from '@/navigation/nav';
import { useIsFocused, useSceneClosed } from '@/navigation/screens';
import { albums } from '@/store/actions/content/albums';
import {
  getCreatingAnAlbumMode,
  getIsAwaitingUploads,
  getSelectedAlbumFiles,
  getSelectedAlbumId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { getOpenAlbum } from '../selectors';
import { CLEAR_DELAY, closeAlbum } from './commands';
import { getHasNextPage, getIsSettled, getTotal } from './selectors';

export function useUpkeep() {
  const id = useSelector(getSelectedAlbumId);
  const { onClearSelectedAlbumDataLater, onGetAlbumShared } = useActions(albums);
  useEffect(() => {
    if (id) onGetAlbumShared();
  }, [id, onGetAlbumShared]);
  // A link leaves by no button. While an album counts as open, a notification opens no other.
  useSceneClosed(() => onClearSelectedAlbumDataLater(CLEAR_DELAY));

  useClosingWhenGone(id);
  useDeletionWhenEmptied(id);
  useFilesFurtherDown();
  useFirstCover(id);
}

/** An album that goes while the viewer lies over its page takes the page with it when the viewer closes. */
function useClosingWhenGone(id: string) {
  const isFocused = useIsFocused();
  const isCreating = useSelector(getCreatingAnAlbumMode);
  const hadAlbum = useRef(false);
  useEffect(() => {
    // The album that goes during a creation is the one that was open before it.
    if (isCreating) return;
    if (id) hadAlbum.current = true;
    else if (hadAlbum.current && isFocused) closeAlbum();
  }, [id, isFocused, isCreating]);
}

/** Whoever picks photos over an emptied album may well be about to fill it again. */
const PICKERS = ['mediaViewSelect', 'imagePicker'] as const;

/** An empty grid alone proves nothing: its removal may yet be refused. The box's own count must agree. */
function useDeletionWhenEmptied(id: string) {
  const { onClearSelectedAlbumData, onDeleteAlbum } = useActions(albums);
  const hasFiles = useSelector(getSelectedAlbumFiles).length > 0;
  const total = useSelector(getTotal);
  const count = useSelector(getOpenAlbum).count;
  const isAwaitingUploads = useSelector((state: RootState) => getIsAwaitingUploads(state, id));
  const isPicking = !useIsFocused() && PICKERS.some(isOpen);
  const filledId = useRef<string>(undefined);

  useEffect(() => {
    if (hasFiles) filledId.current = id;
    // The last one may have arrived before the box counts it. If none ever does, a load of the list deletes the album.
    else if (isAwaitingUploads || isPicking) filledId.current = undefined;
    const isEmptied = !hasFiles && filledId.current === id;
    if (!isEmptied || total !== 0 || count !== 0) return;
    filledId.current = undefined;
    dismissOverflowSheet();
    onDeleteAlbum({ isEmptied: true });
    onClearSelectedAlbumData();
  }, [id, hasFiles, isAwaitingUploads, isPicking, total, count, onDeleteAlbum, onClearSelectedAlbumData]);
}

/** Asks for the next page when all files on show have gone: a list without rows has no end to come near to. */
function useFilesFurtherDown() {
  const { onMediaGetMoreAlbumFiles } = useActions(albums);
  const hasFiles = useSelector(getSelectedAlbumFiles).length > 0;
  const hasNextPage = useSelector(getHasNextPage);
  useEffect(() => {
    if (!hasFiles && hasNextPage) onMediaGetMoreAlbumFiles();
  }, [hasFiles, hasNextPage, onMediaGetMoreAlbumFiles]);
}

/** An album without a cover gets its first file. That is tried once, or a box that refuses would be asked for ever. */
function useFirstCover(id: string) {
  const { onMediaEditAlbum } = useActions(albums);
  const isSettled = useSelector(getIsSettled);
  const hasCover = !!useSelector(getOpenAlbum).previewFile?.id;
  const heroShot = useSelector(getSelectedAlbumFiles)[0]?.id;
  const triedId = useRef<string>(undefined);

  useEffect(() => {
    if (!isSettled || hasCover || !heroShot || triedId.current === id) return;
    triedId.current = id;
    onMediaEditAlbum({ id, heroShot, refresh: false });
  }, [id, isSettled, hasCover, heroShot, onMediaEditAlbum]);
}

/** A new cover shows at once, until the album is next read: then the box's holds, whether it took the new one or not. */
export function useCover() {
  const album = useSelector(getOpenAlbum);
  const { onMediaEditAlbum } = useActions(albums);
  const [sent, setSent] = useState<{ readonly file: FileRecord; readonly inPlaceOf?: FileRecord }>();
  const stored = album.previewFile;

  function setCover(file: FileRecord) {
    setSent({ file, inPlaceOf: stored });
    onMediaEditAlbum({ id: album.id, heroShot: file.id });
  }
  return [sent && sent.inPlaceOf === stored ? sent.file : stored, setCover] as const;
}
