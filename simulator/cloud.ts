import type { Person } from './family';
import type { Call } from './http/call';
import { json, Refusal } from './http/reply';
import type { Routes } from './http/routes';
import { bearer } from './identity/tokens';
import type { World } from './world/world';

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
export function cloudRoutes(world: World): Routes {
  const signedIn = (call: Call): Person => {
    const caller = world.callerOf(bearer(call));
    if (!caller) throw refusal(401, 'UNAUTHORIZED', 'Sign in first');
    return caller;
  };

  const userDevices = (call: Call) => {
    const caller = signedIn(call);
    if (call.params.userId !== caller.id) throw refusal(403, 'FORBIDDEN', 'These are the devices of another person');
    return json({ error: null, data: world.boxesOf(caller).map((box) => box.registryRecord(caller.id)) });
  };

  const deviceUsers = (call: Call) => {
    const caller = signedIn(call);
    const box = world.boxes.get(call.params.deviceId as string);
    if (!box) throw refusal(404, 'DEVICE_NOT_FOUND', 'There is no such device');
    if (!box.admits(caller.id)) throw refusal(403, 'FORBIDDEN', 'This device belongs to other people');
    const data = [...box.members].map(([userId, status]) => ({ userId, status, adminFlag: userId === box.owner.id }));
    return json({ error: null, data });
  };

  return {
    'GET /config/v1/config': () =>
      json({ error: null, data: { componentMap: { 'cloud.service.urls': serviceUrls(world.url) } } }),
    'GET /device/v1/geo': () => json({ error: null, data: REGION }),
    'GET /device/v1/user/:userId': userDevices,
    'GET /device/v1/device/:deviceId/user': deviceUsers,
  };
}
