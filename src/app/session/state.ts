import { LOGGED_OUT } from '@/config/constants';
import { generateCorrelationId } from '@/net/logs/collector';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { type Credentials, type SessionState, session as signedOut } from '@/store/state/app/session';
import type { UserRecord } from '@/store/state/app/users';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';

const MARGIN = 600;

/** When a token counts as expired, in seconds since the epoch: ten minutes before it is. Undefined when it does not tell. */
export function tokenExpiry(token: string): number | undefined {
  try {
    const claims = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
    const { exp } = JSON.parse(atob(claims));
    return typeof exp === 'number' ? exp - MARGIN : undefined;
  } catch {
    return undefined;
  }
}

/** New records win, and what only the stored ones know is kept. */
const mergeDevices = (stored: readonly DeviceRecord[], received: readonly DeviceRecord[]) =>
  received.map((device) => ({ ...stored.find(({ deviceId }) => deviceId === device.deviceId), ...device }));

const withDevices = (state: SessionState, { payload }: { payload: readonly DeviceRecord[] }): SessionState =>
  state.sessionId === LOGGED_OUT
    ? state
    : {
        ...state,
        devices: mergeDevices(state.devices, payload),
        currentDeviceID: state.currentDeviceID || (payload[0]?.deviceId ?? ''),
      };

const withFirstName = (user: UserRecord): UserRecord => ({
  ...user,
  user_metadata: { ...user.user_metadata, first_name: user.user_metadata?.first_name ?? user.nickname },
});

/** Everything that makes the app signed in: the tokens, the person, their boxes and the one on show. */
export const session = reducer<SessionState>(
  signedOut,
  on(SETTINGS.DEVICE_SWITCHED, (state, { payload }) =>
    payload.device.deviceId ? { ...state, currentDeviceID: payload.device.deviceId } : state,
  ),
  on(succeeded<Credentials>({ activity: SESSION.LOGIN_PRESSED }), (state, { payload }) => ({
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
  on(SESSION.INIT_DEVICE_NOT_CLOUD_CONNECTED, (state) => ({
    ...state,
    devices: state.devices.map((device) =>
      device.deviceId === state.currentDeviceID ? { ...device, cloudConnected: false } : device,
    ),
  })),
  on(SESSION.DEVICE_PINGED_ONLINE, (state, { payload: [pinged] }) => ({
    ...state,
    devices: state.devices.map((device) =>
      device.deviceId === pinged?.deviceId ? { ...device, cloudConnected: true } : device,
    ),
  })),
  on(succeeded<DeviceRecord[]>({ path: 'devices' }), withDevices),
  on(succeeded<DeviceRecord[]>({ activity: SESSION.UPDATE_DEVICE }), withDevices),
  on(succeeded<UserRecord>({ path: 'user' }), (state, { payload }) => ({
    ...state,
    user: { ...state.user, ...withFirstName(payload) },
  })),
);
