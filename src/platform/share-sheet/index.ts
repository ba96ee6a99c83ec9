import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import { wait } from '../clock';
import type { Shared, SystemShareSheet } from './types';

/** Android answers before it has opened the sheet. It holds timers back until the person is in the app again. */
const OPENING = 300;

async function share({ title, message }: Shared) {
  // On an iPhone react-native's own sheet never ends for who chooses an app in it and then sends nothing.
  if (Platform.OS === 'ios') return shareAsync(message);
  await Share.share({ title, message }, { dialogTitle: title });
  await wait(OPENING);
}

export const systemShareSheet: SystemShareSheet = (shared) =>
  share(shared).then(
    () => true,
    () => false,
  );
