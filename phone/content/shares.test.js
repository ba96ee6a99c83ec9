/*
 * Checks how a document shared by another app is taken in, refused or given up. A test prepares
 * the mocked expo-sharing with offer, sets things going through openLink or a change of app state,
 * and then reads data, which yields the staged items or rejects with a code. The module under test
 * keeps the current share between tests, so each one closes what it has opened. Only the first
 * calls watch, and the later ones build on that.
 */
import { applicationId } from 'expo-application';
import { File } from 'expo-file-system';
import sharing from 'expo-sharing/build/SharingNativeModule';
import { AppState, BackHandler, Linking, Platform } from 'react-native';
import { files } from '@/platform/files';
import { shareExtension } from '@/platform/share-extension';

const isIOS = Platform.OS === 'ios';
const { cache, documents } = files.directories();
const FOREIGN = isIOS ? 'file:///private/var/mobile/Containers/Shared/AppGroup/1/a.pdf' : 'content://org.scanner/7';

let openLink;
jest.spyOn(Linking, 'addEventListener').mockImplementation((_, listener) => {
  openLink = listener;
  return { remove() {} };
});
const exitApp = jest.spyOn(BackHandler, 'exitApp').mockImplementation(() => {});
// Clearing really empties the mocked payloads, so a test can see that a share was used up.
sharing.clearSharedPayloads.mockImplementation(() => sharing.getSharedPayloads.mockReturnValue([]));

/** As the package does, it leaves a copy in the cache if the file can be read. */
async function offer(
  value,
  { isReadable = true, name = '../Scan #1.pdf', shareType = 'file', payloads = [{ value, shareType }] } = {},
) {
  // Nothing is ever written under the name "missing", so an unreadable share resolves to a file
  // that does not exist.
  const path = `${cache}/expo-sharing/${isReadable ? 'scan' : 'missing'}`;
  if (isReadable) await files.write(path, 'A scan');
  sharing.getSharedPayloads.mockReturnValue(payloads);
  sharing.getResolvedSharedPayloadsAsync.mockResolvedValue([
    { value, contentUri: files.uri(path), contentMimeType: 'application/pdf', originalName: name },
  ]);
}

test('the share that has started the app is staged under a clean name, and removed when it is given up', async () => {
  await offer(FOREIGN);
  shareExtension.watch(() => {});
  const [{ uri }] = await shareExtension.data();
  // Gives false if the file lies outside the documents, and otherwise the part after the sign:
  // "../Scan #1.pdf" has become "_Scan #1.pdf", with no path left in it.
  expect(uri.startsWith(documents) && uri.split('±')[1]).toBe('_Scan #1.pdf');
  expect(await files.read(uri)).toBe('A scan');
  expect(sharing.getSharedPayloads()).toEqual([]);

  shareExtension.close();
  // Closing does not return the removal to wait for, so pending work gets a turn before the file
  // is looked for.
  await new Promise(setImmediate);
  expect([shareExtension.current(), await files.exists(uri)]).toEqual([undefined, false]);
  expect(exitApp).toHaveBeenCalledTimes(isIOS ? 0 : 1);
});

const onAndroid = isIOS ? test.skip : test;

onAndroid('a name that is too long for the package’s own copy loses no document', async () => {
  // The name has 152 characters but takes about 280 bytes in UTF-8, more than the 255 that file
  // systems commonly allow. With no copy in the cache, the text can only come from the source file
  // written here.
  const [name, scan] = [`${'Λογαριασμός '.repeat(12)}2024.pdf`, new File(FOREIGN)];
  scan.create({ intermediates: true });
  scan.write('A long one');
  await offer(FOREIGN, { isReadable: false, name });
  openLink({ url: 'com.example.crh://expo-sharing' });
  const [item] = await shareExtension.data();
  expect([item.name, await files.read(item.uri)]).toEqual([name, 'A long one']);
  shareExtension.close();
  // The last test counts on this address being unreadable, so the source must not stay behind.
  scan.delete();
});

