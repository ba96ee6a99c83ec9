/*
 * Builds the one handler through which every call to the simulator passes. Calls under
 * `/simulator` go straight to the simulator's own pages and controls. For the others the calling
 * phone is looked up first: if its network can't carry the call to a service, the connection is
 * hung up. What remains goes through the world's faults and then to the router of services, box
 * logs and the web app.
 */
import { resolve } from 'node:path';
import { consentRoutes } from '../apps/consent';
import { importRoutes } from '../apps/imports';
import { appRoutes, portRoutes } from '../apps/routes';
import { deviceRoutes } from '../box/device';
import { boxGate } from '../box/gate';
import { boxRoutes } from '../box/routes';
import { bundlerRoutes, isBundler } from '../bundler';
import { linkRoutes } from '../cloud/linkPage';
import { cloudRoutes } from '../cloud/routes';
import { collectorRoutes } from '../collector';
import { controlRoutes } from '../controls/routes';
import { hangUp } from '../http/reply';
import { type Handler, router } from '../http/routes';
import { identityRoutes } from '../identity/routes';
import { mapRoutes } from '../map/routes';
import { phoneRoutes } from '../phones/channel';
import { elsewhereRoutes } from '../phones/elsewhere';
import { libraryRoutes } from '../phones/library';
import { remoteConfigRoutes } from '../remoteConfig';
import { televisionRoutes } from '../television/screen';
import { webAppRoutes } from '../webApp';
import { isOnAccessPoint } from '../wifi/accessPoint';
import { boxLogsRoutes, storageRoutes } from '../wifi/logs';
import type { World } from './world';

/** Who answers at which address. A new service adds its line to `services`. */
export function worldHandler(world: World, web: string, build: unknown): Handler {
  // The keys serve twice: they route a call, and `isService` reads them to tell what a phone
  // without a network can't reach. In `/box` a later spread wins over an earlier one with the same
  // key.
  const services = {
    '/identity': identityRoutes(world),
    '/cloud': cloudRoutes(world),
    '/cloud/remote-config': remoteConfigRoutes(world),
    '/shares': linkRoutes(world),
    '/collector': collectorRoutes(world),
    '/storage': storageRoutes(world),
    '/map': mapRoutes,
    '/providers': consentRoutes(world),
    '/ports': portRoutes(world),
    '/box': boxGate(world, { ...deviceRoutes, ...appRoutes, ...importRoutes, ...boxRoutes }),
  };
  // `/cgi-bin` and the app itself stay out of `services`, so the network check below never hangs
  // up on them.
  const outside = router({
    ...services,
    '/cgi-bin': boxLogsRoutes(world),
    '': isBundler(web) ? bundlerRoutes(web, build) : webAppRoutes(resolve(web), build),
  });
  const own = router({
    '/simulator': {
      ...phoneRoutes(world.phones),
      ...elsewhereRoutes(world),
      ...libraryRoutes(world),
      ...televisionRoutes(world.television),
      ...controlRoutes(world),
    },
  });
  // The added slash keeps lookalikes out: `/box/sdk` counts as a service, but `/boxes` and a bare
  // `/box` do not.
  const isService = (path: string) => Object.keys(services).some((prefix) => path.startsWith(`${prefix}/`));

  return (call) => {
    // This comes before the phone and the faults are looked at, so a test can still lift a fault
    // that matches every path. `/simulators` doesn't match.
    if (/^\/simulator(\/|$)/.test(call.path)) return own(call);
    const phone = world.phones.calling(call);
    // The app itself is installed on the phone, so it loads without a network.
    if (isService(call.path) && (phone?.record.network.type === 'none' || isOnAccessPoint(phone))) return hangUp;
    return world.faults.around(call, outside);
  };
}
