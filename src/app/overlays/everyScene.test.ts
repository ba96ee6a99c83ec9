// Every scene in every edition, with each kind of layer over it.
import { expect, test } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import type { TestApp } from '../testing/startApp';
import { startScreens } from '../testing/startScreens';

const { detailView, privacyStatement, remoteMessage, settingsActions } = actions;

/** How a person comes to a scene that shows what they have chosen. Any other opens by its name. */
const WAYS: { readonly [Scene in SceneKey]?: (app: TestApp) => Promise<void> } = {
  async fileSlider(app) {
    await app.press('Photos', 'tab');
    await app.dispatch(detailView.onItemSelected({ selectedIdx: 0 }));
  },
};

const LEFT_OUT: Readonly<Record<string, string>> = {
  toast: 'draws the layers',
  passcodeVerify: 'hides all layers',
  splash: 'is gone before anything can lie over it',
  audioPlayer: 'closes at once without a piece of music',
  copyFromUSB: 'gives way to the dialog of the drive when none is plugged in',
  copyToUSB: 'gives way to the dialog of the drive when none is plugged in',
  sharedAlbumPage: 'closes at once without an album of somebody else',
};

const news = remoteMessage.onSetRemoteMessageConfig({
  appVersion: '1',
  showRemoteMessageCard: false,
  remoteMessageCard: {},
  remoteMessagePopUp: { title: 'News' },
});

/** The name of the layer on top, if there is one. */
const layerOnTop = () =>
  [...document.querySelectorAll('[aria-modal]')]
    .filter((layer) => !layer.closest('[aria-hidden="true"], [inert]'))
    .at(-1)?.ariaLabel;

/**
 * Lays a notice, a question that wants an answer and an alert on one another, and leaves them one by one. An alert on
 * iOS wants an answer too.
 */
async function leaveLayers(app: TestApp, os: 'android' | 'ios') {
  const leave = os === 'ios' ? app.pressEscape : app.pressBack;
  const { showAlert } = await import('@/components/prompts/showAlert');
  await app.dispatch(news, remoteMessage.onShowRemoteMessagePopUp(), privacyStatement.onPrivacyStatementShow(true));
  await app.settle(() => showAlert({ title: 'Sure?', cancelable: true }));
  const seen = [layerOnTop()];
  const note = async (step: Promise<void>) => {
    await step;
    seen.push(layerOnTop());
  };
  await note(os === 'ios' ? app.settle(() => app.phone.alert.press('OK')) : leave());
  await note(leave());
  await note(app.dispatch(privacyStatement.onPrivacyStatementShow(false)));
  await note(leave());
  return seen;
}

test.each([
  ['crh', 'android'],
  ['crh', 'ios'],
  ['ulo', 'android'],
  ['ulo', 'ios'],
  ['pvo', 'android'],
  ['pvo', 'ios'],
] as const)(
  'in %s on %s a way out closes the layer on top, and the scene stays',
  { timeout: 300_000 },
  async (edition, os) => {
    const { app } = await startScreens({ edition, os });
    await app.dispatch(settingsActions.onPassCodeSet()); // so that the app draws its alerts, and not the system
    const { screens } = await import('../screens');
    const { dropAlerts } = await import('@/components/prompts/alertQueue');
    const { closeAlert } = await import('@/components/prompts/drawn');
    await app.advance(20_000); // past the offer of a backup
    const found: Record<string, unknown> = {};
    for (const scene of Object.keys(screens) as SceneKey[]) {
      if (scene in LEFT_OUT) continue;
      await app.settle(() => app.nav.reset('lightbox'));
      await app.settle(() => app.nav.navToScene('activity'));
      await (WAYS[scene]?.(app) ?? app.settle(() => app.nav.navToScene(scene)));
      // What the scene itself has to say at once.
      await app.settle(() => {
        dropAlerts();
        closeAlert();
      });
      const own = layerOnTop();
      const seen = await leaveLayers(app, os);
      const question = t('privacy-statement');
      const isRight = JSON.stringify(seen) === JSON.stringify(['Sure?', question, question, 'News', own]);
      if (!isRight || app.nav.getCurrentScene() !== scene) found[scene] = [app.nav.getCurrentScene(), own, ...seen];
    }
    expect(found).toEqual({});
  },
);
