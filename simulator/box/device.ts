import { readFields } from '../http/call';
import { json } from '../http/reply';
import { acrossOrigins, type BoxCall, type BoxRoutes, forMembers } from './gate';
import { badParameter, done, forbidden, readList } from './sdk/ask';
import { pick } from './sdk/records';

interface Change {
  readonly boot?: { readonly type?: unknown; readonly time?: unknown };
  readonly disk?: { readonly mode?: unknown };
}

function requireOwner({ box, caller }: BoxCall) {
  if (caller.id !== box.owner.id) throw forbidden();
}

/** Every member may restart the box. Only the owner switches it off, or arranges its drives, which erases them. */
async function changeState(call: BoxCall) {
  const { box } = call;
  const { boot, disk }: Change = await readFields(call);
  if (disk) {
    requireOwner(call);
    if (disk.mode !== 'span' && disk.mode !== 'mirror') throw badParameter('disk');
    box.diskMode = disk.mode;
    return factoryReset(call);
  }
  if (boot?.type === 'shutdown') {
    requireOwner(call);
    box.shutDown();
  } else if (boot?.type === 'reboot' && typeof boot.time === 'string') box.reboot(boot.time);
  else throw badParameter('boot');
  return done;
}

/** Leaves the box without content and without people, so that the registry lists it for nobody. */
async function factoryReset(call: BoxCall) {
  requireOwner(call);
  const { box, world } = call;
  box.content = await world.fill([box.owner.id], { idPrefix: box.content.idPrefix });
  box.members.clear();
  return done;
}

function listEntities({ box }: BoxCall) {
  const used = new Map<string, number>();
  for (const { ownerId, body } of box.content.tree.all())
    used.set(ownerId, (used.get(ownerId) ?? 0) + (body?.size ?? 0));
  const members = [...box.members.keys()].filter((id) => box.admits(id));
  return json({ entities: members.map((extID) => ({ extID, type: 'user', storage: { used: used.get(extID) ?? 0 } })) });
}

/** Anybody on the home network is told the codes, but nothing else unless they are a member. */
async function describe(call: BoxCall) {
  const { box, isMember, isNear } = call;
  if (!isMember && !isNear) throw forbidden();
  const codes = isNear && { securityCode: box.securityCode, localCode: box.localCode };
  const record = { id: box.id, ...codes, ...(isMember && (await box.ownRecord())) };
  return json(pick(record, readList(call, 'fields')), 200, acrossOrigins(call));
}

const membersRoutes = forMembers({
  'PUT /sdk/v1/device': changeState,
  'DELETE /sdk/v1/device': factoryReset,
  'GET /sdk/v1/entities': listEntities,
});

/** What a box says of itself, and what can be done to it as a whole. */
export const deviceRoutes: BoxRoutes = { 'GET /sdk/v1/device': describe, ...membersRoutes };
