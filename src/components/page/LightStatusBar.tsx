import { StatusBar, type StatusBarProps } from 'react-native';
import { useIsCovered } from '../dialogs/layers';

/** For what is dark at its top in every theme. The lock or another page that comes over it need not be. */
export const LightStatusBar = (props: StatusBarProps) =>
  !useIsCovered() && <StatusBar barStyle="light-content" {...props} />;
