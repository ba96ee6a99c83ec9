// Lists the top of what the person shares. The folders below it are listed by the explorer's workflows.
import { select } from 'typed-redux-saga';
import { FILES_FIELDS, SBM_ROOT } from '@/config/constants';
import { type PageWish, readListing, spinnerOf } from '@/features/files/workflows/listing';
import { getGetSharedByMe } from '@/net/bound';
import { withFields } from '@/net/endpoints/content/records';
import { createPages } from '@/store/lists/pages';
import type { Ask } from '@/store/lists/rules';
import { request } from '@/store/requests/request';
import { getFolderListing } from '@/store/selectors';
import { SBM } from '@/store/types/content/shareTab';
import { SBM_ROOT_PATH } from './selectors';

const LIMIT = 20;
const FIELDS = [
  ...withFields(FILES_FIELDS, { tags: true, privateSharing: true, descriptions: true, storage: true }),
  'sharedWithDeviceEntity',
];

function* loadPage(folderId: string, ask: Ask, wish: Partial<PageWish>) {
  const getSharedByMe = yield* select(getGetSharedByMe);
  const read = (pageToken?: string) => getSharedByMe({ msgid: SBM.GET_FILES, limit: LIMIT, fields: FIELDS, pageToken });
  const { payload } = yield* request(SBM.GET_FILES, [() => readListing('files', ask, read)], {
    ...ask,
    action: SBM.GET_FILES,
    path: SBM_ROOT_PATH + spinnerOf(ask, wish),
    folderId,
    isRefresh: !ask.pageToken,
  });
  return payload?.counted ?? !!payload;
}

const pages = createPages<PageWish>({ heldBy: getFolderListing, load: loadPage, isCounted: true });

export const getSharedByMeRootItems = () => pages.next(SBM_ROOT);

/** No change feed tells of new shares, so all that is loaded is read again. */
export const onRefreshSBM = ({ payload }: { readonly payload?: Partial<PageWish> } = {}) =>
  pages.again(SBM_ROOT, { ...payload, isRefresh: true });
