import { StatusBar, type StatusBarProps } from 'react-native';
import { useIsHidden } from '../dialogs/layers';

/** For what is dark at its top in every theme. The lock or another page that comes over it need not be. */
export const LightStatusBar = (props: StatusBarProps) =>
  !useIsHidden() && <StatusBar barStyle="light-content" {...props} />;
