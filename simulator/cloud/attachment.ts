// How a person comes to a box: the boxes near their phone, and the two codes that attach them to one.
import type { Box } from '../box/box';
import { readFields } from '../http/call';
import { json, Refusal } from '../http/reply';
import { forgetAnswers } from './agreements';
import { askToJoin, requestIdOf } from './joining';
import { invitedTo } from './registry';
import { answer, badRequest, type CloudCall, type CloudRoutes, forbidden, knownBox, refusal, self } from './service';

/** A browser opens only six lines to one name, so each box has its own, or a few silent ones would hold up the rest. */
function localAddress(call: CloudCall, box: Box) {
  const address = new URL(box.addressOf('local'));
  const isBrowser = 'sec-fetch-site' in call.headers;
  if (isBrowser && address.hostname === 'localhost') address.hostname = `${box.id}.localhost`;
  return address.href;
}

function listLocalDevices(call: CloudCall) {
  const isAway = call.world.phones.calling(call)?.isAtHome === false;
  const near = [...call.world.boxes.values()].filter(({ isAtHome }) => isAtHome && !isAway);
  return answer(
    near.map((box) => ({
      deviceId: box.id,
      type: box.model,
      name: box.name,
      serialNumber: box.serialNumber,
      network: { internalURL: localAddress(call, box), localIpAddress: box.network.localIpAddress },
    })),
  );
}

/** Phones know this refusal by how its text begins, so `message` comes first. */
const blocked = () =>
  new Refusal(json({ error: { message: 'ADMIN_ATTACH needs a newer firmware', label: 'BAD_REQUEST' } }, 400));

/** The first person becomes the owner. A later one waits for the owner's approval, unless they were invited. */
async function attach({ world, caller }: CloudCall, box: Box) {
  if (!box.isCloudConnected) throw refusal(500, 'DEVICE_OFFLINE', 'The device is offline');
  if (world.boxesOf(caller).includes(box)) throw refusal(409, 'CONFLICT', 'User already attached');
  if (box.isOwned) {
    const isInvited = invitedTo(world, box).some(({ email }) => email === caller.email.toLowerCase());
    if (box.isInvitationOnly && !isInvited) throw badRequest('This device takes new users by invitation only');
    if (isInvited) box.members.set(caller.id, 'APPROVED');
    else askToJoin(world, box, caller);
  } else {
    if (box.isBlocked) throw blocked();
    box.claim(caller);
    forgetAnswers(world, box);
    // Nothing on it has an id from before it was erased, not even its root.
    box.content = await world.fill([caller.id], { idPrefix: `${box.content.idPrefix}new-` });
  }
  const status = box.members.get(caller.id);
  const requestId = status === 'PENDING_APPROVAL' ? requestIdOf(world, box, caller.id) : undefined;
  return answer({ deviceId: box.id, type: box.model, adminFlag: box.owner.id === caller.id, status, requestId });
}

async function attachBySecurityCode(call: CloudCall) {
  self(call);
  const { securityCode } = await readFields(call);
  const box = [...call.world.boxes.values()].find((known) => known.securityCode === securityCode);
  if (!box) throw refusal(400, 'INVALID_SECURITY_CODE', 'No device has this code');
  return attach(call, box);
}

async function attachByLocalCode(call: CloudCall) {
  const box = knownBox(call);
  const { localCode, userId } = await readFields(call);
  if (userId !== call.caller.id) throw forbidden('Nobody attaches another person');
  if (localCode !== box.localCode) throw refusal(400, 'WRONG_CODE', 'This is not the local code of the device');
  return attach(call, box);
}

export const attachmentRoutes: CloudRoutes = {
  'GET /device/v1/localdevice': listLocalDevices,
  'POST /device/v2/user/:userId/device': attachBySecurityCode,
  'POST /device/v2/device/:deviceId/user': attachByLocalCode,
};
