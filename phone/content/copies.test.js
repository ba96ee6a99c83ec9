/*
 * Checks how files, links and videos are handed to the system: to the photo library, to other apps
 * and to the share sheet. The native modules behind them are mocked, and the tests read there
 * which address, type and app they were given. What is expected depends on the platform of the
 * run, and some tests are skipped on iOS. One-time answers are used up in the order of the calls.
 */
import { File } from 'expo-file-system';
import launcher from 'expo-intent-launcher/build/ExpoIntentLauncher';
import sharing from 'expo-sharing/build/SharingNativeModule';
import { Linking, Platform } from 'react-native';
import sheet from 'react-native/Libraries/ActionSheetIOS/NativeActionSheetManager';
import { files } from '@/platform/files';
import { otherApps } from '@/platform/open-in';
import { photoLibrary } from '@/platform/photo-library';
import { systemShareSheet } from '@/platform/share-sheet';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';

const isIOS = Platform.OS === 'ios';
const { cache } = files.directories();

test('the library is handed the address of a file, once the person has let the app write there', async () => {
  // On iOS writing is refused until the permission has been requested, so saving without asking
  // first fails in create. Elsewhere it is allowed from the start, and the test does not demand a
  // request.
  let mayWrite = !isIOS;
  library.requestPermissionsAsync.mockImplementation(async () => {
    mayWrite = true;
  });
  library.Asset.create.mockImplementation(async () => {
    if (!mayWrite) throw new Error('Permission to access the media library was not granted');
  });
  await photoLibrary.saveToCameraRoll(`${cache}/a b.jpg`, 'Beach.jpg');
  expect(library.Asset.create).toHaveBeenCalledWith(expect.stringMatching(/^file:.*\/a%20b\.jpg$/));
});

test('a copy goes to another app under an address that is encoded once', async () => {
  // contentUri is a getter on the prototype above File's own. The stub is a plain function because
  // it needs `this`, the file that is asked.
  jest.spyOn(Object.getPrototypeOf(File.prototype), 'contentUri', 'get').mockImplementation(function () {
    return this.uri.replace('file:', 'content:');
  });
  // The name already holds the escape %23. Encoding it once more would give Plan_%25232.pdf, which
  // neither pattern matches.
  await otherApps.openFile(`${cache}/Plan_%232.pdf`, 'application/pdf');
  const address = expect.stringMatching(isIOS ? /^file:.*\/Plan_%232\.pdf$/ : /^content:.*\/Plan_%232\.pdf$/);
  if (isIOS) expect(sharing.shareAsync).toHaveBeenCalledWith(address, { mimeType: 'application/pdf' });
  else {
    const intent = { data: address, type: 'application/pdf', flags: 1 };
    expect(launcher.startActivity).toHaveBeenCalledWith('android.intent.action.VIEW', intent);
  }
});

test('a copy that is to be sent goes to the apps that send, and not to one that shows it', async () => {
  // Calls recorded by an earlier test would otherwise fail the last check, that no activity was
  // started.
  launcher.startActivity.mockClear();
  await otherApps.sendFile(`${cache}/Letter_%232.pdf`, 'application/pdf');
  const address = expect.stringMatching(/^file:.*\/Letter_%232\.pdf$/);
  expect(sharing.shareAsync).toHaveBeenCalledWith(address, { mimeType: 'application/pdf' });
  expect(launcher.startActivity).not.toHaveBeenCalled();
});

test('the sheet for a link ends, also where an app was chosen and its message not sent', async () => {
  // The sheet reports a chosen app together with completed: false. The promise must still resolve,
  // and the limit of five seconds fails the test if it never does.
  Object.assign(sheet.left, { activityType: 'com.apple.UIKit.activity.Message', completed: false });
  expect(await systemShareSheet({ title: 'Share', message: 'https://example.com/album?theme=love' })).toBe(true);
}, 5000);

const onAndroid = isIOS ? test.skip : test;

onAndroid('the sheet for a link counts as open when the app is left for it, and spares it the lock', async () => {
  const onEnd = jest.fn();
  const ended = systemShareSheet({ title: 'Share', message: 'https://example.com/album' }).then(onEnd);
  await new Promise((resolve) => setTimeout(resolve, 100));
  // After 100 ms the sheet must still count as open. An early end would pass for the person being
  // back in the app. The await that follows then proves that it does end.
  expect(onEnd).not.toHaveBeenCalled();
  await ended;
});

onAndroid('a document opens in Word, whatever app the phone prefers for it', async () => {
  await otherApps.openInOfficeApp('word', `${cache}/Plan.docx`);
  expect(launcher.phone.app).toBe('com.microsoft.office.word');

  // Another app of the maker’s can answer to Word’s scheme, by which the phone tells that Word is there.
  launcher.startActivity.mockRejectedValueOnce(new Error('No Activity found to handle Intent'));
  // The first start is refused, and the caller hears nothing of it: a further start, which no
  // longer insists on the one app, leaves the file to the preferred one.
  await otherApps.openInOfficeApp('word', `${cache}/Plan.docx`);
  expect(launcher.phone.app).toBe('preferred');
});

test('a phone without a player says no, and one whose player refuses fails', async () => {
  // This refusal is a plain object without a message. Its words sit in cause.description and have
  // to come out as the message of an error.
  const cause = { description: 'Refused', code: 'E_PLAYER' };
  launcher.startActivity
    .mockRejectedValueOnce(new Error('android.content.ActivityNotFoundException: No Activity found to handle Intent'))
    .mockRejectedValueOnce({ isOperational: true, cause });
  // Both ways to open a video get the same sequence, first no player, then a refusal, then
  // success, so the three calls below expect the same on each platform.
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValueOnce(false).mockResolvedValue(true);
  jest.spyOn(Linking, 'openURL').mockRejectedValueOnce(new Error('Refused'));

  expect(await otherApps.playVideo('https://box/video')).toBe(false);
  await expect(otherApps.playVideo('https://box/video')).rejects.toThrow('Refused');
  expect(await otherApps.playVideo('https://box/video')).toBe(true);
});
