// What a person changes of their own account shows at once, and goes again if the account service refuses it.
import type { RequestMeta } from '@/store/actions/app/requests';
import type { UserMetadata } from '@/store/state/app/users';

/** What a person can change. */
const PROFILE_FIELDS = ['first_name', 'last_name', 'profile_picture_data'] as const;

/** With the snapshot for as long as the account does not hold all that is shown. */
function withSnapshot(shown: UserMetadata, held?: UserMetadata): UserMetadata {
  const isUnsaved = held && PROFILE_FIELDS.some((field) => held[field] !== shown[field]);
  return isUnsaved ? { ...shown, metadata_snapshot: held } : shown;
}

/** What a change has sent, and without which it tells of all that was changed. */
const sentBy = (meta?: RequestMeta) =>
  (meta as { readonly userData?: { readonly user_metadata?: UserMetadata } } | undefined)?.userData?.user_metadata;

export const changed = (metadata: UserMetadata | undefined, field: string, value: string): UserMetadata => ({
  ...metadata,
  metadata_snapshot: metadata?.metadata_snapshot ?? metadata,
  ...((PROFILE_FIELDS as readonly string[]).includes(field) && { [field]: value }),
});

export function saved({ metadata_snapshot: held, ...shown }: UserMetadata, meta?: RequestMeta) {
  const sent = sentBy(meta);
  // What was read of the account meanwhile may be older.
  return held ? withSnapshot(shown, sent && { ...held, ...sent }) : { ...shown, ...sent };
}

/** Another change may be under way, or saved since: only what was refused is taken back, and not if it is changed again. */
export function refused({ metadata_snapshot: held, ...shown }: UserMetadata, meta?: RequestMeta) {
  const sent = sentBy(meta);
  if (!held || !sent) return held ?? shown;
  const fields = PROFILE_FIELDS.filter((field) => field in sent && shown[field] === sent[field]);
  return withSnapshot({ ...shown, ...Object.fromEntries(fields.map((field) => [field, held[field]])) }, held);
}
