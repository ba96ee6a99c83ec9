// Lists the top of what the person shares. The folders below it are listed by the explorer's workflows.
import { select } from 'typed-redux-saga';
import { FILES_FIELDS, SBM_ROOT } from '@/config/constants';
import { spinnerOf } from '@/features/files/workflows/listing';
import { getGetSharedByMe } from '@/net/bound';
import { withFields } from '@/net/endpoints/content/records';
import { request } from '@/store/requests/request';
import { getSBMPageTokens } from '@/store/selectors';
import { SBM } from '@/store/types/content/shareTab';
import { createPages, type Wish } from '../pages';
import { SBM_ROOT_PATH } from './selectors';

const LIMIT = 20;
const FIELDS = [
  ...withFields(FILES_FIELDS, { tags: true, privateSharing: true, descriptions: true, storage: true }),
  'sharedWithDeviceEntity',
];

const pages = createPages();

export function* getSharedByMeRootItems(wish: Wish = {}) {
  const getSharedByMe = yield* select(getGetSharedByMe);
  yield* pages.pull(SBM_ROOT, (yield* select(getSBMPageTokens))[SBM_ROOT], wish, (pageToken) =>
    request(SBM.GET_FILES, [getSharedByMe, { msgid: SBM.GET_FILES, limit: LIMIT, fields: FIELDS, pageToken }], {
      action: SBM.GET_FILES,
      path: SBM_ROOT_PATH + spinnerOf({ ...wish, pageToken }),
      folderId: SBM_ROOT,
      pageToken,
      isRefresh: wish.isRefresh,
    }),
  );
}

export function* onRefreshSBM({ payload }: { readonly payload?: Wish } = {}) {
  yield* pages.cancel();
  yield* getSharedByMeRootItems({ ...payload, isRefresh: true });
}
