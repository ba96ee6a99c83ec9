import { onlyTab, type Tabs } from './types';

/** A phone runs the app once. */
export const tabs: Tabs = onlyTab;
