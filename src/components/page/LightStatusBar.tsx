import { StatusBar, type StatusBarProps } from 'react-native';
import { useIsHidden } from '../dialogs/layers';

/** For what is as dark or as light at its top in every theme. The lock or another page that comes over it need not be. */
export const OwnStatusBar = (props: StatusBarProps) => !useIsHidden() && <StatusBar {...props} />;

export const LightStatusBar = (props: StatusBarProps) => <OwnStatusBar barStyle="light-content" {...props} />;
