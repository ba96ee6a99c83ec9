/*
 * Checks selectors that work out an answer from several fields or slices instead of reading one
 * value. A single table holds the cases: each row gives a selector, the slices to lay over the
 * initial state, and the answer. The helpers above the table build the slices that more than one
 * row needs or that would be long to write out.
 */
import { expect, test } from 'vitest';
import { initialState, type RootState } from '../state';
import type { DeviceRecord } from '../state/box/devices';
import { SEARCH } from '../types/content/search';
import * as select from '.';

/**
 * `slices` is a plain object, so a row may give fragments that the type of the state would not
 * accept.
 */
type Case = [what: string, selector: (state: RootState) => unknown, slices: object, expected: unknown];

const box = (more: Partial<DeviceRecord>) => ({
  session: { currentDeviceID: 'b', devices: [{ deviceId: 'b', ...more }] },
});
/**
 * The person signed in is "ada" in both uses that matter: the second argument alone decides
 * whether the reboot is her own.
 */
const reboot = (rebootInProgress: boolean, userIdStartedReboot: string) => ({
  session: { user: { user_id: 'ada' } },
  deviceReboot: { rebootInProgress, userIdStartedReboot },
});
const breadcrumbs = { b: { apps: 'apps' } };
/**
 * The first and the further pages of places run under the same key and differ only in the
 * activity, so a selector that looked at the key alone would fail the third of these rows.
 */
const running = (path: string, activity: string) => ({ requests: { onGoing: { [path]: activity }, errored: {} } });

test.each<Case>([
  ['no box is out of reach', select.getDeviceCloudConnectedStatus, {}, true],
  ['nor is one that the cloud has not told of', select.getDeviceCloudConnectedStatus, box({}), true],
  ['a box is out of reach', select.getDeviceCloudConnectedStatus, box({ cloudConnected: false }), false],

  ['a reboot is seen by who started it', select.getIsDeviceRebootingSelector, reboot(true, 'ada'), true],
  ['and by nobody else', select.getIsDeviceRebootingSelector, reboot(true, 'bob'), false],
  ['and not once it is over', select.getIsDeviceRebootingSelector, reboot(false, 'ada'), false],

  [
    'the dots are those of the current box',
    select.getCurrentDeviceBreadCrumbsSelector,
    { ...box({}), notifications: { breadcrumbs } },
    breadcrumbs.b,
  ],
  ['without a box there are none', select.getCurrentDeviceBreadCrumbsSelector, { notifications: { breadcrumbs } }, {}],

  [
    'the first page of places loads',
    select.getIsLocationGroupsRequestOnGoing,
    running('pullLocationGroups', SEARCH.GET_LOCATION_GROUPS),
    true,
  ],
  [
    'while places load, tags do not',
    select.getIsTagGroupsRequestOnGoing,
    running('pullLocationGroups', SEARCH.GET_LOCATION_GROUPS),
    false,
  ],
  [
    'a further page of places does not count',
    select.getIsLocationGroupsRequestOnGoing,
    running('pullLocationGroups', SEARCH.THRESHOLD_REACHED_LOCATION_GROUPS),
    false,
  ],

  [
    'only invitations are among the invited',
    select.getInvitedUsers,
    { familyTab: { familyDetails: { deviceUsers: [{ userId: 'a' }, { email: 'b', isInviteSent: true }] } } },
    [{ email: 'b', isInviteSent: true }],
  ],
])('%s', (_, selector, slices, expected) => {
  // The spread swaps whole slices and merges nothing: a row that gives `session` loses the other
  // fields of the initial session.
  expect(selector({ ...initialState, ...slices })).toEqual(expected);
});
