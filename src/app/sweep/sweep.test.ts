// A sweep that finds nothing is worth something only if each of its checks can fail.
import { expect, test } from 'vitest';
import { error } from '@/store/actions/app/diagnostics';
import { startApp } from '../testing/startApp';
import { runStage, type Stage } from './sweep';

/** Does all that must not happen, as soon as the person cannot be read. */
const careless: Pick<Stage, 'begin'> = {
  async begin(setting) {
    const app = await startApp(setting);
    const album = await app.controls.addAlbum({ name: 'Summer', photos: 1 });
    return {
      app,
      async play() {
        if ((await fetch(`${app.box.world.url}/identity/userinfo`)).status !== 503) return;
        await app.controls.deleteAlbum({ album });
        await app.dispatch(error.onCatch(new TypeError('Careless')), app.actions.session.onLogout());
        await app.advance(1000);
        await app.settle(() => app.nav.navToScene('fullScreenSpinner'));
      },
      isReported: () => true,
      isDone: () => false,
      hasRecovered: () => false,
    };
  },
};

test('every check complains of an app that does everything wrong', async () => {
  const { complaints } = await runStage(careless, 'crh', { calls: ['GET /identity/userinfo'], answer: '503' });
  expect(complaints).toEqual(
    expect.arrayContaining([
      'a spinner for ever on fullScreenSpinner',
      'success is reported',
      'no recovery on fullScreenSpinner',
      expect.stringMatching(/^lost: .* in Summer/),
      'lost: the session',
      'signed out',
      'thrown: TypeError: Careless',
    ]),
  );
});
