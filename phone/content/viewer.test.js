import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { AccessibilityInfo, Dimensions, StyleSheet } from 'react-native';
import { store } from '@/store/access';
import { detailView } from '@/store/actions/content/viewer';
import { controlsAt } from '../../simulator/controls/remote';
import { launchSignedIn, PATIENTLY, press } from '../app';

/** An event of the phone's touch system, with a finger at each of these distances from the left. */
const touching = (...fingers) => ({
  nativeEvent: { touches: fingers.map((pageX) => ({ pageX, pageY: 400 })) },
  touchHistory: { touchBank: [], numberActiveTouches: 0, mostRecentTimeStamp: performance.now() },
});

test('a photo opens, two fingers zoom it, and the viewer closes', async () => {
  const controls = controlsAt(SIMULATOR);
  await controls.addItem({ kind: 'video', takenAt: '2001-07-14T18:22:05Z' });
  await controls.addItem({ kind: 'photo', takenAt: '2001-07-14T18:22:05Z', name: 'Screenshot.jpg' });
  // The newest are the same on any day: from a camera, and large enough for a finer picture.
  for (const name of ['Third.jpg', 'Second.jpg', 'First.jpg']) {
    await controls.addMeridianPhoto();
    await controls.changeItem({ item: await controls.findItem({ item: 'Greenwich.jpg' }), name });
  }
  await launchSignedIn();
  await press('tab', 'Photos');
  await waitFor(() => expect(store.getState().media.files?.length).toBeGreaterThan(0), PATIENTLY);
  const { id, name } = store.getState().media.files.find(({ video }) => !video);
  const asked = (within) =>
    within.UNSAFE_queryAllByType(Image).filter(({ props }) => props.source.uri?.includes('size='));
  const beneath = () => asked(screen).length - asked(within(screen.getByTestId('file-slider'))).length;
  // Without the address of the box: the app may find a shorter way to it meanwhile.
  const places = () => asked(screen).map(({ props }) => props.source.uri.split('/files/').at(-1));
  const ofList = places();
  // Early in a month two large ones fill the screen.
  expect(ofList.length).toBeGreaterThan(1);
  await press('tab', 'Albums');
  expect(places().filter((uri) => ofList.includes(uri))).toEqual([]);
  await press('tab', 'Photos');
  expect(places()).toEqual(expect.arrayContaining(ofList));
  await act(async () => store.dispatch(detailView.onItemSelectedById(id)));
  // A phone fetches pictures in turn, so on a slow line the photo would come after all that are still to come in the list.
  expect(beneath()).toBe(0);
  await waitFor(() => expect(beneath()).toBeGreaterThan(1), PATIENTLY);
  await press('button', /^later/i);

  const page = within(screen.getByTestId('shown-page'));
  expect(page.getByLabelText(name).props.accessible).toBe(true);
  const load = (width, height) =>
    fireEvent(page.getByLabelText(name), 'load', { nativeEvent: { source: { width, height } } });
  const finer = () =>
    within(screen.getByTestId('shown-page')).queryByTestId('finer-preview', { includeHiddenElements: true });
  const linger = () => act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  await linger();
  load(1500, 1125);
  expect(finer()).toBeNull();
  // The phone's sharp screen would show this one blurred. What the box may send for a finer one at first is rougher still.
  load(540, 720);
  const image = within(finer()).UNSAFE_getByType(Image);
  expect(image.props.source.uri).toContain('size=1080h');
  const opacities = [120, 810].map((width) => {
    act(() => image.props.onLoad({ source: { width } }));
    return StyleSheet.flatten(finer().props.style).opacity ?? 1;
  });
  expect(opacities).toEqual([0, 1]);
  let surface = page.getByTestId('zoom-view');
  while (!surface.props.onResponderGrant) surface = surface.parent;
  act(() => {
    surface.props.onResponderGrant(touching(150));
    surface.props.onResponderStart(touching(150, 250));
    surface.props.onResponderMove(touching(100, 300));
    surface.props.onResponderRelease(touching());
  });
  expect(store.getState().fileSlider.zoomed.isZoomed).toBe(true);

  // The phone decodes the original as large as its view, and Android ends an app that draws more than 100 MiB of it.
  const { inset } = StyleSheet.flatten(page.getByTestId('original', { includeHiddenElements: true }).props.style);
  const times = 1 - Number.parseFloat(inset) / 50;
  const { width, height, scale } = Dimensions.get('window');
  expect(times).toBeGreaterThan(2);
  expect(4 * width * height * (times * scale) ** 2).toBeLessThan(100 * 1024 ** 2);

  act(() => store.dispatch(detailView.onMediaZoom(false)));
  async function tap() {
    act(() => {
      surface.props.onResponderGrant(touching(150));
      surface.props.onResponderRelease(touching());
    });
    await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
    return !!screen.queryByRole('button', { name: 'Close this view' });
  }
  const canClose = [await tap(), await tap()];
  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged(true);
  // What it presses beside the controls comes as a tap, and must not take them from somebody who cannot see that.
  expect([...canClose, await tap()]).toEqual([false, true, true]);
  // A screen reader keeps all drags to itself, and turns the page with the gesture by which it changes a value.
  const pages = screen.getByRole('adjustable');
  const flick = (actionName) => fireEvent(pages, 'accessibilityAction', { nativeEvent: { actionName } });
  const read = () => within(screen.getByTestId('shown-page')).queryByLabelText(pages.props.accessibilityValue.text);
  const names = [];
  for (const way of ['increment', 'increment', 'decrement']) {
    flick(way);
    names.push(pages.props.accessibilityValue.text);
  }
  const { files } = store.getState().media;
  const at = files.findIndex((file) => file.id === id);
  expect(names).toEqual([1, 2, 1].map((steps) => files[at + steps].name));
  // Whoever only passes a photo on the way to another does not wait for a finer picture of it.
  fireEvent(read(), 'load', { nativeEvent: { source: { width: 540, height: 720 } } });
  expect(finer()).toBeNull();
  await linger();
  expect(finer()).toBeTruthy();
  // On a slow line one that has not come yet would hold up the next photo. An iPhone gives up only what gets another source.
  const besideNext = () => {
    flick('increment');
    const left = screen.getByTestId('finer-preview', { includeHiddenElements: true });
    const { source } = within(left).UNSAFE_getByType(Image).props;
    flick('decrement');
    return !!source.uri;
  };
  const late = besideNext();
  act(() =>
    within(finer())
      .UNSAFE_getByType(Image)
      .props.onLoad({ source: { width: 810 } }),
  );
  expect([late, besideNext()]).toEqual([false, true]);

  await press('button', 'Close this view');
  expect(screen.queryByTestId('file-slider')).toBeNull();
  expect(store.getState().fileSlider).toMatchObject({ selectedFileIndex: null, zoomed: { isZoomed: false } });

  async function open(file, width) {
    await act(async () => store.dispatch(detailView.onItemSelectedById(file.id)));
    await linger();
    const [preview] = within(screen.getByTestId('shown-page')).UNSAFE_getAllByType(Image);
    act(() => preview.props.onLoad({ source: { width, height: 720 } }));
    const original = within(screen.getByTestId('shown-page')).queryByTestId('original', {
      includeHiddenElements: true,
    });
    return [!!finer(), !!original];
  }
  expect(await open(files[at], 332)).toEqual([true, false]);
  const screenshot = files.find((file) => file.name === 'Screenshot.jpg');
  expect(await open(screenshot, 332)).toEqual([true, true]);
  const film = files.find(({ video }) => video);
  expect(await open(film, 405)).toEqual([true, false]);
  await press('button', /play/i);
  await screen.findByLabelText('Position');
  // The bar of a film lies over the pages, which are still found by their own id.
  screen.getByTestId('slider', { includeHiddenElements: true });
});
