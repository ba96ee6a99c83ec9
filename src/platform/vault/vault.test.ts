import { beforeEach, expect, test, vi } from 'vitest';
import { keyValue } from '../key-value';
import { vault } from '.';

const databases = vi.hoisted(() => new Map<string, Map<string, unknown>>());

vi.mock('../openBrowserStore', () => ({
  openBrowserStore(name: string) {
    const entries = new Map<string, unknown>();
    databases.set(name, entries);
    return {
      get: async (key: string) => entries.get(key),
      set: async (key: string, value: unknown) => void entries.set(key, value),
      setFirst: async (key: string, value: unknown) => void (entries.has(key) || entries.set(key, value)),
      remove: async (key: string) => void entries.delete(key),
      keys: async () => [...entries.keys()],
    };
  },
}));

beforeEach(() => {
  for (const entries of databases.values()) entries.clear();
});

test('keeps texts of any kind and size, and none of them in the clear', async () => {
  const large = 'Grüße 👋 '.repeat(300_000);
  await Promise.all([vault.set('token', 'secret'), vault.set('large', large), vault.set('empty', '')]);

  expect(await vault.get('token')).toBe('secret');
  expect(await vault.get('large')).toBe(large);
  expect(await vault.get('empty')).toBe('');
  expect(await keyValue.get('vault:token')).not.toMatch(/secret|c2VjcmV0/);
});

test('what cannot be unsealed counts as not there, but not what is out of reach', async () => {
  expect(await vault.get('never')).toBeNull();

  await vault.set('token', 'secret');
  await keyValue.set('vault:token', 'no sealed text');
  expect(await vault.get('token')).toBeNull();

  await vault.set('token', 'secret');
  databases.get('sorelo-keys')?.clear();
  expect(await vault.get('token')).toBeNull();

  await vault.set('token', 'secret');
  vi.spyOn(keyValue, 'get').mockRejectedValueOnce(new Error('The store is busy'));
  await expect(vault.get('token')).rejects.toThrow('busy');
  expect(await vault.get('token')).toBe('secret');
});

test('the last call decides, however long the ones before it take', async () => {
  const long = 'long'.repeat(500_000);
  void vault.set('token', long);
  void vault.remove('token');
  expect(await vault.get('token')).toBeNull();

  void vault.set('token', long);
  void vault.set('token', 'short');
  expect(await vault.get('token')).toBe('short');
});
