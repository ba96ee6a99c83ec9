import { expect, test } from 'vitest';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { settings as initial } from '@/store/state/app/settings';
import type { DeviceUser } from '@/store/state/app/users';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { settings } from './state';

const { backupActions: backup, imagePicker, session, settingsActions: set } = actions;

const after = (...told: ActionRecord[]) => told.reduce(settings, initial);
const answered = (activity: string, payload?: unknown) => request.onSuccess(payload, { activity });
const failed = (activity: string, meta?: object) => request.onError(new Error('No answer'), { activity, ...meta });
const restarted = action(REHYDRATE.DONE);
const configured = (payload: object) => action('GET_APP_VERSION_JSON_SUCCEEDED', payload);
const camera = backup.onSetAutoBackupFolder('storage1', 'Camera', '/DCIM');

test.each<[string, ActionRecord[], object]>([
  ['a folder is chosen', [camera], { cameraAutoBackupFolders: { storage1: [{ title: 'Camera', path: '/DCIM' }] } }],
  ['a second tap lets it go', [camera, camera], { cameraAutoBackupFolders: { storage1: [] } }],
  [
    'a target needs a box, and is its root unless told',
    [backup.onSetBackupToDevice({ deviceId: 'box' }), backup.onSetBackupToDevice({ deviceId: '', rootId: 'x' })],
    { cameraAutoBackupTo: { deviceId: 'box', rootId: 'root' } },
  ],
  [
    'the sensor goes with the passcode',
    [set.onPassCodeSet(), set.onTouchIdSwitch(), set.onPassCodeRemove()],
    { passcode: { set: false }, touchID: { enabled: false } },
  ],
  [
    'a restart keeps the passcode and forgets what was under way',
    [
      set.onPassCodeSet(),
      imagePicker.onStartedTakingPhoto(undefined),
      set.onTurnOffPasscode(),
      set.onRefreshUsersRequested(),
      restarted,
    ],
    {
      passcode: { set: true, takingPhoto: false },
      touchID: { turnOffPasscode: false },
      deviceUsers: { showSpinner: false },
    },
  ],
  ...[SETTINGS.GET_DEVICE_USERS_DONE, SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS].map(
    (activity): [string, ActionRecord[], object] => [
      `a failure of ${activity} ends the refresh`,
      [set.onRefreshUsersRequested(), failed(activity)],
      { deviceUsers: { showSpinner: false } },
    ],
  ),
  [
    'half of a configuration is not taken',
    [set.onSetWifiData({ minAvgRssi: 0, minRssiAlertTimeout: 5 }), configured({ isCheckDeviceFwEnabled: false })],
    { wifi: initial.wifi },
  ],
  [
    'a timing without the flag switches the firmware check off',
    [configured({ minCheckDeviceFwTimeout: 9 })],
    { wifi: { minCheckDeviceFwTimeout: 9, isCheckDeviceFwEnabled: false } },
  ],
])('%s', (_, told, expected) => expect(after(...told)).toMatchObject(expected));

test('the users of the box keep what is known of them through a refresh and a failed removal', () => {
  const mira: DeviceUser = { userId: 'mira', status: 'APPROVED', adminFlag: true };
  const jonas: DeviceUser = { userId: 'jonas', status: 'APPROVED' };
  const listed = answered(SETTINGS.GET_DEVICE_USERS_DONE, [jonas, mira]);
  const { deviceUsers } = after(
    listed,
    action(SETTINGS.UPDATED_DEVICE_USER, { mira: { ...mira, user_metadata: { first_name: 'Mira' } } }),
    answered(SETTINGS.GET_DEVICE_USERS_STORAGE_CAPACITY, { entities: [{ extID: 'mira', storage: { used: 7 } }] }),
    listed,
    session.onAccountChanged('first_name', 'Mirabel'),
    set.onRemoveUserFromDevice(jonas),
    failed(SETTINGS.USER_REMOVED_FROM_DEVICE, { user: jonas }),
  ).deviceUsers;

  const user_metadata = { first_name: 'Mirabel', metadata_snapshot: { first_name: 'Mira' } };
  expect(deviceUsers).toEqual([{ ...mira, storageUsed: 7, user_metadata }, jonas]);
});
