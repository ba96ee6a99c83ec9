// Looks up what the information page shows: where an item lies, who has access to it, and where it was taken.
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { IS_REVERSE_GEO_LOOKUP } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { navToScene } from '@/navigation/nav';
import { getGetFilePermissionInfo } from '@/net/bound';
import { getFileAncestors } from '@/net/endpoints/content/files';
import { isRefusal } from '@/net/http/errors';
import { getBoxOf } from '@/net/itemBox';
import { getReadPeople } from '@/net/people';
import { reverseGeoDecoding } from '@/platform/map';
import type { ActionOf } from '@/store/actions';
import { fileInfo } from '@/store/actions/content/files';
import { peopleWithAccess } from '@/store/actions/content/sharing';
import { hasErrored, hasSucceeded } from '@/store/requests/outcomes';
import { type Outcome, requestSequence } from '@/store/requests/requestSequence';
import { getFiles, getIsOffline, getShowFileInfoId, getToken } from '@/store/selectors';
import type { GeoLocationRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import { FILE_INFO } from '@/store/types/content/files';
import { latest, untilReset } from '@/store/workflows/watch';
import { holdersOf } from '../state/fileInfo';

type Opening = ActionOf<typeof FILE_INFO.OPEN>;

const { GET_FILE_ANCESTORS, GET_FILE_PERMS, PEOPLE_WITH_ACCESS } = FILE_INFO;

/**
 * With an swmFileInfo in the payload, `open` is false, and the people workflow below then hands
 * that object to the store instead of asking for permissions.
 */
function* onOpenFileInfoScene({ payload: { fileId, swmFileInfo } }: ActionOf<typeof FILE_INFO.OPEN_SCENE>) {
  yield* put(fileInfo.onOpenFileInfo({ fileId, open: !swmFileInfo, swmFileInfo }));
  navToScene(sceneKeys.fileInfo, { separateScene: true });
}

/**
 * Milliseconds, so ten seconds lie between two attempts.
 */
const PAUSE = 10_000;

/** While the page is open, what the box could not tell is asked for again. A refusal stands. */
const untilTold = (ask: (opening: Opening) => Generator<unknown, Outcome<unknown> | undefined>) =>
  untilReset(function* (opening: Opening) {
    const asking = call(function* () {
      while (true) {
        const outcome = yield* ask(opening);
        // Just an error that is no refusal goes round again. Every other outcome ends the loop,
        // and with it the race below.
        if (!hasErrored(outcome) || isRefusal(outcome.payload)) return;
        // The wait comes before the check, so there is at least one pause, and no attempt is made
        // while offline. A phone that is back after 12 seconds is noticed at 20.
        do yield* delay(PAUSE);
        while (yield* select(getIsOffline));
      }
    });
    // Closing the page wins the race, which cancels the loop wherever it stands, in a request or
    // in a pause.
    yield* race([asking, take(FILE_INFO.CLOSE)]);
  });

/**
 * Whichever outcome is returned decides in untilTold whether to ask again. A failed second request
 * therefore repeats the first one too, and the holders are worked out afresh.
 */
function* onGetSelectedItemPeopleWithAccess({ payload: { fileId, open, swmFileInfo } }: Opening) {
  if (!open) {
    if (swmFileInfo) yield* put(peopleWithAccess.onPWASetItem({ ...swmFileInfo }));
    return undefined;
  }
  const getPermissions = yield* select(getGetFilePermissionInfo);
  const found = yield* requestSequence([getPermissions, fileId, GET_FILE_PERMS], { activity: GET_FILE_PERMS, fileId });
  const holders = hasSucceeded(found) ? [...new Set(holdersOf(found.payload))] : [];
  // A failure and a file without holders both end here. Returning `found` keeps them apart: the
  // failure is retried, the empty success is not.
  if (holders.length === 0) return found;

  const lookUp = [yield* select(getReadPeople), holders, `${PEOPLE_WITH_ACCESS}_V2`] as const;
  return yield* requestSequence(lookUp, { activity: PEOPLE_WITH_ACCESS, path: PEOPLE_WITH_ACCESS });
}

function* onGetFileAncestors({ payload: { fileId, swmFileInfo } }: Opening) {
  const { url } = (yield* select(getBoxOf))(swmFileInfo ?? {});
  const token = (yield* select(getToken)) ?? '';
  const meta = { activity: GET_FILE_ANCESTORS, fileId };
  return yield* requestSequence([getFileAncestors, url, token, fileId, GET_FILE_ANCESTORS], meta);
}

/**
 * A video's place is taken whole, without filling its gaps from the image. The altitude becomes a
 * rounded string, so 12.6 gives '13', and empty names become null.
 */
function placeOf({ image, video }: Partial<FileRecord> = {}): Partial<GeoLocationRecord> {
  if (!image) return {};
  const { altitude, city, country, latitude, longitude, province } = video ?? image;
  return {
    altitude: altitude ? `${Math.round(altitude)}` : null,
    city: city || null,
    country: country || null,
    latitude,
    longitude,
    state: province || null,
  };
}

function* reverseGeoLookup({ payload: { fileId } }: Opening) {
  if (!fileId) return;
  const place = placeOf((yield* select(getFiles)).get(fileId));
  // The map does not wait for the street, which the phone may fail to find.
  yield* put(fileInfo.onGeoLookup(place));
  if (!isIOS || !IS_REVERSE_GEO_LOOKUP || !place.latitude || !place.longitude) return;
  const revLookup = yield* call(reverseGeoDecoding, `${place.latitude}`, `${place.longitude}`);
  // The page may have moved to another file during the lookup, so the answer counts only if this
  // file is still shown. The place is sent again together with the street.
  if ((yield* select(getShowFileInfoId)) === fileId) yield* put(fileInfo.onGeoLookup({ ...place, revLookup }));
}

export const watchFileInfoOpenScene = latest(FILE_INFO.OPEN_SCENE, onOpenFileInfoScene);
/**
 * People, ancestors and place each have their own watcher on the same action, so the retries of
 * one do not hold up the others. The place is looked up without retries.
 */
export const watchFileInfoOpened = latest(FILE_INFO.OPEN, untilTold(onGetSelectedItemPeopleWithAccess));
export const watchFileInfoOpenedGetFileAncestors = latest(FILE_INFO.OPEN, untilTold(onGetFileAncestors));
export const watchForReverseGeoLookup = latest(FILE_INFO.OPEN, reverseGeoLookup);
