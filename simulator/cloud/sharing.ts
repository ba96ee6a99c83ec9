// The share, invitations and shared-files services. Who may see what is kept by the boxes, and read from them.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import type { Person } from '../family';
import { readFields } from '../http/call';
import { json } from '../http/reply';
import { isGroup } from '../library/items';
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
  const authId = randomUUID();
  return answer({ authId, url: `${call.world.url}/shares/${authId}` }, 201);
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
  const { action } = await readFields(call);
  if (action !== 'approved' && action !== 'denied') throw badRequest('"action" is "approved" or "denied"');

  if (action === 'approved') {
    const entity = { id: request.requestorId, type: 'user' };
    const value = isGroup(item) ? 'ReadFileGroup' : 'ReadFile';
    box.content.grant({ on: item.id, entity, value, grantedBy: call.caller.id });
  }
  all.delete(id);
  return answer({ action });
}

/** A person may give up their own permission; that of another is taken by whoever may share the item. */
function removePermission(call: CloudCall) {
  const { query, params, caller } = call;
  const box = knownBox(call);
  const permission = box.content.rights.find(query.get('filePermsId') ?? query.get('fileGroupPermsId') ?? undefined);
  const itemId = query.get('fileId') ?? query.get('fileGroupId');
  if (permission?.on !== itemId || permission.entity.id !== params.userId) throw notFound('permission');
  if (permission.entity.id !== caller.id) shareable(box, caller, permission.on);
  box.content.revoke(permission);
  return answer({});
}

/** What others have shared with a person by name, on any box. A network share is no share in this sense. */
const sharedWith = (world: World, { id }: Person) =>
  [...world.boxes.values()].flatMap((box) =>
    box.content.rights.heldBy(id).flatMap(({ on }) => {
      const item = box.content.find(on);
      return item && item.ownerId !== id && (isGroup(item) || !item.storage) ? [{ box, item }] : [];
    }),
  );

function listSharedFiles({ world, caller, query }: CloudCall) {
  const [from, limit] = [Number(query.get('pageToken')), Number(query.get('limit') ?? 50)];
  if (!Number.isInteger(from) || from < 0 || !(limit > 0)) throw badRequest('"pageToken" or "limit" cannot be read');
  const all = sharedWith(world, caller).sort((one, other) => one.item.name.localeCompare(other.item.name));
  const sharedFiles = all.slice(from, from + limit).map(({ box, item }) => ({
    deviceID: box.id,
    [isGroup(item) ? 'fileGroupID' : 'fileID']: item.id,
    deviceNetwork: { cloudConnected: box.isCloudConnected, network: { proxyURL: box.network.proxyURL } },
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
