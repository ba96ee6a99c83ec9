// For tests: the app on a box without the sample albums, with the means to make and open others.
import { type Setting, startApp } from '../startApp';

export async function startAlbums(setting: Setting = {}) {
  const app = await startApp({ photos: 12, ...setting });
  const { albums, media } = app.actions;
  for (const { id } of await app.controls.readAlbums({})) await app.controls.deleteAlbum({ album: id });

  async function open(id: string) {
    for (const each of [albums.onOpenAlbum(id), albums.onGetAlbumData({ id }), albums.onMediaGetAlbumFiles({ id })])
      await app.dispatch(each);
    return id;
  }
  return {
    app,
    albums,
    open,
    /** Makes an album of the newest photos on the box, opens it and gives its id. */
    openNew: async (name: string, photos = 3) => open(await app.controls.addAlbum({ name, photos })),
    refresh: () => app.dispatch(media.onMediaRefreshAlbums()),
    /** The ids of the timeline's photos, newest first. */
    photoIds: () => app.state.media.files?.map(({ id }) => id) ?? [],
    shownIds: () => app.state.albums.selectedAlbumFiles.map(({ id }) => id),
    onBox: async (name: string) => (await app.controls.readAlbums({})).find((album) => album.name === name),
    toasts: app.toasts,
  };
}
