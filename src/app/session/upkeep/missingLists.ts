// Lists that have failed, or never came, while the box was out of reach.
import { put, select, take } from 'typed-redux-saga';
import { IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { getFeedContent } from '@/features/family/page/selectors';
import { rereadFailed } from '@/features/files/workflows/browsing';
import { getCurrentScene } from '@/navigation/nav';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { media } from '@/store/actions/content/timeline';
import { when } from '@/store/match';
import {
  getAlbumFilesErrored,
  getAlbumsDataLoadingErrored,
  getAlbumsRequestErrored,
  getAllAlbums,
  getIsBoxAtWork,
  getMediaErrored,
} from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { first, latest, untilReset } from '@/store/workflows/watch';

export function* readMissingLists() {
  const lacksAlbums = getCurrentScene() === sceneKeys.albumsTab && !(yield* select(getAllAlbums));
  if (lacksAlbums || (yield* select(getAlbumsRequestErrored))) yield* put(media.onMediaRefreshAlbums());
  const lacksOpenAlbum = (yield* select(getAlbumsDataLoadingErrored)) || (yield* select(getAlbumFilesErrored));
  if (lacksOpenAlbum) yield* put(albums.onRefreshAlbumData());
  if (yield* select(getMediaErrored)) yield* put(media.onRefreshMedia());
  if (IS_ULO && ['loading', 'errored'].includes(yield* select(getFeedContent)))
    yield* put(familyTab.onRefreshFamilyTab({}));
  yield* rereadFailed();
}

export const watchBoxRestarted = latest(
  when(SETTINGS.DEVICE_IS_REBOOTED, ({ payload }) => payload),
  readMissingLists,
);

/** What was asked of the box meanwhile has failed. */
export const watchBoxAtWork = first(
  [SESSION.DEVICE_MIGRATING_ERROR, SESSION.DB_RECOVERY_ERROR],
  untilReset(function* () {
    while (yield* select(getIsBoxAtWork)) yield* take('*');
    yield* readMissingLists();
  }),
);
