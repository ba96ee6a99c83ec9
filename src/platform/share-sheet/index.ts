import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import type { Shared, SystemShareSheet } from './types';

/** On an iPhone react-native's own sheet never ends for who chooses an app in it and then sends nothing. */
const share = ({ title, message }: Shared): Promise<unknown> =>
  Platform.OS === 'ios' ? shareAsync(message) : Share.share({ title, message }, { dialogTitle: title });

export const systemShareSheet: SystemShareSheet = (shared) =>
  share(shared).then(
    () => true,
    () => false,
  );
