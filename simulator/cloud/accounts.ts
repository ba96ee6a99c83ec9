// The account service. Names are kept with the people of the world, all else that an account holds is kept here.
import { createHash } from 'node:crypto';
import { type Person, personOf } from '../family';
import { readFields } from '../http/call';
import { serve } from '../http/content';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { portraitOf } from './avatars';
import { answer, badRequest, type CloudCall, type CloudRoutes, isEmail, notFound, self } from './service';

type Metadata = Readonly<Record<string, unknown>>;

const metadata = () => new Map<string, Metadata>();
const pictures = () => new Map<string, { readonly type: string; readonly source: Buffer }>();
/** The addresses without an account that somebody has looked up, by the id that their account will have. */
const preUsers = () => new Map<string, string>();

export function profileOf(world: World, person: Person) {
  const { id, email, firstName, lastName } = person;
  const named = firstName !== undefined && {
    first_name: firstName,
    last_name: lastName,
    time_zone_name: Intl.DateTimeFormat().resolvedOptions().timeZone,
  };
  const user_metadata = { ...named, ...world.state(metadata).get(id) };
  const [nickname] = email.split('@');
  return { user_id: id, email, nickname, picture: portraitOf(world, person), isPreUser: false, user_metadata };
}

/** Fields that are not named stay as they are. */
export function changeMetadata(world: World, person: Person, { first_name, last_name, ...rest }: Metadata): Person {
  const all = world.state(metadata);
  all.set(person.id, { ...all.get(person.id), ...rest });
  return world.people.update(person.id, {
    ...(typeof first_name === 'string' && { firstName: first_name }),
    ...(typeof last_name === 'string' && { lastName: last_name }),
  });
}

function lookUp({ world, query }: CloudCall) {
  const emails = query.getAll('email').map((email) => email.toLowerCase());
  if (!emails.every(isEmail)) throw badRequest('"email" is an e-mail address');
  for (const email of emails) world.state(preUsers).set(personOf(email).id, email);

  const ids = query.get('userId')?.split(',') ?? emails.map((email) => personOf(email).id);
  const found = ids.map((id) => {
    const person = world.people.find(id);
    const email = world.state(preUsers).get(id);
    if (person) return profileOf(world, person);
    return email && { user_id: id, email, isPreUser: true, user_metadata: {} };
  });
  return answer(found.filter(Boolean));
}

async function updateAccount(call: CloudCall) {
  const person = self(call);
  const { user_metadata: changes } = await readFields(call);
  if (!changes || typeof changes !== 'object') throw badRequest('"user_metadata" is missing');
  return answer(profileOf(call.world, changeMetadata(call.world, person, changes as Metadata)));
}

/** The field "file" of a form, if it is a picture and stands between the boundaries that the header names. */
async function pictureIn(call: CloudCall) {
  const [, boundary] = call.headers['content-type']?.split('boundary=') ?? [];
  const parts = `\r\n${(await call.bytes()).toString('latin1')}`.split(`\r\n--${boundary}`).slice(1, -1);
  for (const part of parts) {
    const [head = ''] = part.split('\r\n\r\n', 1);
    const type = /^content-type: (image\/(jpeg|png|webp|gif|heic))$/im.exec(head)?.[1];
    if (type && head.includes('; name="file"'))
      return { type, source: Buffer.from(part.slice(head.length + 4), 'latin1') };
  }
  throw badRequest('The form needs a picture as its field "file"');
}

async function storePicture(call: CloudCall) {
  const { id } = self(call);
  call.world.state(pictures).set(id, await pictureIn(call));
  return answer({ picture_link: `${call.world.url}/cloud/pictures/${id}` });
}

function removePicture(call: CloudCall) {
  call.world.state(pictures).delete(self(call).id);
  return answer({});
}

export const accountRoutes: CloudRoutes = {
  'GET /authservice/v2/auth0/user': lookUp,
  'PUT /authservice/v1/auth0/users/:userId': updateAccount,
  'PUT /authservice/v2/auth0/users/:userId': updateAccount,
  'POST /authservice/v1/auth0/users/:userId/picture': storePicture,
  'DELETE /authservice/v1/auth0/users/:userId/picture': removePicture,
};

/** The link to a person's picture works without a token. */
export const pictureRoutes = (world: World): Routes => ({
  'GET /pictures/:userId': (call) => {
    const picture = world.state(pictures).get(call.params.userId as string);
    if (!picture) throw notFound('picture');
    return serve(call, { ...picture, tag: createHash('sha256').update(picture.source).digest('hex') });
  },
});
