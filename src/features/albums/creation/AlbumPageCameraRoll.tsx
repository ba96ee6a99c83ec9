import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { DELIMITER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { popTo } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { getAlbumCreationErrored, getSelectedMediaFiles } from '@/store/selectors';
import { closeAlbum } from '../page/commands';
import { AlbumFrame } from '../view/AlbumFrame';
import { Creation, useCreation } from './Creation';

const { albums, selectUploadFolder } = actions;

const toAlbumsTab = () => popTo('albumsTab');
const close = () => closeAlbum('albumPageCameraRoll', toAlbumsTab);

/** Makes an album of pictures that are still on the phone. It stands empty on the box until their uploads arrive. */
export function AlbumPageCameraRoll() {
  const chosen = useSelector(getSelectedMediaFiles);
  const hasFailed = useSelector(getAlbumCreationErrored);
  const picked = useMemo(() => chosen.flatMap((item) => (item && typeof item !== 'string' ? item : [])), [chosen]);
  // The phone has a still picture of a video too.
  const items = useMemo(
    () => picked.map(({ id, uri, fileName }) => ({ id, uri, name: fileName, mimeType: 'image/jpeg' })),
    [picked],
  );

  const creation = useCreation({
    scene: 'albumPageCameraRoll',
    items,
    send({ name, coverId, description }) {
      const marked = picked.map((item) => ({ ...item, isPreview: item.id === coverId }));
      // The marker keeps the album from being deleted as empty meanwhile.
      store.dispatch(albums.onCreateAlbum(name + DELIMITER, undefined, marked, 'Albums', description, name));
    },
    leave() {
      if (IS_PVO) store.dispatch(selectUploadFolder.onClearUploadFolderHistory());
      toAlbumsTab();
    },
  });

  return (
    <AlbumFrame hasFiles={items.length > 0} failure={hasFailed && { albumCreationError: true }} onClose={close}>
      <Creation {...creation} onClose={close} />
    </AlbumFrame>
  );
}
