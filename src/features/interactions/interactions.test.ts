import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';
import { getActiveItemKey, getReactions, getShownComments } from '@/store/selectors';
import { neighbour, owner, partner } from '../../../simulator/family';

const POLL = 15_000;
const commentField = () => screen.getByLabelText<HTMLTextAreaElement>(t('comment-text-field-a11y'));
const descriptionField = () => screen.getByTestId<HTMLTextAreaElement>('input-for-item-description');
const heart = () => screen.getAllByRole('checkbox', { name: t('icon-like-a11y') }).at(-1) as HTMLElement;
const rows = () => screen.queryAllByTestId('comment').map((row) => row.textContent);
const WRONG = 'Something went wrong';

async function start(setting?: Setting) {
  const { app, library, makeAlbum, open } = await startAlbumPage(setting);
  const album = makeAlbum(2);
  await open(album);
  const show = (isOpen: boolean, fileGroupID = album.id) =>
    app.dispatch(
      app.actions.interactions.onInteractionsViewVisibility(isOpen, { fileGroupID, sceneName: 'albumPage' }),
    );
  const type = (field: HTMLElement, value: string) => app.settle(() => fireEvent.change(field, { target: { value } }));
  return {
    ...{ app, album, library, makeAlbum, open, show, type },
    toasts: app.toasts,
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

test('who taps "Send" again because a busy phone has not answered yet has written one comment', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  await type(commentField(), 'Lovely');
  const send = screen.getByLabelText(t('send-btn-a11y'));
  // Nothing is drawn between them.
  await app.settle(() => act(() => [1, 2].forEach((detail) => void fireEvent.click(send, { detail }))));
  expect(album.comments).toMatchObject([{ text: 'Lovely' }]);
});

test('the keyboard sends a comment once, with what it has corrected by the same press', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  await type(commentField(), 'Lovley');
  const { store } = await import('@/store/access');
  const correct = app.actions.drafts.onType(`comment ${getActiveItemKey(app.state)}`, 'Lovely');
  // Nothing is drawn between them.
  await app.settle(() =>
    act(() => {
      store.dispatch(correct);
      for (const _ of [1, 2]) fireEvent.keyDown(commentField(), { key: 'Enter' });
    }),
  );
  expect(album.comments.map(({ text }) => text)).toEqual(['Lovely']);
});

test('a comment that a busy phone has not drawn yet stays in its field when that is left', async () => {
  const { app, show } = await start();
  await show(true);
  const { store } = await import('@/store/access');
  const type = app.actions.drafts.onType(`comment ${getActiveItemKey(app.state)}`, 'Lovely');
  await app.settle(() =>
    act(() => {
      store.dispatch(type);
      fireEvent.blur(commentField());
    }),
  );
  expect(commentField().value).toBe('Lovely');
});

test('a comment that the person has deleted on another phone is gone when they delete it here', async () => {
  const { app, album, show, write, choose, toasts } = await start();
  await show(true);
  await write('Lovely');
  album.comments.length = 0;
  await choose(t('delete-comment'), t('delete-comment-btn'));
  expect([rows(), toasts(), app.state.albums.allAlbums?.[album.id]?.commentsCount]).toEqual([[], [], 0]);
});

test('a refused comment is reported and stands in the field again', async () => {
  const { app, show, write, toasts } = await start();
  await show(true);
  await app.controls.addFault({ match: '/comments', method: 'POST', status: 500 });
  await write('Lovely');
  expect(rows()).toEqual([]);
  expect(commentField().value).toBe('Lovely');
  expect(toasts()).toEqual([WRONG]);
});

test.each([
  ['before the box has it', { match: '/comments', method: 'POST', delayMs: 5000 }],
  ['that the box has read before', { match: '/comments', method: 'GET', trickleMs: 5000 }],
])('a poll %s leaves a comment that is being sent, and it is written once', async (_, fault) => {
  const { app, album, show, write } = await start();
  await show(true);
  await app.advance(POLL - 2000);
  await app.controls.addFault({ ...fault, times: 1 });
  if (fault.method === 'GET') await app.advance(2000);
  await write('Lovely');
  for (let seconds = 0; seconds < 8; seconds++) {
    expect(rows(), `after ${seconds} s`).toEqual([expect.stringContaining('Lovely')]);
    await app.advance(1000);
  }
  expect([commentField().value, album.comments.length]).toEqual(['', 1]);
  expect(rows()[0]).toMatch(/^Today/);
});

