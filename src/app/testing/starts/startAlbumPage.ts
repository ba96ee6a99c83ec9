// For tests: the whole app with its screens, and one album on its box.
import { fireEvent, screen } from '@testing-library/react';
import { owner } from '../../../../simulator/family';
import type { Setting } from '../startApp';
import { giveSize, startScreens } from '../startScreens';

export async function startAlbumPage(setting?: Setting) {
  giveSize();
  const { app, change } = await startScreens({ photos: 4, ...setting });
  const library = app.box.world.box.content;
  const photos = [...library.tree.timeline];
  const { albums } = app.actions;

  return {
    app,
    change,
    library,
    photos,
    /** The newest photos, and the first of them as its cover unless told. */
    makeAlbum(count: number, fields: { name?: string; coverId?: string; ownerId?: string } = {}) {
      const album = library.createGroup({ ownerId: owner.id, name: 'Lake', coverId: photos[0]?.id, ...fields });
      for (const photo of photos.slice(0, count)) library.putIn(album, photo);
      return album;
    },
    async open({ id }: { readonly id: string }) {
      await app.dispatch(albums.onOpenAlbum(id));
      await app.settle(() => app.nav.navToScene('albumPage'));
      await app.dispatch(albums.onGetAlbumData({ id }));
      await app.dispatch(albums.onMediaGetAlbumFiles({ id }));
      await app.advance(500);
    },
    /** Opens the album's menu, and goes through the sheets by these entries. */
    async choose(...entries: string[]) {
      await app.press('Album options');
      for (const entry of entries) await app.settle(() => app.phone.sheet.choose(entry));
    },
    async tap(...indexes: number[]) {
      for (const index of indexes) await app.press(photos[index]?.name ?? '', 'checkbox');
    },
    async answer(button: 'confirm' | 'cancel') {
      await app.settle(() => fireEvent.click(screen.getByTestId(`button-${button}-modal`)));
      await app.advance(500);
    },
    type: (value: string) => app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value } })),
  };
}
