// What changes an album that exists: its name and cover, and its files.
import { call, delay, put, select, spawn } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { sendText } from '@/features/interactions/workflows/own';
import { navToScene } from '@/navigation/nav';
import * as box from '@/net/bound';
import { fulfilWish } from '@/storage/fillings';
import { type ActionOf, actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAllAlbumsData, getSelectAlbumMode, getSelectedAlbumId, getUserId } from '@/store/selectors';
import { ALBUMS } from '@/store/types/content/albums';
import { guarded, untilReset } from '@/store/workflows/watch';
import { renamed } from '../album';
import { localyticsAlbum } from './analytics';
import { settingCover } from './covers';
import { removals } from './loading';
import { afterEarlierChanges } from './turns';

const { media } = actions;

/** The state of the choice of an album from the press until the box has answered. */
export const ADDING_TO_ALBUM = 'addingToAlbum';

/** Time for the album's files to be loaded again, since the event counts them. */
const ANALYTICS_DELAY = 5000;

/** A name that was refused waits for the next try. */
export function* tellNameDraft({ id, name }: { readonly id: string; readonly name?: string }, outcome: ActionRecord) {
  // An edit of the cover alone has no name to report. After a cancelled request nothing is known
  // about the name, so the draft stays as it is.
  if (name && !wasCancelled(outcome))
    yield* put(actions.drafts.onAnswer(`album name ${id}`, name, hasSucceeded(outcome)));
}

/**
 * The payload of an edit: a typed name, a cover or both, and whether a refresh should follow.
 */
type Edit = ActionOf<typeof ALBUMS.EDIT_ALBUM>['payload'];

/**
 * Sends the new name and cover in one request and returns its outcome, from which editAlbum
 * settles the draft of the name.
 */
function* sendEdit(id: string, { name: typed, heroShot, refresh }: Edit) {
  const album = (yield* select(getAllAlbumsData))?.[id];
  // An empty or missing name never reaches renamed. Whatever falsy value comes out here turns into
  // undefined in the edit, so a change of the cover alone carries no name.
  const name = typed && renamed(album, typed);
  const edit = { id, name: name || undefined, previewFileID: heroShot || undefined };
  const change = yield* select(box.getGetEditAlbum);
  const extra = { editedName: !!edit.name, editedHeroShot: !!edit.previewFileID };
  // Spawned before the request, so the event neither delays the edit nor depends on its answer.
  // The two flags tell which parts were changed: a new cover alone gives editedName false and
  // editedHeroShot true.
  yield* spawn(localyticsAlbum, EVENT.notification_edit_album, id, extra);
  const send = () => change(edit, ALBUMS.EDIT_ALBUM);
  // A name goes through sendText, which gets the request as a function to run. A cover without a
  // name is sent directly.
  const ask = () => (edit.name ? sendText('name', id, edit.name, send) : send());
  // Along with the edit goes the album's record as it was read before the request. A refresh that
  // is left out counts as wanted; only an explicit false turns it off.
  const meta = {
    ...edit,
    held: album,
    activity: ALBUMS.EDIT_ALBUM,
    path: 'editAlbum',
    refresh: refresh !== false,
  };
  return yield* request(ALBUMS.EDIT_ALBUM, [ask], meta);
}

export function* editAlbum(id: string, { payload }: ActionOf<typeof ALBUMS.EDIT_ALBUM>) {
  // A function rather than a running request, since settingCover has to receive the edit before it
  // starts.
  const send = () => sendEdit(id, payload);
  // Without a refresh the app fills a gap by itself.
  const isPicked = payload.heroShot && payload.refresh !== false;
  const outcome = yield* isPicked ? settingCover(id, send) : send();
  // The draft is told the name as it was typed, not the one that renamed made of it.
  yield* tellNameDraft({ id, name: payload.name }, outcome);
}

/**
 * Takes the files in the payload out of the album. They are removed from this album's list by id;
 * the request carries both the album's id and theirs.
 */
export function* deleteFilesFromAlbum(id: string, { payload }: ActionOf<typeof ALBUMS.DELETE_FILES_FROM_ALBUM>) {
  const activity = ALBUMS.DELETE_FILES_FROM_ALBUM;
  const remove = yield* select(box.getGetDeleteFilesFromAlbum);
  const meta = { activity, path: 'deleteFilesFromAlbum', selectedAlbumId: id, fileIds: payload };
  const outcome = yield* requestSequence([remove, id, payload, activity], meta);
  // Reached after a refusal or a cancelled request as well as after a success. The loading of an
  // album's files reads through the same removals, so the end has to be told whatever the outcome.
  removals.end();
  // A refused removal is still counted; only a cancelled one is not.
  if (!wasCancelled(outcome)) yield* localyticsAlbum(EVENT.notification_delete_files_from_album, id);
}

/**
 * Waits out the delay before it sends the event. Both ways of adding files spawn it, so that
 * neither is held up for these five seconds.
 */
const tagAddition = untilReset(function* (id: string) {
  yield* delay(ANALYTICS_DELAY);
  yield* localyticsAlbum(EVENT.notification_add_files_to_album, id);
});

/**
 * The part that both ways of adding share. They differ in the activity and path, by which the
 * request is known in the store, and in what they do with the outcome.
 */
function* add(albumId: string, fileIds: readonly string[], activity: string, path: string) {
  // It is no longer one that goes when none of the phone's pictures arrives.
  yield* call(fulfilWish, (yield* select(getUserId)) ?? '', albumId);
  const addFiles = yield* select(box.getGetAddAllToAlbum);
  return yield* requestSequence([addFiles, albumId, fileIds, activity], { activity, path, albumId, fileIds });
}

export function* addFilesToAlbum(id: string, { payload }: ActionOf<typeof ALBUMS.ADD_FILES_TO_ALBUM>) {
  const outcome = yield* add(id, payload.filesIDs, ALBUMS.ADD_FILES_TO_ALBUM, 'addFilesToAlbum');
  // The event is sent only when the payload names no album of its own.
  if (hasSucceeded(outcome) && !payload.albumID) yield* spawn(guarded(tagAddition), id);
}

/** Ends the choice of an album, and shows the album unless the person has gone elsewhere meanwhile. */
export const addFilesToExistingAlbum = ({
  payload: { filesIDs, albumData: album },
}: ActionOf<typeof ALBUMS.ADD_FILES_TO_EXISTING_ALBUM>) =>
  afterEarlierChanges(function* () {
    const outcome = yield* add(album.id, filesIDs, ALBUMS.ADD_FILES_TO_EXISTING_ALBUM, 'addFilesToExistingAlbum');
    // Read after the answer, not before the request, because the person may have opened another
    // album or ended the choice while the box was busy.
    const isOpen = album.id === (yield* select(getSelectedAlbumId));
    const isAwaited = isOpen && (yield* select(getSelectAlbumMode)) === ADDING_TO_ALBUM;
    // Stands before the early return, so that files added are counted even when the person has
    // gone elsewhere.
    if (hasSucceeded(outcome)) yield* spawn(guarded(tagAddition), album.id);
    if (!isAwaited) return;
    // The choice ends after a refusal too. Then the album's page is shown on success, and
    // otherwise the selected album is cleared.
    yield* put(media.onOpenAlbumsFromSelectMode(''));
    if (hasSucceeded(outcome)) navToScene('albumPage');
    else yield* put(actions.albums.onClearSelectedAlbumData());
  });
