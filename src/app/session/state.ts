import { LOGGED_OUT, TOKEN_MARGIN } from '@/config/constants';
import { changed, refused, saved } from '@/features/settings/accountChanges';
import { offsetOfZone } from '@/i18n/dates';
import { generateCorrelationId } from '@/net/logs/collector';
import type { RequestMeta } from '@/store/actions/app/requests';
import { chooseDevice } from '@/store/deviceAccess';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { errored, signedIn, succeeded } from '@/store/requests/outcomes';
import { type Credentials, type SessionState, type SessionUser, session as signedOut } from '@/store/state/app/session';
import type { UserMetadata, UserRecord } from '@/store/state/app/users';
import type { DeviceRecord, DeviceStateRecord } from '@/store/state/box/devices';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { REQUEST } from '@/store/types/app/requests';
import { CREATE_ACCOUNT, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { FIRMWARE } from '@/store/types/box/devices';
import { isDeviceList } from '../connection/state';

/** The activity of a sign-in that is made up for, because the network or a service was missing at the start. */
export const DELAYED_LOGIN = 'DELAYED_LOGIN';

/** When a token counts as expired, in seconds since the epoch: ten minutes before it is. Undefined when it does not tell. */
function tokenExpiry(token: string): number | undefined {
  try {
    const claims = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
    const { exp } = JSON.parse(atob(claims));
    return typeof exp === 'number' ? exp - TOKEN_MARGIN : undefined;
  } catch {
    return undefined;
  }
}

type Carrying<Payload> = { readonly payload: Payload };

/** New records win, and what only the stored ones know is kept. */
function withDevices(state: SessionState, { payload }: Carrying<unknown>): SessionState {
  if (state.sessionId === LOGGED_OUT) return state;
  const devices = (payload as readonly DeviceRecord[]).map((device) => {
    const stored = state.devices.find(({ deviceId }) => deviceId === device.deviceId);
    return { ...stored, isInDoubt: undefined, ...device };
  });
  const usable = chooseDevice(devices);
  const isSelected = ({ deviceId }: DeviceRecord) => deviceId === state.currentDeviceID;
  const isAwaited = state.devices.find(isSelected)?.attachedStatus === 'PENDING_APPROVAL';
  // Its owner has refused them. A box that has let them in stays selected, until they are told that it has gone.
  const isRefused = isAwaited && !devices.some(isSelected) && !usable;
  const selected = isRefused ? '' : state.currentDeviceID;
  // Somebody who waits for all of their boxes has one selected too, so that the gate can tell how it stands with it.
  return { ...state, devices, currentDeviceID: selected || ((usable ?? devices[0])?.deviceId ?? '') };
}

const withDevice = (
  state: SessionState,
  id: string | undefined,
  change: (device: DeviceRecord) => Partial<DeviceRecord>,
): SessionState =>
  state.devices.some(({ deviceId }) => deviceId === id)
    ? { ...state, devices: state.devices.map((one) => (one.deviceId === id ? { ...one, ...change(one) } : one)) }
    : state;

const withUser = (state: SessionState, changes: Partial<SessionUser> | undefined): SessionState => ({
  ...state,
  user: { ...state.user, ...changes },
});

const withMetadata = (state: SessionState, changes: UserMetadata) =>
  withUser(state, { user_metadata: { ...state.user.user_metadata, ...changes } });

/** A record with a time zone is complete, and replaces the stored metadata. Any other adds to it. */
function withRecord(state: SessionState, record: Partial<UserRecord> | undefined): SessionState {
  const zone = record?.user_metadata?.time_zone_name;
  if (zone) return withUser(state, { ...record, timeZoneGMT: offsetOfZone(zone) });
  return withUser(state, { ...record, user_metadata: { ...state.user.user_metadata, ...record?.user_metadata } });
}

/** An answer with what has been changed since it was asked for, which is newer. `shown` is what the person saw then. */
function withChanges<Data extends UserRecord | undefined>(state: SessionState, record: Data, meta: RequestMeta): Data {
  const now = state.user.user_metadata ?? {};
  const { shown = now } = meta as { readonly shown?: UserMetadata };
  const changed = Object.entries(now).filter(([field, value]) => shown[field as keyof UserMetadata] !== value);
  return record && { ...record, user_metadata: { ...record.user_metadata, ...Object.fromEntries(changed) } };
}

const withFirstName = (user: UserRecord): UserRecord => ({
  ...user,
  user_metadata: { ...user.user_metadata, first_name: user.user_metadata?.first_name || user.nickname },
});

/** What has become of a change of the account. */
const accountAnswered = (state: SessionState, metadata: UserMetadata) =>
  withUser(state, { user_metadata: metadata, processing: false });

/** The list that ends the wait for an approval is not among these. The start of the app has no activity. */
const STORED_LISTS: readonly unknown[] = [
  SESSION.LOGIN,
  SETTINGS.REFRESHING,
  DELAYED_LOGIN,
  SESSION.CHECK_ONLINE_DEVICE,
  SESSION.UPDATE_DEVICE,
  undefined,
];

const listed = when(REQUEST.SUCCEEDED, (told) => isDeviceList(told) && STORED_LISTS.includes(told.meta?.activity));

type Answer<Data> = { readonly data?: Data } | undefined;

/** Everything that makes the app signed in: the tokens, the person, their boxes and the one on show. */
export const session = reducer<SessionState>(
  signedOut,
  on(SETTINGS.DEVICE_SWITCHED, (state, { payload }) =>
    payload.device.deviceId ? { ...state, currentDeviceID: payload.device.deviceId } : state,
  ),

  on(signedIn, (state, { payload }) => ({
    ...state,
    sessionId: generateCorrelationId(),
    token: {
      idToken: payload.id_token,
      refreshToken: payload.refresh_token,
      expiresIn: tokenExpiry(payload.id_token),
    },
  })),
  on(succeeded<Credentials>({ activity: SESSION.REFRESH_TOKEN }), (state, { payload }) => ({
    ...state,
    token: { ...state.token, idToken: payload.id_token, expiresIn: tokenExpiry(payload.id_token) },
  })),

  on(SESSION.LOGOUT, (state) => (state.sessionId === LOGGED_OUT ? state : { ...state, isEnding: true })),

  on(SESSION.ACCOUNT_CHANGED, (state, { payload: { type, data } }) =>
    withUser(state, { user_metadata: changed(state.user.user_metadata, type, data) }),
  ),
  on(SESSION.UPDATE_USER_ACCOUNT, (state) => withUser(state, { processing: true })),
  on(succeeded({ activity: SESSION.UPDATE_USER }), (state, { meta }) =>
    accountAnswered(state, saved(state.user.user_metadata ?? {}, meta)),
  ),
  on(SESSION.BYPASS_UPDATE_ACCOUNT, (state) => accountAnswered(state, saved(state.user.user_metadata ?? {}))),
  on(errored({ activity: SESSION.UPDATE_USER }), (state, { meta }) =>
    accountAnswered(state, refused(state.user.user_metadata ?? {}, meta)),
  ),

  on(listed, withDevices),
  on(SESSION.INIT_DEVICE_NOT_CLOUD_CONNECTED, (state, { payload: isInDoubt }) =>
    withDevice(state, state.currentDeviceID, () => ({ cloudConnected: false, isInDoubt })),
  ),
  on(SESSION.DEVICE_PINGED_ONLINE, (state, { payload: [pinged] }) =>
    withDevice(state, pinged?.deviceId, () => ({ cloudConnected: true })),
  ),
  on(
    succeeded<DeviceStateRecord | undefined>({
      activity: [SETTINGS.GET_DEVICE_STORAGE_CAPACITY, SETTINGS.GET_DEVICE_DETAILED_INFO],
    }),
    (state, { payload }) =>
      withDevice(state, payload?.id, ({ network }) => ({ ...payload, network: { ...network, ...payload?.network } })),
  ),
  on(succeeded<DeviceRecord | undefined>({ activity: SETTINGS.DEVICE_NAME_UPDATED }), (state, { payload }) =>
    payload ? withDevice(state, payload.deviceId, () => ({ name: payload.name })) : state,
  ),
  on(SESSION.UPDATE_CURRENT_DEVICE_WIFI_NAME, (state, { payload: ssid }) =>
    ssid ? withDevice(state, state.currentDeviceID, ({ wifi }) => ({ wifi: { ...wifi, ssid } })) : state,
  ),
  on(FIRMWARE.GET_DEVICE_INFO_BY_ID_SUCCEEDED, (state, { payload }) => {
    const device = payload as Partial<DeviceRecord> | undefined;
    return withDevice(state, device?.deviceId, () => ({ ...device }));
  }),

  on(
    succeeded<UserRecord>({ activity: [SESSION.LOGIN, SETTINGS.REFRESHING], path: 'user' }),
    (state, { payload, meta }) => withRecord(state, withChanges(state, withFirstName(payload), meta)),
  ),
  on(succeeded<UserRecord>({ activity: CREATE_ACCOUNT.GET_USER_AUTH0_INFO }), (state, { payload }) =>
    withRecord(state, payload),
  ),
  on(succeeded<Answer<UserRecord>>({ activity: CREATE_ACCOUNT.UPDATE_USER_ACC }), (state, { payload }) =>
    withRecord(state, payload?.data),
  ),
  on(
    succeeded<Answer<UserRecord>>({
      activity: [PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP, PRODUCT_IMPROVEMENT.PRODUCT_SERVICE_ACCOUNT_PIP],
    }),
    (state, { payload }) => withUser(state, payload?.data),
  ),
  on(succeeded<UserRecord | undefined>({ path: 'user' }), (state, { payload, meta }) => {
    const record = withChanges(state, payload, meta);
    const { time_zone_name: zone, profile_picture_data: picture } = record?.user_metadata ?? {};
    // After a sign-in whose own read has failed, even a bare record is more than what is stored.
    if (!zone && !picture && state.user.user_id) return state;
    return withUser(withRecord(state, record), picture ? { profile_image: picture } : undefined);
  }),
  on(succeeded<Answer<string>>({ activity: SESSION.GET_USER_COUNTRY_REGION }), (state, { payload }) =>
    payload?.data ? withUser(state, { region: payload.data }) : state,
  ),
  on(SESSION.UPDATE_USER_PIP_STATUS, (state, { payload: { client_pip_accepted } }) =>
    withMetadata(state, { client_pip_accepted }),
  ),
  on(SESSION.UPDATE_NOTIFICATION_PERMISSION_SHOWN_ON, (state, { payload }) => ({
    ...state,
    notificationPermissionShownDate: payload.date,
  })),
);
