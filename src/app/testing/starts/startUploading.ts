// For tests: the whole app with files on its phone and an empty folder on its box.
import { createHash } from 'node:crypto';
import type { imagePicker } from '@/store/actions/content/uploads';
import { homeOf } from '../../../../simulator/controls/content/content';
import { owner } from '../../../../simulator/family';
import { type Setting, startApp } from '../startApp';

type Upload = Parameters<typeof imagePicker.onLibraryItemsSelected>[0];

/** From the choice of files to their hand-over. */
export const START_PAUSE = 1500;

const contentOf = (name: string) => Buffer.from(`The bytes of ${name}`);

/** How the box lists a file of the phone that has arrived unchanged. */
export const whole = (name: string, as = name) => ({
  name: as,
  size: contentOf(name).length,
  hash: createHash('sha256').update(contentOf(name)).digest('hex'),
});

export async function startUploading(setting: Setting = {}) {
  const app = await startApp({ photos: 0, ...setting });
  const { box } = app.box.world;
  const folder = box.content.create({ name: 'Inbox', ownerId: owner.id, parentID: homeOf(box, owner).id });

  function itemAt(uri: string, name: string) {
    app.phone.disk.put(uri, contentOf(name));
    return { id: name, uri, timeStamp: Date.UTC(2024, 4, 1, 12) };
  }

  /** A name stands for a file of the phone's library. */
  const choose = (chosen: readonly (string | Upload['items'][number])[], upload: Partial<Upload> = {}) => {
    const items = chosen.map((item) => (typeof item === 'string' ? itemAt(`/library/${item}`, item) : item));
    return app.dispatch(
      app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: folder.id, items, ...upload }),
    );
  };

  return {
    app,
    folder,
    library: box.content,
    choose,
    async upload(...how: Parameters<typeof choose>) {
      await choose(...how);
      await app.advance(START_PAUSE);
    },
    /** A copy as the camera or a share leaves it. */
    async stage(name: string) {
      const { newStagedPath } = await import('@/platform/transfers/staging');
      return itemAt(newStagedPath(name), name);
    },
    onBox: async (where: { box?: string; folder?: string } = {}) =>
      (await app.box.controls.readFolder({ folder: folder.id, ...where })).map(({ id: _, ...file }) => file),
    states: () => [...app.state.uploads.uploadFiles.values()].map(({ status }) => status),
    sends: () => app.box.requests('/content').filter(({ method }) => method === 'PUT'),
  };
}
