import { ActionSheetIOS, Alert } from 'react-native';
import { isIOS } from '@/config/checks';
import type { SystemAlert, SystemSheet } from './types';

export const systemAlert: SystemAlert = ({ title, message, buttons, cancelable, onDismiss }) =>
  Alert.alert(title, message, [...buttons], { cancelable, onDismiss });

export const systemSheet: SystemSheet = isIOS
  ? {
      show: (request, answer) =>
        ActionSheetIOS.showActionSheetWithOptions({ ...request, options: [...request.options] }, answer),
      dismiss: () => ActionSheetIOS.dismissActionSheet(),
    }
  : undefined;
