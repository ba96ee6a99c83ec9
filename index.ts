import 'expo'; // first: without it import() fails in the browser build
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { LogBox } from 'react-native';
import { init as initErrorHandler } from '@/app/errorHandler';
import { launch } from '@/app/launch';
import { Root, ShareExtensionRoot } from '@/app/Root';
import { root } from '@/app/start/root';
import { store } from '@/app/store';
import { loadFonts } from '@/components/text/loadFonts';
import { startLocalisation } from '@/i18n/localisation';

/** What the platform warns of and the app knows. */
const KNOWN_WARNINGS = [
  'Require cycle:',
  'Module RCT',
  'Remote debugger is in a background tab',
  'componentWillReceiveProps has been renamed',
  'componentWillMount has been renamed',
  'a promise was created in a handler',
  'PushNotificationIOS has been extracted',
  'Setting a timer for a long period',
  'DrawerLayoutAndroid drawerPosition',
  '`new NativeEventEmitter()`',
];

/**
 * A page that the sign-in has come back to hands its answer to the app that opened it, and is done. The app itself has
 * the same address, and was opened by no other page.
 */
function isSignInReturn() {
  if (!(globalThis as { opener?: unknown }).opener) return false;
  try {
    return maybeCompleteAuthSession().type === 'success';
  } catch {
    return false; // The browser denies its storage, so no sign-in has begun.
  }
}

if (!isSignInReturn()) {
  LogBox.ignoreLogs(KNOWN_WARNINGS);
  initErrorHandler();
  loadFonts();
  store.runSaga(root);
  startLocalisation();
  launch(Root, ShareExtensionRoot);
}
