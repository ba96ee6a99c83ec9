import { createRootReducer } from '@/store/rootReducer';
import { slices } from '../slices';

/** For tests of rules: the app's own reducers, without its workflows. */
export const reduce = createRootReducer(slices);
