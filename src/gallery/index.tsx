import 'expo'; // first: without it import() fails in the browser build
import './edition';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { launch } from '@/app/launch';
import { slices } from '@/app/slices';
import type { Shelf } from '@/components/testing/specimens';
import { loadFonts } from '@/components/text/loadFonts';
import { startLocalisation } from '@/i18n/localisation';
import { createStore } from '@/store/createStore';
import { Gallery } from './Gallery';

interface Files {
  keys(): string[];
  (key: string): { readonly default: Shelf };
}
declare const require: { context(folder: string, isDeep: boolean, names: RegExp): Files };

// The bundler gathers the files, so that a new one needs no entry anywhere.
const files = require.context('..', true, /\.specimens\.tsx$/);
const shelves = files.keys().map((key) => files(key).default);

/** The app's reducers without its workflows, and nothing is kept. */
const store = createStore(slices, { read: async () => ({}), write: async () => {} });

loadFonts();
startLocalisation();
launch(() => (
  <Provider store={store}>
    <SafeAreaProvider>
      <Gallery shelves={shelves} />
    </SafeAreaProvider>
  </Provider>
));
