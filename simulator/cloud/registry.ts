// The device registry: boxes, their people and those invited to them.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import { readFields } from '../http/call';
import type { World } from '../world/world';
import { answerRequest, requestIdOf } from './joining';
import {
  answer,
  badRequest,
  type CloudCall,
  type CloudRoutes,
  forbidden,
  isEmail,
  isTexts,
  knownBox,
  membersBox,
  notFound,
  ownersBox,
  self,
} from './service';

interface Invitation {
  readonly invitationId: string;
  readonly deviceId: string;
  readonly email: string;
}

export const invitations = () => new Map<string, Invitation>();

export const invitedTo = (world: World, box: Box) =>
  [...world.state(invitations).values()].filter(({ deviceId }) => deviceId === box.id);

function listDevices(call: CloudCall) {
  const person = self(call);
  return answer(call.world.boxesOf(person).map((box) => box.registryRecord(person.id)));
}

async function rename(call: CloudCall) {
  const box = ownersBox(call);
  const { name } = await readFields(call);
  if (typeof name !== 'string' || !name.trim()) throw badRequest('A device needs a name');
  box.name = name;
  return answer(box.registryRecord(call.caller.id));
}

function listUsers(call: CloudCall) {
  const box = membersBox(call);
  return answer(
    [...box.members].map(([userId, status]) => ({
      userId,
      status,
      adminFlag: userId === box.owner.id,
      ...(status === 'PENDING_APPROVAL' && { requestId: requestIdOf(call.world, box, userId) }),
    })),
  );
}

/** Anyone may leave, approved or not; only the owner removes others, and is the last to go. */
function removeUser(call: CloudCall) {
  const userId = call.params.userId as string;
  const box = userId === call.caller.id ? knownBox(call) : ownersBox(call);
  if (userId === box.owner.id && box.members.size > 1) throw forbidden('The others would be left without an owner');
  if (!box.members.delete(userId)) throw notFound('user');
  return answer({});
}

async function invite(call: CloudCall) {
  const { world } = call;
  const box = ownersBox(call);
  const { emailList } = await readFields(call);
  if (!isTexts(emailList) || !emailList.every(isEmail)) throw badRequest('"emailList" is a list of e-mail addresses');
  for (const email of emailList.map((address) => address.toLowerCase())) {
    const invitationId = invitedTo(world, box).find((known) => known.email === email)?.invitationId ?? randomUUID();
    world.state(invitations).set(invitationId, { invitationId, deviceId: box.id, email });
  }
  return answer(invitedTo(world, box));
}

function listInvitations(call: CloudCall) {
  self(call);
  return answer(invitedTo(call.world, ownersBox(call)));
}

function withdrawInvitation(call: CloudCall) {
  const id = call.params.invitationId as string;
  const all = call.world.state(invitations);
  if (ownersBox(call).id !== all.get(id)?.deviceId) throw notFound('invitation');
  all.delete(id);
  return answer({});
}

export const registryRoutes: CloudRoutes = {
  'GET /device/v1/user/:userId': listDevices,
  'PUT /device/v1/device/:deviceId': rename,
  'GET /device/v1/device/:deviceId': (call) => answer(membersBox(call).registryRecord(call.caller.id)),
  'POST /device/v1/device/attach/:requestId': answerRequest,
  'GET /device/v1/device/:deviceId/user': listUsers,
  'DELETE /device/v1/device/:deviceId/user/:userId': removeUser,
  'POST /device/v1/device/:deviceId/invitation': invite,
  'GET /device/v1/invitation/:deviceId/:userId/': listInvitations,
  'DELETE /device/v1/invitation/:deviceId/:invitationId/': withdrawInvitation,
};
