import store from 'expo-sqlite/kv-store';
import { keyValue } from '@/platform/key-value';
import { vault } from '@/platform/vault';

test('a secret comes back to the letter, also from an old Android', async () => {
  const secret = JSON.stringify({ refreshToken: 'Grüße 🔑' });
  await vault.set('tokens', secret);
  expect(await vault.get('tokens')).toBe(secret);
  await vault.set('tokens', '');
  expect(await vault.get('tokens')).toBe('');
});

test('the last value stays, although the phone takes longer over the first', async () => {
  const { setItem } = store;
  const slowly = async (...given) => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    return setItem(...given);
  };
  jest.spyOn(store, 'setItem').mockImplementationOnce(slowly).mockRejectedValueOnce(new Error('Full'));
  const writes = ['first', 'lost', 'last'].map((text) => keyValue.set('name', text));
  expect(await keyValue.get('name')).toBe('last');
  expect((await Promise.allSettled(writes)).map(({ status }) => status)).toEqual([
    'fulfilled',
    'rejected',
    'fulfilled',
  ]);
});
