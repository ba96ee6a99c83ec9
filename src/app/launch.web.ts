import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';
import { buildConfig } from '@/config/build';
import { logoImage } from '@/config/constants';

/** Shows the app in the page. One build serves every edition, so the tab gets its name and icon only now. */
export function launch(Root: ComponentType): void {
  const { uri } = logoImage[buildConfig.PROJECT_TYPE] as { uri: string };
  document.title = buildConfig.DISPLAY_NAME;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'icon', href: uri }));

  AppRegistry.registerComponent('sorelo', () => Root);
  AppRegistry.runApplication('sorelo', { rootTag: document.getElementById('root') });
}
