import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { connect, Provider } from 'react-redux';
import { Scenes } from '@/navigation/Scenes';
import { eol, forceUpdate, remoteMessage } from '@/store/actions/app/configuration';
import { network } from '@/store/actions/app/connection';
import { nav } from '@/store/actions/app/navigation';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { App } from './App';
import { PersistenceGate } from './PersistenceGate';
import { screens } from './screens';
import { store } from './store';

/** Of two creators of one name the later group's is bound. */
const RootPage = connect(null, {
  ...forceUpdate,
  ...eol,
  ...nav,
  ...network,
  ...session,
  ...settingsActions,
  ...remoteMessage,
})(App);

/** The tree that the phone starts under the name "sorelo". */
export const Root = () => (
  <Provider store={store}>
    <PersistenceGate persistor={store.persistor}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <RootPage>
          <Scenes screens={screens} />
        </RootPage>
      </SafeAreaProvider>
    </PersistenceGate>
  </Provider>
);
