import { AccessibilityInfo, NativeModules, Platform } from 'react-native';

test("the wish for less movement is the phone's, from the start and after a change", async () => {
  const answer = Promise.resolve(true);
  AccessibilityInfo.isReduceMotionEnabled.mockReturnValue(answer);
  const { reducesMotion } = require('@/platform/appearance');
  await answer;
  expect(reducesMotion()).toBe(true);

  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).reduceMotionChanged(false);
  expect(reducesMotion()).toBe(false);
});

test('an app knows of a screen reader, and reads out on an iPhone what comes up by itself', async () => {
  const { isScreenRead, readOut } = require('@/platform/appearance');
  const tell = Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged;
  tell(true);
  expect(isScreenRead()).toBe(true);
  tell(false);
  expect(isScreenRead()).toBe(false);

  readOut('Saved');
  const { calls } = AccessibilityInfo.announceForAccessibilityWithOptions.mock;
  expect(calls).toEqual(Platform.OS === 'ios' ? [['Saved', { queue: true }]] : []);
});

test('Android is asked anew whether it is dark, as it tells nobody before the app has a window', () => {
  if (Platform.OS !== 'android') return;
  const { getColorScheme } = require('@/platform/appearance');
  const scheme = jest.fn(() => 'dark');
  NativeModules.Appearance = { getColorScheme: scheme, addListener() {}, removeListeners() {} };
  expect(getColorScheme()).toBe('dark');
  scheme.mockReturnValue('light');
  expect(getColorScheme()).toBe('light');
});
