import { File } from 'expo-file-system';
import { getApplicationIconAsync, type IntentLauncherParams, startActivityAsync } from 'expo-intent-launcher';
import { shareAsync } from 'expo-sharing';
import { Linking, Platform } from 'react-native';
import { MS_OFFICE_URLS } from '@/config/constants';
import { wait } from '../clock';
import { files } from '../files';
import { type OtherApps, pathOfUrl } from './types';

const GRANT_READ_URI_PERMISSION = 1;
/** The packages answer only when the person comes back. A launch that has not failed within this time has worked. */
const LAUNCHING = 300;

interface NativeError {
  readonly message?: string;
  readonly description?: string;
  readonly code?: string;
  readonly isOperational?: boolean;
  readonly cause?: NativeError;
}

/** Unwraps what the phone has said. */
function convertError(error: NativeError) {
  const { description, message, code } = (error.isOperational && error.cause) || error;
  return Object.assign(new Error(description ?? message), { code });
}

async function untilLaunched(launch: Promise<unknown>) {
  await Promise.race([launch, wait(LAUNCHING)]).catch((error) => {
    throw convertError(error);
  });
}

const view = (intent: IntentLauncherParams) => untilLaunched(startActivityAsync('android.intent.action.VIEW', intent));

const uriOf = (url: string) => files.uri(pathOfUrl(url));

const share = async (url: string, mimeType: string) => shareAsync(uriOf(url), { mimeType });

/** Another app can read the app's own file only under a content address, and only with this grant. */
const lent = (url: string) => ({ data: new File(uriOf(url)).contentUri, flags: GRANT_READ_URI_PERMISSION });

const hasOfficeApp: OtherApps['hasOfficeApp'] = (app) => Linking.canOpenURL(MS_OFFICE_URLS[app]);

const android: OtherApps = {
  openFile: async (url, type) => view({ ...lent(url), type }),
  sendFile: (url, mimeType) => untilLaunched(share(url, mimeType)),
  async playVideo(uri) {
    try {
      await view({ data: uri, type: 'video/*' });
      return true;
    } catch (error) {
      if (/ActivityNotFound|No Activity found/.test(String(error))) return false;
      throw error;
    }
  },
  hasOfficeApp,
  // Another app of the maker's may be the one that answered for it. Then the phone chooses who opens the file.
  openInOfficeApp: async (app, url) =>
    view({ ...lent(url), packageName: `com.microsoft.office.${app}` }).catch(() => view(lent(url))),
  // Only an app that is installed has an icon.
  hasPrinterApp: () =>
    getApplicationIconAsync('com.hp.impulse.sprocket').then(
      () => true,
      () => false,
    ),
};

const ios: OtherApps = {
  openFile: share,
  sendFile: share,
  async playVideo(uri) {
    if (!(await Linking.canOpenURL(uri))) return false;
    await Linking.openURL(uri);
    return true;
  },
  hasOfficeApp,
  // The sheet offers the office apps too, which could not read the file by its path.
  openInOfficeApp: (_app, url) => shareAsync(uriOf(url)),
  hasPrinterApp: () => Linking.canOpenURL('sprocket:///'),
};

export const otherApps = Platform.OS === 'ios' ? ios : android;
