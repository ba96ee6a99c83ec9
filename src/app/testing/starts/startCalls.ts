// For tests: the calls for content of an app that is signed in, with the address and the token that they need.
import { getToken } from '@/store/selectors';
import { type Setting, startApp } from '../startApp';

export async function startCalls(setting?: Setting) {
  const app = await startApp({ photos: 12, ...setting });
  const base = app.box.world.box.network.proxyURL;
  const token = app.select(getToken) ?? '';
  return {
    app,
    base,
    token,
    /** The first two arguments of a call to the box. */
    at: [base, token] as const,
    /** An address in the cloud at which nobody answers. */
    cloud: `${app.box.world.url}/cloud`,
    albums: await import('@/net/endpoints/content/albums'),
    copies: await import('@/net/endpoints/content/bytes/openIn'),
    files: await import('@/net/endpoints/content/files'),
    media: await import('@/net/endpoints/content/media'),
    merges: await import('@/net/endpoints/content/merges'),
    permissions: await import('@/net/endpoints/content/permissions'),
    pushes: await import('@/net/endpoints/content/pushes'),
    search: await import('@/net/endpoints/content/search'),
    shared: await import('@/net/endpoints/content/shared'),
    talk: await import('@/net/endpoints/content/interactions'),
    usb: await import('@/net/endpoints/content/usb'),
    video: await import('@/net/endpoints/content/bytes/video'),
  };
}
