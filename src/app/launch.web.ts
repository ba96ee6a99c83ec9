import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';
import { buildConfig } from '@/config/build';
import { logoImage } from '@/config/constants';

/** Once the page is installed, other apps can share files with it. */
function offerAsShareTarget(icon: string) {
  const at = (path: string) => new URL(path, location.origin).href;
  const manifest = {
    name: buildConfig.DISPLAY_NAME,
    start_url: at('/'),
    display: 'standalone',
    icons: [{ src: at(icon), sizes: 'any', type: 'image/png' }],
    share_target: {
      action: at('/share/'),
      method: 'POST',
      enctype: 'multipart/form-data',
      params: { files: [{ name: 'files', accept: ['*/*'] }] },
    },
  };
  const href = `data:application/manifest+json,${encodeURIComponent(JSON.stringify(manifest))}`;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'manifest', href }));
  navigator.serviceWorker?.register('/share/worker.js').catch(() => {}); // The app does without it.
}

/** Shows the app in the page. One build serves every edition, so the tab gets its name and icon only now. */
export function launch(Root: ComponentType): void {
  const { uri } = logoImage[buildConfig.PROJECT_TYPE] as { uri: string };
  document.title = buildConfig.DISPLAY_NAME;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'icon', href: uri }));
  offerAsShareTarget(uri);

  AppRegistry.registerComponent('sorelo', () => Root);
  AppRegistry.runApplication('sorelo', { rootTag: document.getElementById('root') });
}
