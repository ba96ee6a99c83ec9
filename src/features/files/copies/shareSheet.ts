// Hands a copy, or the address of a video, to another app.
import { call, put, select, spawn } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { isIOS } from '@/config/checks';
import { COMPATIBLE_PLAYERS, INSTALL_OFFICE_LINKS } from '@/config/constants';
import { IS_CRH, IS_PVO } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { getCurrentScene, pop } from '@/navigation/nav';
import { otherApps } from '@/platform/open-in';
import type { OfficeApp } from '@/platform/open-in/types';
import { ui } from '@/store/actions/app/ui';
import { getIsShareActionSheetVisible, getOpenData } from '@/store/selectors';
import { guarded } from '@/store/workflows/watch';

const OFFICE_TYPES: readonly [OfficeApp, RegExp][] = [
  ['word', /msword|ms-word|wordprocessingml/],
  ['excel', /ms-excel|spreadsheetml/],
  ['powerpoint', /ms-powerpoint|presentationml/],
];

export const officeAppOf = (mimeType = '') => OFFICE_TYPES.find(([, types]) => types.test(mimeType))?.[0];

/** The office app that a copy is to go to. On an iPhone no app can read another's files: its own sheet hands them over. */
export const chosenOfficeApp = (in3rdPartyApp?: boolean | null, mimeType?: string) =>
  in3rdPartyApp && !isIOS ? officeAppOf(mimeType) : undefined;

const tell = (title: string, message: string) => showAlert({ title, message, noCancelButton: true, cancelable: true });

const openInError = (store: string, players: string) =>
  tell(t('open-in-error-title'), t('open-in-error', { store, players }));

const fullSDError = () =>
  tell(t('open-not-full-space-title'), t('open-not-full-space', { productName: DEFAULT_DEVICE_NAME }));

function* openInOffice(app: OfficeApp, url: string) {
  if (yield* call(otherApps.hasOfficeApp, app)) {
    yield* put(ui.onOpenInSuccess());
    otherApps.openInOfficeApp(app, url).catch(() => {});
  } else {
    yield* put(ui.onGetLinkClosed());
    yield* call(openURL, INSTALL_OFFICE_LINKS[app]);
  }
}

/** The open data of copies that go to somebody. All others are opened. */
export const copiesToSend = new WeakSet<object>();

function* handOver(url: string, mimeType: string, isToSend: boolean) {
  try {
    yield* call(isToSend ? otherApps.sendFile : otherApps.openFile, url, mimeType);
    yield* put(ui.onOpenInSuccess());
  } catch {
    yield* put(ui.onGetLinkClosed());
  }
}

function* playVideo(uri: string) {
  const hasPlayer = yield* call(() => otherApps.playVideo(uri).catch(() => 'refused' as const));
  if (hasPlayer === true) return yield* put(ui.onOpenInSuccess());
  yield* put(ui.onGetLinkClosed());
  if (hasPlayer) return;
  // In these editions the files are a tab, which stays.
  if (!((IS_PVO || IS_CRH) && getCurrentScene() === 'activity')) pop();
  openInError(t('stores.android'), COMPATIBLE_PLAYERS.android);
}

export function* openInShareSheet() {
  const data = yield* select(getOpenData);
  const { url, uri, mimeType, in3rdPartyApp, error } = data;
  const officeApp = chosenOfficeApp(in3rdPartyApp, mimeType);
  try {
    if (error === 'storage') {
      yield* put(ui.onGetLinkClosed());
      return fullSDError();
    }
    if (!(yield* select(getIsShareActionSheetVisible))) return;
    // What has been handed to the phone tells its end, even when a newer run has replaced this one.
    if (uri) yield* spawn(guarded(playVideo), uri);
    else if (url && officeApp) yield* openInOffice(officeApp, url);
    else if (url) yield* spawn(handOver, url, mimeType || '*/*', copiesToSend.has(data));
  } catch (failure) {
    // For as long as the sheet counts as open, the app does not lock.
    yield* put(ui.onGetLinkClosed());
    throw failure;
  }
}
