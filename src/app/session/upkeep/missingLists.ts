// Lists that have failed, or never came, while the box was out of reach.
import { call, delay, put, select } from 'typed-redux-saga';
import { IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getIsInitializeFailed } from '@/features/albums/share/selectors';
import { getHasAppsListingFailed } from '@/features/apps/selectors';
import { getFeedContent } from '@/features/family/page/selectors';
import { getFailedListings } from '@/features/files/workflows/browsing';
import { getFailedSharedListing } from '@/features/shareTab/withMe/selectors';
import { getIsInitializeSuccessful } from '@/features/sharing/folders/selectors';
import { getFailedMediaPages } from '@/features/timeline/selectors';
import { getSceneBeneathLock } from '@/navigation/nav';
import { isRefusal, messageOf, NO_REPLY } from '@/net/http/errors';
import { getBoxOf } from '@/net/itemBox';
import type { ActionRecord } from '@/store/actions/action';
import { network } from '@/store/actions/app/connection';
import type { RequestMeta } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { appsActions } from '@/store/actions/box/deviceApps';
import { usb } from '@/store/actions/box/usb';
import { albumShare, albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { search } from '@/store/actions/content/search';
import { peopleWithAccess, privateShare } from '@/store/actions/content/sharing';
import { media } from '@/store/actions/content/timeline';
import { when } from '@/store/match';
import { hasErrored, hasSucceeded, phaseOf } from '@/store/requests/outcomes';
import { STATUS } from '@/store/requests/request';
import {
  getAlbumFilesErrored,
  getAlbumsByGroupRequestErrored,
  getAlbumsDataLoadingErrored,
  getAlbumsRequestErrored,
  getAllAlbums,
  getCurrentAppState,
  getFamilyTabErrored,
  getFilesByGroupRequestErrored,
  getHasUsbListingFailed,
  getIsBoxAtWork,
  getIsDeviceRebooting,
  getIsOnline,
  getLocationGroupsRequestErrored,
  getMoreAlbumFilesErrored,
  getMTGErrored,
  getPWAErrored,
  getPWAItem,
  getSearchActiveState,
  getSelectedDeviceConnectionStatus,
  getTagGroupsRequestErrored,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SETTINGS } from '@/store/types/app/settings';
import { guarded, latest, takeFirst, untilReset } from '@/store/workflows/watch';
import { pingDeviceReboot, readBootState } from '../../device/power';
import { getLacksPeople } from '../../device/refresh';

const byItself = (loading: ActionRecord) => ({ ...loading, meta: { isByItself: true } });

/** What asks anew for a list, if that is missing. */
type Wish = ActionRecord | false | null | undefined;
const due = (...wishes: readonly Wish[]) => wishes.filter((wish) => !!wish);

const readPeople = (state: RootState) => getLacksPeople(state) && settingsActions.onSelectDeviceRow();

/** By the page on show, what asks anew for what did not come to it. */
const ON_SHOW: Partial<Record<SceneKey, (state: RootState) => Wish>> = {
  albumShare: (state) => getIsInitializeFailed(state) && byItself(albumShare.onAlbumShareInit()),
  apps: (state) => getHasAppsListingFailed(state) && appsActions.onGetAppCatalog(),
  copyFromUSB: (state) => getHasUsbListingFailed(state) && usb.onLoadUsbFiles(),
  createPrivateShare: (state) => !getIsInitializeSuccessful(state) && byItself(privateShare.onPrivateShareInitialize()),
  device: readPeople,
  mediaTimeLine: (state) => getMTGErrored(state) && media.onRefreshMTG(),
  // That the selected box runs tells nothing of another, and each try would hide the failure behind a spinner.
  peopleWithAccess: (state) =>
    getPWAErrored(state) && getBoxOf(state)(getPWAItem(state)).isSelected && peopleWithAccess.onPWARefreshPWAList(),
  shareTab: getFailedSharedListing,
  users: readPeople,
};

/** The tiles that the search shows before anything is typed. */
const lacksSuggestions = (state: RootState) =>
  getSearchActiveState(state) && (getTagGroupsRequestErrored(state) || getLocationGroupsRequestErrored(state));

/** What asks anew for the failed lists that a sign-in, or the return of the box, does not read by itself. */
function getFailedLists(state: RootState): readonly ActionRecord[] {
  const scene = getSceneBeneathLock();
  const lacksAlbums = scene === sceneKeys.albumsTab && !getAllAlbums(state);
  const albumFailures = [getAlbumsDataLoadingErrored, getAlbumFilesErrored, getMoreAlbumFilesErrored];
  const lacksOpenAlbum = albumFailures.some((hasFailed) => hasFailed(state));
  return due(
    (lacksAlbums || getAlbumsRequestErrored(state)) && media.onMediaRefreshAlbums(),
    lacksOpenAlbum && albums.onRefreshAlbumData(),
    ...getFailedListings(state),
    // What the open tag or place holds.
    getAlbumsByGroupRequestErrored(state) && search.onRefreshAlbumsFromGroup(),
    getFilesByGroupRequestErrored(state) && search.onRefreshFilesFromGroup(),
    ON_SHOW[scene]?.(state),
  );
}

/** What asks anew for every list that has failed, or never came. */
function getMissingLists(state: RootState): readonly ActionRecord[] {
  const lacksFeed = IS_ULO && (['loading', 'errored'].includes(getFeedContent(state)) || getFamilyTabErrored(state));
  return due(
    ...getFailedMediaPages(state),
    lacksFeed && familyTab.onRefreshFamilyTab({}),
    lacksSuggestions(state) && search.onRefreshSuggestions(),
    ...getFailedLists(state),
  );
}

const reading = (getLists: typeof getMissingLists) =>
  function* () {
    for (const read of yield* select(getLists)) yield* put(read);
  };

export const readFailedLists = reading(getFailedLists);
export const readMissingLists = reading(getMissingLists);

export const watchBoxRestarted = latest(
  when(SETTINGS.DEVICE_IS_REBOOTED, ({ payload }) => payload),
  readMissingLists,
);

// In ms.
const BETWEEN_QUESTIONS = 3000;
/**
 * A box that answers, but not with a list, is not asked for that again and again. Longer than a request may take: a page
 * that awaits its list would else never get to say that it has failed.
 */
const BETWEEN_READS = 90_000;
/** Whoever has waited for long can wait a tenth longer. A box in lasting trouble is so asked ever more seldom. */
const PART_OF_WAIT = 0.1;
/** One that says what it is busy with is expected back, however long that takes. */
const LONGEST_PAUSE_AT_WORK = 10_000;

/** Somebody waits for the box, and nothing else tells when it is back. */
function isAwaited(state: RootState) {
  const isCalledOffline = getSelectedDeviceConnectionStatus(state) === false;
  if (!getIsOnline(state) || isCalledOffline || getIsDeviceRebooting(state)) return false;
  return getCurrentAppState(state) === 'active' && (getIsBoxAtWork(state) || getMissingLists(state).length > 0);
}

/** It may have been updated, or restarted by somebody else. */
function* awaitBox() {
  // The list of network shares counts as failed only once the workflow that has asked for it has heard of this too.
  yield* call(() => Promise.resolve());
  // Counted by the pauses: nobody has waited while the app was away.
  let waited = 0;
  while (yield* select(isAwaited)) {
    const answer = yield* readBootState();
    if (hasSucceeded(answer) && answer.payload?.boot?.type === 'reboot') return yield* pingDeviceReboot();
    // A box that refuses to tell how it is runs all the same.
    const isRunning = hasSucceeded(answer) || (hasErrored(answer) && isRefusal(answer.payload));
    const isAtWork = yield* select(getIsBoxAtWork);
    if (isRunning) yield* readMissingLists();
    // One that the cloud cannot reach may be there at home again. The usual search could take most of a minute to see that.
    else if (!isAtWork) yield* put(network.pingDeviceConnection());
    const longest = isAtWork ? LONGEST_PAUSE_AT_WORK : Number.POSITIVE_INFINITY;
    const patience = Math.min(waited * PART_OF_WAIT, longest);
    const pause = Math.max(isRunning ? BETWEEN_READS : BETWEEN_QUESTIONS, patience);
    yield* delay(pause);
    waited += pause;
  }
}

/**
 * How a failure without an answer of the box reads. A relay that cannot reach it answers with one of three statuses.
 * Whoever has passed the failure on may have put words of their own before it.
 */
const NO_ANSWER = new RegExp(`${NO_REPLY}|timed out|"status":50[234]}`);

function wentUnanswered(told: ActionRecord<string, unknown, RequestMeta | undefined>) {
  if (phaseOf(told) !== STATUS.ERRORED) return false;
  const failure = told.payload ?? told.meta?.error;
  return NO_ANSWER.test(messageOf(failure) ?? JSON.stringify(failure));
}

export function* watchBoxSilent() {
  yield takeFirst(
    (told) => wentUnanswered(told as ActionRecord<string, unknown, RequestMeta | undefined>),
    guarded(untilReset(awaitBox)),
  );
}
