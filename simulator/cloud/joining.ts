// Requests to join a box, and the owner's answers. That an unknown or answered request gives 404 is an assumption.
import { randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import type { Person } from '../family';
import { readFields } from '../http/call';
import type { World } from '../world/world';
import { pushTo } from './pushes';
import { answer, badRequest, type CloudCall, notFound, ownersBox } from './service';

const requests = () => new Map<string, { readonly box: Box; readonly userId: string }>();

/** The id of the request of somebody who is waiting. */
export function requestIdOf(world: World, box: Box, userId: string): string {
  const all = world.state(requests);
  const [id = randomUUID()] = [...all].find(([, known]) => known.box === box && known.userId === userId) ?? [];
  all.set(id, { box, userId });
  return id;
}

export function askToJoin(world: World, box: Box, { id: requestorId, firstName, email }: Person): string {
  box.members.set(requestorId, 'PENDING_APPROVAL');
  const userRequestGuid = requestIdOf(world, box, requestorId);
  const data = { eventType: 'USER_REQUEST', deviceId: box.id, requestorId, userRequestGuid };
  pushTo(world, box.owner, `${firstName ?? email} asks to join ${box.name}`, data);
  return userRequestGuid;
}

const NEWS = {
  APPROVED: { eventType: 'OWNER_APPROVES', title: 'Your request was approved' },
  DENIED: { eventType: 'OWNER_REJECTS', title: 'Your request was denied' },
};

export async function answerRequest(call: CloudCall) {
  const { world } = call;
  const { status } = await readFields(call);
  const id = call.params.requestId as string;
  const request = world.state(requests).get(id);
  if (request?.box.members.get(request.userId) !== 'PENDING_APPROVAL') throw notFound('request');
  const box = ownersBox(call, request.box.id);
  if (status !== 'APPROVED' && status !== 'DENIED') throw badRequest('"status" is APPROVED or DENIED');

  world.state(requests).delete(id);
  box.members.set(request.userId, status);
  const { title, eventType } = NEWS[status];
  const person = world.people.find(request.userId);
  if (person) pushTo(world, person, title, { eventType, deviceId: box.id });
  return answer({ userId: request.userId, status });
}
