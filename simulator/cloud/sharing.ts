// The share, invitations and shared-files services. Who may see what is kept by the boxes.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import type { Person } from '../family';
import { readFields } from '../http/call';
import { json } from '../http/reply';
import { isGroup } from '../library/items';
import { isOwnersPermission } from '../library/rights';
import type { World } from '../world/world';
import {
  answer,
  badRequest,
  type CloudCall,
  type CloudRoutes,
  forbidden,
  isTexts,
  knownBox,
  membersBox,
  notFound,
  self,
} from './service';
import { grantAndRegister, linkOf, register, shares, standing, withdraw } from './shares';

interface AccessRequest {
  readonly deviceId: string;
  /** An album or a folder. */
  readonly itemId: string;
  readonly requestorId: string;
}

const accessRequests = () => new Map<string, AccessRequest>();

const addressOf = (world: World, requestId: string) => `${world.url}/cloud/v1/invitations/requests/${requestId}`;

/** Yields the address at which the request is answered. */
export function requestAccess(world: World, request: AccessRequest): string {
  const id = randomUUID();
  world.state(accessRequests).set(id, request);
  return addressOf(world, id);
}

/** An item of a box, for somebody who may decide who else sees it. */
function shareable(box: Box, { id }: Person, itemId: string) {
  const item = box.content.find(itemId);
  if (!item) throw notFound('item');
  if (!box.content.rights.may({ id, isMember: box.admits(id) }, 'share', item))
    throw forbidden('This is not yours to share');
  return item;
}

async function createShare(call: CloudCall) {
  const { ownerId, deviceId, fileIds, fileGroupIds, userIds = [] } = await readFields(call);
  const itemIds = fileIds ?? fileGroupIds;
  if (!isTexts(itemIds) || itemIds.length === 0 || !isTexts(userIds))
    throw badRequest('A share needs files or an album');
  if (ownerId !== call.caller.id) throw forbidden('Nobody shares in the name of another person');
  const box = membersBox(call, String(deviceId));
  for (const id of itemIds) shareable(box, call.caller, id);
  const share = register(call.world, { ownerId, deviceId: box.id, itemIds, userIds });
  return answer({ authId: share.authId, url: linkOf(call.world, share) }, 201);
}

function listAccessRequests(call: CloudCall) {
  const box = membersBox(call);
  const item = shareable(box, self(call), call.query.get('fileGroupId') ?? '');
  const invitations = [...call.world.state(accessRequests)]
    .filter(([, { deviceId, itemId }]) => deviceId === box.id && itemId === item.id)
    .map(([id, { requestorId }]) => ({ requestorId, requestAccessUrl: addressOf(call.world, id) }));
  return answer({ invitations });
}

async function answerAccessRequest(call: CloudCall) {
  const [all, id] = [call.world.state(accessRequests), call.params.requestId as string];
  const request = all.get(id);
  if (!request) throw notFound('request');
  const box = knownBox(call, request.deviceId);
  const item = shareable(box, call.caller, request.itemId);
  if (item.ownerId !== call.caller.id) throw forbidden('Only the owner answers a request');
  const { action } = await readFields(call);
  if (action !== 'approved' && action !== 'denied') throw badRequest('"action" is "approved" or "denied"');

  if (action === 'approved') {
    const entity = { id: request.requestorId, type: 'user' };
    const value = isGroup(item) ? 'ReadFileGroup' : 'ReadFile';
    grantAndRegister(call.world, box, { on: item.id, entity, value, grantedBy: call.caller.id });
  }
  all.delete(id);
  return answer({ action });
}

/** A person may give up their own permission; that of another is taken by whoever may share the item. */
function removePermission(call: CloudCall) {
  const { query, params, caller } = call;
  const box = knownBox(call);
  const id = query.get('filePermsId') ?? query.get('fileGroupPermsId') ?? '';
  if (isOwnersPermission(id)) throw forbidden('The owner keeps their access');
  const permission = box.content.rights.find(id);
  const itemId = query.get('fileId') ?? query.get('fileGroupId');
  if (permission?.on !== itemId || permission.entity.id !== params.userId) throw notFound('permission');
  if (permission.entity.id !== caller.id) shareable(box, caller, permission.on);
  box.content.revoke(permission);
  withdraw(call.world, box, permission);
  return answer({});
}

/** What was registered for a person and still stands, on any box. An item that was shared twice counts once. */
function sharedWith(world: World, { id }: Person) {
  const theirs = [...world.state(shares)].filter(({ ownerId, userIds }) => ownerId !== id && userIds.includes(id));
  return [...new Map(theirs.flatMap((share) => standing(world, share, id)).map((one) => [one.item, one])).values()];
}

/** All boxes of a world are of one edition, and that for offices goes by two names. */
const isProductOf = ({ edition: { key } }: World, product: string | null) =>
  !product || product === key.toUpperCase() || (key === 'pvo' && product === 'QRN');

function listSharedFiles({ world, caller, query }: CloudCall) {
  const [from, limit] = [Number(query.get('pageToken')), Number(query.get('limit') ?? 50)];
  if (!Number.isInteger(from) || from < 0 || !(limit > 0)) throw badRequest('"pageToken" or "limit" cannot be read');
  const all = isProductOf(world, query.get('product')) ? sharedWith(world, caller) : [];
  all.sort((one, other) => one.item.name.localeCompare(other.item.name));
  const sharedFiles = all.slice(from, from + limit).map(({ box, item }) => ({
    deviceID: box.id,
    [isGroup(item) ? 'fileGroupID' : 'fileID']: item.id,
    deviceNetwork: { cloudConnected: Number(box.isCloudConnected), network: { proxyURL: box.network.proxyURL } },
  }));
  return json({ sharedFiles, pageToken: from + limit < all.length ? String(from + limit) : '' });
}

export const sharingRoutes: CloudRoutes = {
  'POST /v1/shares/': createShare,
  'GET /v1/invitations/owner/:userId/:deviceId/': listAccessRequests,
  'PATCH /v1/invitations/requests/:requestId': answerAccessRequest,
  'DELETE /v1/invitations/perms/:userId/:deviceId': removePermission,
  'GET /v1/deviceparents': listSharedFiles,
};
