import type { Connection } from '@/platform/network-info/types';
import type { ActionRecord } from '../actions/action';
import type { RequestMeta } from '../actions/app/requests';
import { anyOf, type Matcher } from '../match';
import type { Credentials } from '../state/app/session';
import { NETWORK } from '../types/app/connection';
import { REQUEST } from '../types/app/requests';
import { CREATE_ACCOUNT, SESSION } from '../types/app/session';
import { STATUS } from './request';

type Told = { readonly activity?: string | readonly string[]; readonly path?: string };

const fits = ({ activity, path }: Told) => {
  const activities = typeof activity === 'string' ? [activity] : activity;
  return ({ meta }: ActionRecord<string, unknown, RequestMeta | undefined>) =>
    (path === undefined || meta?.path === path) && (!activities || activities.includes(meta?.activity ?? ''));
};

/** A request that ended well, by its activity, its path or both: `on(succeeded<DeviceRecord[]>({ path: 'devices' }), …)`. */
export const succeeded = <Result>(
  told: Told,
): Matcher<ActionRecord<typeof REQUEST.SUCCEEDED, Result, RequestMeta>> => ({
  types: [REQUEST.SUCCEEDED],
  test: fits(told),
});

/** Somebody has come in, by the page for sign-ins or by the one for new accounts. */
export const signedIn = anyOf(
  succeeded<Credentials>({ activity: SESSION.LOGIN_PRESSED }),
  CREATE_ACCOUNT.ACTIVATE_USER_SESSION,
);

/** The path by which a request tells of links that the box lets open, or no longer does. `ids` names their items. */
export const LINK_PATHS = { made: 'share.url', deleted: 'delete.share.url' } as const;

export const linksMade = succeeded({ path: LINK_PATHS.made });
export const linksDeleted = succeeded({ path: LINK_PATHS.deleted });

/** The phone has told its network, which need not be another than before. */
export const connectivityChanged = succeeded<Connection>({ activity: NETWORK.CONNECTIVITY_CHANGED });

export const errored = (told: Told): Matcher<ActionRecord<typeof REQUEST.ERRORED, unknown, RequestMeta>> => ({
  types: [REQUEST.ERRORED],
  test: fits(told),
});

const phases =
  (...types: string[]) =>
  (told: Told): Matcher<ActionRecord<string, unknown, RequestMeta>> => ({ types, test: fits(told) });

export const started = phases(REQUEST.STARTED);
/** Errored or cancelled: no result will come. */
export const failed = phases(REQUEST.ERRORED, REQUEST.CANCELLED);
/** Over, in whichever way. */
export const ended = phases(REQUEST.SUCCEEDED, REQUEST.ERRORED, REQUEST.CANCELLED);

const PHASES: Readonly<Record<string, string>> = {
  [REQUEST.STARTED]: STATUS.STARTED,
  [REQUEST.SUCCEEDED]: STATUS.SUCCEEDED,
  [REQUEST.ERRORED]: STATUS.ERRORED,
  [REQUEST.CANCELLED]: STATUS.CANCELLED,
};

interface Phased {
  readonly type: string;
  /** Only the phases of `request` have it, since each has a type of its own. */
  readonly __request__?: string;
}

/** The phase that an action tells of a request, if it tells any. */
export const phaseOf = ({ type, __request__ }: Phased) => PHASES[type] ?? __request__;

/** The status with which a call of `request` was refused, by the meta of its outcome. Nothing where no answer came. */
export const refusedWith = (meta: RequestMeta) => (meta.error as { readonly status?: number } | undefined)?.status;

const endedAs =
  <Phase extends 'SUCCEEDED' | 'ERRORED' | 'CANCELLED'>(phase: Phase) =>
  <Outcome extends Phased>(
    outcome: Outcome | undefined,
  ): outcome is Extract<Outcome, { type: `REQUEST_${Phase}` } | { __request__: Phase }> =>
    !!outcome && phaseOf(outcome) === phase;

/** How a call of `request` or `requestSequence` ended: `if (hasSucceeded(outcome)) yield* show(outcome.payload);` */
export const hasSucceeded = endedAs('SUCCEEDED');
export const hasErrored = endedAs('ERRORED');
export const wasCancelled = endedAs('CANCELLED');
