import {
  getApprovedDevices,
  getCurrentDeviceID,
  getDeviceIdViaLocalAttachment,
  getDevices,
  getMultiDeviceAddDeviceId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';

const APPROVAL = { header: 'approval-required-heading', body: 'approval-required', pending: true } as const;
const OFFLINE = { header: 'device-offline', body: 'check-your-connections', pending: false } as const;

/** Why the gate is closed, as the keys of its texts; nothing when it is not. The box that the person has just asked to join goes first. */
export function attachmentBody(state: RootState) {
  const current = getCurrentDeviceID(state);
  const target = getDeviceIdViaLocalAttachment(state) || getMultiDeviceAddDeviceId(state) || current;
  const entry = getDevices(state).find(({ deviceId }) => deviceId === target);
  if (!entry) return current ? APPROVAL : OFFLINE;
  if (entry.attachedStatus === 'PENDING_APPROVAL') return APPROVAL;
  return entry.cloudConnected && entry.attachedStatus ? undefined : OFFLINE;
}

/** The person has a box to go back to while they wait for another. */
export const hasCurrentDeviceId = (state: RootState) =>
  getApprovedDevices(state).some(({ deviceId }) => deviceId === getCurrentDeviceID(state));

export const getDoesUserHasAtleastOneApprovedDevice = (state: RootState) => getApprovedDevices(state).length > 0;
