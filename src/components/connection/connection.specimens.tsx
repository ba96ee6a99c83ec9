/*
 * Puts the connection screens and toasts on a shelf, each under a name. The toasts and the
 * cannot-connect screen stand as they are; the offline screen comes once for each set of store
 * slices.
 */
import { type Shelf, Stage, Suppose } from '../testing/specimens';
import { CannotConnectToDeviceScreen, Offline } from './screens';
import { ToastInternetConnection, ToastNoInternet } from './toasts';

/**
 * Returns a component rather than an element, like the other entries of the list.
 */
function offline(slices: object) {
  return () => (
    <Stage height={440}>
      <Suppose slices={slices}>
        <Offline />
      </Suppose>
    </Stage>
  );
}

export default {
  title: 'Connection',
  specimens: {
    ToastInternetConnection,
    ToastNoInternet,
    CannotConnectToDeviceScreen,
    'Offline: no network': offline({ connectionInfo: { isOnline: false } }),
    'Offline: rebooting': offline({ deviceReboot: { rebootInProgress: true, rebootTimedOut: true } }),
    'Offline: shutting down': offline({ deviceReboot: { shuttingDown: true } }),
    'Offline: migrating': offline({ isDeviceMigrating: true, deviceMigratingProgress: { stepProgress: 42 } }),
    'Offline: recovering': offline({ isDbRecovering: true }),
  },
} satisfies Shelf;
