import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import {
  Dimensions,
  KeyboardAvoidingView,
  type LayoutChangeEvent,
  type LayoutRectangle,
  Platform,
  StyleSheet,
} from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { CirrovaShareExtension, useShare } from '@/features/uploads/extension/CirrovaShareExtension';
import { Scenes } from '@/navigation/Scenes';
import { getAppState, onAppStateChange } from '@/platform/app-state';
import { App } from './App';
import { PersistenceGate } from './PersistenceGate';
import { screens } from './screens';
import { store } from './store';

/**
 * React Native learns of a turn from the window that it finds when it starts. For the backup an iPhone or iPad starts the app
 * without one, and all pages would keep the width that they had when the person opened it. Behind other apps an iPad turns the
 * window to and fro to take its picture, so only the size counts that it has when somebody looks.
 */
function useWindowSize() {
  const [size, setSize] = useState<LayoutRectangle>();
  const isSeen = useSyncExternalStore(onAppStateChange, getAppState) === 'active';
  useEffect(() => {
    const window = Dimensions.get('window');
    if (Platform.OS !== 'ios' || !isSeen || !size) return;
    if (size.width === window.width && size.height === window.height) return;
    const { width, height } = size;
    Dimensions.set({ window: { ...window, width, height }, screen: Dimensions.get('screen') });
  }, [isSeen, size]);
  return ({ nativeEvent }: LayoutChangeEvent) => setSize(nativeEvent.layout);
}

/**
 * Android draws the app behind the keyboard too, and makes no room for what is typed. An iPhone's pages do so themselves.
 * The ground shows until the keyboard has slid over it.
 */
const AboveKeyboard = ({ children }: { readonly children: ReactNode }) => (
  <KeyboardAvoidingView
    behavior="padding"
    enabled={isAndroid}
    onLayout={useWindowSize()}
    style={[styles.window, useTheme().bgClr.primary]}
  >
    {children}
  </KeyboardAvoidingView>
);

const OnRestoredStore = ({ children }: { readonly children: ReactNode }) => (
  <Provider store={store}>
    <PersistenceGate persistor={store.persistor}>
      <AboveKeyboard>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>
      </AboveKeyboard>
    </PersistenceGate>
  </Provider>
);

/** The tree that the phone starts under the name "sorelo". */
export const Root = () => (
  <OnRestoredStore>
    <App>
      <Scenes screens={screens} />
    </App>
  </OnRestoredStore>
);

/** The tree for a window that only takes shared files. Where the phone opens the app for them, `Toast` draws the same. */
export function ShareExtensionRoot() {
  const share = useShare();
  return <OnRestoredStore>{share && <CirrovaShareExtension key={share} />}</OnRestoredStore>;
}

const styles = StyleSheet.create({ window: { flex: 1 } });
