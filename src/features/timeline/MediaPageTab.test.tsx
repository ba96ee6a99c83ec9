import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { fitPreview } from '@/components/pictures/preview';
import { t } from '@/i18n/t';
import { media } from '@/store/actions/content/timeline';
import type { FileRecord } from '@/store/state/content/records';
import { monthEntries, yearsOf } from './scrubber/months';

const ADD = t('media-view-add-photos').toUpperCase();
const SELECT = t('edit-and-organize').toUpperCase();
const EMPTY = t('media-list.empty-list-header');
const button = (name: string) => screen.queryByRole('button', { name });
const list = () => screen.queryByTestId('timeline');

async function openTab(setting?: Setting) {
  const app = await startApp({ screens: true, ...setting });
  await app.press(t('photos-page-title'), 'tab');
  return app;
}

test.each([
  ['crh', true],
  ['pvo', false],
] as const)('%s: an empty timeline says so, and offers to add photos: %s', async (edition, offersToAdd) => {
  await openTab({ edition, photos: 0 });
  expect(screen.getByRole('heading', { name: EMPTY })).toBeTruthy();
  expect(!!button(ADD)).toBe(offersToAdd);
  expect(button(t('select-date'))?.getAttribute('aria-disabled')).toBe('true');
});

test('once every photo is deleted, photos can be added but no album is offered', async () => {
  const app = await openTab({ photos: 2 });
  await app.dispatch(app.actions.files.onDeleteMultipleSelected(app.state.media.files?.map(({ id }) => id) ?? []));
  await app.press(ADD);
  expect(app.phone.sheet.shown?.options).toEqual([t('action-upload-photos-videos'), t('action-take-photo')]);
});

test('the photos of a deleted folder leave the timeline, and do not fill it as deleted ones', async () => {
  const app = await openTab({ photos: 3 });
  const folder = await app.controls.addItem({ kind: 'folder', name: 'Old phone' });
  for (const name of ['A.jpg', 'B.jpg']) await app.controls.addItem({ kind: 'photo', folder: folder.id, name });
  await app.advance(35_000);
  expect(app.state.media.files).toHaveLength(5);
  await app.dispatch(app.actions.files.onDeleteSelected(folder.id, folder.parentID));
  expect([app.state.media.files?.length, screen.queryAllByTestId('media-deleted-item')]).toEqual([3, []]);
});

test('a failure shows in place of photos that have not come, and above those that are there', async () => {
  const app = await openTab();
  const fail = () => app.box.faults.add({ match: 'filesSearch/mediaTime', status: 500, times: 1 });
  const hasFailed = () => !!screen.queryByText(t('media-list.error-list-body'));
  fail();
  await app.dispatch(media.onRefreshMedia());
  expect([!!list(), !!button(SELECT), hasFailed()]).toEqual([true, true, true]);
  await app.press(t('zeph.retry'));
  expect(hasFailed()).toBe(false);

  fail();
  await app.dispatch(media.onSelectType('VIDEOS'));
  expect([list(), button(SELECT), hasFailed()]).toEqual([null, null, true]);
  await app.press(t('zeph.retry'));
  expect([!!list(), !!button(t('media-tabs.videos'))]).toEqual([true, true]);
});

test('when only the page above a month fails, the month shows, and that page can be asked for again', async () => {
  const app = await openTab({ photos: 300 });
  await app.dispatch(media.onSelectType('PHOTOS'));
  app.box.faults.add({ match: 'limit=306', status: 500, times: 1 });
  await app.dispatch(media.onSetMtPaginationMonth({ month: app.state.media.MTG?.at(3)?.maxTime ?? '' }));
  expect([!!list(), !!button(t('media-tabs.photos'))]).toEqual([true, true]);
  const before = app.state.media.files?.length ?? 0;

  await app.press(t('zeph.retry'));
  expect(app.state.media.files?.length).toBeGreaterThan(before);
  expect(button(t('zeph.retry'))).toBeNull();
});

test('who deletes all of a month, above which nothing has loaded, is shown the newer photos and not an empty box', async () => {
  const app = await openTab({ photos: 300 });
  app.box.faults.add({ match: 'limit=306', status: 500, times: 1 });
  await app.dispatch(media.onSetMtPaginationMonth({ month: app.state.media.MTG?.at(-1)?.maxTime ?? '' }));
  await app.dispatch(app.actions.files.onDeleteMultipleSelected(app.state.media.files?.map(({ id }) => id) ?? []));
  expect([!!list(), screen.queryByRole('heading', { name: EMPTY })]).toEqual([true, null]);
});

test('a further page that fails can be asked for again at the end of the list', async () => {
  const app = await openTab({ photos: 200 });
  app.box.faults.add({ match: 'pageToken=', status: 500, times: 1 });
  await app.settle(() => {
    const timeline = list() as Element;
    timeline.scrollTop = 1_000_000;
    fireEvent.scroll(timeline);
  });
  await app.advance(20_000);
  expect(app.state.media.files).toHaveLength(102);
  await app.press(t('zeph.retry'));
  expect([(app.state.media.files?.length ?? 0) > 102, button(t('zeph.retry'))]).toEqual([true, null]);
});

