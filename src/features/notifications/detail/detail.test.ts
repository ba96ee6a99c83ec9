import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startPushes } from '@/app/testing/starts/startPushes';
import { t } from '@/i18n/t';
import { getActiveFileGroupID, getInteractionsViewVisibilityFamilyTab } from '@/store/selectors';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { owner, partner } from '../../../../simulator/family';

const POLL = 10_000;

const view = () => screen.queryByRole('dialog', { name: t('conversation') });
const commentField = () => screen.getByLabelText<HTMLTextAreaElement>(t('comment-text-field-a11y'));
const descriptionField = () => screen.getByTestId<HTMLTextAreaElement>('input-for-item-description');
const heart = () => screen.getAllByRole('checkbox', { name: t('icon-like-a11y') }).at(-1) as HTMLElement;

async function start(setting?: Setting) {
  // Likes make room for the keyboard in a window without height.
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(800);
  const pushes = await startPushes(setting);
  const { app } = pushes;
  const [post = ''] = await app.controls.addPosts({ photos: 1, description: 'At the lake' });
  return {
    ...pushes,
    post,
    open: (data?: object) => pushes.tap('COMMENT_ADDED', { fileGroupId: post, isPost: true, ...data }),
    type: (field: HTMLElement, value: string) => app.settle(() => fireEvent.change(field, { target: { value } })),
    reads: () =>
      app.box.requests().filter(({ headers }) => headers.msgid === INTERACTIONS.GET_NOTIFICATION_DETAILED_VIEW_DATA),
  };
}

test('the item is read, liked, described and answered, and closes when it is deleted', async () => {
  const { app, post, tapNewest, type } = await start({ screens: true });
  await app.controls.addComments({ group: post, person: partner.id, text: 'Lovely' });
  await tapNewest();
  expect(view()?.textContent).toMatch(/Be the first to like this post.*Lovely/);
  expect(descriptionField().value).toBe('At the lake');

  await app.settle(() => heart().click());
  expect(heart().ariaChecked).toBe('true');
  expect(view()?.textContent).not.toContain('Be the first');
  await type(descriptionField(), 'By the sea ');
  await app.settle(() => fireEvent.keyDown(descriptionField(), { key: 'Enter' }));
  await type(commentField(), 'Thanks');
  await app.press(t('send-btn-a11y'));
  expect((await app.controls.readPosts())[0]).toMatchObject({
    description: 'By the sea ',
    likedBy: [owner.id],
    comments: ['Lovely', 'Thanks'],
  });

  await app.controls.addLikes({ group: post, person: partner.id, guests: 98 });
  await app.advance(POLL);
  expect(heart().textContent).toBe('+99');
  await app.controls.deletePosts({ post });
  await app.advance(POLL);
  expect(view()).toBeNull();
});

test('an album closes when it is taken back, and not for a refusal that is over', async () => {
  const { app, open } = await start({ screens: true, person: partner });
  const { id } = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Lake' });
  const share = { person: owner.id, item: id, receiver: partner.id };
  await app.controls.shareItem({ ...share, right: 'ReadFileGroup' });
  await app.controls.addFault({ match: id, status: 403, times: 2 });
  await open({ fileGroupId: id, isPost: false, isAlbum: true });
  expect(view()).toBeTruthy();

  await app.controls.shareItem(share);
  await app.advance(POLL);
  expect(view()).toBeNull();
});

test('a like that is given to a notified post shows on its card at once', async () => {
  const { app, open } = await start({ screens: true });
  await app.advance(35_000);
  await open();
  await app.settle(() => heart().click());
  await app.press('Done');
  expect(heart().ariaChecked).toBe('true');
});

test('a like that the box refuses is taken back', async () => {
  const { app, open } = await start({ screens: true });
  await open();
  await app.controls.addFault({ match: '/reactions', method: 'PUT', status: 403, delayMs: 1000, times: 1 });
  await app.settle(() => heart().click());
  expect(heart().ariaChecked).toBe('true');
  await app.advance(1000);
  expect([heart().ariaChecked, view()?.textContent]).toEqual(['false', expect.stringContaining('Be the first')]);
});

test('an item can be described only once it has come, or a new text would take the place of one unseen', async () => {
  const { app, post, open } = await start({ screens: true });
  await app.controls.addFault({ match: `${post}?`, delayMs: 6000, times: 1 });
  await open();
  expect(descriptionField().readOnly).toBe(true);
  await app.advance(6000);
  expect([descriptionField().readOnly, descriptionField().value]).toEqual([false, 'At the lake']);
});

test('an item is called unliked only once it has come', async () => {
  const { app, open } = await start({ screens: true });
  await app.controls.addFault({ match: 'fileGroups/', status: 500, times: 2 });
  await open();
  expect(view()?.textContent).toContain('Something didn’t load');
  expect(view()?.textContent).not.toContain('Be the first');
  await app.advance(POLL);
  expect(view()?.textContent).toContain('Be the first');
});

