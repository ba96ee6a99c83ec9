import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startAlbumPage } from '@/app/testing/startAlbumPage';
import { t } from '@/i18n/t';
import { partner } from '../../../simulator/family';

const POLL = 15_000;
const commentField = () => screen.getByLabelText<HTMLTextAreaElement>(t('comment-text-field-a11y'));
const rows = () => screen.queryAllByTestId('comment').map((row) => row.textContent);

async function start() {
  const { app, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(2);
  await open(album);
  const show = (isOpen: boolean, fileGroupID = album.id) =>
    app.dispatch(
      app.actions.interactions.onInteractionsViewVisibility(isOpen, { fileGroupID, sceneName: 'albumPage' }),
    );
  const type = (field: HTMLElement, value: string) => app.settle(() => fireEvent.change(field, { target: { value } }));
  return {
    ...{ app, album, makeAlbum, show, type },
    async write(text: string) {
      await type(commentField(), text);
      await app.press(t('send-btn-a11y'));
    },
    async choose(...entries: string[]) {
      await app.press(t('comment-option-menu-a11y'));
      for (const entry of entries) await app.settle(() => app.phone.sheet.choose(entry));
    },
  };
}

test('a comment is written, changed and deleted, and that of another arrives by itself', async () => {
  const { app, album, show, write, choose } = await start();
  await show(true);
  await write('  Lovely ');
  expect(album.comments).toMatchObject([{ text: 'Lovely' }]);

  await choose(t('edit-comment'));
  expect(commentField().value).toBe('Lovely');
  await write('Grand');
  expect(album.comments).toMatchObject([{ text: 'Grand' }]);

  await app.controls.addComments({ group: album.id, person: partner.email, text: 'Indeed' });
  await app.advance(POLL);
  expect(rows()).toEqual([expect.stringContaining('Indeed'), expect.stringContaining('editedGrand')]);

  await choose(t('delete-comment'), t('delete-comment-btn'));
  expect(album.comments).toMatchObject([{ text: 'Indeed' }]);
  expect(rows()).toHaveLength(1);
});

test('a refused comment is reported and stands in the field again', async () => {
  const { app, show, write } = await start();
  await show(true);
  await app.controls.addFault({ match: '/comments', method: 'POST', status: 500 });
  await write('Lovely');
  expect(rows()).toEqual([]);
  expect(commentField().value).toBe('Lovely');
  expect(app.state.ui.notifications.map(({ message }) => message).toArray()).toEqual(['Something went wrong']);
});

test('a description is stored once and trimmed, however the field is left', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  const field = screen.getByTestId('input-for-item-description');
  await type(field, ' At the lake ');
  await app.settle(() => fireEvent.blur(field));
  await app.press('Done');
  expect(album.description).toBe('At the lake');
  expect(app.told.filter(({ type }) => type === 'INTERACTIONS_SET_FILE_GROUP_DESCRIPTION')).toHaveLength(1);
  expect(screen.queryByTestId('interactions-view')).toBeNull();
});

test('only the open item is polled, and its view closes when it is gone', async () => {
  const { app, album, makeAlbum, show } = await start();
  const other = makeAlbum(1);
  await show(true, other.id);
  await show(false, other.id);
  await show(true);
  await app.advance(POLL);
  expect(app.box.requests(`${other.id}/comments`)).toHaveLength(1);
  expect(app.box.requests(`${album.id}/comments`)).toHaveLength(2);

  await app.controls.addFault({ match: '/comments', status: 404 });
  await app.advance(POLL);
  expect(app.state.interactions.interactionsViewVisible.albumPage).toBe(false);
  await app.advance(2 * POLL);
  expect(app.box.requests(`${album.id}/comments`)).toHaveLength(3);
});

test('older comments stay within reach after a poll has cut the list back', async () => {
  const { app, album, show } = await start();
  await app.controls.addComments({ group: album.id, text: 'Remark', comments: 1003 });
  await show(true);
  const count = () => app.state.comments.commentsList[album.id]?.length;
  for (const _ of ['before the poll', 'after it']) {
    await app.dispatch(app.actions.interactions.onCommentThresholdReached({ fileGroupID: album.id }));
    expect(count()).toBe(1003);
    await app.advance(POLL);
  }
});

test('a failed feed closes the view and forgets its item', async () => {
  const { app, album, show } = await start();
  await show(true);
  await app.dispatch(app.actions.request.onError(new Error('No feed'), { activity: 'FAMILY_TAB_GET_POSTS', path: '' }));
  expect(app.state.interactions.activeItem.fileGroupID).toBeNull();
  await app.advance(POLL);
  expect(app.box.requests(`${album.id}/comments`)).toHaveLength(1);
});

test.each([
  ['this box', true, 'INTERACTIONS_CREATE_FILE_REACTION_SUCCEEDED'],
  ['another box', false, 'INTERACTIONS_CREATE_SHARED_FILE_REACTION_SUCCEEDED'],
])('a file of an album that is shared from %s is liked there', async (_, isOwn, outcome) => {
  const { app, album } = await start();
  const { interactions } = app.actions;
  const { getDeviceUri } = await import('@/net/binder');
  const fileID = [...album.files.keys()][0]?.id ?? '';
  const deviceId = isOwn ? (app.state.session.currentDeviceID ?? '') : 'another';
  const sharedAlbumData = { deviceId, network: { proxyURL: isOwn ? '' : (getDeviceUri(app.state) ?? '') } };
  await app.dispatch(
    interactions.onInteractionsViewVisibility(null, { fileGroupID: album.id, fileID, sharedAlbumData }),
  );
  await app.dispatch(interactions.onCreateFileInFileGroupReaction(album.id, fileID, 'love', '', 'me'));
  expect(app.told.map(({ type }) => type)).toContain(outcome);
  expect(app.state.reactions.reactionsEntities[`${album.id} ${fileID}`]).toMatchObject([{ count: 1 }]);
  expect((await app.controls.readComments({ group: album.id, file: fileID })).likedBy).toHaveLength(1);
});
