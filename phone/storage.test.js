import store from 'expo-sqlite/kv-store';
import { Platform } from 'react-native';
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

const onIPhone = Platform.OS === 'ios' ? test : test.skip;

onIPhone('the script loads before the first unlock, and knows the id of the phone from then on', () => {
  jest.isolateModules(() => {
    const native = require('expo-secure-store/build/ExpoSecureStore');
    const closed = jest.spyOn(native, 'getValueWithKeySync').mockImplementation(() => {
      throw new Error('User interaction is not allowed');
    });
    const { getDeviceInfo, getDeviceInfoForSumo } = require('@/config/phone');
    const ids = () => [getDeviceInfo().uniqueId, getDeviceInfoForSumo().id];
    expect(ids()).toEqual(['', '']);
    closed.mockRestore();
    const [id] = ids();
    expect(id).toMatch(/./);
    expect(ids()).toEqual([id, id]);
  });
});

test('Android makes another key where it can no longer use its own, and an iPhone waits until it opens its own', async () => {
  const stored = new Map();
  function start() {
    jest.resetModules();
    const native = require('expo-secure-store/build/ExpoSecureStore');
    const open = ({ keychainService }) => {
      if (!keychainService) throw new Error('Keystore operation failed');
    };
    jest.spyOn(native, 'getValueWithKeyAsync').mockImplementation(async (key, place) => {
      open(place);
      return stored.get(key) ?? null;
    });
    jest.spyOn(native, 'setValueWithKeyAsync').mockImplementation(async (text, key, place) => {
      open(place);
      stored.set(key, text);
    });
    return require('@/platform/sealing');
  }
  const sealing = start();
  await expect(sealing.unseal('sealed before')).rejects.toThrow();
  if (Platform.OS === 'ios') {
    await expect(sealing.seal('tokens')).rejects.toThrow();
    return;
  }
  const sealed = await Promise.all([sealing.seal('tokens'), sealing.seal('record')]);
  expect(await Promise.all(sealed.map(start().unseal))).toEqual(['tokens', 'record']);
});
