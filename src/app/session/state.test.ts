import { afterEach, expect, test, vi } from 'vitest';
import type { ActionRecord } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { session as actions, onCreateAccount } from '@/store/actions/app/session';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { session } from './state';

const [accessToken, refreshToken] = [`x.${btoa('{"exp":1000}')}.x`, 'refresh'];
const credentials = { accessToken, refreshToken, id_token: accessToken, refresh_token: refreshToken };
const signIn = onCreateAccount.onActivateUserSession(credentials);
const list = (...devices: object[]) => request.onSuccess(devices, { path: 'devices' });
const user = (record: object) => request.onSuccess(record, { activity: SESSION.LOGIN, path: 'user' });

const after = (...all: ActionRecord[]) => all.reduce(session, session(undefined, signIn));

afterEach(() => vi.useRealTimers());

test('every sign-in is a session of its own, whose token counts as expired ten minutes early', () => {
  expect(after().token).toEqual({ idToken: credentials.id_token, refreshToken: 'refresh', expiresIn: 400 });
  expect(after().sessionId).not.toBe(after().sessionId);
});

test('a list of boxes is merged by id, keeps the selection, and counts only in a session', () => {
  const known = [list({ deviceId: 'a', name: 'Old' }, { deviceId: 'b' }), actions.onUpdateWifiName('Home')];
  expect(after(...known, list({ deviceId: 'c' }, { deviceId: 'a', name: 'New' }))).toMatchObject({
    currentDeviceID: 'a',
    devices: [{ deviceId: 'c' }, { deviceId: 'a', name: 'New', wifi: { ssid: 'Home' } }],
  });
  expect(after(...known, list())).toMatchObject({ currentDeviceID: 'a', devices: [] });
  const asked = { deviceId: 'a', attachedStatus: 'PENDING_APPROVAL' };
  const usable = { deviceId: 'a', attachedStatus: 'APPROVED' };
  expect(after(list(usable), list(), list())).toMatchObject({ currentDeviceID: 'a', devices: [] });
  expect(after(list(asked), list())).toMatchObject({ currentDeviceID: '', devices: [] });
  expect(session(undefined, list({ deviceId: 'a' })).devices).toEqual([]);
});

test('what a box tells of itself leaves the addresses that only the registry knows', () => {
  const own = { id: 'a', storage: { used: 1 }, network: { localIpAddress: '10.0.0.2' } };
  const { devices } = after(
    list({ deviceId: 'a', network: { proxyURL: 'relay' } }),
    request.onSuccess(own, { activity: SETTINGS.GET_DEVICE_STORAGE_CAPACITY }),
  );
  expect(devices).toMatchObject([{ storage: { used: 1 }, network: { proxyURL: 'relay', localIpAddress: '10.0.0.2' } }]);
});

test('a save that fails undoes every edit since the last one that succeeded', () => {
  const meta = { activity: SESSION.UPDATE_USER };
  const state = after(
    user({ nickname: 'mira', user_metadata: { last_name: 'L' } }),
    actions.onAccountChanged('last_name', 'Lind'),
    request.onSuccess({}, meta),
    actions.onAccountChanged('first_name', 'Ada'),
    actions.onAccountChanged('last_name', 'Berg'),
    request.onError(null, meta),
  );
  expect(state.user.user_metadata).toEqual({ first_name: 'mira', last_name: 'Lind' });
});

test.each([
  ['2026-01-15T12:00Z', 'Europe/Berlin', '+01:00'],
  ['2026-07-31T23:30Z', 'Europe/Berlin', '+02:00'],
  ['2026-01-01T01:00Z', 'America/St_Johns', '-03:30'],
  ['2026-01-15T12:00Z', 'Pacific/Kiritimati', '+14:00'],
  ['2026-06-15T00:00Z', 'UTC', '+00:00'],
  ['2026-01-15T12:00Z', 'Nowhere/Land', undefined],
])('at %s the time zone %s has the offset %s', (now, time_zone_name, offset) => {
  vi.useFakeTimers({ now: new Date(now) });
  expect(after(user({ user_metadata: { time_zone_name } })).user.timeZoneGMT).toBe(offset);
});
