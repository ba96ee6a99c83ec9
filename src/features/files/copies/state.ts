import { on, record, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { share as initial, type ShareState } from '@/store/state/content/sharing';
import { UI } from '@/store/types/app/ui';

/** What is on its way to another app: a public link, a copy of a file or the address of a video. */
export const share = record<ShareState>({
  url: reducer(
    initial.url,
    on([UI.GET_LINK_CLOSED, UI.GET_OPEN_LINK], () => initial.url),
    on(succeeded({ activity: UI.GET_LINK_PRESSED }), (state, { meta: { url } }) =>
      typeof url === 'string' && url ? url : state,
    ),
  ),
  open: reducer<ShareState['open']>(
    initial.open,
    on(UI.GET_OPEN_LINK, (state, { payload: { in3rdPartyApp } }) => ({ ...state, in3rdPartyApp })),
    on(UI.GET_OPEN_LINK_DONE, (state, { payload }) => payload ?? state),
    on(UI.FULL_MOBILE_STORAGE, () => ({ ...initial.open, error: 'storage' as const })),
    on([UI.GET_LINK_CLOSED, UI.GET_LINK_PRESSED], () => initial.open),
  ),
});
