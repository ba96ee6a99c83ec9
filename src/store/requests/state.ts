import { PRIVATE_SHARE_INIT_PATH } from '@/config/constants';
import type { ActionRecord } from '../actions/action';
import type { RequestMeta } from '../actions/app/requests';
import { type Reducer, record } from '../reducer';
import { requests as initial, type RequestsState } from '../state/app/requests';
import { ONBOARDING } from '../types/box/onboarding';
import { PRIVATE_SHARE } from '../types/content/sharing';
import { phaseOf } from './outcomes';
import { STATUS } from './request';

type PhaseAction = ActionRecord<string, unknown, RequestMeta | undefined> & { readonly __request__?: string };
type Entries = Readonly<Record<string, unknown>>;

/** The path of the attachment by local code. Its error goes as soon as the person tries again or dismisses it. */
const LOCAL_ATTACHMENT: string = ONBOARDING.CONNECT_ZEPH_TO_CLOUD;
const DISMISSALS: readonly string[] = [
  ONBOARDING.CONNECT_ZEPH_TO_CLOUD,
  ONBOARDING.CLEAR_ERRORED_ATTACH_USER_TO_DEVICE,
];

const without = (entries: Entries, path: string) => {
  if (!(path in entries)) return entries;
  const { [path]: _, ...rest } = entries;
  return rest;
};

function onGoing(state: Entries = initial.onGoing, action: PhaseAction): Entries {
  const phase = phaseOf(action);
  if (!phase) return state;
  const { path = '', activity } = action.meta ?? {};
  if (phase !== STATUS.STARTED) return without(state, path);
  return { ...state, [path]: action.__request__ ? (activity ?? true) : activity };
}

function errored(state: Entries = initial.errored, action: PhaseAction): Entries {
  if (DISMISSALS.includes(action.type)) return without(state, LOCAL_ATTACHMENT);
  // What failed on an earlier visit of the share page may not be asked again, and would keep it from sending.
  if (action.type === PRIVATE_SHARE.INITIALIZE)
    return Object.keys(state)
      .filter((path) => path.startsWith(PRIVATE_SHARE_INIT_PATH))
      .reduce(without, state);
  const phase = phaseOf(action);
  if (!phase) return state;
  const { path = '', activity } = action.meta ?? {};
  if (phase !== STATUS.ERRORED) return without(state, path);
  return { ...state, [path]: action.__request__ ? true : { activity, error: action.payload } };
}

export const requests = record<RequestsState>({
  onGoing: onGoing as Reducer<RequestsState['onGoing']>,
  errored: errored as Reducer<RequestsState['errored']>,
});
