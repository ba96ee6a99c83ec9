import { put, select } from 'typed-redux-saga';
import { buildConfig } from '@/config/build';
import { isIOS } from '@/config/checks';
import { HIDE_FORCE_UPDATE_CARD_TIME_LIMIT } from '@/config/constants';
import { IS_PVO, IS_STREVON } from '@/config/flags';
import { dayjs, getMomentFormat } from '@/i18n/dates';
import { getNewAppVersionJSON } from '@/net/remoteConfig/requests';
import type { ForceUpdateFile, Release } from '@/net/remoteConfig/shapes';
import { forceUpdate, whatsNew } from '@/store/actions/app/configuration';
import { settingsActions } from '@/store/actions/app/settings';
import { wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { getAvailableAppVersionWhatsNew, getCurrentAvailableVersion, getLastSkipUpdateTime } from '@/store/selectors';
import { FORCE_UPDATE } from '@/store/types/app/configuration';
import { latest } from '@/store/workflows/watch';
import { ownTextsOf } from '../files';
import { areNotesDue, isNewerVersion } from './versions';

const { APP_VERSION } = buildConfig;

/** Most releases name only their day. Midnight then is no time of theirs, and in another time zone not even that day. */
const DAY = /^(\d{4}-\d\d-\d\d)(T00:00(:00(\.0+)?)?(Z|[+-]00:?00)?)?$/;

/** In words, as "January 5, 2026", a phone knows no date by itself. */
const IN_WORDS = ['MMMM D, YYYY', 'MMM D, YYYY', 'D MMMM YYYY', 'D MMM YYYY'];

function dateOf({ releaseDate }: Release) {
  const day = releaseDate?.match(DAY)?.[1];
  const inWords = dayjs(releaseDate, IN_WORDS, 'en', true);
  const date = dayjs(inWords.isValid() ? inWords.toDate() : (day ?? releaseDate ?? null));
  const isDay = date.isSame(date.startOf('day'));
  return date.isValid() ? date.format(isDay ? 'LL' : getMomentFormat('WHATS_NEW')) : undefined;
}

function* showNotes(release: Release) {
  const notes = ownTextsOf(release.notes);
  const readVersion = yield* select(getAvailableAppVersionWhatsNew);
  if (!notes || !areNotesDue(release, APP_VERSION, readVersion)) return;
  const { releaseVersion } = release;
  yield* put(whatsNew.onSetWhatsNewBody({ whatsNew: notes, releaseDate: dateOf(release), releaseVersion }));
  yield* put(whatsNew.onShowWhatsNew());
}

/** What the file says besides the newest version goes to where it belongs. */
function* applyFile({ minAvgRssi, minRssiAlertTimeout, whatsNew: release, appVersion }: ForceUpdateFile) {
  if (minAvgRssi && minRssiAlertTimeout) {
    yield* put(settingsActions.onSetWifiData({ minAvgRssi, minRssiAlertTimeout }));
  }
  if (release) yield* showNotes(release);
  const appUrls = IS_PVO && IS_STREVON ? appVersion?.strevonAppUrls : appVersion?.appUrls;
  if (appUrls) yield* put(forceUpdate.onAppUrls(appUrls));
}

/** The card shows unless it was closed a short while ago. The clock may have been put back since. */
function* offerUpdate() {
  const closedAt = yield* select(getLastSkipUpdateTime);
  if (closedAt && Math.abs(Date.now() - closedAt) <= HIDE_FORCE_UPDATE_CARD_TIME_LIMIT) return;
  yield* put(forceUpdate.onToggleUpdateCardVisible(true));
}

/** Reads which version is the newest. When the file cannot be had none is known, and the card goes for a while. */
export function* checkAppForUpdates() {
  const meta = { activity: 'getNewAppVersionJSON', path: 'getNewAppVersionJSON' };
  const outcome = yield* request('GET_APP_VERSION_JSON', [getNewAppVersionJSON], meta);
  if (wasCancelled(outcome)) return;
  const file: ForceUpdateFile = outcome.payload ?? {};
  yield* applyFile(file);

  const newest = file.appVersion?.[isIOS ? 'ios' : 'android'];
  if (newest && isNewerVersion(newest, APP_VERSION)) {
    yield* put(forceUpdate.onSetUpdateAvailableBreadcrumbs(true));
    yield* put(forceUpdate.onSetAvailableAppVersion({ availableAppVersion: newest }));
    yield* offerUpdate();
  } else {
    yield* put(forceUpdate.onSetUpdateAvailableBreadcrumbs(false));
    yield* put(forceUpdate.onSetAvailableAppVersion(null));
    yield* put(forceUpdate.onToggleUpdateCardVisible(false));
  }
}

export const watchCheckAppUpdateAvailable = latest(FORCE_UPDATE.CHECK_UPDATE_AVAILABLE, function* () {
  const known = yield* select(getCurrentAvailableVersion);
  if (isNewerVersion(known, APP_VERSION)) yield* offerUpdate();
});
