import { fireEvent, screen, within } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { START_PAUSE } from '@/app/testing/starts/startUploading';
import { t } from '@/i18n/t';
import { getFamilyPostsSelector, getInvitedUsers } from '@/store/selectors';
import type { InvitationRecord } from '@/store/state/content/people';
import { FAMILY_TAB } from '@/store/types/content/family';
import { formerMember, neighbour, owner, partner } from '../../../../simulator/family';
import { LIFETIMES } from '../../../../simulator/identity/tokens';

type Posts = Parameters<TestApp['controls']['addPosts']>[0];

/** The box holds these posts and no others. */
async function startFeed(wanted: Posts[], setting: Setting = {}) {
  const app = await startApp({
    edition: 'ulo',
    photos: 70,
    ...setting,
    async before(world) {
      await world.box.controls.deletePosts();
      for (const posts of wanted) await world.box.controls.addPosts(posts);
      await setting.before?.(world);
    },
  });
  await app.advance(1000);
  await app.settle(() => app.nav.jump('activity'));
  const posts = () => app.select(getFamilyPostsSelector) ?? [];
  const toast = () => app.toasts().at(-1);
  return { app, posts, toast, family: app.actions.familyTab };
}

type Feed = Awaited<ReturnType<typeof startFeed>>;

const cards = () => screen.queryAllByTestId('family-post');

test('each page is asked for once, and neither a refresh nor an outage ends the feed', async () => {
  const { app, posts, family } = await startFeed([{ posts: 45 }]);
  const pages = () => app.box.requests('post=true').length;
  await app.controls.addFault({ match: 'post=true', delayMs: 200, times: 1 });
  for (let times = 0; times < 2; times++) await app.dispatch(family.onScrollThresholdReachedFamily());
  await app.advance(200);
  expect([posts().length, pages()]).toEqual([40, 2]);

  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.dispatch(family.onFamilyTabDetailsInit(true));
  await app.controls.setNetwork({ type: 'none' });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: false }));
  await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(40);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  await app.controls.addFault({ match: 'post=true', status: 500, times: 1 });
  await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(40);
  const before = pages();
  for (let times = 0; times < 2; times++) await app.dispatch(family.onScrollThresholdReachedFamily());
  expect([posts().length, pages() - before]).toEqual([45, 1]);
});

test('nobody is asked to start sharing because the first page of the feed came without its posts', async () => {
  const body = { pageToken: btoa('0') };
  const before: Setting['before'] = ({ box }) =>
    box.controls.addFault({ match: 'post=true', status: 200, body, times: 1 });
  await startFeed([{ posts: 2 }], { screens: true, before });
  expect([cards().length, screen.queryByText(t('family-tab.start-sharing-title'))]).toEqual([2, null]);
});

test.each([
  ['without posts', [], 'family-tab-add-a-memory'],
  ['with posts', [{ posts: 2 }], 'family-tab-action-button'],
])('the button of a feed %s is read out as it is written', async (_, posts, button) => {
  await startFeed(posts, { screens: true, person: partner });
  const { ariaLabel, textContent } = screen.getByTestId(button);
  expect(ariaLabel?.toUpperCase()).toBe(textContent?.trim().toUpperCase());
});

test('a keyboard comes to the like of a post before its comments, as they stand on the card', async () => {
  await startFeed([{ posts: 1 }], { screens: true });
  const like = screen.getByRole('checkbox', { name: 'Like' });
  expect(like.nextElementSibling).toBe(screen.getByRole('button', { name: 'Comment' }));
  expect(getComputedStyle(like.parentElement as HTMLElement).flexDirection).toBe('row');
});

test('somebody whose name and picture are no texts keeps nobody from the feed', async () => {
  const data = [{ user_id: partner.id, email: partner.email, user_metadata: { first_name: 5, profile_picture: {} } }];
  const before: Setting['before'] = ({ box }) =>
    box.controls.addFault({ match: 'auth0/user?userId', status: 200, body: { data } });
  await startFeed([{ person: partner.id }], { screens: true, before });
  expect(cards()).toHaveLength(1);
});

test('after a restart the feed goes on behind its stored posts', async () => {
  const { app, posts, family } = await startFeed([{ posts: 45 }]);
  await app.restart();
  await app.advance(5000);
  for (let times = 0; times < 2; times++) await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(45);
});

test.each([4, 25])(
  'who reads on in the stored feed right after a start keeps their place when %i new posts come, and can go on',
  async (news) => {
    const { app, posts, family } = await startFeed([{ posts: 45 }], { screens: true });
    const oldest = posts().at(-1)?.id;
    await app.advance(30_000);
    await app.controls.addPosts({ posts: news, person: partner.id });
    await app.controls.addFault({ match: 'post=true', delayMs: 5000 });
    await app.restart();
    await app.advance(500);
    await app.settle(() => app.nav.jump('activity'));
    expect(posts().findIndex(({ id }) => id === oldest)).toBe(19);
    await scrollTo(app, 5000);
    await app.advance(11_000);
    expect(posts().findIndex(({ id }) => id === oldest)).toBe(19 + news);
    expect(screen.getByTestId('family-posts').scrollTop).toBeGreaterThan(5000);
    await app.controls.clearFaults();
    // The list has asked for more by itself.
    await app.advance(15_000);
    for (let times = 0; times < 3; times++) await app.dispatch(family.onScrollThresholdReachedFamily());
    expect(new Set(posts().map(({ id }) => id)).size).toBe(45 + news);
    expect(posts()).toHaveLength(45 + news);
  },
);