test('what the box has done counts as done, though its answer is lost', async () => {
  const { app, album, show, write, choose, toasts } = await start();
  await show(true);
  const loseAnswer = (method: string) => app.controls.addFault({ match: '/comments', method, isCut: true, times: 1 });
  await loseAnswer('POST');
  await write('Lovely');
  expect([rows(), commentField().value]).toEqual([[expect.stringContaining('Lovely')], '']);

  await choose(t('edit-comment'));
  await loseAnswer('PATCH');
  await write('Grand');
  expect([rows(), commentField().value]).toEqual([[expect.stringContaining('Grand')], '']);

  await loseAnswer('DELETE');
  await choose(t('delete-comment'), t('delete-comment-btn'));
  expect([rows(), album.comments, toasts()]).toEqual([[], [], []]);
});

test('a comment whose answer was lost in a tunnel leaves the field as soon as it is seen to be there', async () => {
  const { app, album, show, write } = await start();
  await show(true);
  for (const method of ['POST', 'GET']) await app.controls.addFault({ match: '/comments', method, isCut: true });
  await write('Lovely');
  await app.advance(80_000);
  expect([commentField().value, album.comments.length]).toEqual(['Lovely', 1]);
  await app.controls.clearFaults();
  await app.advance(POLL);
  expect([commentField().value, rows().length]).toEqual(['', 1]);

  // The same words once more are another comment.
  await app.controls.addFault({ match: '/comments', method: 'POST', status: 500 });
  await write('Lovely');
  await app.advance(POLL);
  expect([commentField().value, rows().length]).toEqual(['Lovely', 1]);
});

test('a comment that the box takes only after the time limit is not given back', async () => {
  const { app, album, show, write, toasts } = await start();
  await show(true);
  await app.controls.addFault({ match: '/comments', method: 'POST', delayMs: 70_000, times: 1 });
  await write('Lovely');
  await app.advance(80_000);
  expect([rows().length, album.comments.length, commentField().value, toasts()]).toEqual([1, 1, '', []]);
});

test.each([
  ['POST', [1, 2]],
  ['DELETE', [1, 0]],
])(
  'a comment is counted once, also when a poll tells of it before the late answer to its %s',
  async (method, counts) => {
    const { app, album, show, write, choose } = await start();
    const count = () => app.state.albums.allAlbums?.[album.id]?.commentsCount;
    await show(true);
    await write('Lovely');
    const seen = new Set([count()]);
    await app.controls.addFault({ match: '/comments', method, delayMs: 70_000, times: 1 });
    if (method === 'POST') await write('Grand');
    else await choose(t('delete-comment'), t('delete-comment-btn'));
    for (let seconds = 0; seconds < 90; seconds++) {
      await app.advance(1000);
      seen.add(count());
    }
    expect([...seen]).toEqual(counts);
  },
);

test('a refused change is reported, and goes on in the field unless something else has been typed there', async () => {
  const { app, album, show, type, write, choose, toasts } = await start();
  await show(true);
  await write('Lovely');
  const refuse = (method: string, delayMs = 0) =>
    app.controls.addFault({ match: '/comments', method, status: 403, delayMs, times: 1 });
  await refuse('PATCH');
  await choose(t('edit-comment'));
  await write('Grand');
  expect([toasts(), commentField().value, rows()]).toEqual([[WRONG], 'Grand', [expect.stringContaining('Lovely')]]);
  await write('Grander');
  expect(album.comments).toMatchObject([{ text: 'Grander' }]);

  await refuse('PATCH', 2000);
  await choose(t('edit-comment'));
  await write('Grandest');
  expect(app.select(getShownComments)?.[0]).toMatchObject({ text: 'Grandest', oldText: 'Grander' });
  await type(commentField(), 'Indeed');
  await app.advance(2000);
  expect(commentField().value).toBe('Indeed');
  await app.press(t('send-btn-a11y'));
  expect(album.comments.map(({ text }) => text)).toEqual(expect.arrayContaining(['Grander', 'Indeed']));
  expect(commentField().value).toBe('Grandest');
});

test('after a refused deletion the comment stays, with a toast alone', async () => {
  const { app, show, type, write, choose, toasts } = await start();
  await show(true);
  await write('Lovely');
  await type(commentField(), 'Indeed');
  await app.controls.addFault({ match: '/comments', method: 'DELETE', status: 403 });
  await choose(t('delete-comment'), t('delete-comment-btn'));
  expect([toasts(), rows(), commentField().value]).toEqual([[WRONG], [expect.stringContaining('Lovely')], 'Indeed']);
  expect(screen.getByTestId('comment').ariaBusy).toBe('false');
});

