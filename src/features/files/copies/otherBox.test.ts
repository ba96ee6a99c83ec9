// Files on somebody else's box, which the selected box knows nothing of.
import { screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { t } from '@/i18n/t';

const ALBUM = 'A weekend at the lake';
const QUOTE = 'Fence quote.pdf';

async function start() {
  const started = await startShareTab();
  await started.app.controls.setPermission({ name: 'photo', status: 'authorized' });
  const { downloads } = started.app.phone;
  return { ...started, arrived: () => downloads.map(({ name, content = [] }) => [name, content.length > 0]) };
}

test('a shared photo is saved to the phone', async () => {
  const { menuOf, choose, toasts, arrived } = await start();
  await menuOf('Our apple tree.jpg');
  await choose(t('save-to-device'));
  expect([toasts().at(-1), arrived()]).toEqual([t('saved-to-device'), [['Our apple tree.jpg', true]]]);
});

test('a file of a shared album opens in another app', async () => {
  const { app, next, idOf, arrived } = await start();
  const { groups, tree } = next.content;
  const [album, quote] = [groups.get(idOf(ALBUM)), tree.find(idOf(QUOTE))] as const;
  if (!album || !quote) throw new Error('The neighbour shares less than expected');
  const plan = next.content.create({ ...quote, name: 'Plan.pdf' });
  next.content.putIn(album, plan);
  await app.press(`Open ${ALBUM}`);
  await app.dispatch(app.actions.detailView.onItemSelectedById(plan.id));
  await app.advance(1000);
  await app.press(t('open-in'));
  await app.advance(1000);
  expect([arrived(), app.state.ui.prepareToExport.inProgress]).toEqual([[['Plan.pdf', true]], undefined]);
  const paths = app.told.map(({ meta }) => (meta as { path?: string } | undefined)?.path);
  expect(paths).toContain('prepare_shared_with_me_file_to_export');
});

test.each([
  ['Allotment', 'Shared with me/Allotment'],
  ['Photos', 'Cirrova Tamsel/Photos'],
])('the information on the shared folder "%s" names its place as "%s"', async (name, place) => {
  const { menuOf, choose } = await start();
  await menuOf(name);
  await choose(t('file-info.title'));
  expect(within(screen.getByRole('dialog', { name: 'Info' })).getByText(place)).toBeTruthy();
});
