// What the lists of people with access have in common.
import { matchesUser, type Person } from '@/store/people/names';
import { on, type Rule } from '@/store/reducer';
import { errored, started, succeeded } from '@/store/requests/outcomes';
import type { PermissionUserRecord } from '@/store/state/content/people';
import type { PermissionRecord } from '@/store/state/content/records';
import type { SuggestionRecord } from '@/store/state/content/sharing';
import { PRIVATE_SHARE } from '@/store/types/content/sharing';

export type People = readonly PermissionUserRecord[];

export const REMOVAL = { activity: PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE_CALL };

/** A list of people, or of the permissions alone. */
export type Change = <Row extends PermissionRecord>(rows: readonly Row[]) => readonly Row[];

/** A row is found by its permission: one person can have a direct and an inherited one. */
export const withRow = <Row extends PermissionRecord>(
  rows: readonly Row[],
  permissionId: unknown,
  fields: Partial<PermissionUserRecord>,
): readonly Row[] => rows.map((row) => (row.id === permissionId ? { ...row, ...fields } : row));

/** A row that is being removed is marked, and then either goes or is as it was. */
export const removalRules = <State>(change: (state: State, how: Change) => State): Rule<State>[] => [
  on(started(REMOVAL), (state: State, { meta }) =>
    change(state, (rows) => withRow(rows, meta.id, { permissionRemoved: true })),
  ),
  on(succeeded(REMOVAL), (state: State, { meta }) => change(state, (rows) => rows.filter(({ id }) => id !== meta.id))),
  on(errored(REMOVAL), (state: State, { meta }) =>
    change(state, (rows) => withRow(rows, meta.id, { value: meta.prevValue as string, permissionRemoved: false })),
  ),
];

/** Nobody is suggested who has access already, nor oneself. */
export const stillToInvite = (suggestions: readonly SuggestionRecord[], people: readonly Person[], userId?: string) =>
  suggestions.filter((one) => !(one.user_id && one.user_id === userId) && !people.some(matchesUser(one)));
