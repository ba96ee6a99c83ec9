import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { Scenes } from '@/navigation/Scenes';
import { App } from './App';
import { PersistenceGate } from './PersistenceGate';
import { screens } from './screens';
import { store } from './store';

/** The tree that the phone starts under the name "sorelo". */
export const Root = () => (
  <Provider store={store}>
    <PersistenceGate persistor={store.persistor}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <App>
          <Scenes screens={screens} />
        </App>
      </SafeAreaProvider>
    </PersistenceGate>
  </Provider>
);
