// The client service: the phones, and whose notifications each has asked for.
// Assumed: a phone that registers again is the same client, and a client is bound to one person at a time.
import { randomUUID } from 'node:crypto';
import { readFields } from '../http/call';
import { answer, badRequest, type CloudCall, type CloudRoutes, forbidden, isTexts, notFound } from './service';

interface Client {
  readonly clientGuid: string;
  readonly clientId: string;
  /** As the phone has last described itself. */
  readonly phone: unknown;
  binding?: { readonly userId: string; readonly notificationId: unknown };
}

/** By the phone's own id. */
export const clients = () => new Map<unknown, Client>();

async function register(call: CloudCall) {
  const phone = await readFields(call);
  if (!isTexts([phone.appId, phone.externalId, phone.pushId]))
    throw badRequest('A client needs "appId", "externalId" and "pushId"');
  const all = call.world.state(clients);
  const client = { clientGuid: randomUUID(), clientId: randomUUID(), ...all.get(phone.externalId), phone };
  all.set(phone.externalId, client);
  return answer({ clientDetails: { clientGuid: client.clientGuid } });
}

function clientOf({ world, params }: CloudCall, key: 'clientGuid' | 'clientId') {
  const client = [...world.state(clients).values()].find((each) => each[key] === params[key]);
  if (!client) throw notFound('client');
  return client;
}

async function bind(call: CloudCall) {
  const { notificationId } = await readFields(call);
  if (!notificationId) throw badRequest('A binding needs "notificationId"');
  const client = clientOf(call, 'clientGuid');
  client.binding = { userId: call.caller.id, notificationId };
  return answer({ clientGuid: client.clientGuid, clientId: client.clientId });
}

function unbind(call: CloudCall) {
  const client = clientOf(call, 'clientId');
  if (client.binding && client.binding.userId !== call.caller.id) throw forbidden('This belongs to another person');
  client.binding = undefined;
  return answer({});
}

export const clientRoutes: CloudRoutes = {
  'POST /client/v2/client': register,
  'POST /client/v1/client/:clientGuid/user': bind,
  'DELETE /client/v1/client/:clientId/user': unbind,
};
