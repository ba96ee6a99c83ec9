import { Share } from 'react-native';
import type { SystemShareSheet } from './types';

export const systemShareSheet: SystemShareSheet = ({ title, message }) =>
  Share.share({ title, message }, { dialogTitle: title }).then(
    () => true,
    () => false,
  );
