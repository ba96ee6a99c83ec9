/*
 * Runs the storage modules for backups, passcode and terms against a phone store replaced by a Map
 * in memory and a vault replaced by base64. The modules under test are the real ones, so the tests
 * look both at what the getters answer and at the raw text left under a key. Both replacements
 * share `texts` and `sealing`, which are reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { PASSCODE } from '@/config/products';
import { keyValue } from '@/platform/key-value';
import * as backup from './cameraBackup';
import { clearPasscode, getPasscode, isPasscodeGone, savePasscode } from './passcode';
import { getTermsOfServiceStatusByUserId, setTermsOfServiceStatusByUserId } from './person';

/**
 * Hoisted, since vitest moves the `vi.mock` calls above the imports and their factories need these
 * two objects by then.
 */
const { texts, sealing } = vi.hoisted(() => ({ texts: new Map<string, string>(), sealing: { works: true } }));

vi.mock('@/platform/key-value', () => ({
  keyValue: {
    // A missing key answers null, while an empty text stays an empty text because `??` looks only
    // for null and undefined.
    get: async (key: string) => texts.get(key) ?? null,
    set: async (key: string, text: string) => void texts.set(key, text),
    remove: async (key: string) => void texts.delete(key),
  },
}));
// Base64 is enough to tell a sealed text from a plain one: "0123" becomes "MDEyMw==". Turning
// `works` off makes only sealing fail; unsealing goes on working.
vi.mock('@/platform/sealing', () => ({
  seal: async (text: string) => (sealing.works ? btoa(text) : Promise.reject(new Error('No key'))),
  unseal: async (text: string) => atob(text),
}));

beforeEach(() => {
  texts.clear();
  sealing.works = true;
});

test('choices made at the same moment are all kept, each person once', async () => {
  // All six calls start before the first has finished, so changes that read and write the list
  // without waiting for each other would lose some. Ada is set twice but listed once, Cy is
  // toggled from absent to present, and Ben is set and then toggled off again, which leaves
  // ["ada","cy"].
  await Promise.all([
    backup.getBackUpStatus('ada'),
    backup.setAutoCameraBackup('ada', true),
    backup.setAutoCameraBackup('ben', true),
    backup.setAutoCameraBackup('ada', true),
    backup.toggleAutoCameraBackup('cy'),
    backup.toggleAutoCameraBackup('ben'),
  ]);
  expect(texts.get('camera_auto_backup')).toBe('["ada","cy"]');
});

test('each acceptance of the terms is noted', async () => {
  expect(await getTermsOfServiceStatusByUserId('ada')).toBe(false);
  // Merely asking has already written the empty list.
  expect(texts.get('TermsOfServices')).toBe('[]');
  // One after the other, so the order is fixed. Unlike the backup lists, this one keeps the second
  // "ada".
  for (const person of ['ada', 'ben', 'ada']) await setTermsOfServiceStatusByUserId(person);
  expect(texts.get('TermsOfServices')).toBe('["ada","ben","ada"]');
  expect(await getTermsOfServiceStatusByUserId('ada')).toBe(true);
});

// Broken JSON, an object and null are all no list. The change must reject and leave the text as it
// was, since writing a fresh list would wipe out what is stored.
test.each(['["ada"', '{}', 'null'])('a list that is stored as %s is not written over', async (text) => {
  texts.set('use_cell_data', text);
  await expect(backup.setUseCellDataForBackup('ben', true)).rejects.toThrow();
  expect(texts.get('use_cell_data')).toBe(text);
  // The failed change must not block later use of the same key.
  texts.set('use_cell_data', '["ben"]');
  expect(await backup.getUseCellDataForBackupStatus('ben')).toBe(true);
});

test('a backup target is replaced in its place, and read in its older form too', async () => {
  expect(await backup.getCameraBackUpToIds('ada')).toBeUndefined();
  expect(texts.get('camera_auto_backup_to')).toBe('[{}]');

  // The older form holds the bare device id. It is read as that device with the root id "root".
  texts.set('camera_auto_backup_to', '[{},{"ada":"box-1"}]');
  expect(await backup.getCameraBackUpToIds('ada')).toEqual({ deviceId: 'box-1', rootId: 'root' });
  await backup.setCameraBackUpToStorage('ben', 'box-2');
  // Ada's entry keeps its place at index 1 and Ben's is added behind it. An omitted root id
  // becomes "root", as for Ben, but an explicit null is stored as null.
  await backup.setCameraBackUpToStorage('ada', null, null);
  expect(JSON.parse(texts.get('camera_auto_backup_to') ?? '')).toEqual([
    {},
    { ada: { deviceId: null, rootId: null } },
    { ben: { deviceId: 'box-2', rootId: 'root' } },
  ]);
  // The entry is still stored, yet a null device id reads as no target at all.
  expect(await backup.getCameraBackUpToIds('ada')).toBeUndefined();
});

test("one person's folders leave those of another alone, and unreadable ones count as none", async () => {
  const camera = { storage1: [{ title: 'Camera', path: '/DCIM' }] };
  await Promise.all([backup.setCameraBackFoldersStorage('ada', camera), backup.setCameraBackFoldersStorage('ben', {})]);
  expect(await backup.getCameraBackUpFolders('ada')).toEqual(camera);
  texts.set('camera_auto_backup_folders', '{');
  expect(await backup.getCameraBackUpFolders('ada')).toEqual({});
});

test('a plain passcode moves to the vault, and is not lost when the vault fails', async () => {
  texts.set(PASSCODE, '0123');
  sealing.works = false;
  // With sealing broken, the plain code is still answered. Saving a new one rejects, and the read
  // further down shows that the old code survived the failed save.
  expect(await getPasscode()).toBe('0123');
  await expect(savePasscode('4567')).rejects.toThrow();

  sealing.works = true;
  expect(await getPasscode()).toBe('0123');
  // The read just before has moved the code, so no stored value equals it any more and the next
  // read has to go through the sealed one.
  expect([...texts.values()]).not.toContain('0123');
  expect(await getPasscode()).toBe('0123');
  await clearPasscode();
  expect(texts.size).toBe(0);
});

test('a lock is not taken away because the phone fails to look for its code', async () => {
  await savePasscode('0123');
  // Only the next read fails. An error is no proof that the code is gone, so the answer must be
  // false; it turns true once the code has really been cleared.
  vi.spyOn(keyValue, 'get').mockRejectedValueOnce(new Error('The disk is busy'));
  expect(await isPasscodeGone()).toBe(false);
  await clearPasscode();
  expect(await isPasscodeGone()).toBe(true);
});
