import { expect, test } from 'vitest';
import { kept } from './kept';

test('of entries that are stored at the same time, none takes another away', async () => {
  const names = ['upload', 'backup', 'ledger', 'choices'];
  await Promise.all(names.map((name) => kept.set(name, name)));
  expect(await Promise.all(names.map(kept.get))).toEqual(names);
});
