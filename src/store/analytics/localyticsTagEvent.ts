import { call, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import type { Attributes } from '@/platform/analytics';
import { error } from '../actions/app/diagnostics';
import { getHasConsent } from '../selectors';
import { localyticsEventTagWithPayload } from './bridge';

/** These are meaningless without attributes of their own, which nothing gathers yet, so they are not sent. */
const WITH_OWN_ATTRIBUTES: readonly unknown[] = [
  EVENT.notification_app_launch_complete,
  EVENT.switch_nas,
  EVENT.notification_phone_info,
  EVENT.notification_offline_state,
  EVENT.notification_shutdown_initiated,
  EVENT.notification_reboot_initiated,
  EVENT.notification_reboot_status,
  EVENT.notification_local_ping,
];

/** How a workflow tags an event. It does nothing without the person's consent, and never fails its caller. */
export function* localyticsTagEvent(name: string | undefined, payload?: Attributes | boolean) {
  try {
    if (!(yield* select(getHasConsent)) || WITH_OWN_ATTRIBUTES.includes(name)) return;
    yield* call(localyticsEventTagWithPayload, name, typeof payload === 'object' ? payload : {});
  } catch (caught) {
    yield* put(error.onCatch(caught));
  }
}
