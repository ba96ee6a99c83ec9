// The account service: who an id or an e-mail address is, and the person's own name and picture.
import type { UserMetadata, UserRecord } from '@/store/state/app/users';
import { ask, BOTH_JSON, encodeUserId, url } from '../../http';
import { having, isRecord, text } from '../../readers';
import { type Envelope, listIn } from './envelope';

const usersAt = (authCloud: string) => `${authCloud}/authservice/v2/auth0/user`;

const pictureAt = (authCloud: string, userId: string) =>
  url`${authCloud}/authservice/v1/auth0/users/${encodeURIComponent(userId)}/picture`;

/** People write these themselves, and not only with this app. One that is no text would end the app that shows it. */
const TEXTS: readonly string[] = ['first_name', 'last_name', 'profile_picture', 'profile_picture_data'];

const isReadable = ([name, value]: readonly [string, unknown]) => !TEXTS.includes(name) || text(value) !== undefined;

const peopleIn = (reply: unknown) =>
  listIn<UserRecord>(reply, 'user_id')?.map((person): UserRecord => {
    const { user_metadata: own } = person;
    return own ? { ...person, user_metadata: Object.fromEntries(Object.entries(own).filter(isReadable)) } : person;
  });

/** `userIds` are joined by commas. Whatever shows people reads them by `getReadPeople`. */
export async function getAuth0UserDataViaUserId(authCloud: string, token: string, userIds: string, msgid: string) {
  const reply = await ask('getAuth0UserDataViaUserId', usersAt(authCloud), {
    token,
    msgid,
    query: { userId: userIds },
  });
  return peopleIn(reply) ?? [];
}

/** `emails` are percent-encoded and joined by "&email=". Who has no account yet comes back with `isPreUser`. */
export async function getAuth0UserDataViaEmailId(authCloud: string, token: string, emails: string, msgid: string) {
  const reply = await ask<object>('getAuth0UserDataViaEmailId', `${usersAt(authCloud)}?email=${emails}`, {
    token,
    msgid,
  });
  return { ...reply, data: peopleIn(reply) };
}

/** What comes back is laid over the stored person, so anything but an account is left out. The change holds anyway. */
function changedAccount(reply: unknown): Envelope<UserRecord> {
  const data = having<UserRecord>()(isRecord(reply) && reply.data);
  return data && (data.user_id === undefined || text(data.user_id)) ? { data } : {};
}

export const updateUserAccount = async (
  authCloud: string,
  token: string,
  userId: string,
  account: Partial<UserRecord>,
  version: string,
  msgid: string,
) =>
  ask('updateUserAccount', url`${authCloud}/authservice/${version}/auth0/users/${userId}`, {
    method: 'PUT',
    token,
    msgid,
    headers: BOTH_JSON,
    json: account,
    shape: changedAccount,
  });

export const updateUserMetadata = async (
  authCloud: string,
  token: string,
  userId: string,
  user_metadata: UserMetadata,
  version: string,
  msgid: string,
) => (await updateUserAccount(authCloud, token, encodeUserId(userId), { user_metadata }, version, msgid))?.data;

/** A picture on this phone. */
interface AvatarFile {
  readonly uri: string;
  readonly type: string;
  readonly name: string;
}

const BOUNDARY = '----8888--';

/** Whatever would end a header line of the form, or the quoted name in it. */
const inHeader = (text: string) => text.replace(/["\r\n]/g, encodeURIComponent);

/** Built by hand, because a `FormData` travels under a boundary of its own choice. */
async function formOf({ uri, type, name }: AvatarFile) {
  const picture = await fetch(uri);
  const content = new Uint8Array(await picture.arrayBuffer());
  if (!picture.ok || content.length === 0) throw new Error('The picture cannot be read');

  const disposition = `Content-Disposition: form-data; name="file"; filename="${inHeader(name)}"`;
  const head = new TextEncoder().encode(`--${BOUNDARY}\r\n${disposition}\r\nContent-Type: ${inHeader(type)}\r\n\r\n`);
  const foot = new TextEncoder().encode(`\r\n--${BOUNDARY}--\r\n`);
  const form = new Uint8Array(head.length + content.length + foot.length);
  form.set(head);
  form.set(content, head.length);
  form.set(foot, head.length + content.length);
  return form;
}

/** Pictures exist in the first version of the service only, whichever is asked for. */
export const updateUserAvatar = async (
  authCloud: string,
  token: string,
  userId: string,
  file: AvatarFile,
  _version: string,
  msgid: string,
) =>
  ask<Envelope<{ readonly picture_link: string }>>('updateUserAvatar', pictureAt(authCloud, userId), {
    method: 'POST',
    token,
    msgid,
    headers: { 'Content-Type': `multipart/form-data; boundary=${BOUNDARY}` },
    body: await formOf(file),
  });

export const deleteUserAvatar = async (
  authCloud: string,
  token: string,
  userId: string,
  _version: string,
  msgid: string,
) => ask('deleteUserAvatar', pictureAt(authCloud, userId), { method: 'DELETE', token, msgid });
