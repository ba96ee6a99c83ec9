/*
 * Runs `handleApp` against a simulated box to show how `isMapped` decides what becomes of a
 * refusal.
 */
import { expect, test } from 'vitest';
import { startApps } from '@/app/testing/starts/startApps';
import { getToken } from '@/store/selectors';

test('a refused change of an app fails when it is mapped, and is yielded when it is not', async () => {
  const { app } = await startApps({ generation: 'linux' });
  const { handleApp } = await import('./apps');
  const box = [app.box.world.box.network.proxyURL, app.select(getToken) ?? '', 'lumiframe'] as const;
  expect(await handleApp(...box, 'GET', 'M', true)).toMatchObject({ id: 'lumiframe' });
  // The fault comes after a read that succeeded, so the 403 below stems from it and not from a
  // wrong address or token.
  await app.controls.addFault({ match: '/sdk/v1/apps/', status: 403 });
  expect(await handleApp(...box, 'PUT', 'M', false)).toMatchObject({ status: 403 });
  await expect(handleApp(...box, 'PUT', 'M', true)).rejects.toThrow('403');
});
