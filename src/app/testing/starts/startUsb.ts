// For tests: the app of a box with a drive plugged in.
import { type Setting, startApp } from '../startApp';

export async function startUsb(setting: Setting = {}) {
  let drive = '';
  const app = await startApp({
    photos: 4,
    ...setting,
    async before(world) {
      drive = String(await world.box.controls.setDrive({ isPlugged: true }));
      await world.box.controls.setCopies({ pace: 1000 });
      await setting.before?.(world);
    },
  });
  return {
    app,
    drive,
    usb: app.actions.usb,
    job: () => app.state.usb.status,
    isChecking: () => app.state.spinner.isUSBspinner,
    polls: () => app.box.requests('/fileCopies').filter(({ method }) => method === 'GET').length,
    /** The copies that the box was asked for: the id in the address, and the body. */
    starts: () =>
      app.box
        .requests('/copy')
        .map(({ address, body }) => [
          decodeURIComponent(address.split('/').at(-2) ?? ''),
          JSON.parse(String(body) || 'null'),
        ]),
  };
}
