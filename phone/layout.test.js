import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import { AppState, Platform, StyleSheet, useWindowDimensions } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { launchApp, PATIENTLY, press } from './app';

/**
 * React Native lays out by rules of its own, which no browser shows and no test here can run. Gives the views that it would
 * draw otherwise than a browser does:
 * - One with `flex` never gets the height of what it holds, whatever `flexBasis: 'auto'` says.
 * - What lies absolutely takes its share of a page without the padding, which is the room that notches take.
 */
function misunderstood({ type, props, children }, hasPadding = false) {
  const style = StyleSheet.flatten(props.style) ?? {};
  const isShare = [style.width, style.height].some((size) => String(size).endsWith('%'));
  const isLow = style.flex > 0 && style.flexBasis === 'auto';
  const isShort = hasPadding && style.position === 'absolute' && isShare;
  const isPadded = Object.entries(style).some(([name, room]) => name.startsWith('padding') && room > 0);
  const inner = (children ?? []).filter((child) => typeof child === 'object');
  return [...(isLow || isShort ? [{ type, style }] : []), ...inner.flatMap((child) => misunderstood(child, isPadded))];
}

test('a phone lays out the first page, and those on which files are picked, as a browser does', async () => {
  Object.assign(initialWindowMetrics.insets, { top: 59, bottom: 34 });
  launchApp();
  await press('button', 'I agree');
  await screen.findByTestId('link-to-sign-in-page', {}, PATIENTLY);
  expect(misunderstood(screen.toJSON())).toEqual([]);

  const { navToScene } = require('@/navigation/nav');
  await act(async () => navToScene('fileMove', { mode: 'move' }));
  await screen.findByText('MOVE HERE', {}, PATIENTLY);
  expect(misunderstood(screen.toJSON())).toEqual([]);
});

// React Native watches the window that it finds when it starts. For the backup an iPhone or iPad starts the app without one.
(Platform.OS === 'ios' ? test : test.skip)('pages follow a turn of which the phone does not tell', async () => {
  const { result: drawnFor } = renderHook(() => useWindowDimensions());
  launchApp();
  const root = await waitFor(() => screen.root ?? Promise.reject(new Error('Nothing is drawn')), PATIENTLY);
  const [wide, high] = [
    { width: 1180, height: 820 },
    { width: 820, height: 1180 },
  ];
  const turn = (size) =>
    act(async () => fireEvent(root, 'layout', { nativeEvent: { layout: { x: 0, y: 0, ...size } }, persist() {} }));
  const become = (state) =>
    act(async () => {
      AppState.currentState = state;
      for (const [, tell] of AppState.addEventListener.mock.calls) tell(state);
    });
  await become('active');
  for (const size of [high, wide]) {
    await turn(size);
    await waitFor(() => expect(drawnFor.current).toMatchObject(size));
  }
  // An iPad takes a picture of the app each way round when it is left.
  await become('background');
  await turn(high);
  expect(drawnFor.current).toMatchObject(wide);
  // Who turns it meanwhile comes back to the other side.
  await become('active');
  expect(drawnFor.current).toMatchObject(high);
});