test.each([
  ['has failed', { status: 500 }],
  ['tells of further comments and brings none', { status: 200, body: { pageToken: 'next' } }],
])('a poll that %s leaves the conversation and the field', async (_, answer) => {
  const { app, show, type, write } = await start();
  await show(true);
  await write('Lovely');
  await type(commentField(), 'Inde');
  await app.controls.addFault({ match: '/comments', times: 1, ...answer });
  await app.advance(POLL);
  expect([rows().length, commentField().value]).toEqual([1, 'Inde']);
});

test('a conversation that is opened again keeps its comments though the answer tells of further ones and brings none', async () => {
  const { app, show, write } = await start();
  await show(true);
  await write('Lovely');
  await show(false);
  await app.controls.addFault({ match: '/comments', times: 1, status: 200, body: { pageToken: 'next' } });
  await show(true);
  await app.advance(1000);
  expect(rows()).toHaveLength(1);
});

type Started = Awaited<ReturnType<typeof start>>;

async function switchAwayAndBack({ app, album, open }: Started) {
  const { id } = await app.controls.addBox({ photos: 1 });
  for (const deviceId of [id, app.state.session.currentDeviceID]) {
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await app.advance(20_000);
  }
  await open(album);
}

async function startAnew({ app, album, open }: Started) {
  await app.restart();
  await app.advance(2000);
  await open(album);
}

