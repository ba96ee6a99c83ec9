// The cover that was picked for an album of the phone's pictures can be set only once that picture has arrived.
import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { isRefusedForGood } from '@/net/http/errors';
import { transfers } from '@/platform/transfers';
import type { Arrival } from '@/platform/transfers/types';
import { awaitCover, getAwaitedCovers, takeAwaitedCover } from '@/storage/albumCovers';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { albums } from '@/store/actions/content/albums';
import { hasSucceeded, refusedWith } from '@/store/requests/outcomes';
import { getSelectedDeviceId, getUserId } from '@/store/selectors';

type Outcome = ActionRecord<string, unknown, RequestMeta>;

/** A cover that is set now takes the place of the awaited one, which waits on while the box may yet take it. */
export function* settingCover(albumId: string, set: () => SagaGenerator<Outcome>) {
  const userId = (yield* select(getUserId)) ?? '';
  const awaited = yield* call(takeAwaitedCover, userId, albumId);
  const outcome = yield* set();
  // An album or a picture that is gone would be refused at each start.
  const mayComeYet = !hasSucceeded(outcome) && !isRefusedForGood(refusedWith(outcome.meta));
  if (awaited && mayComeYet) yield* call(awaitCover, userId, albumId, awaited);
  return outcome;
}

export function* setAwaitedCover({ payload }: { readonly payload: readonly Arrival[] }) {
  const awaited = yield* call(getAwaitedCovers, (yield* select(getUserId)) ?? '');
  for (const { id, fileId, fileGroupId, isPost } of payload) {
    const isCover = id && fileGroupId && !isPost && awaited[fileGroupId] === fileId.split('±')[0];
    if (isCover) yield* put(albums.onMediaEditAlbum({ id: fileGroupId, heroShot: id }));
  }
}

/** The app may have been ended before it was told of the picture, or the box may have refused the cover. */
export function* setMissedCovers() {
  const awaited = yield* call(getAwaitedCovers, (yield* select(getUserId)) ?? '');
  if (Object.keys(awaited).length === 0) return;
  const payload = yield* call(transfers.getArrivals, (yield* select(getSelectedDeviceId)) ?? '');
  yield* setAwaitedCover({ payload });
}
