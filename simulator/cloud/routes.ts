import { catalogueRoutes, iconRoutes } from '../apps/catalogue';
import { collectorUrl } from '../collector';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { accountRoutes, pictureRoutes } from './accounts';
import { agreementRoutes } from './agreements';
import { attachmentRoutes } from './attachment';
import { avatarRoutes } from './avatars';
import { clientRoutes } from './clients';
import { pushRoutes } from './pushes';
import { registryRoutes } from './registry';
import { answer, signedIn } from './service';
import { sharingRoutes } from './sharing';
import { updateRoutes } from './updates';

/** The country in which the cloud places whoever asks. */
export const whereabouts = () => ({ region: 'Sweden' });

/** Where the app finds every service. Their paths differ, so that most of them share one address. */
const serviceUrls = (world: World) => {
  const server = world.url;
  const cloud = `${server}/cloud`;
  return {
    'service.invitations.url': cloud,
    'service.appcatalog.url': cloud,
    'service.auth0.url': `${server}/identity`,
    'service.auth.url': cloud,
    'service.account.redirect.url': `${server}/`,
    'service.client.url': cloud,
    'service.config.url': cloud,
    'service.device.url': cloud,
    'service.devicenetwork.url': cloud,
    'service.ota.url': cloud,
    'service.product.url': cloud,
    'service.share.url': cloud,
    'service.sharedfiles.url': cloud,
    'analytics.client.mobile.url': collectorUrl(world),
    'webclient.cirrova.url.ulo': server,
    'webclient.cirrova.url.crh': server,
  };
};

/** The services of the cloud. All but the first few demand a token. */
export const cloudRoutes = (world: World): Routes => ({
  'GET /config/v1/config': () => answer({ componentMap: { 'cloud.service.urls': serviceUrls(world) } }),
  'GET /device/v1/geo': () => answer(world.state(whereabouts).region),
  ...pictureRoutes(world),
  ...avatarRoutes,
  ...iconRoutes,
  ...pushRoutes(world),
  ...signedIn(world, {
    ...clientRoutes,
    ...registryRoutes,
    ...attachmentRoutes,
    ...agreementRoutes,
    ...accountRoutes,
    ...sharingRoutes,
    ...updateRoutes,
    ...catalogueRoutes,
  }),
});
