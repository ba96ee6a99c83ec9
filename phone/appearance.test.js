import { AccessibilityInfo } from 'react-native';

test("the wish for less movement is the phone's, from the start and after a change", async () => {
  const answer = Promise.resolve(true);
  AccessibilityInfo.isReduceMotionEnabled.mockReturnValue(answer);
  const { reducesMotion } = require('@/platform/appearance');
  await answer;
  expect(reducesMotion()).toBe(true);

  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).reduceMotionChanged(false);
  expect(reducesMotion()).toBe(false);
});