test('what is half written outlives a toast and the view, and is there when the item is opened again', async () => {
  const { app, open, type } = await start({ screens: true });
  await open();
  await app.controls.addFault({ match: '/comments', method: 'POST', status: 500 });
  await type(descriptionField(), 'By the');
  await type(commentField(), 'Thanks');
  await app.press(t('send-btn-a11y'));
  expect(screen.queryByRole('status')).not.toBeNull();
  expect([descriptionField().value, commentField().value]).toEqual(['By the', 'Thanks']);

  await app.dispatch(app.actions.interactions.onNotificationDetailedViewHide());
  await open();
  expect([descriptionField().value, commentField().value]).toEqual(['By the', 'Thanks']);
});

test('one poll runs, slower in the background, not at all offline, and falls silent when the view closes', async () => {
  const { app, open, reads } = await start();
  async function readsWithin(ms: number) {
    const before = reads().length;
    await app.advance(ms);
    return reads().length - before;
  }
  await open();
  await open();
  await app.controls.addFault({ match: 'fileGroups/', status: 500, times: 1 });
  expect(await readsWithin(3 * POLL)).toBe(3);

  await app.controls.setNetwork({ type: 'none' });
  expect(await readsWithin(2 * POLL)).toBe(0);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.dispatch(app.actions.settingsActions.onAppStateChange('background'));
  expect(await readsWithin(6 * POLL)).toBe(1);
  expect(await readsWithin(POLL)).toBe(1);

  await app.dispatch(app.actions.interactions.onNotificationDetailedViewHide());
  const asked = app.box.requests('fileGroups/').length;
  await app.advance(7 * POLL);
  expect(app.box.requests('fileGroups/')).toHaveLength(asked);
});

test('an item on another box is reached through the relay that the cloud knows, never the one in the push', async () => {
  const cabin = { id: '', post: '', file: '', relay: '' };
  const { app, open, type } = await start({
    screens: true,
    async before({ box: { controls } }) {
      const { id, network } = await controls.addBox({ owner: partner.id, photos: 2 });
      await controls.setMember({ box: id, person: owner.id, status: 'APPROVED' });
      const [post] = await controls.addPosts({ box: id, photos: 1 });
      const [file] = (await controls.readPosts({ box: id }))[0]?.fileIds ?? [];
      Object.assign(cabin, { id, post, file, relay: new URL(network.proxyURL).pathname });
    },
  });
  const network = { proxyUrl: 'http://simulator.test/elsewhere' };
  await open({ deviceId: cabin.id, fileGroupId: cabin.post, fileId: cabin.file, mimeType: 'image/jpeg', network });
  expect(view()?.textContent).toContain('Be the first to like this photo');
  await app.settle(() => heart().click());
  await type(commentField(), 'Thanks');
  await app.press(t('send-btn-a11y'));
  await type(descriptionField(), 'The cabin');
  await app.press('Done');

  expect(await app.controls.readComments({ box: cabin.id, group: cabin.post, file: cabin.file })).toEqual({
    comments: ['Thanks'],
    likedBy: [owner.id],
  });
  expect(app.box.requests(`${cabin.relay}/sdk/v2/files/`).map(({ method }) => method)).toContain('PATCH');
  expect(app.box.requests('elsewhere')).toEqual([]);
});

test('of two taps the later holds, though the relay for the earlier is looked up slowly', async () => {
  const { app, post, open } = await start();
  await app.controls.addNeighbours({ withShares: true });
  const [{ id: deviceId = '', network } = {}] = [...app.box.world.boxes.values()].filter(
    ({ id }) => id !== app.box.world.box.id,
  );
  await app.controls.addFault({ match: '/deviceparents', delayMs: 6000 });
  await open({ deviceId, network: { proxyUrl: network?.proxyURL } });
  await open();
  await app.advance(10_000);
  expect(app.state.interactions.activeItem).toMatchObject({ fileGroupID: post, sharedAlbumData: null });
});

test.each([
  ['names no relay', {}],
  ['names a box that the cloud does not know', { network: { proxyUrl: 'http://simulator.test/elsewhere' } }],
])('a push from elsewhere that %s is refused, and leaves no active item', async (_, data) => {
  const { app, post, open, reads } = await start();
  await app.dispatch(
    app.actions.interactions.onInteractionsViewVisibility(true, { fileGroupID: post, sceneName: 'activity' }),
  );
  await open({ deviceId: 'cabin', ...data });
  expect(app.toasts()[0]).toBe(t('interactions.notification-detailed-view-another-device'));
  expect([app.select(getActiveFileGroupID), app.select(getInteractionsViewVisibilityFamilyTab)]).toEqual([null, false]);
  expect(reads()).toEqual([]);
});