test.each([
  [
    'a removal while the next page is on its way',
    async ({ app, posts, family }: Feed) => {
      await app.controls.addFault({ match: 'post=true', delayMs: 2000, times: 1 });
      await app.dispatch(family.onScrollThresholdReachedFamily());
      await app.dispatch(family.onRemoveMemory(posts()[3]?.id ?? ''));
      await app.advance(2000);
    },
  ],
  [
    'a new post of which the phone had not heard, and a removal',
    async ({ app, posts, family }: Feed) => {
      await app.controls.addPosts({ person: partner.id });
      await app.dispatch(family.onScrollThresholdReachedFamily());
      await app.advance(31_000);
      await app.controls.deletePosts({ post: posts()[3]?.id });
      await app.advance(31_000);
    },
  ],
])('no post is missing further down after %s', async (_, change) => {
  const feed = await startFeed([{ posts: 65 }]);
  const { app, posts, family } = feed;
  await change(feed);
  expect(posts()).toHaveLength(39);
  for (let times = 0; times < 3; times++) await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts().map(({ id }) => id)).toEqual((await app.controls.readPosts()).map(({ id }) => id));
});

test.each([42, 45])(
  'none of %i posts is missing when somebody has removed one just before the last were read',
  async (count) => {
    const { app, posts, family } = await startFeed([{ posts: count }]);
    await app.dispatch(family.onScrollThresholdReachedFamily());
    await app.controls.deletePosts({ post: posts()[3]?.id });
    await app.dispatch(family.onScrollThresholdReachedFamily());
    await app.advance(31_000);
    expect(posts().map(({ id }) => id)).toEqual((await app.controls.readPosts()).map(({ id }) => id));
  },
);

