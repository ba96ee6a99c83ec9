import { act, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { Dimensions, Platform } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { PANEL_WIDTH, useSlide } from '@/features/timeline/scrubber/useSlide';
import { Stack } from '@/navigation/containers/Stack';
import { useSlidingPanel } from '@/navigation/path/useSlidingPanel';
import { openRoute } from '@/navigation/router/route';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { launchSignedIn, PATIENTLY } from './app';

test.each([
  ['an album', 'sharedAlbumPage'],
  ['a document, whose bars may be hidden', 'documentView'],
])('a stroke from an iPhone’s edge leaves %s, but not while something lies on it', (_, name) => {
  const opened = openRoute(name);
  const route = { ...openRoute('drawer1'), routes: [openRoute('tabs'), opened], index: 1 };
  const show = (page) => <Stack route={route}>{[null, page]}</Stack>;
  const told = () => screen.UNSAFE_getAllByProps({ screenId: opened.key }).at(-1).props;

  render(show(null));
  expect(told()).toMatchObject({ gestureEnabled: Platform.OS === 'ios', fullScreenSwipeEnabled: 'false' });
  screen.rerender(show(<ModalLayer isPage label="Comments" />));
  expect(told().gestureEnabled).toBe(false);
  screen.rerender(show(null));
  expect(told().gestureEnabled).toBe(Platform.OS === 'ios');
});

test('the side menu cannot be dragged in over a dialog', async () => {
  await launchSignedIn();
  const untilDraggable = (isDraggable) =>
    waitFor(() => expect(screen.UNSAFE_getByType(Drawer).props.swipeEnabled).toBe(isDraggable), PATIENTLY);
  await untilDraggable(true);
  act(() => void store.dispatch(ui.onCreateFolderSelected()));
  await untilDraggable(false);
  act(() => void store.dispatch(ui.onCreateFolderCancelled()));
  await untilDraggable(true);
});

test.each([
  ['right below the path of a folder', 'Y', () => useSlidingPanel(300, () => {}).dragHandlers, () => 330],
  ['beside the list of months', 'X', () => useSlide().panHandlers, (width) => width - PANEL_WIDTH - 30],
])('a tap %s is a tap, though the finger moves a little', (_, axis, useHandlers, startIn) => {
  const handlers = renderHook(useHandlers).result.current;
  const start = startIn(Dimensions.get('window').width);
  const finger = (time, now, before = now) => ({
    nativeEvent: { touches: [{}] },
    touchHistory: {
      numberActiveTouches: 1,
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: time,
      touchBank: [
        {
          ...{ currentPageX: 9, previousPageX: 9, currentPageY: 9, previousPageY: 9 },
          ...{ touchActive: true, currentTimeStamp: time },
          ...{ [`currentPage${axis}`]: now, [`previousPage${axis}`]: before },
        },
      ],
    },
  });
  const { onMoveShouldSetResponder, onMoveShouldSetResponderCapture } = handlers;
  const takesHold = (event) => onMoveShouldSetResponderCapture(event) || onMoveShouldSetResponder(event);
  handlers.onStartShouldSetResponderCapture(finger(10, start));
  expect(takesHold(finger(20, start + 7, start))).toBe(false);
  expect(takesHold(finger(30, start + 14, start + 7))).toBe(true);
});
