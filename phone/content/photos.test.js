/*
 * Checks the modules that stand between the app and the phone's permissions, crop picker, haptics
 * and prompts, with the native side faked. Most tests prepare the next native answers and then
 * compare what the module makes of them. Expectations split by platform where the phones differ,
 * so the same file runs for both.
 */
import haptics from 'expo-haptics/src/ExpoHaptics';
import manipulator from 'expo-image-manipulator/src/NativeImageManipulatorModule';
import picker from 'expo-image-picker/src/ExponentImagePicker';
import { ActionSheetIOS, Alert, PermissionsAndroid, Platform } from 'react-native';
import { phoneSystem } from '@/config/checks';
import { pickCropped } from '@/platform/crop-picker';
import { feelSuccess, feelTap } from '@/platform/haptics';
import { systemAlert, systemSheet } from '@/platform/prompts';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';

const isIOS = Platform.OS === 'ios';
// The level is set before the permissions are loaded. That is why they come by require: an import
// would be hoisted above this line.
phoneSystem.apiLevel = isIOS ? 0 : 35;
const { permissions } = require('@/platform/permissions');

test.each([
  ['photo', library.requestPermissionsAsync],
  ['camera', picker.requestCameraPermissionsAsync],
])('the %s permission is undetermined until the person has answered', async (name, request) => {
  // Nobody has been asked yet, and that must not be reported as a refusal.
  expect(await permissions.check(name)).toBe('undetermined');
  request.mockResolvedValueOnce({ status: 'denied', granted: false });
  expect(await permissions.request(name)).toBe('denied');
  request.mockResolvedValueOnce({ status: 'granted', granted: true });
  expect(await permissions.request(name)).toBe('authorized');
});

test('whoever shows the app only some photos is offered others by an iPhone, too, but not right after that answer', async () => {
  library.requestPermissionsAsync.mockResolvedValue({ status: 'granted', granted: true, accessPrivileges: 'limited' });
  expect(await permissions.request('photo')).toBe('authorized');
  // The person has just chosen the photos in the system's own question, so a second picker
  // straight after it would be one too many.
  expect(library.presentPermissionsPicker).not.toHaveBeenCalled();

  // Now access is already granted, though limited, before the request begins. That is the case in
  // which an iPhone offers the picker for more photos.
  library.getPermissionsAsync.mockResolvedValueOnce({ status: 'granted', granted: true, accessPrivileges: 'limited' });
  expect(await permissions.request('photo')).toBe('authorized');
  expect(library.presentPermissionsPicker).toHaveBeenCalledTimes(isIOS ? 1 : 0);
});

(isIOS ? test : test.skip)('an iPhone that lets the app add photos, and see none, says so', async () => {
  // The argument tells the two questions apart: whoever asks for adding alone is granted it,
  // whoever asks for reading is denied. Each of the two calls below uses up one of the prepared
  // answers.
  const answer = async (isOnlyToAdd) => ({ status: isOnlyToAdd ? 'granted' : 'denied', granted: isOnlyToAdd });
  library.getPermissionsAsync.mockImplementationOnce(answer).mockImplementationOnce(answer);
  expect([await permissions.check('photo'), await permissions.mayAddPhotos()]).toEqual(['denied', true]);
});

test('whoever has let the app use the camera only once is asked again, and not sent to the settings', async () => {
  // Both answers say denied, and canAskAgain alone decides: true leads to another question, false
  // is final.
  const revoked = { status: 'denied', granted: false, canAskAgain: true };
  picker.getCameraPermissionsAsync.mockResolvedValueOnce(revoked);
  expect(await permissions.check('camera')).toBe('undetermined');
  picker.getCameraPermissionsAsync.mockResolvedValueOnce({ ...revoked, canAskAgain: false });
  expect(await permissions.check('camera')).toBe('denied');
});

test('a refusal of the places in photos is remembered, and a noted yes grants nothing', async () => {
  jest.spyOn(PermissionsAndroid, 'check').mockResolvedValue(false);
  jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('never_ask_again');
  const seen = [await permissions.check('media_location')];
  // The request in this array is made before the loop begins, so both values exist before the
  // first is recorded.
  for (const noted of ['authorized', await permissions.request('media_location')]) {
    await permissions.record('media_location', noted);
    seen.push(await permissions.check('media_location'));
  }
  // On Android the states run so: nothing noted gives undetermined, a noted yes that the system
  // contradicts gives denied, and the recorded refusal gives restricted. An iPhone has no such
  // permission and says authorized throughout.
  expect(seen).toEqual(isIOS ? Array(3).fill('authorized') : ['undetermined', 'denied', 'restricted']);
});