test('a month that has lost its last photo can no longer be gone to, but one that is loaded in part can', async () => {
  const app = await openTab({ photos: 250 });
  const isDoomed = ({ image }: FileRecord) => /^(2026-04|2025-12)/.test(image?.date ?? '');
  const [first = '', ...others] = (app.state.media.files ?? []).filter(isDoomed).map(({ id }) => id);
  const { onDeleteMultipleSelected } = app.actions.files;
  const months = () => screen.getByTestId('timeline-months').textContent;

  await app.dispatch(onDeleteMultipleSelected(others));
  await app.press(t('select-date'));
  expect(months()).toMatch(/May 2026April 2026March 2026.*December 2025/);
  await app.dispatch(onDeleteMultipleSelected([first]));
  expect(months()).toMatch(/May 2026March 2026.*December 2025/);
});

test('a month to which a new photo comes is listed once, however the box writes its beginning', async () => {
  const june = { count: 1, minTime: '2026-06-01T00:00:00.000Z', maxTime: '2026-06-30T23:59:59.999Z' };
  const body = { mediaTimeGroups: [june] };
  const before = ({ box }: Pick<TestApp, 'box'>) =>
    void box.faults.add({ match: 'mediaTimeGroups', status: 200, body, times: 1 });
  const app = await openTab({ before });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes' });
  await app.advance(35_000);
  await app.press(t('select-date'));
  expect(screen.getByTestId('timeline-months').textContent).toBe('June 2026');
});

test('photos without a date, which the box counts in a group without times, take no month from the panel', async () => {
  const june = { count: 1, minTime: '2026-06-01T00:00:00Z', maxTime: '2026-06-30T23:59:59Z' };
  const before = ({ box }: Pick<TestApp, 'box'>) =>
    void box.answer('mediaTimeGroups', { mediaTimeGroups: [june, { count: 3 }] });
  const app = await openTab({ before });
  await app.press(t('select-date'));
  expect(screen.getByTestId('timeline-months').textContent).toBe('June 2026');
});

test('months that could not be read can be asked for again from their panel', async () => {
  const before = ({ box }: Pick<TestApp, 'box'>) =>
    void box.faults.add({ match: 'mediaTimeGroups', status: 500, times: 2 });
  const app = await openTab({ before });
  await app.press(t('select-date'));
  await app.press(t('zeph.retry'));
  expect(screen.getByTestId('timeline-months').textContent).toContain('2026');
});

test('the filter shows that a box has no videos, and the layout switches once in three seconds', async () => {
  const app = await openTab({ photos: 3 });
  const layout = () => app.state.multiSort.mediaGridView.mosaicGridView;
  const before = layout();
  await app.advance(3000);
  await app.press(t('select-grid-view'));
  await app.press(t('select-grid-view'));
  expect(layout()).toBe(!before);

  await app.press(t('media-tabs.all'));
  expect(app.phone.sheet.shown?.options.at(-1)).toBe(t('cancel'));
  await app.settle(() => app.phone.sheet.choose(t('media-tabs.videos')));
  expect(screen.getByText(t('media-list.empty-list-header-video'))).toBeTruthy();
});

test('ulo offers the filter by creator even when it never learns who uses the box', async () => {
  const app = await openTab({ edition: 'ulo' });
  await app.advance(3000);
  await app.press(t('my-photos'));
  expect(app.phone.sheet.shown?.options.at(-1)).toBe(t('cancel'));
  await app.settle(() => app.phone.sheet.choose(t('media-show-all-content')));
  expect(button(t('all-photos'))).toBeTruthy();
});

test('a pull reads the photos anew, but not under the hand of somebody who is choosing some', async () => {
  const app = await openTab();
  async function pull() {
    const before = app.box.requests('filesSearch/mediaTime').length;
    const grid = screen.getByTestId('timeline');
    const at = (pageY: number) => {
      const touches = [{ identifier: 0, target: grid, pageX: 0, pageY }];
      return { touches, changedTouches: touches };
    };
    await app.settle(() => fireEvent.touchStart(grid, at(0)));
    await app.settle(() => fireEvent.touchMove(grid, at(200)));
    await app.settle(() => fireEvent.touchEnd(grid, { ...at(200), touches: [] }));
    return app.box.requests('filesSearch/mediaTime').length > before;
  }
  expect(await pull()).toBe(true);
  await app.press(SELECT);
  expect(await pull()).toBe(false);
});

test('select mode ends with its close button, and when the network goes', async () => {
  const app = await openTab();
  await app.press(SELECT);
  expect(screen.getByText(t('select-mode-title-items-selected', { numberOfSelectedFiles: 0 }))).toBeTruthy();
  await app.press(t('cancel'));
  expect(app.state.media.isSelectMode).toBe(false);

  await app.press(SELECT);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect([app.state.media.isSelectMode, list()]).toEqual([false, null]);
});

test('a January stays in its year, and a month is listed once', () => {
  const month = (name: string) => ({ count: 1, minTime: `${name}-01T00:00:00Z`, maxTime: `${name}-31T23:59:59Z` });
  const entries = monthEntries(['2024-03', '2024-03', '2024-01'].map(month));
  expect(entries.map(({ text }) => text)).toEqual(['March 2024', 'January 2024']);
  expect(yearsOf(entries)).toEqual(['2024']);
});

test.each([
  [4000, 3000, { width: 320, height: 240 }],
  [1000, 3000, { width: 240, height: 720 }],
  [200, 100, { width: 200, height: 100 }],
])('a preview of %i by %i fits the screen as %o', (width, height, fitted) => {
  expect(fitPreview({ width, height }, { width: 400, height: 800 })).toEqual(fitted);
});