test('a refresh that has failed can be tried again at the end of a feed without further pages', async () => {
  const { app, family } = await startFeed([{ posts: 3 }], { screens: true });
  await app.controls.addFault({ match: 'post=true', status: 500, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.press('Try again');
  await app.advance(1000);
  expect(screen.queryByText('Try again')).toBeNull();
});

test('who reads further down the feed is still there after a while without the box, though many posts have come', async () => {
  const { app, posts } = await startFeed([{ posts: 45 }], { screens: true });
  const oldest = posts().at(-1)?.id;
  await scrollTo(app, 5000);
  await app.controls.unplug();
  await app.advance(60_000);
  await app.controls.addPosts({ posts: 25, person: partner.id });
  await app.controls.plug();
  await app.advance(60_000);
  expect(posts().findIndex(({ id }) => id === oldest)).toBeGreaterThan(25);
  expect(screen.getByTestId('family-posts').scrollTop).toBeGreaterThan(5000);
});

test('a photo that is opened from a stored post stays open when many new posts come', async () => {
  const { app, posts } = await startFeed([{ posts: 45 }], { screens: true });
  await app.advance(30_000);
  await app.controls.addPosts({ posts: 25, person: partner.id });
  await app.controls.addFault({ match: 'post=true', delayMs: 5000 });
  await app.restart();
  await app.advance(500);
  await app.settle(() => app.nav.jump('activity'));
  await app.press(posts()[0]?.files?.[0]?.name ?? '');
  await app.advance(12_000);
  expect([posts().length, !!screen.queryByTestId('file-slider')]).toEqual([45, true]);
});

test('new posts show after a start also when the page on which they would meet the stored ones fails', async () => {
  const { app, posts } = await startFeed([{ posts: 45 }]);
  await app.advance(30_000);
  await app.controls.addPosts({ posts: 25, person: partner.id });
  const [newest] = await app.controls.readPosts();
  await app.controls.addFault({ match: 'pageToken=MjA', status: 500, times: 1 });
  await app.restart();
  await app.advance(5000);
  expect([posts()[0]?.id, posts().length]).toEqual([newest?.id, 20]);
  for (let times = 0; times < 3; times++) await app.dispatch(app.actions.familyTab.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(70);
});

test('a description that the end of the app has kept from the box waits in its field, and is sent with the next “Done”', async () => {
  const { app } = await startFeed([{ description: 'At the lake' }], { screens: true });
  const field = () => screen.getByTestId<HTMLTextAreaElement>('input-for-item-description');
  await app.controls.addFault({ match: '/fileGroups/', method: 'PATCH', isSilent: true });
  await app.press('Comment');
  await app.settle(() => fireEvent.change(field(), { target: { value: 'By the sea' } }));
  await app.press('Done');
  await app.controls.clearFaults();
  await app.controls.addFault({ match: 'post=true', delayMs: 5000 });
  await app.restart();
  await app.advance(500);
  await app.settle(() => app.nav.jump('activity'));
  expect(cards()[0]?.textContent).toContain('At the lake');
  await app.press('Comment');
  expect(field().value).toBe('By the sea');
  await app.press('Done');
  expect(await app.controls.readPosts()).toMatchObject([{ description: 'By the sea' }]);
});

test('what the phone stores does not grow with a feed that is read to its beginning', async () => {
  const { app, posts, family } = await startFeed([{ posts: 100 }]);
  const stored = async () => {
    await app.advance(1000);
    return app.phone.storage.get('vault:root')?.length ?? 0;
  };
  const before = await stored();
  for (let pages = 1; pages < 5; pages++) await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(100);
  expect(await stored()).toBeLessThan(1.1 * before);
});

test('the feed comes after a sign-in on a phone whose clock is ahead', async () => {
  const { access } = LIFETIMES;
  onTestFinished(() => void Object.assign(LIFETIMES, { access }));
  // The phone takes it for expired from the start.
  Object.assign(LIFETIMES, { access: 500 });
  await startFeed([{ posts: 3 }], { screens: true });
  expect(cards()).toHaveLength(3);
});

test('a change to a post that is not loaded, or to a feed that has not come, shows nothing by itself', async () => {
  const { app, posts, family } = await startFeed([{ posts: 45 }]);
  const shown = posts().map(({ id }) => id);
  const [old] = await app.controls.readPosts().then((all) => all.filter(({ id }) => !shown.includes(id)));
  const change = {
    fileGroupID: old?.id,
    fileGroup: { id: old?.id, post: true, count: 1, cTime: '2020-01-01T00:00:00Z' },
  };
  const meta = { activity: FAMILY_TAB.GET_POSTS, delta: true };
  await app.dispatch(app.actions.request.onSuccess({ fileGroups: [change] }, meta));
  expect(posts().map(({ id }) => id)).toEqual(shown);
  await app.dispatch(family.onScrollThresholdReachedFamily());
  expect(posts()).toHaveLength(40);
});

test('the posts of somebody who has just joined bear their name, also after a look-up that failed', async () => {
  const { app } = await startFeed([{ posts: 1 }], { screens: true });
  await app.controls.addNeighbours({});
  await app.controls.setMember({ person: neighbour.id, status: 'APPROVED' });
  await app.controls.addFault({ match: 'auth0/user?userId', status: 500, times: 1 });
  for (const shown of [[], ['Oskar', 'Oskar']]) {
    await app.controls.addPosts({ person: neighbour.id, photos: 1 });
    await app.advance(40_000);
    expect(screen.queryAllByText('Oskar').map(({ textContent }) => textContent)).toEqual(shown);
  }
});

const visitFeed = async (app: TestApp) => {
  for (const tab of ['mediaView', 'activity'] as const) await app.settle(() => app.nav.jump(tab));
  await app.advance(2000);
};

test('the way to a family that was out of reach at the start is there after the next visit to the feed', async () => {
  const { app } = await startFeed([], {
    screens: true,
    before: ({ box }) => box.controls.addFault({ match: 'user?userId', status: 500 }),
  });
  await app.advance(10_000);
  expect(screen.queryByRole('button', { name: 'Kinfold' })).toBeNull();
  await app.controls.clearFaults();
  await visitFeed(app);
  screen.getByRole('button', { name: 'Kinfold' });
});

test('who is no longer alone can choose whose photos to see after the next visit to the feed', async () => {
  const { app } = await startFeed([], { screens: true, before: ({ box }) => box.controls.leaveOwnerAlone() });
  await visitFeed(app);
  await app.controls.setMember({ person: partner.id, status: 'APPROVED' });
  await visitFeed(app);
  await app.settle(() => app.nav.jump('mediaView'));
  await app.press('My photos');
  await app.settle(() => app.phone.sheet.choose('Show all photos'));
  screen.getByText('All photos');
});

test('an owner can post as soon as a first relative is invited or has joined, and is offered to invite while they are alone', async () => {
  const { app, family } = await startFeed([], { screens: true, before: ({ box }) => box.controls.leaveOwnerAlone() });
  const heading = () => screen.getByRole('heading', { name: /^St/ }).textContent;
  const invite = (email: string) => app.dispatch(family.onSetInviteEmails(email));
  expect(heading()).toMatch(/^Store separately/);
  await invite('wrong@example.com');
  expect(heading()).toBe('Start sharing');
  const [wrong] = app.select(getInvitedUsers);
  await app.dispatch(family.onRemoveInvite(wrong as InvitationRecord));
  expect(heading()).toMatch(/^Store separately/);

  await invite('guest@example.com');
  await app.advance(5000); // by then the phone is registered for notifications
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.followInvitation({ email: 'guest@example.com' });
  const data = { eventType: 'USER_ATTACHED', deviceId: app.box.world.box.id };
  await app.controls.pushNotification({ title: 'Somebody has joined', data, isTapped: true });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(3000);
  expect(heading()).toBe('Start sharing');
  screen.getByRole('button', { name: 'Kinfold' });

  await app.controls.leaveOwnerAlone();
  await app.dispatch(family.onFamilyTabDetailsInit(true));
  expect(heading()).toMatch(/^Store separately/);
});

test('what somebody has posted and said whose account is gone does not load for ever', async () => {
  const { app } = await startFeed([{ person: formerMember.id, photos: 1 }], {
    screens: true,
    async before({ box }) {
      const [post] = await box.controls.readPosts();
      await box.controls.addComments({ group: post?.id ?? '', person: formerMember.id, text: 'Lovely' });
      await box.controls.addFault({ match: 'auth0/user?userId', status: 200, body: [] });
    },
  });
  expect(within(cards()[0] as HTMLElement).queryByRole('progressbar')).toBeNull();
  await app.press(/comment/i);
  expect(within(screen.getByTestId('comment')).queryByRole('progressbar')).toBeNull();
});

test('who changes their own name and picture finds both on their posts', async () => {
  const { app } = await startFeed([{}], { screens: true });
  const { session } = app.actions;
  const picture = 'data:image/png;base64,AAAA';
  await app.dispatch(session.onUpdateUserAccount('first_name', 'Zoe'));
  await app.dispatch(session.onAccountChanged('profile_picture_data', picture));
  await app.dispatch(session.onUpdateUserAccount('profile_picture_data', picture));
  expect(cards()[0]?.textContent).toMatch(/^Zoe/);
  expect(cards()[0]?.querySelector('img')?.src).toBe(picture);
});

test('a post of today is one of yesterday on the next day, though the feed was left open', async () => {
  const { app } = await startFeed([{}], { screens: true });
  expect(cards()[0]?.textContent).toContain('Today');
  vi.setSystemTime(Date.now() + 24 * 3600_000);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(cards()[0]?.textContent).toContain('Yesterday');
});

test('whoever flies with the feed left open reads the time of a post as it was where they are', async () => {
  const { app } = await startFeed([{}], { screens: true });
  expect(cards()[0]?.textContent).toContain('Today 10:00 AM');
  onTestFinished(() => void Object.assign(process.env, { TZ: 'UTC' }));
  process.env.TZ = 'Europe/Lisbon';
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(cards()[0]?.textContent).toContain('Today 11:00 AM');
});

test('an owner without posts can try again when the users of the box cannot be read', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: '/user?limit', status: 400 });
  const { app } = await startFeed([], { screens: true, before });
  await app.controls.clearFaults();
  await app.settle(() => fireEvent.click(screen.getByTestId('zeph.retry')));
  await app.advance(500);
  screen.getByRole('heading', { name: 'Start sharing' });
});

