// For tests: the app on its page of apps, with the list loaded.
import { onTestFinished, vi } from 'vitest';
import { type Setting, startApp } from '../startApp';

interface AppsSetting extends Setting {
  readonly generation?: 'first' | 'second' | 'linux';
  /** The person has yet to agree to the terms and to read the notice about changes. */
  readonly isFirstVisit?: boolean;
}

export async function startApps({ generation = 'linux', isFirstVisit, ...setting }: AppsSetting = {}) {
  const app = await startApp({
    photos: 1,
    ...setting,
    async before(world) {
      await world.box.controls.setGeneration({ generation });
      // Otherwise the offer to back up the phone stands before the alerts of the apps.
      await world.box.controls.setPhone({ changes: { permissions: { photo: 'authorized' } } });
      await setting.before?.(world);
    },
  });
  const opened: string[] = [];
  const opener = vi.spyOn(window, 'open').mockImplementation((link) => {
    opened.push(String(link));
    return null;
  });
  onTestFinished(() => opener.mockRestore());

  const { appsActions, settingsActions, sci } = app.actions;
  async function openPage() {
    await app.dispatch(appsActions.onGetAppCatalog());
    await app.settle(() => app.nav.navToScene('apps'));
    await app.advance(1000);
  }
  if (!isFirstVisit) await app.dispatch(settingsActions.onTermsOfServiceShow(false), sci.onInfoPopupShown());
  await openPage();
  return { app, openPage, opened };
}
