import { expect, test } from 'vitest';
import { DEVICE_TYPE } from '@/config/constants';
import { request } from '@/store/actions/app/requests';
import { multiDevice, onBoarding } from '@/store/actions/box/onboarding';
import * as select from '@/store/selectors';
import { initialState, type RootState } from '@/store/state';
import { ENTER_DEVICE_CODE, ONBOARDING } from '@/store/types/box/onboarding';
import { onboardingSelector } from './selectors';
import { multiDeviceOnboarding, onboarding } from './state';

const reply = { deviceId: 'b', deviceType: 'arven2', adminFlag: true, status: 'APPROVED' };

/** The state after the box was attached in this way. */
const attachedBy = (activity: string): RootState => ({
  ...initialState,
  onboarding: onboarding(undefined, request.onSuccess(reply, { activity })),
});

test.each([
  ['a security code', ENTER_DEVICE_CODE.SEARCH_FOR_SECURITY_CODE, ['code', 'search']],
  ['a search', ONBOARDING.LOCAL_CODE_ATTACHMENT, ['search', 'zeph']],
  ['Bluetooth', ONBOARDING.CONNECT_ZEPH_TO_CLOUD, ['zeph']],
])('who has attached a box by %s is known as its owner to that way', (_, activity, ways) => {
  const state = attachedBy(activity);
  const owned = {
    code: select.getAdminFlag(state) && select.getOnboardingDeviceId(state) === 'b',
    search: select.getSoreloOnboardingAdminFlag(state),
    zeph: select.getZephBoardingDeviceAdminFlag(state) && select.getZephBoardingDeviceId(state) === 'b',
  };
  expect(Object.entries(owned).flatMap(([way, isOwned]) => (isOwned ? [way] : []))).toEqual(ways);
  expect(select.getAttachedDeviceType(state)).toBe('arven2');
});

test('a reply that names no model leaves the box that was attached before', () => {
  const before = attachedBy(ONBOARDING.LOCAL_CODE_ATTACHMENT).onboarding;
  const unnamed = request.onSuccess({ deviceId: 'c' }, { activity: ONBOARDING.LOCAL_CODE_ATTACHMENT });
  const { attachedDevice, localDeviceDiscovery, zephBoarding } = onboarding(before, unnamed);
  const { localAttachmentDevice } = localDeviceDiscovery;
  expect([attachedDevice, localAttachmentDevice, zephBoarding.device].map(({ deviceId }) => deviceId)).toEqual([
    'b',
    'c',
    'c',
  ]);
});

test('a further box is noted until its set-up ends', () => {
  const noted = multiDeviceOnboarding(undefined, multiDevice.onMultiDeviceAttachToDeviceId('b'));
  const over = multiDeviceOnboarding(noted, onBoarding.onClearOnboardingState());
  expect([noted, over]).toEqual([{ deviceId: 'b' }, { deviceId: '' }]);
});

test.each([null, undefined, {}])('a set-up goes on without a list of boxes (%j)', (devices) => {
  const localDevicesFound = [{ deviceId: 'new', type: DEVICE_TYPE.ZEPH }];
  const state = {
    ...initialState,
    session: { ...initialState.session, devices },
    onboarding: { localDeviceDiscovery: { localDevicesFound } },
  } as unknown as RootState;
  expect(onboardingSelector(state)).toMatchObject({
    hasBox: false,
    serialNumberOfCurrentDevice: '',
    serialNumbersOfAttachedDevices: [],
    zephLocalDevicesFound: localDevicesFound,
  });
});
