// Both ends of a request to join a box: the owner answers it, and who has asked looks whether they have.
import { delay, fork, put, select, take } from 'typed-redux-saga';
import { IS_PVO } from '@/config/flags';
import { close, navToScene } from '@/navigation/nav';
import { approveUser, rejectUser } from '@/net/endpoints/cloud/registry';
import { statusOf } from '@/net/http';
import type { ActionOf } from '@/store/actions';
import { request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { userApproval } from '@/store/actions/box/devices';
import { when } from '@/store/match';
import { hasSucceeded, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDeviceServiceCredentials,
  getOneSignalNotificationApproveId,
  getOneSignalNotificationDeviceId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceUserRecord } from '@/store/state/app/users';
import { SETTINGS } from '@/store/types/app/settings';
import { ATTACHMENT_STATUS, USER_APPROVAL } from '@/store/types/box/devices';
import { accepts, latest, untilReset } from '@/store/workflows/watch';
import { readDevices } from '../connection/deviceList';

const ANSWERS = {
  [USER_APPROVAL.USER_APPROVED]: { send: approveUser, result: 'requestapproved' },
  [USER_APPROVAL.USER_REJECTED]: { send: rejectUser, result: 'requestdenyed' },
} as const;

type Answer = ActionOf<keyof typeof ANSWERS>;

/** The dialog shows the person for as long as it takes to close. */
const DIALOG_CLOSED = 500;

/** The registry has not judged the answer, so the request is still waiting. */
const isUnanswered = (status?: number) => !status || status === 401 || status === 408 || status >= 500;

function* acceptReject({ type: activity, payload: approvalId }: Answer) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const meta = { activity, path: 'userApproval', approvalId };
  if (!approvalId) return yield* put(request.onError(new Error('The request to join has no id'), meta));
  return yield* requestSequence(
    [ANSWERS[activity].send, deviceUrl, idToken, approvalId, `${activity}_${meta.path}`],
    meta,
  );
}

const isNobodyWaiting = when(
  succeeded<readonly DeviceUserRecord[] | undefined>({ activity: SETTINGS.GET_DEVICE_USERS_DONE }),
  ({ payload: users }) => !users?.some(({ status }) => status === 'PENDING_APPROVAL'),
);

/**
 * Nothing but the dot still tells the owner of others who wait, so it stays until the list says that nobody does.
 * The list is that of the selected box. For offices there is none.
 */
function* clearDotUnlessAwaited(deviceId: string) {
  yield* put(settingsActions.onRefreshUsersRequested());
  if (!IS_PVO) {
    if (deviceId !== (yield* select(getCurrentDeviceID))) return;
    yield* take(accepts(isNobodyWaiting));
  }
  yield* put(settingsActions.onRemoveBreadcrumbs('users', deviceId));
}

function* answerUserRequest(answer: Answer) {
  const pushed = yield* select(getOneSignalNotificationApproveId);
  const told = answer.payload === pushed ? yield* select(getOneSignalNotificationDeviceId) : undefined;
  const selected = yield* select(getCurrentDeviceID);
  const deviceId = told ?? selected;
  const outcome = yield* acceptReject(answer);
  if (wasCancelled(outcome)) return;

  // The notification of somebody else may have been tapped meanwhile, and the dialog is about them.
  const isCurrent = (state: RootState) => getOneSignalNotificationApproveId(state) === pushed;
  if (yield* select(isCurrent)) close('userApproval');
  const otherBox = deviceId !== selected && { deviceId };
  if (hasSucceeded(outcome)) navToScene(ANSWERS[answer.type].result, { ...answer.meta, ...otherBox });
  else navToScene('userApprovalInvalid', { isUnanswered: isUnanswered(statusOf(outcome.payload)) });
  yield* fork(untilReset(clearDotUnlessAwaited), deviceId);
  yield* delay(DIALOG_CLOSED);
  if (yield* select(isCurrent)) yield* put(userApproval.onClearUserAccessRequestInfo());
}

/** Where the new list leads is decided as for every other list of boxes. */
function* attachmentStatusRefreshDevices() {
  const activity = ATTACHMENT_STATUS.REFRESH_STARTED;
  const meta = { activity, path: 'devices' };
  const outcome = yield* readDevices(`${activity}_${meta.path}`, meta);
  // Nobody is signed in, so no request has ended the spinner.
  if (!outcome) yield* put(request.onCancel(meta));
}

export const approvalWatchers = [
  latest(USER_APPROVAL.USER_APPROVED, answerUserRequest),
  latest(USER_APPROVAL.USER_REJECTED, answerUserRequest),
  latest(ATTACHMENT_STATUS.REFRESH_STARTED, attachmentStatusRefreshDevices),
];
