import { describe, expect, it } from 'vitest';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { USB } from '@/store/types/box/usb';
import { ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { RENAME_SHARED_ITEM } from '@/store/types/content/shareTab';
import { reduce } from '../testing/reduce';
import { startApp } from '../testing/startApp';

const { ui, request } = actions;
const { onStart, onSuccess, onError, onCancel } = request;
const after = (...told: ActionRecord[]) => told.reduce<RootState | undefined>(reduce, undefined) as RootState;
const queueAfter = (...told: ActionRecord[]) => after(...told).ui.notifications.toArray();

describe('the toast queue', () => {
  const adding = { activity: ALBUMS.ADD_FILES_TO_ALBUM };
  const moving = { activity: FILES.MOVE_FILES, path: 'moveFiles' };
  const shared = { path: RENAME_SHARED_ITEM.RENAME, name: 'a', newName: 'b' };
  const taken = new Error('{"status":409}');
  const gone = { error: { status: 404 } };

  it.each([
    ['one photo added', onSuccess(null, { ...adding, fileIds: ['a'] }), t('add-photo-to-album-success')],
    ['two photos added', onSuccess(null, { ...adding, fileIds: ['a', 'b'] }), t('add-photos-to-album-success')],
    ['photos added to a new album', onError(null, { ...adding, onCreateAlbum: true }), undefined],
    ['a removal that has only begun', onStart({ activity: ALBUMS.DELETE_FILES_FROM_ALBUM }), undefined],
    ['a removal that was given up', onCancel({ activity: ALBUMS.DELETE_FILES_FROM_ALBUM }), undefined],
    ['a failed upload', onError(null, { activity: FILES.RENAME, path: 'uploads.1' }), undefined],
    ['the file limit', onError(null, { path: 'uploads.1', message: 'ErrorFileLimit' }), t('upload-file-limit')],
    ['a taken name', onError(taken, { activity: FILES.RENAME, path: 'renameFile' }), t('rename-file-duplicate-error')],
    [
      'a taken shared name',
      onError(taken, { ...shared, mimeType: FOLDER_MIME_TYPE }),
      t('rename-folder-duplicate-error'),
    ],
    ['a rename that fails without a word', onError(undefined, shared), t('rename-file-error')],
    ['a rename', onSuccess(null, shared), t('rename-file-success.crh', { name: 'a', newName: 'b' })],
    ['a move of nothing known', onError(null, moving), t('move-files-error-default')],
    [
      'a move of folders',
      onError(null, { ...moving, filesToMove: [1, 2], mimeType: 'folder' }),
      t('move-folders-error'),
    ],
    ['a move of a file', onError(null, { ...moving, filesToMove: [1], mimeType: 'file' }), t('move-file-error')],
    ['a failed reaction', action(INTERACTIONS.CREATE_FILE_REACTION_ERRORED), t('interactions.reaction-errored')],
    [
      'comments on what is gone',
      action(INTERACTIONS.GET_COMMENTS_ERRORED, null, gone),
      t('interactions.reaction-errored-404'),
    ],
    ['comments that fail otherwise', action(INTERACTIONS.GET_COMMENTS_ERRORED), undefined],
    ['a deleted link', ui.onDeleteShareLinkFinished('<b>', ['1']), t('confirm-delete-share-link', { name: '<b>' })],
    ['a text that comes ready', ui.onUnsupportedVideoOrAudio('No sound'), 'No sound'],
  ])('words %s', (_, told, message) => {
    expect(queueAfter(told)[0]?.message).toBe(message);
  });

  it('drops only a repeat of the last text, and gives up only its first entry', () => {
    const [a, b] = [ui.onUnsupportedVideoOrAudio('A'), ui.onUnsupportedVideoOrAudio('B')];
    expect(queueAfter(a, a, b, a, ui.onNotificationComplete(1), ui.onNotificationComplete(0))).toEqual([
      { key: 1, message: 'B' },
      { key: 2, message: 'A' },
    ]);
    expect(queueAfter(a, ui.onNotificationComplete(0), a)).toEqual([{ key: 0, message: 'A' }]);
    expect(queueAfter(a, action(SESSION.LOGOUT_CLEAR_STATE))).toEqual([]);
  });

  it('holds nothing but the keys and texts, also of a save that is under way', () => {
    const saving = queueAfter(actions.detailView.onSaveToCameraRollStarted());
    expect(saving).toEqual([{ key: 0, message: t('saving-to-device') }]);
  });

  it('lets each new album and post be felt, but no failure', async () => {
    const app = await startApp({ person: null });
    for (const isMade of [true, true, false]) await app.dispatch(action(ALBUMS.ALBUM_CREATED, isMade));
    await app.dispatch(action(FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED));
    expect(app.phone.haptics).toBe(3);
  });
});

describe('spinners', () => {
  const storage = { activity: SETTINGS.GET_DEVICE_STORAGE_CAPACITY };
  const users = { activity: SETTINGS.GET_DEVICE_USERS_STORAGE_CAPACITY };
  const refresh = action(SETTINGS.REFRESH_REQUESTED, true);

  it.each([
    ['settings', refresh, { activity: SETTINGS.REFRESHING, path: 'devices' }],
    ['isDeviceSpinner', action(SETTINGS.UPDATE_DEVICE_DATA), { activity: SETTINGS.REFRESHING, path: 'devices' }],
    ['deviceStorage', onStart(storage), storage],
    ['userStorage', onStart(storage), storage],
    ['secondaryUserStorage', onStart(users), users],
    ['isUSBspinner', action(USB.COPY), { activity: USB.STATUS_USB_COPY, path: USB.COPY_TO_USB }],
  ] as const)('%s ends however its request does', (name, start, meta) => {
    expect(after(start).spinner[name]).toBe(true);
    for (const end of [onSuccess(null, meta), onError(null, meta), onCancel(meta)]) {
      expect(after(start, end).spinner[name]).toBe(false);
    }
  });

  it('a refresh goes on past the account, unless that cannot be read', () => {
    const account = { activity: SETTINGS.REFRESHING, path: 'user' };
    expect(after(refresh, onSuccess({}, account)).spinner.settings).toBe(true);
    expect(after(refresh, onError(null, account)).spinner.settings).toBe(false);
  });

  it('a refresh ends when the phone is offline', async () => {
    const app = await startApp();
    const [{ store }, { loggedIn }] = await Promise.all([import('../store'), import('../session/signIn')]);
    await app.settle(() => app.phone.connection.set({ type: 'none' }));
    await app.advance(2000);
    await app.dispatch(refresh);
    await app.settle(() => store.runSaga(() => loggedIn(SETTINGS.REFRESHING)));
    expect(app.state.spinner.settings).toBe(false);
  });
});

describe('the short-lived state', () => {
  it('keeps the folder dialog open and busy until its request is over', () => {
    const meta = { activity: FILES.FOLDER_CREATED };
    const begun = [ui.onCreateFolderSelected(), onStart(meta)];
    expect(after(...begun).ui.createFolder).toMatchObject({
      createFolderSelected: true,
      startCreateFolderRequest: true,
    });
    expect(Object.values(after(...begun, onCancel(meta)).ui.createFolder)).not.toContain(true);
  });

  it('notes a slow export only while one is being prepared', () => {
    const [open, slow] = [ui.onOpenLinkPressed('id'), ui.onOpenTimeout()];
    expect(after(open, slow).ui.prepareToExport).toEqual({ inProgress: true, timeOut: true });
    expect(after(open, ui.onCancelExport(), slow).ui.prepareToExport).toEqual({});
  });
});
