import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { ScrollView, Text } from 'react-native';
import { Provider } from 'react-redux';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { leading, ownTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { Pager } from '@/components/page/Pager';
import { Lightbox } from '@/navigation/containers/overlays';
import { openRoute } from '@/navigation/router/route';
import { bindScenes } from '@/store/scenes';

let start = performance.now();

/** Taps a control, each time so many milliseconds after the last tap, of which the phone hears so many after that one. */
function tap(onPress, ...taps) {
  render(<Touchable testID="control" onPress={onPress} />);
  start += 10_000;
  let [lifted, heard] = [start, start];
  for (const [after, later] of taps) {
    lifted += after;
    heard += later;
    jest.spyOn(performance, 'now').mockReturnValue(heard);
    const nativeEvent = { pageX: 100, pageY: 200, timestamp: lifted };
    fireEvent.press(screen.getByTestId('control'), { nativeEvent });
  }
  jest.restoreAllMocks();
  screen.unmount();
}

const FIRST = [0, 0];

test.each([
  ['the halves of a double tap, of which it hears late', [200, 2000]],
  ['two taps before anybody could see what the first has done', [400, 0]],
])('a phone that is busy knows %s', (_, second) => {
  for (const guard of [leading, ownTap]) {
    const act = jest.fn();
    tap(guard(act), FIRST, second);
    expect(act).toHaveBeenCalledTimes(1);
  }
});

test('who taps a control again and again because a busy phone has not answered yet leaves one page, and no digit is lost', () => {
  const pages = ['tabs', 'settings', 'account'];
  bindScenes(() => pages.at(-1));
  tap(() => pages.pop(), FIRST, [400, 1], [400, 1]);
  expect(pages).toEqual(['tabs', 'settings']);
  const type = jest.fn();
  tap(type, FIRST, [400, 1], [400, 1]);
  expect(type).toHaveBeenCalledTimes(3);
});

test('who presses "Send" again while a slow phone still draws what the first press has changed sends once', async () => {
  let now = start + 10_000;
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  const send = jest.fn();
  const Sent = () => {
    useState(() => {
      now += 700;
    });
    return null;
  };
  function Page() {
    const [times, setTimes] = useState(0);
    const onPress = ownTap(() => {
      send();
      setTimes(times + 1);
    });
    return (
      <>
        {times > 0 && <Sent key={times} />}
        <Touchable testID="control" onPress={onPress} />
      </>
    );
  }
  render(<Page />);
  const press = async (timestamp) => {
    fireEvent.press(screen.getByTestId('control'), { nativeEvent: { pageX: 100, pageY: 200, timestamp } });
    await act(async () => {});
  };
  const first = now;
  await press(first);
  await press(first + 600);
  expect(send).toHaveBeenCalledTimes(1);
  now += 500;
  await press(now);
  expect(send).toHaveBeenCalledTimes(2);
  jest.restoreAllMocks();
});

test('who goes on twice in a hurry is not led back by the end of the first slide, and a swipe turns the page', () => {
  const { store } = require('@/app/store');
  const turnTo = jest.fn();
  const pages = ['one', 'two', 'three'].map((page) => <Text key={page}>{page}</Text>);
  render(
    <Provider store={store}>
      <Pager index={2} says="" onSwipe={turnTo}>
        {pages}
      </Pager>
    </Provider>,
  );
  const strip = screen.UNSAFE_getByType(ScrollView);
  fireEvent(strip, 'layout', { nativeEvent: { layout: { width: 400 } } });
  for (const x of [160, 400]) fireEvent(strip, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x } } });
  expect(turnTo.mock.calls).toEqual([[1]]);
});

/** What Android tells of "Enter" on the control that has the keyboard, on the way that React takes from the outermost view. */
function pressKey(control) {
  const way = [];
  for (let view = control; view; view = view.parent) if (typeof view.type === 'string') way.unshift(view.props);
  let isStopped = false;
  const event = { nativeEvent: {}, stopPropagation: () => (isStopped = true) };
  for (const { onClickCapture } of way) if (!isStopped) onClickCapture?.(event);
  if (!isStopped) control.props.onClick(event);
}

test('no key presses what lies beneath the lock', () => {
  const press = jest.fn();
  const names = ['drawer1', 'passcodeVerify'];
  const draw = (index) => (
    <Lightbox route={{ key: 'box', routeName: 'lightbox', routes: names.map((name) => openRoute(name)), index }}>
      {names.map((name) => (
        <Touchable key={name} testID={name} onPress={() => press(name)} />
      ))}
    </Lightbox>
  );
  render(draw(1));
  for (const name of names) pressKey(screen.getByTestId(name, { includeHiddenElements: true }));
  expect(press.mock.calls).toEqual([['passcodeVerify']]);
  screen.rerender(draw(0));
  pressKey(screen.getByTestId('drawer1'));
  expect(press.mock.lastCall).toEqual(['drawer1']);
});

// An iPhone asks the control first. Without an answer it taps the middle of that.
const answer = (name) => screen.getByLabelText(name).props.onAccessibilityTap({ nativeEvent: {} });

test('a screen reader presses the control that it has read out, whatever floats over the middle of that', () => {
  const press = jest.fn();
  const { rerender } = render(<Touchable accessibilityLabel="Row" onPress={press} />);
  answer('Row');
  answer('Row');
  expect(press).toHaveBeenCalledTimes(2);
  rerender(<Touchable accessibilityLabel="Row" onPress={press} disabled />);
  answer('Row');
  expect(press).toHaveBeenCalledTimes(2);
});

test.each([
  ['an icon', IconButton, { name: 'close' }],
  ['a text button', Button, { text: 'Close', testID: 'close' }],
])('%s may have a press of its own for a screen reader', (_, Control, look) => {
  const [press, onAccessibilityTap] = [jest.fn(), jest.fn()];
  const { store } = require('@/app/store');
  const draw = (more) => (
    <Provider store={store}>
      <Control {...look} accessibilityLabel="Close" onPress={press} {...more} />
    </Provider>
  );
  const { rerender } = render(draw({ onAccessibilityTap }));
  answer('Close');
  expect([press, onAccessibilityTap].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  rerender(draw());
  answer('Close');
  expect([press, onAccessibilityTap].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test('a screen reader closes a dialog from beside it', () => {
  const close = jest.fn();
  render(<ModalLayer onPressOutside={close} />);
  answer('Cancel');
  expect(close).toHaveBeenCalledTimes(1);
});
