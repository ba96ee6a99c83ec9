import { owner } from '../../simulator/family';
import { radioIdOf } from '../../simulator/wifi/peripheral';
import { openApp, storedState } from '../support/app';
import { expect, test } from '../support/test';

test.use({ env: 'prod' });

test('the check for secrets finds every kind in every place, and nothing that only looks like one', async ({
  page,
  secrets,
  controls,
  address,
}) => {
  const { id } = await controls.readCodes();
  await controls.addItem({ kind: 'text', name: 'Our day.txt' });
  const called = page.waitForRequest((request) => 'authorization' in request.headers());
  await openApp(page);
  const planted = {
    token: (await called).headers().authorization?.replace('Bearer ', '') ?? '',
    passcode: secrets.add('passcode', '0417'),
    wifi: secrets.add('Wi-Fi password', 'salt & pepper'),
    pdf: secrets.add('PDF password', 'lilac'),
    home: `Our%20day.txt is at ${address}/box/${id}/local, and near ${radioIdOf(id)}`,
  };
  await expect.poll(() => storedState(page)).toContain(owner.email);
  await page.evaluate(({ token }) => console.log('1a2b-0417-3c4d', 5.0417, 104170, token.slice(-8)), planted);
  await secrets.expectNoLeak(page);

  await page.evaluate(async ({ token, passcode, wifi, pdf, home }) => {
    localStorage.setItem('a', JSON.stringify([...passcode]));
    sessionStorage.setItem('a', btoa(pdf));
    console.log({ request: { headers: { token } } });
    history.replaceState(history.state, '', `?password=${encodeURIComponent(wifi)}`);
    history.replaceState(history.state, '', '/');
    await (await caches.open('a')).put('/b', new Response(token));
    const file = await (await navigator.storage.getDirectory()).getFileHandle('a', { create: true });
    await new Blob([wifi]).stream().pipeTo(await file.createWritable());
    await new Promise((made) => {
      const request = indexedDB.open('a');
      request.onupgradeneeded = () => request.result.createObjectStore('entries').put({ passcode }, 'vault:b');
      request.onsuccess = made;
    });
    localStorage.setItem('home', home);
    const records = { logs: `${token.slice(-9)} ${home}`, analytics: passcode, 'crashes/api/1/envelope/': pdf };
    for (const [path, body] of Object.entries(records)) await fetch(`/collector/${path}`, { method: 'POST', body });
  }, planted);

  const found = (await secrets.findLeaks(page)).map((leak) => leak.split(': …')[0]?.replace(/http:.*\//, ''));
  expect([...new Set(found)].sort()).toEqual([
    'Bluetooth id in logs',
    'PDF password in crashes',
    'PDF password in sessionStorage/a',
    'Wi-Fi password in files/a',
    'Wi-Fi password in history',
    'file name in logs',
    'local address in logs',
    'passcode in a/vault:b',
    'passcode in analytics',
    'passcode in localStorage/a',
    'token in caches/a/b',
    'token in console',
    'token in logs',
  ]);
});
