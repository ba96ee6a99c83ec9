// How workflows tag events, and the events about the phone and the box, which gather their attributes themselves.
import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { isUnderIOS10 } from '@/config/checks';
import { DEVICE_OFFLINE_TAG_FIELDS, LOCALYTICS_EVENT_TYPE as EVENT, LOCAL_PING_TAG_FIELDS } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import type { Attributes } from '@/platform/analytics';
import { transfers } from '@/platform/transfers';
import { error } from '../actions/app/diagnostics';
import * as selectors from '../selectors';
import { localyticsSetCustomDimension, localyticsSetCustomerId, localyticsEventTagWithPayload as tag } from './bridge';
import { hashPersonalData } from './digest';

const DURATION = DEVICE_OFFLINE_TAG_FIELDS.duration;

const getBox = IS_ULO ? selectors.getOfflineDeviceSelectorUlo : selectors.getOfflineDeviceSelectorCrhPvo;
const getBoxGoingDown = IS_ULO ? selectors.getShutDownDeviceSelectorUlo : selectors.getShutDownDeviceSelectorCrhPvo;

/** These outlive a sign-out and a switch to another box. */
const seen: { isConnected?: boolean; periodStart?: number; rebootStart?: number } = {};

const since = (start: number) => String(Date.now() - start);
const inGB = (size?: number) => (size ? `${size} GB` : '');

/** From now on, events tell whether the person owns the box on show, and carry that box's hash. */
export function* sendCustomDimensions() {
  const deviceId = yield* select(selectors.getCurrentDeviceID);
  if (!deviceId || !(yield* select(selectors.getHasConsent))) return;
  localyticsSetCustomDimension(0, yield* select(selectors.getDeviceOwnerAccessLabel));
  localyticsSetCustomDimension(1, hashPersonalData(deviceId));
}

/** From now on, events carry the person's hash as well. */
export function* namePersonAndBox() {
  const userId = yield* select(selectors.getUserId);
  yield* sendCustomDimensions();
  if (userId) localyticsSetCustomerId(hashPersonalData(userId));
}

function* tagLaunch(name: string) {
  yield* namePersonAndBox();
  tag(name, yield* select(selectors.getAppLaunchSelector));
}

function* tagSwitch(name: string) {
  tag(name, yield* select(selectors.getSwitchNasSelector));
}

function* tagPhone(name: string) {
  const phone = yield* call(() => transfers.getAnalyticsInfo().catch(() => undefined));
  if (!phone) return;
  const { iCloudEnabled: _, ...withoutICloud } = phone;
  tag(name, {
    ...(isUnderIOS10 ? withoutICloud : phone),
    diskTotalSpace: inGB(phone.diskTotalSpace),
    diskUsedSpace: inGB(phone.diskUsedSpace),
    ...(yield* select(selectors.getPhoneInfoSelector)),
  });
}

/** Changes count in pairs: every second one carries the time since the one before. */
function* tagConnection(_name: string, isConnected: boolean) {
  if (isConnected === seen.isConnected) return;
  const { periodStart } = seen;
  seen.isConnected = isConnected;
  seen.periodStart = periodStart ? undefined : Date.now();
  tag(isConnected ? EVENT.notification_online_state : EVENT.notification_offline_state, {
    ...(yield* select(getBox)),
    ...(periodStart && { [DURATION]: since(periodStart) }),
  });
}

function* tagGoingDown(name: string) {
  if (name === EVENT.notification_reboot_initiated) seen.rebootStart = Date.now();
  tag(name, yield* select(getBoxGoingDown));
}

function* tagRebooted(name: string) {
  const box = yield* select(selectors.getRebootDeviceDurationSelectorCrhPvo);
  tag(name, { ...box, [DURATION]: seen.rebootStart ? since(seen.rebootStart) : 'n/a' });
}

function* tagPing(name: string, hasAnswered: boolean) {
  tag(name, { ...(yield* select(getBox)), [LOCAL_PING_TAG_FIELDS.success]: hasAnswered ? 'yes' : 'no' });
}

const WITH_OWN_ATTRIBUTES = new Map<string, (name: string, flag: boolean) => SagaGenerator<void>>([
  [EVENT.notification_app_launch_complete, tagLaunch],
  [EVENT.switch_nas, tagSwitch],
  [EVENT.notification_phone_info, tagPhone],
  [EVENT.notification_offline_state, tagConnection],
  [EVENT.notification_shutdown_initiated, tagGoingDown],
  [EVENT.notification_reboot_initiated, tagGoingDown],
  [EVENT.notification_reboot_status, tagRebooted],
  [EVENT.notification_local_ping, tagPing],
]);

/** How a workflow tags an event. It does nothing without the person's consent, and never fails its caller. */
export function* localyticsTagEvent(name: string | undefined, payload?: Attributes | boolean) {
  try {
    if (!name || !(yield* select(selectors.getHasConsent))) return;
    const tagWithOwn = WITH_OWN_ATTRIBUTES.get(name);
    if (tagWithOwn) yield* tagWithOwn(name, payload === true);
    else tag(name, typeof payload === 'object' ? payload : {});
  } catch (caught) {
    yield* put(error.onCatch(caught));
  }
}
