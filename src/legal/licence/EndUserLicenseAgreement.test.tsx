import { fireEvent, render, screen } from '@testing-library/react';
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import { withStore } from '@/components/testing/withStore';
import { EULA_VERSION } from '@/config/legal';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { eula } from './agreement';
import { EndUserLicenseAgreement } from './EndUserLicenseAgreement';

function open(EULAVersion: string | null, language = 'en') {
  const state = { eula: { EULAVersion }, language };
  const { store, element } = withStore(<EndUserLicenseAgreement />, { state, reducers: { eula } });
  render(element);
  return store;
}

const title = () => screen.findByRole('heading', { name: 'END-USER LICENSE AGREEMENT' });
const agree = () => screen.queryByRole('button', { name: 'I agree' });
const back = () => screen.queryByRole('button', { name: 'Back' });

test.each([
  ['nothing was accepted', null],
  ['an older version was', '4078-705022-A08'],
])('asks for agreement while %s', async (_, version) => {
  const store = open(version);
  navToScene('endUserLicenseAgreement');
  expect(await title()).toBeTruthy();
  expect(back()).toBeNull();

  fireEvent.click(agree() as HTMLElement);

  expect(getCurrentScene()).toBe('landing');
  expect(store.getState().eula.EULAVersion).toBe(EULA_VERSION);
});

test('shows the accepted agreement for reading, with a way back', async () => {
  open(EULA_VERSION);
  expect(await title()).toBeTruthy();
  expect(back()).toBeTruthy();
  expect(agree()).toBeNull();
});

test('a language without a text of its own gets the English one', async () => {
  open(null, 'xx');
  expect(await title()).toBeTruthy();
});

test('addresses written in capitals open in lower case, and an e-mail address opens a message', async () => {
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  open(null);

  fireEvent.click(await screen.findByRole('link', { name: 'HTTPS://CIRROVA.EXAMPLE.COM/PRIVACY' }));
  fireEvent.keyDown(screen.getByRole('link', { name: 'SECURITY@CIRROVA.EXAMPLE.COM' }), { key: 'Enter' });

  await expect
    .poll(() => openURL.mock.calls)
    .toEqual([['https://cirrova.example.com/privacy'], ['mailto:security@cirrova.example.com']]);
});
