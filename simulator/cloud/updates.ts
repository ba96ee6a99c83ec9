// The update service. A box that it has sent a firmware to stays at that step until a control or the app moves it on.
import type { Box } from '../box/box';
import { readFields } from '../http/call';
import type { World } from '../world/world';
import { answer, badRequest, type CloudCall, type CloudRoutes, membersBox } from './service';

export const updateSteps = [
  'updateOk',
  'SENT_TO_DEVICE',
  'updateReboot',
  'rebootPending',
  'unzipFail',
  'updateFail',
  'downloadFail',
] as const;
type Step = (typeof updateSteps)[number];

interface Update {
  isEnrolled: boolean;
  status: Step;
  /** The newest firmware there is for the box. */
  offeredVersion?: string;
  sentVersion?: string;
}

const updates = () => new Map<string, Update>();

export function updateOf(world: World, box: Box): Update {
  const all = world.state(updates);
  if (!all.has(box.id)) all.set(box.id, { isEnrolled: false, status: 'updateOk' });
  return all.get(box.id) as Update;
}

const stateOf = ({ status, sentVersion }: Update) => answer({ status, sentVersion });
const askedFor = (call: CloudCall) => updateOf(call.world, membersBox(call));

function enrol(call: CloudCall) {
  askedFor(call).isEnrolled = true;
  return answer({});
}

async function checkVersion(call: CloudCall) {
  const update = askedFor(call);
  const { currVersion, deviceType } = await readFields(call);
  if (!currVersion || !deviceType) throw badRequest('"currVersion" and "deviceType" are needed');
  if (update.isEnrolled && update.offeredVersion && update.offeredVersion !== currVersion) {
    update.status = 'SENT_TO_DEVICE';
    update.sentVersion = update.offeredVersion;
  }
  return stateOf(update);
}

async function reportStep(call: CloudCall) {
  const update = askedFor(call);
  const { status } = await readFields(call);
  const step = updateSteps.find((known) => known === status);
  if (!step) throw badRequest(`"status" is one of ${updateSteps.join(', ')}`);
  update.status = step;
  return stateOf(update);
}

export const updateRoutes: CloudRoutes = {
  'POST /device/v1/device/:deviceId/ota': enrol,
  'POST /ota/v1/version/deviceId/:deviceId': checkVersion,
  'GET /ota/v1/device/deviceId/:deviceId': (call) => stateOf(askedFor(call)),
  'PUT /ota/v1/status/deviceId/:deviceId': reportStep,
};