test('two questions that meet are answered both, though Android tells an answer only to whoever has asked last', async () => {
  let answer;
  // There is one variable for the answer, and each new question overwrites it. If both questions
  // were open at once, the first could no longer be resolved and its caller would wait for ever.
  const ask = (reply) => () => new Promise((resolve) => (answer = () => resolve(reply)));
  jest.spyOn(PermissionsAndroid, 'request').mockImplementationOnce(ask('granted'));
  library.requestPermissionsAsync.mockImplementationOnce(ask({ status: 'granted', granted: true }));
  const heard = [];
  for (const name of ['notification', 'photo']) permissions.request(name).then(() => heard.push(name));
  for (const _ of ['the first', 'the second']) {
    // Gives pending promises time to run, so that the next question has been put before it is
    // answered.
    await new Promise(setImmediate);
    answer();
  }
  await new Promise(setImmediate);
  expect(heard).toEqual(['notification', 'photo']);
});

test('the crop picker gives a square of the side asked for, nothing on a cancel, and an error for a broken file', async () => {
  const image = { saveAsync: async () => ({ base64: 'AAAA' }) };
  // Each step returns the same object, as the calls are chained, and the picture comes out of the
  // last one.
  const steps = { crop: jest.fn(() => steps), resize: jest.fn(() => steps), renderAsync: jest.fn(async () => image) };
  manipulator.manipulate.mockReturnValue(steps);
  picker.launchCameraAsync.mockResolvedValue({ assets: [{ uri: 'file:///a.jpg', width: 900, height: 700 }] });
  picker.launchImageLibraryAsync.mockResolvedValue({ canceled: true, assets: null });

  expect(await pickCropped('camera', 400)).toEqual({ mime: 'image/jpeg', data: 'AAAA' });
  // The largest centred square of 900 by 700 has a side of 700, and half of the 200 left over
  // gives an origin of 100. Only then is it scaled to 400.
  expect(steps.crop).toHaveBeenCalledWith({ originX: 100, originY: 0, width: 700, height: 700 });
  expect(steps.resize).toHaveBeenCalledWith({ width: 400, height: 400 });
  expect(await pickCropped('library', 400)).toBeNull();
  steps.renderAsync.mockRejectedValue(new Error('Not a picture'));
  // Whatever the native side says, callers get this one code for a picture that cannot be read.
  await expect(pickCropped('camera', 400)).rejects.toMatchObject({ code: 'E_NO_IMAGE_DATA_FOUND' });
  // Android already fails to show it for cropping.
  picker.launchImageLibraryAsync.mockRejectedValueOnce(new Error('Failed to parse PhotoPicker result'));
  await expect(pickCropped('library', 400)).rejects.toMatchObject({ code: 'E_NO_IMAGE_DATA_FOUND' });
});

test('a phone without a motor does not fail the success pattern or the tap', async () => {
  // A rejection that came through would fail the test at the await. The check after it makes sure
  // that the motor was asked at all.
  haptics.notificationAsync.mockRejectedValueOnce(new Error('No motor'));
  await feelSuccess();
  expect(haptics.notificationAsync).toHaveBeenCalledWith('success');
  haptics.impactAsync.mockRejectedValueOnce(new Error('No motor'));
  await feelTap();
  expect(haptics.impactAsync).toHaveBeenCalledWith('light');
});

test("alerts are the system's, and on iOS the sheet is too", () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  systemAlert({ title: 'Sure?', message: '', buttons: [{ text: 'OK' }], cancelable: true });
  expect(alert).toHaveBeenCalledWith('Sure?', '', [{ text: 'OK' }], { cancelable: true });

  // The fake sheet answers at once with the second option. Where there is no system sheet, the
  // optional call does nothing and no answer comes.
  jest.spyOn(ActionSheetIOS, 'showActionSheetWithOptions').mockImplementation((_, answer) => answer(1));
  const answer = jest.fn();
  systemSheet?.show({ options: ['Name', 'Size'] }, answer);
  expect(answer.mock.calls).toEqual(isIOS ? [[1]] : []);
});
