// For tests: the share tab of the owner, with whom the neighbour shares folders, files and an album.
import { screen } from '@testing-library/react';
import { neighbour, owner } from '../../../../simulator/family';
import { type Setting, startApp } from '../startApp';

export async function startShareTab(setting: Setting = {}) {
  let nextId = '';
  const app = await startApp({
    photos: 6,
    screens: true,
    ...setting,
    async before(world) {
      nextId = (await world.box.controls.addNeighbours({ withShares: true })).neighboursBox;
      await setting.before?.(world);
    },
  });
  const next = app.box.world.boxes.get(nextId) as typeof app.box.world.box;
  const onNext = { box: next.id, person: neighbour.id };
  await app.settle(() => app.nav.navToScene('shareTab'));
  await app.advance(1000);

  const list = () => app.state.sharedWithMe;
  const idOf = (name: string) => Object.values(list().sharedFilesInfo).find((item) => item?.name === name)?.id ?? '';
  return {
    app,
    /** The neighbour's box. */
    next,
    onNext,
    idOf,
    /** The neighbour takes back what he has shared with the owner. */
    revoke: (name: string) => app.controls.shareItem({ ...onNext, item: idOf(name), receiver: owner.id }),
    /** The names in the open folder; a placeholder has none. */
    names: () =>
      [...(list().folders[list().history.at(-1) ?? '']?.values() ?? [])].map((row) => ('name' in row ? row.name : '')),
    /** The rows that take no press. */
    dimmed: () => screen.queryAllByRole('button', { name: 'That item is disabled' }),
    async menuOf(name: string) {
      await app.press(`Options button for ${name}`);
      return app.phone.sheet.shown?.options;
    },
    async choose(option: string) {
      await app.settle(() => app.phone.sheet.choose(option));
      await app.advance(1000);
    },
    toasts: app.toasts,
  };
}
