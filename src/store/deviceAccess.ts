// Which of their boxes somebody may use, and which of those the app works with. Whoever decides by a list asks here.
import type { DeviceRecord } from './state/box/devices';

type Listed = Pick<DeviceRecord, 'deviceId' | 'attachedStatus'>;

/** Its owner has let the person in. Until then a box serves them nothing. */
export const isApproved = ({ attachedStatus }: Pick<DeviceRecord, 'attachedStatus'>): boolean =>
  attachedStatus === 'APPROVED';

export const isUsable = (device: DeviceRecord): boolean => isApproved(device) && !!device.cloudConnected;

/**
 * The selected box for as long as it lets the person in, and else the first that does: the list begins with those that
 * can be reached. Nothing for somebody who still waits for all of theirs.
 */
export function chooseDevice<Device extends Listed>(devices: readonly Device[], selected?: string): Device | undefined {
  const approved = devices.filter(isApproved);
  return approved.find(({ deviceId }) => deviceId === selected) ?? approved[0];
}
