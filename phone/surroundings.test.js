import { readFileSync } from 'node:fs';
import { act, render } from '@testing-library/react-native';
import { BatteryState } from 'expo-battery';
import battery from 'expo-battery/build/ExpoBattery';
import { File, Paths } from 'expo-file-system';
import { OrientationLock } from 'expo-screen-orientation';
import screen from 'expo-screen-orientation/build/ExpoScreenOrientation';
import review from 'expo-store-review/build/ExpoStoreReview';
import { AppState, Linking, NativeModules, PermissionsAndroid, Platform, StatusBar } from 'react-native';
import { Provider } from 'react-redux';
import { phoneSystem } from '@/config/checks';
import { hidePicture } from '@/platform/app-state';
import { onLink } from '@/platform/links';
import { lockToLandscape, lockToPortrait, unlockAllOrientations } from '@/platform/orientation';
import { power } from '@/platform/power';
import { requestReview } from '@/platform/store-review';

test('the window on Android finds out whether the list of apps may picture it', () => {
  const isAndroid = Platform.OS === 'android';
  const [, name] = /File\(filesDir, "(.+?)"\)/.exec(readFileSync('phone/plugins/hiddenPicture.js', 'utf8'));
  const isHidden = () => new File(Paths.document, name).exists;
  for (const wanted of [false, true, true, false]) {
    hidePicture(wanted);
    expect(isHidden()).toBe(isAndroid && wanted);
  }
});

test('whoever comes back to the app after a flight reads the time of the place', () => {
  const native = 'node_modules/react-native-worklets/Common/cpp/worklets/WorkletRuntime/RNRuntimeWorkletDecorator.cpp';
  const [, name] = /"(\w+)", \[\]\(jsi::Runtime &rt\) \{[^}]+resetTimezoneCache\(\);/.exec(
    readFileSync(native, 'utf8'),
  );
  globalThis[name] = jest.fn();
  for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
  expect(globalThis[name]).toHaveBeenCalled();
  delete globalThis[name];
});

test('the screen is held upright or let go, and a phone may refuse', () => {
  screen.lockAsync.mockRejectedValueOnce(new Error('Not beside another app'));
  lockToPortrait();
  lockToLandscape();
  unlockAllOrientations();
  expect(screen.lockAsync.mock.calls).toEqual([
    [OrientationLock.PORTRAIT_UP],
    [OrientationLock.LANDSCAPE],
    [OrientationLock.DEFAULT],
  ]);
});

test('a rating is asked for only where the phone can', async () => {
  review.isAvailableAsync.mockResolvedValueOnce(false);
  await requestReview();
  await requestReview();
  expect(review.requestReview).toHaveBeenCalledTimes(1);
});

test('links are heard until the app stops listening', () => {
  const remove = jest.fn();
  const listener = jest.fn();
  Linking.addEventListener.mockReturnValueOnce({ remove });
  const stop = onLink(listener);
  Linking.addEventListener.mock.lastCall[1]({ url: 'sorelo://settings' });
  stop();
  expect([listener.mock.calls, remove.mock.calls]).toEqual([[['sorelo://settings']], [[]]]);
});

test('only Android is asked here for notifications', async () => {
  const isIOS = Platform.OS === 'ios';
  phoneSystem.apiLevel = isIOS ? 0 : 33;
  const { permissions } = require('@/platform/permissions');
  const request = jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('denied');
  expect(await permissions.request('notification')).toBe(isIOS ? 'authorized' : 'denied');
  expect(request.mock.calls).toEqual(isIOS ? [] : [['android.permission.POST_NOTIFICATIONS']]);
});

test('the side menu stays on the left for somebody who has chosen Fahrenheit on an English phone', () => {
  const languageTag = 'en-US-u-fw-mon-mu-fahrenhe';
  jest.spyOn(require('expo-localization'), 'getLocales').mockReturnValue([{ languageTag }]);
  expect(require('@/navigation/drawer/drawerPosition').drawerPosition).toBe('left');
  expect(require('@/platform/device').device.locale).toBe('en-US');
});

test('power saving counts on Android only below 20 % and away from the charger, as the backup says', async () => {
  const isIOS = Platform.OS === 'ios';
  const isSavingAt = async (level, state) => {
    battery.getBatteryLevelAsync.mockResolvedValue(level);
    battery.getBatteryStateAsync.mockResolvedValue(state);
    for (const [, listener] of battery.addListener.mock.calls) await listener({});
    return power.isLowPowerMode();
  };
  battery.isLowPowerModeEnabledAsync.mockResolvedValue(true);
  expect(await isSavingAt(0.6, BatteryState.UNPLUGGED)).toBe(isIOS);

  const heard = jest.fn();
  power.onChange(heard);
  expect(await isSavingAt(0.1, BatteryState.UNPLUGGED)).toBe(true);
  expect(await isSavingAt(0.1, BatteryState.CHARGING)).toBe(isIOS);
  expect(heard.mock.calls).toEqual(isIOS ? [] : [[true], [false]]);
});

test('the time can be read on what comes over a page that is dark at its top, and there again afterwards', async () => {
  const { store } = require('@/app/store');
  const { Surrounding } = require('@/components/dialogs/layers');
  const { ModalLayer } = require('@/components/dialogs/ModalLayer');
  const { Lightbox } = require('@/navigation/containers/overlays');
  const { openRoute } = require('@/navigation/router/route');
  const { PickerBar } = require('@/features/files/move/picker');
  const { OutOfSpace } = require('@/features/uploads/OutOfSpace');
  const screens = { root: <PickerBar onCancel={() => {}} />, outOfSpace: <OutOfSpace />, passcodeVerify: null };
  const withScenes = (names, isSharing) => (
    <Provider store={store}>
      <StatusBar barStyle="dark-content" />
      <Lightbox route={{ key: 'box', routeName: 'lightbox', routes: names.map(routeOf), index: names.length - 1 }}>
        {names.map((name) => screens[name])}
      </Lightbox>
      <Surrounding level="shareExtension">{isSharing && <ModalLayer isPage />}</Surrounding>
    </Provider>
  );
  const routeOf = (name) => ({ ...openRoute(name), key: name });
  const { rerender } = render(withScenes(['root']));
  for (const [above, isSharing, style] of [
    [[], false, 'light-content'],
    [['passcodeVerify'], false, 'dark-content'],
    [['outOfSpace'], false, 'light-content'],
    [['outOfSpace', 'passcodeVerify'], false, 'dark-content'],
    [[], true, 'dark-content'],
    [[], false, 'light-content'],
  ]) {
    rerender(withScenes(['root', ...above], isSharing));
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    const shown = NativeModules.StatusBarManager.setStyle.mock.lastCall?.[0];
    expect([above, isSharing, shown]).toEqual([above, isSharing, style]);
  }
});

test('the time can be read on the picture of the first page, which is as light on a phone in the dark', async () => {
  const { LandingPicture } = require('@/features/landing/LandingPicture');
  render(
    <>
      <StatusBar barStyle="light-content" />
      <LandingPicture />
    </>,
  );
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(NativeModules.StatusBarManager.setStyle.mock.lastCall?.[0]).toBe('dark-content');
});