test.each<[string, (started: Started) => Promise<unknown>]>([
  [
    'a glance at another app',
    async ({ app }) => {
      for (const state of ['background', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
    },
  ],
  [
    'a minute without the box',
    async ({ app }) => {
      await app.controls.setNetwork({ type: 'none' });
      await app.advance(60_000);
      await app.controls.setNetwork({ type: 'wifi' });
      await app.advance(5000);
    },
  ],
  ['a switch to another box and back', switchAwayAndBack],
  ['a new start of the app', startAnew],
])('what is half written outlives %s, each for its item, until it is sent', async (_, interrupt) => {
  const started = await start();
  const { app, album, makeAlbum, show, type } = started;
  await show(true);
  await type(descriptionField(), 'At the');
  await type(commentField(), 'Love');
  await interrupt(started);
  await show(true, makeAlbum(1).id);
  expect(commentField().value).toBe('');
  await show(false);
  await show(true);
  expect([descriptionField().value, commentField().value]).toEqual(['At the', 'Love']);

  await app.press(t('send-btn-a11y'));
  await app.press('Done');
  expect(album).toMatchObject({ description: 'At the', comments: [{ text: 'Love' }] });
  await show(true);
  expect([descriptionField().value, commentField().value]).toEqual(['At the', '']);
});

test.each([
  ['a new start of the app', startAnew, 'has it', { trickleMs: 9000 }, 1, ''],
  ['a new start of the app', startAnew, 'does not have it', { isSilent: true }, 0, 'Lovely'],
  ['a switch to another box and back', switchAwayAndBack, 'has it', { trickleMs: 9000 }, 1, ''],
  ['a switch to another box and back', switchAwayAndBack, 'does not have it', { isSilent: true }, 0, 'Lovely'],
] as const)('a comment whose answer is cut off by %s is in the field again unless the box $2', async (...given) => {
  const [, interrupt, , fault, count, text] = given;
  const started = await start();
  const { app, show, write } = started;
  await show(true);
  await app.controls.addFault({ match: '/comments', method: 'POST', times: 1, ...fault });
  await write('Lovely');
  await interrupt(started);
  await show(true);
  expect([rows().length, commentField().value]).toEqual([count, text]);
});

test('a comment that was begun returns once another has been changed', async () => {
  const { show, type, write, choose } = await start();
  await show(true);
  await write('Lovely');
  await type(commentField(), 'Inde');
  await choose(t('edit-comment'));
  await write('Grand');
  expect(commentField().value).toBe('Inde');
});

const reopen = async ({ show }: Started) => {
  await show(false);
  await show(true);
};

test.each<[string, readonly string[], (started: Started) => Promise<unknown>]>([
  ['leaves the conversation', [], reopen],
  ['takes back what they have typed and leaves the conversation', ['Lovely day', 'Lovely'], reopen],
  ['empties the field and leaves the conversation', [''], reopen],
  [
    'leaves the conversation half-way and later empties the field',
    ['Lovely d'],
    async (started) => {
      await reopen(started);
      expect(commentField().value).toBe('Lovely d');
      await started.type(commentField(), '');
    },
  ],
  ['empties the field and leaves it', [''], ({ app }) => app.settle(() => fireEvent.blur(commentField()))],
])('who begins to change a comment, but %s, keeps it beside their next one', async (_, typed, giveUp) => {
  const started = await start();
  const { album, show, type, write, choose } = started;
  await show(true);
  await write('Lovely');
  await choose(t('edit-comment'));
  for (const text of typed) await type(commentField(), text);
  await giveUp(started);
  await write('Indeed');
  expect(album.comments.map(({ text }) => text).sort()).toEqual(['Indeed', 'Lovely']);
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

test('a description that is left with the back button goes to nobody, and waits in its field', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  await type(descriptionField(), 'At the');
  await app.pressBack();
  expect([album.description ?? '', screen.queryByTestId('interactions-view')]).toEqual(['', null]);
  await show(true);
  expect(descriptionField().value).toBe('At the');
});

test.each(['android', 'ios'] as const)(
  'on %s a half-written description goes to nobody because the app locks, and waits in its field',
  async (os) => {
    const { app, album, show, type } = await start({ os });
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
    await show(true);
    await app.settle(() => descriptionField().focus());
    await type(descriptionField(), 'At the');
    for (const state of ['inactive', 'background', 'active'] as const)
      await app.settle(() => app.phone.appState.set(state));
    expect([app.nav.isLocked(), album.description ?? '']).toEqual([true, '']);

    await app.settle(app.nav.unlock);
    if (os === 'android') await show(true);
    expect(descriptionField().value).toBe('At the');
    await app.press('Done');
    expect(album.description).toBe('At the');
  },
);

test('a description that was begun here does not replace the one that has been written on another phone since', async () => {
  const { app, album, library, show, type } = await start();
  await show(true);
  await type(descriptionField(), 'At the');
  await show(false);
  library.changeGroup(album, { description: 'Our first evening at the lake' });
  await app.advance(31_000);
  await show(true);
  expect(descriptionField().value).toBe('Our first evening at the lake');
  await app.press('Done');
  expect(album.description).toBe('Our first evening at the lake');

  // Whoever is writing keeps their text, and it holds.
  await show(true);
  await type(descriptionField(), 'The lake');
  library.changeGroup(album, { description: 'At night' });
  await app.advance(31_000);
  expect(descriptionField().value).toBe('The lake');
  await app.press('Done');
  expect(album.description).toBe('The lake');
});

test('what was added to a description while the box took its beginning is there again when the view is', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  await app.controls.addFault({ match: `/fileGroups/${album.id}`, method: 'PATCH', delayMs: 5000, times: 1 });
  await type(descriptionField(), 'At the');
  await app.settle(() => fireEvent.blur(descriptionField()));
  await type(descriptionField(), 'At the lake');
  await show(false);
  await app.advance(6000);
  await show(true);
  expect([album.description, descriptionField().value]).toEqual(['At the', 'At the lake']);
  await app.press('Done');
  expect(album.description).toBe('At the lake');
});

test.each(['is still in the field', 'was to follow'])(
  'what was added to a description, and %s, is not lost when the app ends before the box has answered its beginning',
  async (second) => {
    const started = await start();
    const { app, album, library, show, type } = started;
    await show(true);
    await app.controls.addFault({ match: `/fileGroups/${album.id}`, method: 'PATCH', isSilent: true });
    await type(descriptionField(), 'At the');
    await app.settle(() => fireEvent.blur(descriptionField()));
    await type(descriptionField(), 'At the lake');
    if (second === 'was to follow') await app.settle(() => fireEvent.blur(descriptionField()));
    library.changeGroup(album, { description: 'At the' });
    await app.controls.clearFaults();
    await startAnew(started);
    await show(true);
    expect(descriptionField().value).toBe('At the lake');
    await app.press('Done');
    expect(album.description).toBe('At the lake');
  },
);

test('a refused description leaves the former one, and waits in the field', async () => {
  const { app, album, show, type } = await start();
  await app.dispatch(app.actions.interactions.onSetFileGroupDescription(album.id, 'Before'));
  await show(true);
  await app.controls.addFault({ match: album.id, method: 'PATCH', status: 403, delayMs: 200, times: 1 });
  await type(descriptionField(), 'After');
  await app.settle(() => fireEvent.blur(descriptionField()));
  await app.press('Done');
  expect([album.description, app.state.albums.allAlbums?.[album.id]?.description]).toEqual(['Before', 'Before']);
  await show(true);
  await app.press('Done');
  expect(album.description).toBe('After');
});

test('a description that is deleted before the box refuses it does not come back', async () => {
  const { app, album, show, type } = await start();
  await show(true);
  await app.controls.addFault({ match: album.id, method: 'PATCH', status: 403, delayMs: 3000, times: 1 });
  for (const text of ['At the lake', '']) {
    await type(descriptionField(), text);
    await app.settle(() => fireEvent.blur(descriptionField()));
  }
  await app.advance(4000);
  expect(descriptionField().value).toBe('');
  await app.press('Done');
  expect(album.description ?? '').toBe('');
});

test.each([
  ['is slow with the first', { delayMs: 3000 }],
  ['loses its answer to the first', { isCut: true }],
  ['never hears of the first', { isSilent: true }],
])('of two changes the second holds, though the box %s', async (_, fault) => {
  const { app, album, show } = await start();
  const { interactions } = app.actions;
  await show(true);
  await app.dispatch(interactions.onCreateComment({ fileGroupID: album.id, newComment: 'Lovely' }));
  const id = album.comments[0]?.id ?? '';
  const changes = [
    ['/reactions', 'PUT', interactions.onCreateFileGroupReaction(album.id, 'love', 'albumPage', owner.id)],
    ['/reactions', 'DELETE', interactions.onDeleteFileGroupReaction(album.id, 'love', 'albumPage', owner.id)],
    [album.id, 'PATCH', interactions.onSetFileGroupDescription(album.id, 'One')],
    [album.id, 'PATCH', interactions.onSetFileGroupDescription(album.id, 'Two')],
    [`comments/${id}`, 'PATCH', interactions.onChangeComment(id, 'Grand')],
    [`comments/${id}`, 'PATCH', interactions.onChangeComment(id, 'Grander')],
  ] as const;
  for (const [index, [match, method, change]] of changes.entries()) {
    if (index % 2 === 0) await app.controls.addFault({ match, method, times: 1, ...fault });
    await app.dispatch(change);
  }
  await app.advance(150_000);
  expect([album.loves.size, album.description, album.comments[0]?.text]).toEqual([0, 'Two', 'Grander']);
  const shown = app.state.albums.allAlbums?.[album.id];
  expect([shown?.myReactions, shown?.description, rows()[0]]).toEqual([[], 'Two', expect.stringMatching(/Grander$/)]);
});

test('the like of somebody unknown does not stand beside the call to be the first', async () => {
  const { app, album, show } = await start();
  await show(true);
  screen.getByText(/^Be the first/);
  await show(false);
  await app.controls.addLikes({ group: album.id, person: 'aunt@example.com' });
  await show(true);
  expect(screen.queryByText(/^Be the first/)).toBeNull();
});

test('a like that the box counts without naming the person is taken back at once', async () => {
  const { app, album, show } = await start();
  const reactions = [{ name: 'love', count: 40, entities: [] }];
  const body = { id: album.id, name: 'Lake', count: 2, myReactions: ['love'], reactions };
  await app.controls.addFault({ match: `/fileGroups/${album.id}?`, method: 'GET', status: 200, body });
  await show(true);
  const shown = [];
  for (let press = 0; press < 3; press++) {
    shown.push(`${heart().ariaChecked} ${heart().textContent}`);
    await app.settle(() => heart().click());
  }
  expect(shown).toEqual(['true 40', 'false 39', 'true 40']);
});

test('in a conversation nobody counts twice, and nobody takes back the like of another', async () => {
  const { app, album, show } = await start();
  await app.controls.addLikes({ group: album.id, person: partner.id });
  await show(true);
  const { onCreateFileGroupReaction: give, onDeleteFileGroupReaction: takeBack } = app.actions.interactions;
  const shown = [];
  for (const react of [give, give, takeBack, takeBack]) {
    await app.dispatch(react(album.id, 'love', '', owner.id));
    shown.push(heart().textContent);
  }
  expect(shown).toEqual(['2', '2', '1', '1']);
});

test('a like that the box refuses is nobody’s', async () => {
  const { app, show } = await start();
  await show(true);
  await app.controls.addFault({ match: '/reactions', method: 'PUT', status: 403, delayMs: 1000, times: 1 });
  await app.settle(() => heart().click());
  expect(screen.queryByText(/^Be the first/)).toBeNull();
  await app.advance(1000);
  screen.getByText(/^Be the first/);
});

test('a like that is taken back before the box refuses it leaves that of another', async () => {
  const { app, album, show } = await start();
  await app.controls.addLikes({ group: album.id, person: partner.id });
  await show(true);
  await app.controls.addFault({ match: '/reactions', method: 'PUT', status: 403, delayMs: 1000, times: 1 });
  for (const count of ['2', '1']) {
    await app.settle(() => heart().click());
    expect(heart().textContent).toBe(count);
    await app.advance(400);
  }
  await app.advance(1000);
  expect(heart().textContent).toBe('1');
});

test('somebody unknown is looked up again after a failure, while the conversation stays open', async () => {
  const { app, album, show } = await start();
  await app.controls.addComments({ group: album.id, person: 'aunt@example.com', text: 'Lovely' });
  await app.controls.addFault({ match: 'user?userId=', status: 500, times: 1 });
  await show(true);
  const face = () => within(screen.getByTestId('comment')).queryByRole('img', { name: /aunt/ });
  expect(face()).toBeNull();
  await app.advance(POLL + 1000);
  expect(face()).not.toBeNull();
});

test('the like of another arrives in an open conversation, and does not undo one’s own', async () => {
  const { app, album, show } = await start();
  await show(true);
  await app.controls.addLikes({ group: album.id, person: partner.email });
  await app.advance(POLL);
  expect(screen.queryByText(/^Be the first/)).toBeNull();

  const likers = () => app.state.reactions.reactionsEntities[album.id]?.[0]?.entities?.length;
  await app.controls.addFault({ match: `fileGroups/${album.id}`, method: 'GET', delayMs: 3000 });
  await app.advance(POLL);
  await app.dispatch(app.actions.interactions.onCreateFileGroupReaction(album.id, 'love', '', owner.id));
  expect(likers()).toBe(2);
  await app.advance(3000);
  expect(likers()).toBe(2);

  // The box has not heard of the change yet when it is asked.
  await app.controls.addFault({ match: `fileGroups/${album.id}`, method: 'DELETE', delayMs: POLL + 5000 });
  await app.dispatch(app.actions.interactions.onDeleteFileGroupReaction(album.id, 'love', '', owner.id));
  await app.advance(POLL + 3000);
  expect(likers()).toBe(1);
  await app.advance(2 * POLL);
  expect(likers()).toBe(1);
});

test('an open conversation about an album does not load what the box knows of its photos again and again', async () => {
  const { app, album, show } = await start();
  await show(true);
  const before = app.box.countRequests();
  await app.advance(POLL);
  const polls = app.box.requests().slice(before);
  const [poll] = polls.filter(({ address }) => address.includes(`/fileGroups/${album.id}?`));
  expect(new URL(`http://box${poll?.address}`).searchParams.get('fields')).toBe('id,reactions,myReactions');
});

test('a comment of today is one of yesterday on the next day', async () => {
  const { app, show, write } = await start();
  await show(true);
  await write('Lovely');
  expect(rows()[0]).toMatch(/^Today/);
  await show(false);
  vi.setSystemTime(Date.now() + 24 * 3600_000);
  await app.advance(1);
  await show(true);
  expect(rows()[0]).toMatch(/^Yesterday/);
});

test('without a network Android closes the view', async () => {
  const { app, show } = await start();
  await show(true);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect([screen.queryByTestId('interactions-view'), app.state.interactions.activeItem.fileGroupID]).toEqual([
    null,
    null,
  ]);
});

test('Android closes the view as the app is left, also beneath a dialog', async () => {
  const { app, show } = await start();
  await show(true);
  await app.settle(() => app.nav.navToScene('userApproval', { user: null }));
  for (const state of ['background', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
  await app.settle(app.nav.pop);
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), screen.queryByTestId('interactions-view')]).toEqual(['albumPage', null]);
});

test('without a network iOS keeps the view and the text, and catches up afterwards', async () => {
  const { app, album, show, write } = await start({ os: 'ios' });
  await show(true);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  await write('Lovely');
  expect([app.phone.alert.shown?.message, commentField().value]).toEqual([
    t('offline-alert-comment-press-text'),
    'Lovely',
  ]);

  await app.controls.addComments({ group: album.id, person: partner.email, text: 'Indeed' });
  await app.advance(POLL);
  expect(rows()).toEqual([]);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(POLL);
  expect(rows()).toEqual([expect.stringContaining('Indeed')]);
});

test("over the viewer it takes the place of the bars, and speaks of the album's file", async () => {
  const { app, album, write } = await start();
  const file = [...album.files.keys()][0] ?? { id: '', name: '' };
  const bars = () => screen.queryAllByTestId('Actions for this item');
  await app.press(file.name);
  await app.settle(() =>
    fireEvent.click(within(screen.getByTestId('file-slider')).getByLabelText(t('icon-comment-a11y'))),
  );
  await app.advance(500);
  expect(bars()).toHaveLength(0);
  await write('Lovely');
  await app.press('Done');
  expect(bars()).toHaveLength(1);
  expect((await app.controls.readComments({ group: album.id, file: file.id })).comments).toEqual(['Lovely']);
});

test('a photo of an album is talked about there, though a notification has led away from it in a post', async () => {
  const { app, album, open, write } = await start({ edition: 'ulo', os: 'ios' });
  const { familyTab, onesignal } = app.actions;
  const file = [...album.files.keys()][0] ?? { id: '', name: '' };
  await app.controls.addPosts({ photos: 2 });
  await app.settle(() => app.nav.navToScene('activity'));
  await app.dispatch(familyTab.onRefreshFamilyTab({}));
  await app.press(file.name);
  expect(app.nav.getCurrentScene()).toBe('fileSlider');
  await app.dispatch(onesignal.onFamilyShareModified({ deviceId: app.box.world.box.id }));
  await app.advance(500);
  expect(app.nav.getCurrentScene()).toBe('activity');

  await open(album);
  await app.press(file.name);
  await app.settle(() =>
    fireEvent.click(within(screen.getByTestId('file-slider')).getByLabelText(t('icon-comment-a11y'))),
  );
  await app.advance(500);
  await write('Lovely');
  expect((await app.controls.readComments({ group: album.id, file: file.id })).comments).toEqual(['Lovely']);
});

test('what is said of a photo in one album is not counted on the same photo in another that is open', async () => {
  const { app, album, makeAlbum } = await start();
  const other = makeAlbum(2, { name: 'Sea' });
  const file = [...album.files.keys()][0] ?? { id: '', name: '' };
  await app.controls.addComments({
    group: other.id,
    file: file.id,
    person: partner.email,
    text: 'Lovely',
    comments: 3,
  });
  const about = { deviceId: app.box.world.box.id, fileGroupId: other.id, fileId: file.id, isAlbum: true };
  const additionalData = { eventType: 'COMMENT_ADDED', ...about };
  await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
  await app.advance(500);
  await app.settle(() => heart().click());
  await app.press('Done');
  await app.press(file.name);
  await app.advance(500);
  const viewer = within(screen.getByTestId('file-slider'));
  const counts = ['icon-comment-a11y', 'icon-like-a11y'] as const;
  expect(counts.map((name) => viewer.getByLabelText(t(name)).textContent)).toEqual(['', '']);
});

test('for offices the view holds the description alone', async () => {
  const { app, show } = await start({ edition: 'pvo' });
  await show(true);
  screen.getByTestId('input-for-item-description');
  expect([screen.queryByLabelText(t('comment-text-field-a11y')), app.box.requests('/comments')]).toEqual([null, []]);
});

test("a neighbour's album is commented on and described on the neighbour's box", async () => {
  const { app } = await start();
  const { interactions } = app.actions;
  const { neighboursBox: deviceId } = await app.controls.addNeighbours({ withShares: true });
  const { content, network } = app.box.world.boxes.get(deviceId) as typeof app.box.world.box;
  const album = content.createGroup({ ownerId: neighbour.id, name: 'Theirs' });
  const fileGroupID = album.id;
  await app.controls.shareItem({
    box: deviceId,
    person: neighbour.id,
    item: fileGroupID,
    receiver: owner.id,
    right: 'FileGroupAll',
  });
  await app.dispatch(
    interactions.onInteractionsViewVisibility(true, { fileGroupID, sharedAlbumData: { deviceId, network } }),
  );

  await app.dispatch(interactions.onCreateComment({ fileGroupID, newComment: 'Lovely' }));
  const commentID = app.state.comments.commentsList[fileGroupID]?.[0]?.id ?? '';
  await app.dispatch(interactions.onChangeComment(commentID, 'Grand'));
  await app.dispatch(interactions.onSetSharedFileGroupDescription(fileGroupID, 'At the lake'));
  expect(album).toMatchObject({ description: 'At the lake', comments: [{ text: 'Grand', ownerId: owner.id }] });
  await app.dispatch(interactions.onDeleteComment(commentID));
  expect(album.comments).toEqual([]);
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

test('older comments stay loaded when the newest are read again', async () => {
  const { app, album, show } = await start();
  await app.controls.addComments({ group: album.id, person: owner.email, text: 'Lovely', comments: 2100 });
  const count = () => app.select(getShownComments)?.length;
  const loadOlder = () =>
    app.dispatch(app.actions.interactions.onCommentThresholdReached({ fileGroupID: album.id, fileID: null }));
  await show(true);
  await loadOlder();
  expect(count()).toBe(2000);
  await app.controls.addComments({ group: album.id, person: partner.email, text: 'Indeed' });
  await app.advance(POLL);
  expect([count(), rows().some((row) => row?.includes('Indeed'))]).toEqual([2001, true]);
  await loadOlder();
  for (const _ of ['before the next poll', 'after it']) {
    expect([count(), app.state.albums.allAlbums?.[album.id]?.commentsCount]).toEqual([2101, 2101]);
    await app.advance(POLL);
  }
});

test('older comments that fail to come can be asked for again', async () => {
  const { app, album, show } = await start();
  await app.controls.addComments({ group: album.id, person: partner.email, text: 'Lovely', comments: 1010 });
  await show(true);
  const retry = () => screen.queryByTestId('comments-retry');
  await app.controls.addFault({ match: '/comments', status: 500, times: 2 });
  await app.dispatch(app.actions.interactions.onCommentThresholdReached({ fileGroupID: album.id, fileID: null }));
  for (const _ of ['at first', 'again']) {
    expect([app.select(getShownComments)?.length, !!retry()]).toEqual([1000, true]);
    await app.settle(() => fireEvent.click(retry() as HTMLElement));
  }
  expect([app.select(getShownComments)?.length, retry()]).toEqual([1010, null]);
});

test('older comments stay within reach after one was taken behind a closed view', async () => {
  const { app, album, show, write } = await start();
  await app.controls.addComments({ group: album.id, person: partner.email, text: 'Lovely', comments: 1010 });
  await show(true);
  await app.controls.addFault({ match: '/comments', method: 'POST', delayMs: 2000, times: 1 });
  await write('Indeed');
  await show(false);
  await app.advance(3000);
  await show(true);
  await app.dispatch(app.actions.interactions.onCommentThresholdReached({ fileGroupID: album.id, fileID: null }));
  expect(app.select(getShownComments)).toHaveLength(1011);
});

test('an iPhone keeps the conversations that were opened last, and not each that ever was', async () => {
  const { app, album, makeAlbum, show } = await start({ os: 'ios', screens: false });
  const talk = async (group: string) => {
    await app.controls.addComments({ group, person: partner.email, text: 'Lovely', comments: 9 });
    await app.controls.addLikes({ group, person: partner.email, guests: 9 });
  };
  async function open(id: string) {
    await show(true, id);
    await show(false, id);
  }
  async function storedAfter(conversations: number) {
    for (let opened = 0; opened < conversations; opened++) {
      const { id } = makeAlbum(1);
      await talk(id);
      await open(id);
    }
    await app.advance(1000);
    return app.phone.storage.get('vault:root')?.length ?? 0;
  }
  await talk(album.id);
  await open(album.id);
  const before = await storedAfter(50);
  expect(await storedAfter(20)).toBeLessThan(1.1 * before);

  await open(album.id);
  const silent = Array.from({ length: 50 }, () => makeAlbum(1).id);
  for (const id of silent) await open(id);
  await app.controls.setNetwork({ type: 'none' });
  await app.restart();
  app.takeErrors(); // the maker's notices do not come
  await show(true);
  expect([app.select(getShownComments)?.length, app.select(getReactions)?.[0]?.count]).toEqual([9, 10]);
  // Where it is not known what was said, nobody can write.
  await show(true, silent.at(-1));
  expect([app.select(getShownComments), app.select(getReactions)]).toEqual([[], []]);
});

test.each(['invitation', 'post=true'])(
  'whoever is writing is left in peace when "%s" cannot be read',
  async (match) => {
    const { app, show, type } = await start({ edition: 'ulo' });
    await show(true);
    await type(commentField(), 'Love');
    await app.controls.addFault({ match, status: 500 });
    await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
    await app.dispatch(app.actions.familyTab.onRefreshFamilyTab({ isRefreshUnderTheHood: true }));
    await app.advance(5000);
    expect(commentField().value).toBe('Love');
  },
);

test('a feed that has never come closes the view and forgets its item', async () => {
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
