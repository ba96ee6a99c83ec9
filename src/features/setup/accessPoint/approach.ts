// How a phone gets onto a box's own Wi-Fi, and what becomes of log records while it is there.
import { ios13Device } from '@/config/checks';
import { SOFT_AP_SSID } from '@/config/constants';
import { type SumoMessage, sendToSUMO } from '@/net/logs/collector';
import { getAppState, onAppStateChange } from '@/platform/app-state';
import { forceWifiUsage, getSSID } from '@/platform/network-info';
import { UNKNOWN_SSID } from '@/platform/network-info/types';
import { permissions } from '@/platform/permissions';
import { createScope } from '../link/scope';

/** "checking" shows nothing of its own. The two about location are for iOS, which tells no network's name without it. */
export type FirstStep = 'checking' | 'locationRequest' | 'locationDenied' | 'pressReset' | 'waitForLed' | 'joinBox';

export const isBoxNetwork = (name: string) => name.toLowerCase().startsWith(SOFT_AP_SSID);

export const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

const denied = () => 'denied' as const;

export const checkLocation = () => permissions.check('location').catch(denied);

export const requestLocation = () => permissions.request('location').catch(denied);

/** Lets the phone ask only if it has to. */
export const ensureLocation = async () =>
  (await checkLocation()) === 'authorized' || (await requestLocation()) === 'authorized';

export async function stepForLocation(): Promise<FirstStep> {
  const status = await checkLocation();
  if (status === 'undetermined') return 'locationRequest';
  return status === 'authorized' ? 'pressReset' : 'locationDenied';
}

export const stepAfterRequest = async (): Promise<FirstStep> =>
  (await requestLocation()) === 'authorized' ? 'pressReset' : 'locationDenied';

/** Whether iOS has kept the network's name to itself for want of location access, and the person gives none. */
export const isNameWithheld = async (name: string) =>
  ios13Device && ['', 'error', UNKNOWN_SSID].includes(name.toLowerCase()) && !(await ensureLocation());

/** A phone would take its traffic off a Wi-Fi without the Internet. Where it refuses to stay, the socket will tell. */
export const keepToWifi = (isKept: boolean) => forceWifiUsage(isKept).catch(() => {});

const LOOK_INTERVAL = 2000;

/**
 * Calls `onReturn` when the person is back from the phone's settings, until the returned function is called. The phone may
 * still be joining a Wi-Fi then, and Android joins one also from its quick settings, over the app. So it is called as well
 * when two looks in a row find the phone in another Wi-Fi than the flow has read.
 */
export function followWifi(
  getFlow: () => { readonly step: string; readonly currentWifiSsid: string },
  onReturn: () => void,
) {
  const stopListening = onAppStateChange((state) => state === 'active' && onReturn());
  const looks = createScope();
  let seen = '';
  const timer = setInterval(async () => {
    const { step, currentWifiSsid } = getFlow();
    if (!['joinBox', 'rejoinHome'].includes(step) || !currentWifiSsid || getAppState() !== 'active') return;
    const name = await looks.heed(getSSID().catch(() => UNKNOWN_SSID));
    if (name === seen && name !== currentWifiSsid && name !== UNKNOWN_SSID) onReturn();
    seen = name;
  }, LOOK_INTERVAL);
  return () => {
    stopListening();
    clearInterval(timer);
    looks.clear();
  };
}

/** Records wait here until a post that carried them has been accepted. What comes during a post goes with the next. */
export function createLogQueue() {
  let waiting: readonly SumoMessage[] = [];
  let isPosting = false;
  let isDue = false;

  return async (record: SumoMessage, maySend: boolean) => {
    waiting = [...waiting, record];
    isDue ||= maySend;
    if (isPosting) return;
    isPosting = true;
    while (isDue) {
      isDue = false;
      const carried = waiting;
      const reply = await Promise.resolve(sendToSUMO(carried)).catch(() => false as const);
      if (reply && reply.status === 200) waiting = waiting.filter((one) => !carried.includes(one));
    }
    isPosting = false;
  };
}
