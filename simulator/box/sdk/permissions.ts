import { json } from '../../http/reply';
import { type Group, type Item, isGroup } from '../../library/items';
import { type Entity, isOwnersPermission, isRight } from '../../library/rights';
import { type Ask, badParameter, created, done, forbidden, found, groupOf, itemOf, pageOf, sentText } from './ask';
import { fieldsOf, filesPage, permissionRecord, pick } from './records';

// Files and groups have permissions of one form, under paths that differ by a word.

const kindOf = ({ path }: Ask) => (path.includes('/fileGroupPerms') ? 'fileGroupPerms' : 'filePerms');

/** What a body or a query speaks of. */
export function namedTarget(ask: Ask): Item | Group {
  const named = (name: string) => (ask.method === 'GET' ? ask.query.get(name) : ask.sent[name]) ?? '';
  return kindOf(ask) === 'filePerms' ? itemOf(ask, named('fileID')) : groupOf(ask, named('fileGroupID'));
}

export function permissionOf(ask: Ask) {
  if (isOwnersPermission(ask.params.permission)) throw forbidden();
  const permission = found(ask.library.rights.find(ask.params.permission), 'permission');
  const target = ask.library.find(permission.on) as Item | Group;
  return found(
    isGroup(target) === (kindOf(ask) === 'fileGroupPerms') ? { permission, target } : undefined,
    'permission',
  );
}

function sentValue(ask: Ask, target: Item | Group): string {
  const value = sentText(ask, 'value') ?? '';
  if (!isRight(value) || value.includes('Group') !== isGroup(target)) throw badParameter('value');
  return value;
}

function sentEntity({ sent }: Ask): Entity {
  const { id, type = '' } = (sent.entity ?? {}) as Partial<Entity>;
  if (typeof id !== 'string' || !['user', 'preUser', 'cloudShare', 'device'].includes(type))
    throw badParameter('entity');
  return { id, type };
}

/** The owner's right, and those given on the thing or on a folder above it. Anyone may read their own. */
export function searchPermissions(ask: Ask) {
  const target = namedTarget(ask);
  const asked = ask.library.rights.may(ask.caller, 'inspect', target) ? ask.query.get('entityID') : ask.caller.id;
  const entityId = asked === 'useMyToken' ? ask.caller.id : asked;
  const all = ask.library.rights.bearingOn(target).filter(({ entity }) => !entityId || entity.id === entityId);
  const { page, pageToken } = pageOf(ask, all);
  const records = page.map((permission) => pick(permissionRecord(permission, target), fieldsOf(ask)));
  return json({ [kindOf(ask)]: records, pageToken });
}

export function createPermission(ask: Ask) {
  const target = namedTarget(ask);
  const [entity, value] = [sentEntity(ask), sentValue(ask, target)];
  const { id } = ask.library.grant({ on: target.id, entity, value, grantedBy: ask.caller.id });
  return created(`/sdk/v1/${kindOf(ask)}/${id}`);
}

export function patchPermission(ask: Ask) {
  const { permission, target } = permissionOf(ask);
  ask.library.grant({ ...permission, value: sentValue(ask, target) });
  return done;
}

export function deletePermission(ask: Ask) {
  ask.library.revoke(permissionOf(ask).permission);
  return done;
}

/** The files and folders that the caller has shared, the latest first. */
export function listSharedByCaller(ask: Ask) {
  const { rights, tree } = ask.library;
  const items = rights.all().flatMap(({ on, grantedBy }) => (grantedBy === ask.caller.id && tree.find(on)) || []);
  const { page, pageToken } = pageOf(ask, [...new Set(items)].reverse());
  return json(filesPage(ask, page, { pageToken }));
}
