import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import sharing from 'expo-sharing/build/SharingNativeModule';
import { AppState, DeviceEventEmitter, Keyboard, Platform } from 'react-native';
import { themeStyles } from '@/components/theme/useTheme';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { eol } from '@/store/actions/app/configuration';
import { launchApp, PATIENTLY } from './app';

test('on Android the app ends where the keyboard begins, and shows its ground until that has slid in', async () => {
  launchApp();
  await screen.findByRole('button', { name: 'I agree' }, PATIENTLY);
  const layout = { x: 0, y: 0, width: 360, height: 800 };
  fireEvent(screen.root, 'layout', { nativeEvent: { layout }, persist() {} });

  const tell = (event, screenY) =>
    act(() => DeviceEventEmitter.emit(event, { duration: 0, endCoordinates: { screenY } }));
  const { backgroundColor } = themeStyles.black.bgClr.primary;
  const endsAbove = (height) =>
    waitFor(() => expect(screen.root).toHaveStyle({ paddingBottom: height, backgroundColor }));
  tell('keyboardDidShow', 500);
  await endsAbove(Platform.OS === 'android' ? 300 : 0);
  tell('keyboardDidHide', 800);
  await endsAbove(0);
});

test('the keyboard of a field goes when a dialog, a notice or a share opens over its page', async () => {
  launchApp();
  await screen.findByRole('button', { name: 'I agree' }, PATIENTLY);
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const share = () => {
    sharing.getSharedPayloads.mockReturnValue([{ value: 'Some words', shareType: 'text' }]);
    for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
  };
  const openings = [() => navToScene('getDesktopApp'), () => store.dispatch(eol.onShowEolPopUp()), share];
  for (const open of openings) {
    dismiss.mockClear();
    act(() => void open());
    expect(dismiss).toHaveBeenCalled();
  }
});