test.each([
  [
    'the next visit',
    async (app: TestApp) => {
      for (const tab of ['mediaView', 'activity'] as const) await app.settle(() => app.nav.jump(tab));
    },
  ],
  [
    'the return of the network',
    async (app: TestApp) => {
      await app.controls.setNetwork({ type: 'none' });
      await app.advance(3000);
      await app.controls.setNetwork({ type: 'wifi' });
      await app.advance(15_000);
    },
  ],
])('a feed that has failed is read again at %s', async (_, comeBack) => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'post=true', status: 500 });
  const { app } = await startFeed([{}], { screens: true, before });
  screen.getByTestId('zeph.retry');
  await app.controls.clearFaults();
  await comeBack(app);
  await app.advance(1000);
  expect(cards()).toHaveLength(1);
});

test.each([
  ['once the box is back', 503, async () => {}],
  [
    'at the next visit',
    500,
    async (app: TestApp) => {
      for (const tab of ['mediaView', 'activity'] as const) await app.settle(() => app.nav.jump(tab));
    },
  ],
])('posts that a start could not read above the stored ones come %s', async (_, status, comeBack) => {
  const { app } = await startFeed([{}], { screens: true });
  await app.controls.addPosts({ person: partner.id });
  await app.controls.addFault({ match: 'post=true', status, times: 1 });
  await app.restart();
  await app.advance(5000);
  await comeBack(app);
  await app.advance(1000);
  expect(cards()).toHaveLength(2);
});

test('an owner without posts is told so when the network that went while the feed was loading is back', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'post=true', delayMs: 4000 });
  const { app } = await startFeed([], { screens: true, before });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await app.controls.clearFaults();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  app.takeErrors(); // the maker's notices cannot be fetched without a network
  screen.getByRole('heading', { name: 'Start sharing' });
});

