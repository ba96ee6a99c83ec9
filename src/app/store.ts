/*
 * Creates the store on first import; later importers share it.
 */
import { createStore } from '@/store/createStore';
import { storedSlices } from '@/store/persistence/storedSlices';
import { slices } from './slices';

export const store = createStore(slices, storedSlices());
