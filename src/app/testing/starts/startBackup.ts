// For tests: the whole app on a phone whose photos may be backed up.
import type { BackupProgress } from '@/platform/transfers/types';
import { getCurrentDeviceID } from '@/store/selectors';
import { homeOf } from '../../../../simulator/controls/content/content';
import { owner } from '../../../../simulator/family';
import { type Setting, startApp } from '../startApp';

/** Long enough for all that follows a sign-in. */
export const SETTLED = 8000;

const byName = (one: { name: string }, other: { name: string }) => one.name.localeCompare(other.name);

/** Of a phone's items the 4th and the 10th lie in the folder "Messages", and the 7th in "Holidays" on a memory card. */
export async function startBackup({ onPhone = 3, ...setting }: Setting & { readonly onPhone?: number } = {}) {
  const app = await startApp({
    photos: 0,
    device: setting.os === 'ios' ? { name: 'Ada’s phone' } : { manufacturer: 'Acme', model: 'One' },
    ...setting,
    async before(world) {
      const { controls } = world.box;
      await controls.setPhone({ changes: { permissions: { photo: 'authorized', media_location: 'authorized' } } });
      await controls.fillPhoneLibrary({ photos: onPhone, hasVideos: true });
      await setting.before?.(world);
    },
  });
  await app.advance(SETTLED);
  const folder = setting.os === 'ios' ? "Ada's phone Camera Roll Backup" : 'Acme One Camera Backup';

  return {
    app,
    folder,
    async switchOn(rootId?: string) {
      const { onSetBackupToDevice, onAutoBackupSet } = app.actions.backupActions;
      await app.dispatch(onSetBackupToDevice({ deviceId: app.select(getCurrentDeviceID), rootId }));
      await app.dispatch(onAutoBackupSet(true));
    },
    async progress(): Promise<BackupProgress | undefined> {
      const { transfers } = await import('@/platform/transfers');
      return transfers.getBackupProgress();
    },
    /** The newest first. */
    onPhone: async () => (await app.controls.readPhoneLibrary({})).map(({ name, sha256 }) => ({ name, hash: sha256 })),
    /** In the order of `onPhone`, as long as the names are the camera's. */
    onBox(box = app.box.world.box) {
      const { tree } = box.content;
      const place = tree.named(homeOf(box, owner), folder);
      const files = place ? tree.children(place).map(({ name, body }) => ({ name, hash: body?.hash })) : [];
      return files.sort((one, other) => byName(other, one));
    },
    sends: () => app.box.requests('/content').filter(({ method }) => method === 'PUT').length,
    /** The app leaves the front and comes back, which starts a run. */
    async comeBack() {
      await app.settle(() => app.phone.appState.set('background'));
      await app.settle(() => app.phone.appState.set('active'));
    },
  };
}
