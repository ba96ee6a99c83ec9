import type { ReactNode } from 'react';
import { useMemo } from 'react';
import { Provider, useSelector } from 'react-redux';
import { legacy_createStore } from 'redux';
import type { RootState } from '@/store/state';
import { type Shelf, Stage } from '../testing/specimens';
import { CannotConnectToDeviceScreen, Offline } from './screens';
import { ToastInternetConnection, ToastNoInternet } from './toasts';

/** Draws a screen on the gallery's state with some slices changed, so that several states can stand side by side. */
function Suppose({ slices, children }: { readonly slices: object; readonly children: ReactNode }) {
  const state = useSelector((whole: RootState) => whole, { devModeChecks: { identityFunctionCheck: 'never' } });
  const store = useMemo(() => legacy_createStore(() => ({ ...state, ...slices })), [state, slices]);
  return <Provider store={store}>{children}</Provider>;
}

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
