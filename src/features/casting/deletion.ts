import { select } from 'typed-redux-saga';
import { withDescendants } from '@/features/files/workflows/deletion';
import { anyOf, when } from '@/store/match';
import { getCastMediaInfo } from '@/store/selectors';
import { FILES } from '@/store/types/content/files';
import { every } from '@/store/workflows/watch';
import { stopCastScan } from './castState';

/** The change feed, too, has the store delete several: what somebody has deleted elsewhere. */
const deletedHere = anyOf(
  FILES.DELETE_SELECTED,
  when(FILES.DELETE_MULTIPLE_SELECTED, ({ payload }) => !payload.isDeltaApi),
);

/** Wherever the person deletes a video, alone or with its folder, the television stops before the box is asked. */
export const watchCastVideoDeleted = every(deletedHere, function* ({ payload: { ids } }) {
  const { videoId } = yield* select(getCastMediaInfo);
  if (videoId && (yield* select(withDescendants, ids)).includes(videoId)) void stopCastScan();
});