onAndroid('a text file is taken, and not once more when the app is opened from the list of recent apps', async () => {
  const notes = { type: 'text/plain', stream: 'content://org.notes/1' };
  await offer(notes.stream, { payloads: sharing.payloadsOf(notes) });
  openLink({ url: 'com.example.crh://expo-sharing' });
  expect(await shareExtension.data()).toHaveLength(1);
  shareExtension.close();

  // The same document comes once more, now marked as coming from the history, and must not become
  // the current share.
  await offer(notes.stream, { payloads: sharing.payloadsOf({ ...notes, isFromHistory: true }) });
  for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
  expect(shareExtension.current()).toBeUndefined();
});

onAndroid('a film that was given up while it was still being copied can be shared again at once', async () => {
  const comeBack = () => {
    for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
  };
  await offer(FOREIGN);
  // A promise that never settles holds the first share in the middle of its copying. It serves one
  // call, after which the result set by offer applies again.
  sharing.getResolvedSharedPayloadsAsync.mockReturnValueOnce(new Promise(() => {}));
  openLink({ url: 'com.example.crh://expo-sharing' });
  shareExtension.close();
  comeBack();
  expect(shareExtension.current()).toBeUndefined();

  openLink({ url: 'com.example.crh://expo-sharing' });
  comeBack();
  expect(await shareExtension.data()).toHaveLength(1);
  shareExtension.close();
});

onAndroid('only who comes straight from the other app is led back there', async () => {
  exitApp.mockClear();
  // The round that passes through the background expects no exit and comes first, because the mock
  // is cleared only once, before both.
  for (const states of [['background', 'active'], ['active']]) {
    await offer(FOREIGN);
    openLink({ url: 'com.example.crh://expo-sharing' });
    for (const state of states) for (const [, tell] of AppState.addEventListener.mock.calls) tell(state);
    await shareExtension.data();
    shareExtension.close();
    expect(exitApp).toHaveBeenCalledTimes(states.length === 1 ? 1 : 0);
  }
});

const onIPhone = isIOS ? test : test.skip;

onIPhone(
  'a share is refused when the phone could not read one of its files, rather than taken without it',
  async () => {
    // One file missing beside a good one, then a missing one alone. Inside the loop, files is this
    // list and not the imported module.
    for (const files of [[FOREIGN, undefined], [undefined]]) {
      await offer(FOREIGN, { payloads: sharing.payloadsOfItems(files) });
      openLink({ url: 'com.example.crh://expo-sharing' });
      await expect(shareExtension.data()).rejects.toMatchObject({ code: 'NOT_SUPPORTED' });
      shareExtension.close();
    }
  },
);

onIPhone('a photo arrives that another app shares with a caption, be it an empty one', async () => {
  // An empty caption is still text, unlike the undefined that stands for an unread file above, and
  // in neither case does the caption count as an item.
  for (const caption of ['At the lake', '']) {
    await offer(FOREIGN, { payloads: sharing.payloadsOfItems([FOREIGN, caption]) });
    openLink({ url: 'com.example.crh://expo-sharing' });
    expect(await shareExtension.data()).toHaveLength(1);
    shareExtension.close();
  }
});

/**
 * The first address names the app's own provider behind a user number, and the second leaves
 * /storage once %2E%2E is decoded to two dots. Both are refused although a readable copy exists;
 * the third only lacks that copy and gets another code.
 */
const OF_ANDROID = [
  [`content://0@${applicationId}.FileSystemFileProvider/tokens`, {}, 'NOT_SUPPORTED'],
  ['file:///storage/%2E%2E/data/data/tokens', {}, 'NOT_SUPPORTED'],
  ['file:///storage/emulated/0/a.pdf', { isReadable: false }, 'PERMISSION_DENIED'],
];

test.each([
  [files.uri(`${documents}/tokens`), {}, 'NOT_SUPPORTED'],
  ['Some words', { shareType: 'text' }, 'NOT_SUPPORTED'],
  [FOREIGN, { isReadable: false }, 'NOT_SUPPORTED'],
  ...(isIOS ? [] : OF_ANDROID),
])('%s is refused', async (value, how, code) => {
  await offer(value, how);
  openLink({ url: 'com.example.crh://expo-sharing' });
  await expect(shareExtension.data()).rejects.toMatchObject({ code });
  shareExtension.close();
});
