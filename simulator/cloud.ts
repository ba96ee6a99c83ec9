import type { Box } from './box/box';
import { family, owner } from './family';
import type { Call } from './http/call';
import { json, Refusal } from './http/reply';
import type { Routes } from './http/routes';
import { bearer, type Claims, type Tokens } from './identity/tokens';

const REGION = 'Sweden';

/** Where the app finds every service. Their paths differ, so that most of them share one address. */
const serviceUrls = (server: string) => {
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
    'analytics.client.mobile.url': `${cloud}/logs`,
    'webclient.cirrova.url.ulo': server,
    'webclient.cirrova.url.crh': server,
  };
};

const refusal = (status: number, label: string, message: string) =>
  new Refusal(json({ error: { label, message } }, status));

/** The configuration service and the device registry. */
export function cloudRoutes(server: string, tokens: Tokens, box: Box): Routes {
  const signedIn = (call: Call): Claims => {
    const claims = tokens.read('access', bearer(call));
    if (!claims) throw refusal(401, 'UNAUTHORIZED', 'Sign in first');
    return claims;
  };

  const userDevices = (call: Call) => {
    const { sub } = signedIn(call);
    if (call.params.userId !== sub) throw refusal(403, 'FORBIDDEN', 'These are the devices of another person');
    const isMember = family.some(({ id }) => id === sub);
    return json({ error: null, data: isMember ? [box.registryRecord(sub)] : [] });
  };

  const deviceUsers = (call: Call) => {
    const { sub } = signedIn(call);
    if (call.params.deviceId !== box.id) throw refusal(404, 'DEVICE_NOT_FOUND', 'There is no such device');
    if (!family.some(({ id }) => id === sub)) throw refusal(403, 'FORBIDDEN', 'This device belongs to other people');
    const data = family.map(({ id }) => ({ userId: id, status: 'APPROVED', adminFlag: id === owner.id }));
    return json({ error: null, data });
  };

  return {
    'GET /config/v1/config': () =>
      json({ error: null, data: { componentMap: { 'cloud.service.urls': serviceUrls(server) } } }),
    'GET /device/v1/geo': () => json({ error: null, data: REGION }),
    'GET /device/v1/user/:userId': userDevices,
    'GET /device/v1/device/:deviceId/user': deviceUsers,
  };
}
