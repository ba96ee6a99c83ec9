// What the services of the cloud have in common: who is calling, which box they mean, and the form of an answer.
import type { Box } from '../box/box';
import type { Person } from '../family';
import type { Call } from '../http/call';
import { json, Refusal } from '../http/reply';
import type { Routes } from '../http/routes';
import { bearer } from '../identity/tokens';
import type { World } from '../world/world';

/** A call with a good token. */
export interface CloudCall extends Call {
  readonly world: World;
  readonly caller: Person;
}

export type CloudRoutes = Routes<CloudCall>;

export const answer = (data: unknown, status = 200) => json({ error: null, data }, status);

export const refusal = (status: number, label: string, message: string) =>
  new Refusal(json({ error: { label, message } }, status));

export const badRequest = (message: string) => refusal(400, 'BAD_REQUEST', message);
export const forbidden = (message: string) => refusal(403, 'FORBIDDEN', message);
export const notFound = (what: string) => refusal(404, 'NOT_FOUND', `There is no such ${what}`);

export const isTexts = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((entry) => typeof entry === 'string');

export const isEmail = (text: string) => /^\S+@\S+$/.test(text);

/** The same routes behind the check of the token. */
export const signedIn = (world: World, routes: CloudRoutes): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([route, handler]) => [
      route,
      (call: Call) => {
        const caller = world.callerOf(bearer(call));
        if (!caller) throw refusal(401, 'UNAUTHORIZED', 'Sign in first');
        const phone = world.phones.calling(call);
        if (phone) phone.person = caller;
        return handler({ ...call, world, caller });
      },
    ]),
  );

/** The person that the address names, who has to be the caller. */
export function self({ caller, params }: CloudCall): Person {
  if (params.userId !== caller.id) throw forbidden('This belongs to another person');
  return caller;
}

export function knownBox({ world, params }: CloudCall, id: unknown = params.deviceId): Box {
  const box = world.boxes.get(String(id));
  if (!box) throw refusal(404, 'DEVICE_NOT_FOUND', 'There is no such device');
  return box;
}

export function membersBox(call: CloudCall, id?: unknown): Box {
  const box = knownBox(call, id);
  if (!box.admits(call.caller.id)) throw forbidden('This device belongs to other people');
  return box;
}

export function ownersBox(call: CloudCall, id?: unknown): Box {
  const box = membersBox(call, id);
  if (box.owner.id !== call.caller.id) throw forbidden('Only the owner of the device may do this');
  return box;
}
