import type { Person } from '../family';
import type { Call } from '../http/call';
import { hangUp, json, silence } from '../http/reply';
import { type Answer, type Routes, router } from '../http/routes';
import { bearer } from '../identity/tokens';
import type { World } from '../world/world';
import { type Box, ways } from './box';
import { refusal } from './sdk/ask';

/** A call that has reached a box with a good token. Its path begins at `/sdk`. */
export interface BoxCall extends Call {
  readonly world: World;
  readonly box: Box;
  readonly caller: Person;
  /** Whether the owner has approved the caller. Others may have only what is shared with them. */
  readonly isMember: boolean;
  /** The call came over the home network. */
  readonly isNear: boolean;
  readonly isRelayed: boolean;
}

export type BoxRoutes = Routes<BoxCall>;

/** Players and links cannot send headers, so these addresses may carry the token themselves. */
const TOKEN_IN_QUERY = /\/(content|content\/1|video|proxy(\/.*)?)$/;
const METHODS = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE', 'OPTIONS'];

/** A page asks a box that it has found under the box's own name. Foreign pages were refused before they got here. */
export const acrossOrigins = ({ headers }: Call) => ({
  'access-control-allow-origin': headers.origin ?? '*',
  'access-control-allow-headers': headers['access-control-request-headers'] ?? '',
});

const isNear = (box: Box, { params: { door } }: Call) => door === box.doorOf('name') || door === box.doorOf('local');

/** What a caller gets in place of the box's answer when the address does not lead there. */
function obstacle(world: World, box: Box, call: Call): Answer | undefined {
  const door = call.params.door as string;
  const way = ways.find((known) => box.doorOf(known) === door);
  if (!box.isPlugged || box.isBetweenBoots) return hangUp;
  if (box.isSilent) return silence;
  // The relay belongs to the cloud, which answers for a box that it cannot find.
  if (!way || !box.openWays.has(way))
    return door.endsWith('relay') ? json({ key: 'unavailable', message: 'The box is not at this relay' }, 503) : hangUp;
  const isAway = !box.isAtHome || world.phones.calling(call)?.isAtHome === false;
  return isAway && isNear(box, call) ? hangUp : undefined;
}

/** Every box at each of its addresses, behind the check of the token. */
export function boxGate(world: World, routes: BoxRoutes): Routes {
  const answer = router({ '': routes });

  const enter = (call: Call) => {
    const box = world.boxes.get(call.params.boxId as string);
    if (!box) return hangUp;
    const stopped = obstacle(world, box, call);
    if (stopped) return stopped;

    const path = call.path.replace(/^(\/[^/]+){3}/, '');
    if (call.method === 'OPTIONS') return { status: 204, headers: acrossOrigins(call), body: '' };
    const caller = world.callerOf(bearer(call) || (TOKEN_IN_QUERY.test(path) && call.query.get('access_token')) || '');
    if (!caller) throw refusal(401, 'unauthorized', 'Sign in first');
    if (box.trouble) return json({ ...box.trouble, message: 'The box is busy with its database' }, 503);
    return answer({
      ...call,
      path,
      world,
      box,
      caller,
      isMember: box.admits(caller.id),
      isNear: isNear(box, call),
      isRelayed: call.params.door === box.doorOf('relay'),
    });
  };

  return Object.fromEntries(METHODS.map((method) => [`${method} /:boxId/:door/*`, enter]));
}

/** The same routes, closed to everyone whom the owner has not approved. */
export const forMembers = (routes: BoxRoutes): BoxRoutes =>
  Object.fromEntries(
    Object.entries(routes).map(([route, handler]) => [
      route,
      (call: BoxCall) => {
        if (!call.isMember) throw refusal(403, 'forbidden', 'This box belongs to others');
        return handler(call);
      },
    ]),
  );
