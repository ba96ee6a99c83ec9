// What "delete" means for the item on show, and what is asked first.
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { deleteLinkWarning, deletePhotosWording, type Warning } from '@/features/files/explorer/confirmations';
import { t } from '@/i18n/t';
import type { ActionRecord } from '@/store/actions/action';
import { ui } from '@/store/actions/app/ui';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { files } from '@/store/actions/content/files';
import { videoPlayer } from '@/store/actions/content/viewer';
import type { PageToken } from '@/store/lists/rules';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord, ItemRecord } from '@/store/state/content/records';
import { popViewer } from '../leaving';
import type { OnShow } from '../state/onShow';

/** An action to dispatch, or something to call. */
type Step = ActionRecord | (() => void);

/** A question with all that follows from a yes. That is settled when it is asked, whatever the list does meanwhile. */
export interface Confirmation extends Warning {
  readonly steps: readonly Step[];
  /** Asked after a yes. */
  readonly next?: Confirmation;
}

const hasConversation = ({ commentsCount, myReactions, reactions }: ItemRecord) =>
  !!commentsCount || !!myReactions?.length || !!reactions?.some(({ count }) => count > 0);

/** Comments and reactions go with files that leave their album or post, so the person is then asked twice. */
function removal(leaving: readonly ItemRecord[], title: string, text: string, steps: readonly Step[]): Confirmation {
  const first = { title, infoDescription: text, confirmText: t('remove-album-btn'), steps };
  if (!leaving.some(hasConversation)) return first;
  const warning = t(
    leaving.length > 1 ? 'remove-files-confirm-description' : `remove-file-confirm-description.${PROJECT_TYPE}`,
  );
  const next = { title: t('ftue.are-you-sure'), infoDescription: warning, confirmText: t('remove'), steps };
  return { ...first, steps: [], next };
}

/** Asks whether some files of an album are to leave it. */
export function removalFromAlbum(leaving: readonly FileRecord[], steps: readonly Step[]): Confirmation {
  const isOne = leaving.length === 1;
  const title = isOne ? t('remove-item') : t('remove-items', { count: leaving.length });
  const message = t(isOne ? 'remove-item-message-2' : 'remove-items-message-2', { productName: DEFAULT_DEVICE_NAME });
  // What others share lies on their box, and cannot stay on one's own.
  const isElsewhere = leaving.some(({ deviceId }) => deviceId);
  return removal(leaving, title, isElsewhere ? '' : message, steps);
}

/** When the cover leaves, the first file that stays takes its place: "" if none does. Undefined while the cover stays. */
export function nextCover(albumFiles: readonly FileRecord[], leavingIds: readonly string[], coverId?: string) {
  const leaving = new Set(leavingIds);
  if (!coverId || !leaving.has(coverId)) return undefined;
  return albumFiles.find(({ id }) => !leaving.has(id))?.id ?? '';
}

interface Loaded {
  readonly files: readonly FileRecord[];
  /** Empty once the box has told the album to its end. */
  readonly pageToken: PageToken;
  /** The box's own count, which may know of more than the list: others add files too. */
  readonly count?: number;
  readonly isAwaitingUploads: boolean;
}

/** Nothing that deletes an album with its last files goes by a part of it. */
export const isWholeAlbum = ({ files, pageToken, count = 0, isAwaitingUploads }: Loaded) =>
  pageToken === '' && count <= files.length && !isAwaitingUploads;

function fromAlbum(file: FileRecord, state: RootState): Confirmation {
  const albumFiles = select.getSelectedAlbumFiles(state);
  const albumId = select.getSelectedAlbumId(state);
  const remove = albums.onDeleteFilesFromAlbum([file.id]);
  const isWhole = isWholeAlbum({
    files: albumFiles,
    pageToken: select.getSelectedAlbumPageToken(state),
    count: select.getAllAlbumsData(state)?.[albumId]?.count,
    isAwaitingUploads: select.getIsAwaitingUploads(state, albumId),
  });
  if (albumFiles.length === 1 && isWhole) {
    const steps = hasConversation(file)
      ? [remove]
      : [albums.onDeleteAlbum({ lastFileIds: [file.id] }), popViewer, albums.onClearSelectedAlbumData()];
    return removal([file], t('remove-album-title-2'), t('remove-album-description-2'), steps);
  }
  const heroShot = nextCover(albumFiles, [file.id], select.getSelectedAlbumPreviewID(state));
  return removalFromAlbum([file], heroShot ? [albums.onMediaEditAlbum({ heroShot }), remove] : [remove]);
}

function fromBox({ file, target, isVideo }: OnShow): Confirmation {
  const wording = deletePhotosWording([file]);
  return {
    ...wording,
    additionalDescription: select.isShared(file) ? wording.additionalDescription : undefined,
    steps: [
      files.onDeleteSelected(file.id, file.parentID, target),
      ...(isVideo ? [videoPlayer.onVideoPlay(false)] : []),
    ],
  };
}

/** In an album or a post the file only leaves that. Anywhere else it is deleted from the box. */
export function itemRemoval(onShow: OnShow, state: RootState): Confirmation {
  const { file, isInAlbum, isInPost, isWholePost } = onShow;
  if (isInAlbum) return fromAlbum(file, state);
  const postId = isInPost && select.getSelectedFamilyPostId(state);
  if (!postId) return fromBox(onShow);
  const remove = familyTab.onRemoveFileFromMemory(postId, file.id);
  // A post goes with its last file, and with it what has been said of the post.
  const post = isWholePost && select.getFamilyPostsSelector(state)?.find(({ id }) => id === postId);
  const leaving = post && hasConversation(post) ? post : file;
  return removal([leaving], t('remove-item'), t('remove-item-message-memory'), [remove]);
}

export const linkRemoval = (step: Step): Confirmation => ({
  ...deleteLinkWarning(),
  steps: [step],
});

export const itemLinkRemoval = ({ file, fileGroupId }: OnShow) =>
  linkRemoval(ui.onDeleteShareLink(file.id, file.parentID, file.name, fileGroupId));