test('a post that has just been made stays when the feed, asked for before, arrives', async () => {
  const { app, posts, family } = await startFeed([{ posts: 2 }]);
  await app.controls.addFault({ match: 'post=true', trickleMs: 5000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.dispatch(family.onPostToFamily('SIV', app.box.world.box.content.tree.timeline[0]?.id ?? ''));
  expect(posts()).toHaveLength(3);
  await app.advance(6000);
  expect(posts()).toHaveLength(3);
});

test('two taps on a heart before a busy phone has drawn the first give a like and take it back', async () => {
  const { app } = await startFeed([{}], { screens: true });
  const heart = () => screen.getByRole('checkbox', { name: t('icon-like-a11y') });
  const press = (times: number) =>
    app.settle(() => {
      for (let time = 0; time < times; time++) heart().click();
    });
  const shown: unknown[] = [];
  for (const times of [2, 1, 2, 3]) {
    await press(times);
    shown.push(heart().textContent);
  }
  expect(shown).toEqual(['', '1', '1', '']);
});

test('posts and removals that overlap all take effect, and each failure is told', async () => {
  const { app, posts, toast, family } = await startFeed([], { person: partner });
  const [one, two] = app.box.world.box.content.tree.timeline.map(({ id }) => id) as [string, string];
  const [owners = ''] = await app.controls.addPosts({ person: owner.id });
  await app.controls.addFault({ match: 'limit=50', isPart: true, delayMs: 200, times: 1 });
  await app.dispatch(family.onPostToFamily('SIV', one));
  await app.dispatch(family.onPostToFamily('FAB', [one, two]));
  await app.advance(200);
  expect([
    posts()
      .map(({ count }) => count)
      .sort(),
    toast(),
  ]).toEqual([[1, 2], 'Posted to Kinfold']);

  await app.controls.addFault({ match: '/fileGroups/', method: 'DELETE', delayMs: 200, times: 1 });
  for (const { id } of posts()) await app.dispatch(family.onRemoveMemory(id));
  await app.advance(200);
  expect([posts(), await app.controls.readPosts()]).toMatchObject([[], [{ id: owners }]]);

  await app.dispatch(family.onRemoveMemory(owners));
  expect(toast()).toBe('Couldn’t remove the post');
  await app.dispatch(family.onPostToFamily('FAB', ['no-such-file']));
  expect(toast()).toMatch(/^Your post wasn’t added/);
});

test('a post or a photo that is gone is not said to be there still, though the answer was lost', async () => {
  const { app, posts, toast, family } = await startFeed([{ photos: 2 }]);
  const { id = '', files = [] } = posts()[0] ?? {};
  const fault = { match: '/fileGroups/', method: 'DELETE', isCut: true, times: 1 };
  await app.controls.addFault(fault);
  await app.dispatch(family.onRemoveFileFromMemory(id, files[0]?.id ?? ''));
  expect([posts()[0]?.count, toast()]).toEqual([1, 'Item removed from post']);
  await app.controls.addFault(fault);
  await app.dispatch(family.onRemoveMemory(id));
  expect([posts(), toast()]).toEqual([[], 'Post removed']);
});

test('a post goes as soon as its removal is confirmed, and comes back when the box refuses', async () => {
  const { app, toast } = await startFeed([{}], { screens: true });
  for (const [status, left, told] of [
    [403, 1, 'Couldn’t remove the post'],
    [undefined, 0, 'Post removed'],
  ] as const) {
    await app.controls.addFault({ match: '/fileGroups/', method: 'DELETE', delayMs: 3000, status, times: 1 });
    await app.press('Post options');
    await app.settle(() => app.phone.sheet.choose('Remove post'));
    await app.press(/^remove$/i);
    expect(cards()).toHaveLength(0);
    await app.advance(3000);
    expect([cards().length, toast()]).toEqual([left, told]);
  }
});

test('a photo leaves its post and the viewer before the box has answered, and comes back when it is refused', async () => {
  const { app, posts, toast } = await startFeed([{ photos: 2 }], { screens: true });
  const [first = '', second = ''] = (posts()[0]?.files ?? []).map(({ name }) => name);
  const viewer = () => screen.queryByTestId('file-slider');
  const inViewer = () => within(viewer() ?? document.createElement('div')).queryByRole('img')?.ariaLabel;
  const inFeed = () => [first, second].filter((name) => cards().some((card) => within(card).queryByLabelText(name)));
  async function remove(status?: number) {
    await app.controls.addFault({ match: '/fileGroups/', method: 'DELETE', delayMs: 3000, status, times: 1 });
    await app.press('More');
    await app.settle(() => app.phone.sheet.choose(t('remove-album-btn')));
    await app.press(t('remove-album-btn'));
  }
  await app.press(first);
  await app.advance(500);
  await remove(403);
  expect([inViewer(), inFeed()]).toEqual([second, [second]]);
  await app.advance(3000);
  expect([inViewer(), inFeed(), toast()]).toEqual([second, [first, second], t('something-went-wrong')]);

  await remove();
  expect([inViewer(), inFeed()]).toEqual([first, [first]]);
  await remove();
  await app.advance(500);
  expect([inViewer(), cards()]).toEqual([undefined, []]);
  await app.advance(5000);
  expect(cards()).toEqual([]);
});

test('a long post is filled up after a removal, and opens with all its files', async () => {
  const { app, posts, family } = await startFeed([{ photos: 60 }]);
  const { id = '', files: [first, second] = [] } = posts()[0] ?? {};
  await app.dispatch(family.onRemoveFileFromMemory(id, first?.id ?? ''));
  expect([posts()[0]?.count, posts()[0]?.files?.length]).toEqual([59, 49]);
  await app.advance(1500);
  expect(posts()[0]?.files).toHaveLength(50);
  await app.dispatch(family.onOpenFamilyPost(id, second?.id ?? ''));
  expect([app.nav.getCurrentScene(), posts()[0]?.files?.length]).toEqual(['fileSlider', 59]);
});

test('the viewer stays with a photo far down a long post when the feed, asked for before, arrives', async () => {
  const { app, posts, family } = await startFeed([{ photos: 60 }], { screens: true });
  const { id = '', files = [] } = posts()[0] ?? {};
  await app.controls.addFault({ match: 'post=true', delayMs: 5000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.dispatch(family.onOpenFamilyPost(id, files[0]?.id ?? ''));
  const last = posts()[0]?.files?.[59]?.name ?? '';
  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 59, refresh: true }));
  const isOnShow = () => within(screen.getByTestId('file-slider')).getByRole('img', { name: last });
  for (const passed of [500, 6000]) {
    await app.advance(passed);
    isOnShow();
  }

  await app.controls.deleteItem({ item: posts()[0]?.files?.[54]?.id ?? '' });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  isOnShow();
});

test('cards name their creators, also a former one, and follow what others post and remove', async () => {
  const { app } = await startFeed([{ person: formerMember.id, photos: 8 }], { screens: true });
  expect(cards()[0]?.textContent).toMatch(/^ElsaToday.*\+3Add a description/);
  expect(app.state.familyTab.familyDetails.deviceUsers.map(({ email }) => email)).toEqual([owner.email, partner.email]);

  const [post] = await app.controls.addPosts({ person: partner.id, description: 'At the lake' });
  await app.advance(31_000);
  expect(cards()[0]?.textContent).toMatch(/^Jonas.*At the lake/);
  await app.controls.deletePosts({ post });
  await app.advance(31_000);

  await app.press('Post options');
  await app.settle(() => app.phone.sheet.choose('Remove post'));
  await app.press(/^remove$/i);
  expect([cards(), await app.controls.readPosts()]).toEqual([[], []]);
  screen.getByRole('heading', { name: 'Start sharing' });
});

test('a post from the phone waits as a card of its own until its files have arrived', async () => {
  const { app, family } = await startFeed([{ posts: 21 }], { screens: true });
  const items = ['a.jpg', 'b.jpg'].map((id) => ({ id, uri: `/library/${id}` }));
  for (const { id, uri } of items) app.phone.disk.put(uri, Buffer.from(`The bytes of ${id}`));
  // Another upload has failed, and still waits for the person.
  const gone = [{ id: 'gone.jpg', uri: '/library/gone.jpg' }];
  await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: 'root', items: gone }));
  await app.advance(START_PAUSE);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 5000 });
  await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));
  await app.advance(START_PAUSE);
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: false }));
  await app.dispatch(family.onScrollThresholdReachedFamily());
  await app.dispatch(family.onPostToFamily('SIV', app.box.world.box.content.tree.timeline[0]?.id ?? ''));
  expect(cards()[0]?.textContent).toMatch(/Uploading/);
  expect(within(cards()[0] as HTMLElement).queryByRole('button', { name: 'Post options' })).toBeNull();

  await app.advance(20_000);
  screen.getByRole('button', { name: 'a.jpg' });
  expect(app.state.familyTab.posts.uploadingPosts).toBeNull();
  expect(app.state.uploads.uploadFiles.size).toBe(1);
});

test('a post shows what has arrived though one of its photos has failed, and that one after another try', async () => {
  const { app } = await startFeed([], { screens: true });
  const items = ['a.jpg', 'b.jpg'].map((id) => ({ id, uri: `/library/${id}` }));
  const put = (name: string) => app.phone.disk.put(`/library/${name}`, Buffer.from(`The bytes of ${name}`));
  put('a.jpg');
  await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));
  await app.advance(START_PAUSE + 5000);
  expect(cards().map(({ textContent }) => /Uploading/.test(textContent ?? ''))).toEqual([false]);
  within(cards()[0] as HTMLElement).getByRole('button', { name: 'a.jpg' });

  put('b.jpg');
  await app.dispatch(app.actions.uploads.onRetryUploadsPushed());
  await app.advance(START_PAUSE + 5000);
  within(cards()[0] as HTMLElement).getByRole('button', { name: 'b.jpg' });
});

