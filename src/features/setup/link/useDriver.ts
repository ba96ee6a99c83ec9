import { useState } from 'react';
import { useStore } from 'react-redux';
import type { Store } from 'redux';
import type { ActionRecord } from '@/store/actions/action';
import type { RootState } from '@/store/state';

type CreateDriver<Flow, Driver> = (store: Store<RootState, ActionRecord>, onChange: (flow: Flow) => void) => Driver;

/** Makes one driver for a visit of the scene, and draws the scene anew whenever its flow moves on. */
export function useDriver<Flow, Driver>(start: Flow, createDriver: CreateDriver<Flow, Driver>) {
  const store = useStore<RootState, ActionRecord>();
  const [flow, setFlow] = useState(start);
  const [driver] = useState(() => createDriver(store, setFlow));
  return { flow, driver };
}
