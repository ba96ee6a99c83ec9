import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { connect, Provider } from 'react-redux';
import { Scenes } from '@/navigation/Scenes';
import { actions } from '@/store/actions';
import { App } from './App';
import { PersistenceGate } from './PersistenceGate';
import { screens } from './screens';
import { store } from './store';

const { onInteractionsViewVisibility, onNotificationDetailedViewHide, onResetComments } = actions.interactions;

/** Of two creators of one name the later group's is bound. */
const RootPage = connect(null, {
  ...actions.attachmentStatus,
  ...actions.chromecast,
  ...actions.detailView,
  ...actions.forceUpdate,
  ...actions.eol,
  ...actions.nav,
  ...actions.network,
  ...actions.notifications,
  ...actions.onesignal,
  ...actions.session,
  ...actions.settingsActions,
  ...actions.ui,
  ...actions.uploads,
  ...actions.remoteMessage,
  onInteractionsViewVisibility,
  onNotificationDetailedViewHide,
  onResetComments,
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