test('a post whose upload was stopped without a network does not wait for ever', async () => {
  const { app } = await startFeed([{}], { screens: true });
  app.phone.disk.put('/library/a.jpg', Buffer.from('The bytes of a.jpg'));
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  const items = [{ id: 'a.jpg', uri: '/library/a.jpg' }];
  await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));
  await app.advance(START_PAUSE);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(1000);
  await app.dispatch(app.actions.uploads.onCancelUploadsStarted());
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(5000);
  expect(cards().map(({ textContent }) => /Uploading/.test(textContent ?? ''))).toEqual([false]);
});

test('a post and a photo stay away that are removed while the feed is read', async () => {
  const { app, posts, family } = await startFeed([{ photos: 2 }, { photos: 3 }]);
  const [gone, kept] = posts();
  await app.controls.addFault({ match: 'post=true', trickleMs: 3000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.dispatch(family.onRemoveMemory(gone?.id ?? ''));
  await app.dispatch(family.onRemoveFileFromMemory(kept?.id ?? '', kept?.files?.[0]?.id ?? ''));
  await app.advance(4000);
  expect(posts().map(({ id, files }) => [id, files?.length])).toEqual([[kept?.id, 1]]);
});

test('a long post stays whose loaded photos are all removed while the feed is read', async () => {
  const { app, posts, family } = await startFeed([{ photos: 60 }]);
  const { id = '', files = [] } = posts()[0] ?? {};
  await app.controls.addFault({ match: 'post=true', trickleMs: 3000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  for (const file of files) await app.dispatch(family.onRemoveFileFromMemory(id, file.id));
  await app.advance(6000);
  expect(posts().map(({ files, count }) => [files?.length, count])).toEqual([[10, 10]]);
});

test('a photo stays away that is removed from a post while the viewer reads it, or while its removal takes long', async () => {
  const { app, posts, family } = await startFeed([{ photos: 4 }]);
  const { id = '', files: [first, second, ...others] = [] } = posts()[0] ?? {};
  const shown = () => posts()[0]?.files?.flatMap((file) => (file.isBeingDeleted ? [] : file.id));
  await app.controls.addFault({ match: `/fileGroups/${id}?`, trickleMs: 3000, times: 1 });
  await app.dispatch(family.onOpenFamilyPost(id, others[0]?.id ?? ''));
  await app.dispatch(family.onRemoveFileFromMemory(id, first?.id ?? ''));
  await app.advance(4000);
  expect(shown()).toEqual([second, ...others].map((file) => file?.id));

  await app.controls.addFault({ match: '/files/', method: 'DELETE', delayMs: 3000, status: 403, times: 1 });
  await app.dispatch(family.onRemoveFileFromMemory(id, second?.id ?? ''));
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  expect(shown()).toEqual(others.map((file) => file.id));
  await app.advance(4000);
  expect(shown()).toEqual([second, ...others].map((file) => file?.id));
});

test('a post goes whose last photo was removed on another phone', async () => {
  const { app, posts } = await startFeed([{ photos: 1 }, { photos: 2 }]);
  const [{ id } = { id: '' }] = posts().filter(({ count }) => count === 1);
  const { groups } = app.box.world.box.content;
  for (const file of groups.get(id)?.files.keys() ?? [])
    app.box.world.box.content.takeOut(groups.get(id) as never, file);
  await app.advance(31_000);
  expect(posts().map(({ count }) => count)).toEqual([2]);
});

test('a description that is written while the feed is read stays', async () => {
  const { app, posts, family } = await startFeed([{ photos: 1 }]);
  await app.controls.addFault({ match: 'post=true', trickleMs: 3000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.dispatch(app.actions.interactions.onSetFileGroupDescription(posts()[0]?.id ?? '', 'At the lake'));
  await app.advance(4000);
  expect(posts()[0]?.description).toBe('At the lake');
});

test('a like that is given while the feed is read stays', async () => {
  const { app, family } = await startFeed([{ photos: 1 }], { screens: true });
  await app.controls.addFault({ match: 'post=true', trickleMs: 3000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await app.press('Like', 'checkbox');
  await app.advance(4000);
  screen.getByRole('checkbox', { name: 'Like', checked: true });
});

test.each([
  ['the feed is', 'post=true', (app: TestApp) => app.dispatch(app.actions.familyTab.onRefreshFamilyTab({}))],
  [
    'the news of its post are',
    '/sdk/v1/changes',
    async (app: TestApp) => {
      const polls = () => app.box.requests('/sdk/v1/changes').length;
      for (const before = polls(); polls() === before; ) await app.advance(100);
    },
  ],
])('a comment that is written while %s read is still counted afterwards', async (_, match, read) => {
  const { app, posts } = await startFeed([{}], { screens: true });
  const fileGroupID = posts()[0]?.id ?? '';
  await app.controls.addLikes({ group: fileGroupID, person: partner.id });
  await app.controls.addFault({ match, trickleMs: 3000, times: 1 });
  await read(app);
  await app.dispatch(app.actions.interactions.onCreateComment({ fileGroupID, newComment: 'Lovely' }));
  const counted = [];
  for (let seconds = 0; seconds < 6; seconds++) {
    counted.push(within(cards()[0] as HTMLElement).getByRole('button', { name: 'Comment' }).textContent);
    await app.advance(1000);
  }
  expect(new Set(counted)).toEqual(new Set(['1']));
});

test('a like that is given in the viewer while it reads the post stays', async () => {
  const { app, posts } = await startFeed([{ photos: 2 }], { screens: true });
  const { id, files = [] } = posts()[0] ?? {};
  await app.controls.addFault({ match: `/fileGroups/${id}?`, trickleMs: 3000 });
  await app.press(files[0]?.name ?? '');
  await app.advance(500);
  const viewer = within(screen.getByTestId('file-slider'));
  await app.settle(() => fireEvent.click(viewer.getByRole('checkbox', { name: 'Like' })));
  await app.advance(10_000);
  viewer.getByRole('checkbox', { name: 'Like', checked: true });
});

test('a like on a photo stays that is given while the feed is read, or while news of its post wait for the viewer to close', async () => {
  const { app, posts, family } = await startFeed([{ photos: 2 }], { screens: true });
  const { id = '', files = [] } = posts()[0] ?? {};
  const likes = () => posts()[0]?.files?.map(({ myReactions }) => myReactions?.length);
  async function like(index: number) {
    await app.press(files[index]?.name ?? '');
    await app.advance(3000);
    const viewer = within(screen.getByTestId('file-slider'));
    await app.settle(() => fireEvent.click(viewer.getByRole('checkbox', { name: 'Like' })));
    await app.advance(25_000);
    await app.pressBack();
    await app.advance(4000);
  }
  await app.controls.addFault({ match: 'post=true', trickleMs: 5000, times: 1 });
  await app.dispatch(family.onRefreshFamilyTab({ isManualRefresh: true }));
  await like(0);
  expect(likes()).toEqual([1, 0]);

  const polls = () => app.box.requests('/sdk/v1/changes').length;
  await app.controls.addLikes({ group: id, person: partner.id });
  for (const before = polls(); polls() === before; ) await app.advance(100);
  await app.controls.addLikes({ group: id, person: partner.id, guests: 1 });
  await app.controls.addFault({ match: '/sdk/v1/changes', trickleMs: 2000, times: 1 });
  for (const before = polls(); polls() === before; ) await app.advance(100);
  await like(1);
  expect([likes(), posts()[0]?.reactions?.[0]?.count]).toEqual([[1, 1], 2]);
});

test('a like stays that is given while a post is filled up after a deletion', async () => {
  const { app, posts } = await startFeed([{ photos: 65 }], { screens: true });
  const { id = '', parentID = '' } = posts()[0]?.files?.[0] ?? {};
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([id], parentID));
  await app.controls.addFault({ match: '/batch', trickleMs: 3000, times: 1 });
  await app.advance(2000);
  await app.press('Like', 'checkbox');
  await app.advance(4000);
  screen.getByRole('checkbox', { name: 'Like', checked: true });
});

test('a photo of a post shows as soon as the box has looked into it', async () => {
  let look = () => {};
  const { app } = await startFeed([{ photos: 1 }], {
    screens: true,
    before({ box: { world } }) {
      const { content } = world.box;
      const [photo] = content.tree.timeline;
      const body = photo?.body;
      if (!photo || !body) throw new Error('The box has no photo');
      content.write(photo, { ...body, picture: undefined });
      look = () => content.write(photo, body);
    },
  });
  await app.advance(31_000);
  const missing = () => within(cards()[0] as HTMLElement).queryAllByTestId('photo-placeholder').length;
  expect(missing()).toBe(1);
  look();
  await app.advance(31_000);
  expect(missing()).toBe(0);
});

test('a photo of a post that somebody turns or crops on a computer is so in the feed, too', async () => {
  const { app, posts } = await startFeed([{ photos: 1 }]);
  const { content } = app.box.world.box;
  const [photo] = content.tree.timeline;
  const { body } = photo ?? {};
  if (!photo || !body?.picture) throw new Error('The box has no photo');
  // The box may tell of the new size before it has looked into the file.
  const cropped = { ...body, size: 1234 };
  const looked = { ...cropped, picture: { ...body.picture, width: 321 } };
  for (const next of [{ ...body, picture: { ...body.picture, orientation: 6 } }, cropped, looked]) {
    content.write(photo, next);
    await app.advance(31_000);
    const { size, image } = posts()[0]?.files?.[0] ?? {};
    const { orientation, width } = next.picture ?? {};
    expect([size, image?.orientation, image?.width]).toEqual([next.size, orientation, width]);
  }
});

test('the likes of a post that are seen through a notification are on its card too', async () => {
  const { app, posts } = await startFeed([{}], { screens: true });
  const group = posts()[0]?.id ?? '';
  await app.controls.addFault({ match: '/sdk/v1/changes', delayMs: 20_000 });
  await app.controls.addLikes({ group, person: partner.id });
  const about = { deviceId: app.box.world.box.id, fileGroupId: group, isPost: true };
  const additionalData = { eventType: 'REACTION_ADDED', ...about };
  await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
  await app.advance(500);
  await app.press('Done');
  expect(within(cards()[0] as HTMLElement).getByRole('checkbox', { name: 'Like' }).textContent).toBe('1');
});

const OWN = '/library/a.jpg';

function scrollTo(app: TestApp, top: number) {
  const feed = screen.getByTestId('family-posts');
  return app.settle(() => {
    feed.scrollTop = top;
    fireEvent.scroll(feed);
  });
}

test('the feed spins, and loads the pictures of people again, only when it is pulled down, and not after an upload', async () => {
  const { app } = await startFeed([{}], { screens: true });
  app.phone.disk.put(OWN, Buffer.from('The bytes of a.jpg'));
  const feed = screen.getByTestId('family-posts');
  const spinners = () => within(feed).queryAllByRole('progressbar').length;
  const reads = () => app.box.requests('post=true').length;
  const lookUps = () => app.box.requests('user?userId=').length;
  const known = lookUps();
  await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items: [{ id: 'a.jpg', uri: OWN }] }));
  const [before, waiting] = [reads(), spinners()];
  await app.controls.addFault({ match: 'post=true', delayMs: 2000 });
  while (reads() === before) await app.advance(100);
  expect(spinners()).toBe(waiting);
  await app.advance(3000);
  expect(lookUps()).toBe(known);

  const fingerAt = (pageY: number) => ({ touches: [{ pageY }], changedTouches: [{ pageY }] });
  await app.settle(() => fireEvent.touchStart(feed, fingerAt(0)));
  await app.settle(() => fireEvent.touchMove(feed, fingerAt(200)));
  await app.settle(() => fireEvent.touchEnd(feed, fingerAt(200)));
  expect(spinners()).toBe(1);
  await app.advance(3000);
  expect([spinners(), lookUps() > known]).toEqual([0, true]);
});

test.each<[what: string, isSeen: boolean, happen: (app: TestApp) => Promise<unknown>]>([
  [
    'a post that the person makes of a photo on the box',
    true,
    (app) => app.dispatch(app.actions.familyTab.onPostToFamily('SIV', app.state.media.files?.[0]?.id ?? '')),
  ],
  [
    'a post that the person makes of a photo on the phone',
    true,
    (app) => app.dispatch(app.actions.importItems.onImportAndCreatePost({ items: [{ id: 'a.jpg', uri: OWN }] })),
  ],
  [
    'a post that the person is told of and taps',
    true,
    async (app) => {
      await app.controls.addPosts({ person: partner.id });
      const additionalData = { eventType: 'FAMILY_SHARE_CONTENT_ADDED', deviceId: app.box.world.box.id };
      await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
    },
  ],
  [
    'a post of theirs that the box has made when they have read on',
    false,
    async (app) => {
      await app.controls.addFault({ match: 'fileGroups', method: 'POST', delayMs: 6000 });
      await app.dispatch(app.actions.familyTab.onPostToFamily('SIV', app.state.media.files?.[0]?.id ?? ''));
      await scrollTo(app, 4000);
      await app.advance(6000);
    },
  ],
  [
    'a post that somebody else makes',
    false,
    async (app) => {
      await app.controls.addPosts({ person: partner.id });
      await app.advance(31_000);
    },
  ],
])('far down the feed, %s comes into sight: %s', async (_, isSeen, happen) => {
  const { app, posts } = await startFeed([{ posts: 20 }], { screens: true });
  app.phone.disk.put(OWN, Buffer.from('The bytes of a.jpg'));
  const [newest] = posts();
  const list = screen.getByTestId('family-posts');
  await scrollTo(app, 4000);
  const before = list.scrollTop;
  await happen(app);
  await app.advance(START_PAUSE + 1000);
  expect(posts()[0]?.id).not.toBe(newest?.id);
  expect(list.scrollTop === 0).toBe(isSeen);
  expect(list.scrollTop > before).toBe(!isSeen);
});

test('a failed page offers another try, and odd posts do not keep the others from showing', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'post=true', status: 408, times: 2 });
  const { app } = await startFeed([], { screens: true, before });
  const files = [{ id: 'one', name: 'one.jpg', mimeType: 'image/jpeg' }];
  const fileGroups = [
    { id: 'bare', files },
    { id: 'short', count: 4, files },
  ];
  await app.controls.addFault({ match: 'post=true', status: 200, body: { fileGroups }, times: 1 });
  await app.settle(() => fireEvent.click(screen.getByTestId('zeph.retry')));
  await app.advance(500);
  expect(screen.getAllByRole('button', { name: 'one.jpg' })).toHaveLength(2);
});

test.each([
  ['android', 0],
  ['ios', 1],
] as const)('without a network %s keeps %i of its cards', async (os, kept) => {
  const { app } = await startFeed([{}], { screens: true, os });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(cards()).toHaveLength(kept);
  if (!kept) return;
  await app.press('Post options');
  expect([app.phone.alert.shown?.message, app.phone.sheet.shown]).toEqual([expect.stringMatching(/online/), undefined]);
});

test('a post on its way keeps its card though the cloud loses sight of the box for a moment', async () => {
  const { app } = await startFeed([{}], { screens: true });
  app.phone.disk.put('/library/a.jpg', Buffer.from('The bytes of a.jpg'));
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await app.dispatch(
    app.actions.importItems.onImportAndCreatePost({ items: [{ id: 'a.jpg', uri: '/library/a.jpg' }] }),
  );
  await app.advance(START_PAUSE + 1000);
  expect(cards()[0]?.textContent).toMatch(/Uploading/);
  await app.dispatch(app.actions.session.onDeviceDetectedOffline(false));
  await app.advance(1000);
  await app.dispatch(app.actions.session.onDeviceDetectedOnline(true));
  await app.advance(1000);
  expect(cards()[0]?.textContent).toMatch(/Uploading/);
});

test.each([
  ['the feed', { match: 'post=true' }, ({ family }: Feed) => family.onRefreshFamilyTab({ isManualRefresh: false })],
  [
    'another new post',
    { match: 'limit=50', isPart: true },
    ({ app, family }: Feed) => family.onPostToFamily('SIV', app.box.world.box.content.tree.timeline[0]?.id ?? ''),
  ],
])('a post keeps its card though %s was asked for before it was begun', async (_, answer, ask) => {
  const feed = await startFeed([{}], { screens: true });
  const { app } = feed;
  app.phone.disk.put('/library/a.jpg', Buffer.from('The bytes of a.jpg'));
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 60_000 });
  await app.controls.addFault({ ...answer, delayMs: 5000, times: 1 });
  await app.dispatch(ask(feed));
  await app.dispatch(
    app.actions.importItems.onImportAndCreatePost({ items: [{ id: 'a.jpg', uri: '/library/a.jpg' }] }),
  );
  expect(cards()[0]?.textContent).toMatch(/Uploading/);
  await app.advance(6000);
  expect(cards()[0]?.textContent).toMatch(/Uploading/);
});
