/*
 * Runs the whole app against a simulated box, makes chosen requests fail or drag, and checks what
 * becomes of a post to the family. Each test posts the ids of the first three loaded files and
 * moves the app's clock on. It then looks at the posts on the box, or at the actions and toasts
 * the app has told. Where posts are counted, the count from before the first press is taken off,
 * so those the box starts with do not matter.
 */
import { expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { FAMILY_TAB } from '@/store/types/content/family';

// Each fault is spread over { match: '/batch', times: 1 }, so a row without a match of its own
// strikes '/batch', and one with '/fileGroups' strikes that instead. The title also picks the
// sign-out or the restart below, so rewording it there would silently drop that step.
test.each([
  ['a sign-out', { match: '/fileGroups', method: 'POST', delayMs: 3000 }],
  ['70 s without an answer', { trickleMs: 70_000 }],
  ['a reply that is cut', { isCut: true }],
  ['the end of the app', { isSilent: true }],
  ['a lost answer to its creation', { match: '/fileGroups', method: 'POST', isCut: true }],
])('a post gets its photos in spite of %s', async (trouble, fault) => {
  const app = await startApp({ photos: 12 });
  const { familyTab, session } = app.actions;
  const posts = () => [...app.box.world.box.content.groups.values()].filter(({ isPost }) => isPost);
  const known = new Set(posts());
  const ids = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  await app.controls.addFault({ match: '/batch', times: 1, ...fault });
  await app.dispatch(familyTab.onPostToFamily('Photos tab', ids));
  if (trouble === 'a sign-out') await app.dispatch(session.onLogout());
  if (trouble === 'the end of the app') await app.restart();
  // Outlasts the slowest row, whose answer trickles for 70 s, by another 30 s.
  await app.advance(100_000);
  const made = posts().filter((post) => !known.has(post));
  // Holds two rules at once: exactly one post is new, and its files are the three ids in the order
  // asked for.
  expect(made.map(({ files }) => [...files.keys()].map(({ id }) => id))).toEqual([ids]);
  expect(app.told.map(({ type }) => type)).not.toContain(familyTab.onPostToFamilyFailed().type);
});

test('a post that is asked for again while a slow box is still at work on it is there once', async () => {
  const app = await startApp({ edition: 'ulo', photos: 12 });
  const { familyTab } = app.actions;
  const ids = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  const count = async () => (await app.controls.readPosts()).length;
  const before = await count();
  const post = () => app.dispatch(familyTab.onPostToFamily('Photos tab', ids));
  await app.controls.addFault({ match: '/sdk/', delayMs: 4000 });
  await post();
  // With the first press above, the presses come at 0, 3 and 6 s. The last round only waits.
  for (const wait of [3000, 3000, 30_000]) {
    await app.advance(wait);
    if (wait < 30_000) await post();
  }
  expect((await count()) - before).toBe(1);
  expect(app.told.filter(({ type }) => type === FAMILY_TAB.POST_TO_FAMILY_SUCCEEDED)).toHaveLength(1);

  // Once it is there, another one is meant.
  await post();
  await app.advance(30_000);
  expect((await count()) - before).toBe(2);
});

test('a post that has failed and was made again is not there twice after a restart', async () => {
  const app = await startApp({ photos: 12 });
  const { familyTab } = app.actions;
  const ids = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  // Posts without files are left out of the count.
  const count = async () => (await app.controls.readPosts()).filter(({ fileIds }) => fileIds.length > 0).length;
  const before = await count();
  await app.controls.addFault({ match: '/batch', method: 'POST', status: 500 });
  await app.dispatch(familyTab.onPostToFamily('Photos tab', ids));
  await app.advance(5 * 60_000);
  expect(app.told.map(({ type }) => type)).toContain(familyTab.onPostToFamilyFailed().type);
  await app.controls.clearFaults();
  await app.dispatch(familyTab.onPostToFamily('Photos tab', ids));
  // Restarts without advancing the clock after the second press.
  await app.restart();
  await app.advance(60_000);
  expect((await count()) - before).toBe(1);
});

test.each([
  ['is refused tells so', 403, ['Posted to Kinfold', 'Something went wrong']],
  ['somebody has deleted meanwhile tells nothing of it', 404, ['Posted to Kinfold']],
])('a post of which one photo %s', async (_, status, told) => {
  const app = await startApp({ edition: 'ulo', photos: 12 });
  const ids = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  await app.controls.addFault({ match: '/files/', method: 'PUT', isPart: true, status, times: 1 });
  await app.dispatch(app.actions.familyTab.onPostToFamily('Photos tab', ids));
  await app.advance(1000);
  expect(app.toasts()).toEqual(told);
});
