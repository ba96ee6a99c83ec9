import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';

/** Hands the app to the phone, which starts it by name. The projects that Expo makes ask for `main`. */
export function launch(Root: ComponentType, ShareExtension?: ComponentType): void {
  for (const name of ['sorelo', 'main']) AppRegistry.registerComponent(name, () => Root);
  if (ShareExtension) AppRegistry.registerComponent('ShareExtension', () => ShareExtension);
}
