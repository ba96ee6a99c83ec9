// For tests: the app with the means to walk through the folders of its box.
import { type Setting, startApp } from '../startApp';

export async function startExplorer(setting: Setting = {}) {
  const app = await startApp({ photos: 4, ...setting });
  const idOf = (item: string) => app.controls.findItem({ item });
  return {
    app,
    idOf,
    files: app.actions.files,
    /** Opens a folder by its path, and gives its id. */
    async open(path: string) {
      const id = await idOf(path);
      await app.dispatch(app.actions.files.onFolderSelected(id));
      return id;
    },
    /** The names in a folder, by default the one on show; nothing while it has no list. */
    names: (folderId = app.state.history.last('')) =>
      app.state.folders
        .get(folderId)
        ?.map((id) => app.state.files.get(id)?.name)
        .toArray(),
    /** The queries with which the box was asked to list a folder. */
    listings: (folderId: string) =>
      app.box
        .requests(`/filesSearch/parents?ids=${folderId}&`)
        .map(({ address }) => Object.fromEntries(new URLSearchParams(address.split('?')[1]))),
    toasts: app.toasts,
  };
}
