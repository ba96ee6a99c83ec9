/*
 * Chooses what one page of the viewer shows, by the type that the store's selector gives the file.
 * Videos go through a further check of their own, and whatever cannot be shown ends at
 * UnsupportedView. Neighbours are rendered as well, so isShown holds back what concerns only the
 * page on show.
 */
import { memo, useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { t } from '@/i18n/t';
import { ui } from '@/store/actions/app/ui';
import { getTranscodedVideoState } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { getItemOf, type VideoItem } from '../state/items';
import { Video } from '../video/Video';
import { ImageView, isTooLarge } from './ImageView';
import { UnsupportedView } from './UnsupportedView';

interface FileViewerProps {
  readonly file: FileRecord;
  readonly isShown: boolean;
  readonly hasKeys: boolean;
}

/** One page of the viewer. */
export const FileViewer = memo(function FileViewer({ file, isShown, hasKeys }: FileViewerProps) {
  const item = useSelector(getItemOf)(file);
  if (item.type === 'video') return <VideoPage item={item} isShown={isShown} />;
  // A picture that is too large still gets an ImageView if the height of a preview is known.
  if (item.type === 'file' || (isTooLarge(item) && !item.previewSourceHeight)) return <UnsupportedView item={item} />;
  return <ImageView item={item} isShown={isShown} hasKeys={hasKeys} />;
});

/**
 * A missing field and a 0 count alike: a video with duration 0 is not playable.
 */
const isPlayable = ({ video }: FileRecord) => !!(video?.duration && video.videoCodec && video.width && video.height);

function VideoPage({ item, isShown }: { readonly item: VideoItem; readonly isShown: boolean }) {
  const { onUnsupportedVideoOrAudio } = useActions(ui);
  // For a neighbour this is false whatever the state says, so a refusal replaces only the video on
  // show.
  const isRefused = useSelector((state: RootState) => isShown && !getTranscodedVideoState(state));
  const isSupported = isPlayable(item.video);

  // Kept in a ref, so that swiping away and back does not repeat the message while the page stays
  // mounted, and setting it renders nothing.
  const hasTold = useRef(false);
  useEffect(() => {
    if (isSupported || !isShown || hasTold.current) return;
    hasTold.current = true;
    onUnsupportedVideoOrAudio(t('unsupported-video-missing-mandatory-fields'));
  }, [isSupported, isShown, onUnsupportedVideoOrAudio]);

  if (!isSupported || isRefused) return <UnsupportedView item={item} />;
  return <Video item={item} isShown={isShown} />;
}
