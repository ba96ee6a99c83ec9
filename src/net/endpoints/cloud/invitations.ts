// People on their way in: those whom the owner has invited to a box, and those who ask to see an album or a folder.
import type { AccessRequestRecord, InvitationRecord } from '@/store/state/content/people';
import { ask, BOTH_JSON, isGone, url, writeOrLook } from '../../http';
import { type Envelope, listIn } from './envelope';
import { deviceAt } from './registry';

/** The registry wants the closing slash. */
const invitationsAt = (registry: string, deviceId: string, id: string) =>
  url`${registry}/device/v1/invitation/${deviceId}/${id}/`;

export async function sendInvite(
  registry: string,
  deviceId: string,
  emailList: readonly string[],
  token: string,
  msgid: string,
) {
  const reply = await ask<Envelope<unknown>>('sendInvite', `${deviceAt(registry, deviceId)}/invitation`, {
    method: 'POST',
    token,
    msgid,
    headers: BOTH_JSON,
    json: { emailList },
  });
  return reply?.data;
}

export async function getInvites(registry: string, deviceId: string, userId: string, token: string, msgid: string) {
  const reply = await ask('getInvites', invitationsAt(registry, deviceId, userId), {
    token,
    msgid,
    headers: BOTH_JSON,
  });
  return listIn<InvitationRecord>(reply, 'invitationId');
}

/** When the answer is lost it is sent again, and finds the invitation gone if the first time had arrived. */
export const removeInvite = async (
  registry: string,
  deviceId: string,
  invitationId: string,
  token: string,
  msgid: string,
) => {
  const address = invitationsAt(registry, deviceId, encodeURIComponent(invitationId));
  const send = () => ask('removeInvite', address, { method: 'DELETE', token, msgid, headers: BOTH_JSON });
  return writeOrLook(send, () => send().catch(isGone));
};

interface OwnersQuery {
  readonly cloudServiceUrl: string;
  readonly deviceId: string;
  /** The owner of the album or the folder. */
  readonly userId: string;
  readonly token: string;
  readonly msgid: string;
}

async function getAccessRequests(
  operation: 'getAlbumAccessRequests' | 'getFolderAccessRequests',
  itemId: string,
  { cloudServiceUrl, deviceId, userId, token, msgid }: OwnersQuery,
) {
  const reply = await ask<Envelope<{ readonly invitations?: readonly AccessRequestRecord[] }>>(
    operation,
    url`${cloudServiceUrl}/v1/invitations/owner/${encodeURIComponent(userId)}/${deviceId}/?fileGroupId=${itemId}`,
    { token, msgid, headers: BOTH_JSON },
  );
  return reply.data;
}

export const getAlbumAccessRequests = (query: OwnersQuery & { readonly fileGroupID: string }) =>
  getAccessRequests('getAlbumAccessRequests', query.fileGroupID, query);

/** The service takes a folder under the same name as an album. */
export const getFolderAccessRequests = (query: OwnersQuery & { readonly fileId: string }) =>
  getAccessRequests('getFolderAccessRequests', query.fileId, query);
