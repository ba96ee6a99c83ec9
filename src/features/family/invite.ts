// The owner invites people to the box by e-mail.
import { put, select } from 'typed-redux-saga';
import { sendInvite } from '@/net/endpoints/cloud/invitations';
import { action } from '@/store/actions/action';
import { invite as inviteActions } from '@/store/actions/content/family';
import { parseMultipleEmails } from '@/store/people/emails';
import { on, reducer } from '@/store/reducer';
import { failed, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentSceneName,
  getDeviceOwnerAccess,
  getDeviceServiceCredentials,
  getFDetailsUsers,
  getInviteUserEmails,
  getSelectedDeviceId,
} from '@/store/selectors';
import { type InviteState, invite as initial } from '@/store/state/content/family';
import { INVITE } from '@/store/types/content/family';
import { latest } from '@/store/workflows/watch';

const INVITING = { activity: INVITE.EMAIL_STATUS, path: 'invite' };

/** Once something has been typed, a pick follows that text and so takes the place of the pick before it. */
function withPicked(state: InviteState, address: string): InviteState {
  const base = (state.manualEmails || state.emails || '').trim();
  const emails = parseMultipleEmails(base).includes(address) ? base : `${base} ${address}`.trim();
  return { ...state, emails, showSpinner: false };
}

export const invite = reducer<InviteState>(
  initial,
  on(INVITE.CONTACT_SELECTED, (state, { payload }) => (payload.email ? withPicked(state, payload.email) : initial)),
  on(INVITE.ON_ADD_INVITE_EMAILS, (_, { payload: { emails } }) => ({ ...initial, emails, manualEmails: emails })),
  on(INVITE.SEND_EMAIL, (state) => ({ ...state, showSpinner: true })),
  on(succeeded(INVITING), () => initial),
  on(failed(INVITING), (state) => ({ ...state, showSpinner: false })),
);

function* sendEmailInvite() {
  const text = yield* select(getInviteUserEmails);
  if (!text) return;
  if (!(yield* select(getDeviceOwnerAccess))) {
    yield* put(action(INVITE.USER_NOT_DEVICE_OWNER));
    return;
  }

  const entered = [...new Set(parseMultipleEmails(text))];
  const members = (yield* select(getFDetailsUsers)).filter(({ isInviteSent }) => !isInviteSent);
  const addresses = entered.filter((address) => !members.some(({ email }) => email === address));
  if (addresses.length < entered.length) {
    yield* put(inviteActions.onDeviceUserEmailEntered(yield* select(getCurrentSceneName)));
  }
  if (addresses.length === 0) return;

  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const deviceId = (yield* select(getSelectedDeviceId)) ?? '';
  yield* requestSequence(
    [sendInvite, deviceUrl, deviceId, addresses, idToken, `${INVITING.activity}_invite`],
    INVITING,
  );
}

export const watchSendEmailInvite = latest(INVITE.SEND_EMAIL, sendEmailInvite);
