import type { ImportList } from '@/net/endpoints/cloudImports';
import type { popUpsFile } from '@/net/remoteConfig/shapes';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import {
  cloudImports as initial,
  sciPopUps as initialPopUps,
  type SciDialog,
  type SciPopUpsState,
} from '@/store/state/box/deviceApps';
import { POPUPS } from '@/store/types/app/configuration';
import { SCI } from '@/store/types/box/deviceApps';
import { CLOUD_PROVIDERS } from './providers';

const without = (dialogs: readonly SciDialog[], kind: SciDialog['kind']) =>
  dialogs.filter((open) => open.kind !== kind);

export const cloudImports = reducer(
  initial,
  on(SCI.PAGE_SHOWN, (state, { payload }) =>
    state.pages.includes(payload) ? state : { ...state, pages: [...state.pages, payload] },
  ),
  on(SCI.PAGE_CLOSED, (state, { payload }) => {
    const pages = state.pages.filter((page) => page !== payload);
    const { cloudFilesystems, hasAnswered } = state;
    return pages.length > 0 ? { ...initial, pages, cloudFilesystems, hasAnswered } : initial;
  }),
  on(succeeded<ImportList>({ activity: SCI.CLOUD_FILE_SYSTEMS }), (state, { payload: { cloudFilesystems } }) => ({
    ...state,
    cloudFilesystems,
    hasAnswered: true,
    switched: initial.switched,
    dialogs: state.dialogs.filter(
      ({ kind, provider }) => kind !== 'disable' || cloudFilesystems?.some((each) => each.cloudProvider === provider),
    ),
  })),
  on(SCI.SWITCHED_ON, (state, { payload }) => ({ ...state, switched: { ...state.switched, [payload]: true } })),
  on(SCI.DIALOG_OPENED, (state, { payload: dialog }) => {
    // The end of an authorization may come after the page was left.
    if (!state.pages.includes('sci')) return state;
    const switched = dialog.kind === 'disable' ? { ...state.switched, [dialog.provider]: false } : state.switched;
    return { ...state, switched, dialogs: [...without(state.dialogs, dialog.kind), dialog] };
  }),
  on(SCI.DIALOG_CLOSED, (state, { payload }) => ({ ...state, dialogs: without(state.dialogs, payload) })),
);

const NO_NOTICES = { showBreadcrumb: false, shown: false };

function noticesIn(file: ReturnType<typeof popUpsFile>, { isSciProviderDisabled: before }: SciPopUpsState) {
  const banners = Object.values(CLOUD_PROVIDERS)
    .map((provider) => [provider, file?.[`social-and-cloud-import-${provider}-banner`]] as const)
    .filter(([, banner]) => banner);
  if (banners.length === 0) return NO_NOTICES;
  return { showBreadcrumb: true, shown: !!before?.shown, data: Object.fromEntries(banners) };
}

export const sciPopUps = reducer(
  initialPopUps,
  on(SCI.INFO_POPUP_SHOWN, (state) => ({ ...state, isSciInfoPopupShown: true })),
  on([POPUPS.GET_SUCCEEDED, POPUPS.GET_ERRORED], (state, { payload }) => ({
    ...state,
    isSciProviderDisabled: noticesIn(payload as ReturnType<typeof popUpsFile>, state),
  })),
  on(SCI.FB_DISABLED_POPUP_SHOWN, (state) => ({
    ...state,
    isSciProviderDisabled: { ...state.isSciProviderDisabled, showBreadcrumb: false, shown: true },
  })),
);
