/*
 * Manages people and the tokens by which they are recognised. People are looked up by e-mail and
 * updated by id; tokens are voided by kind for everyone at once.
 */
import { resetMails } from '../../identity/routes';
import { control, field, optional, WrongInput } from '../control';

export const peopleControls = {
  addPerson: control({
    title: 'Add a person',
    fields: {
      email: field.text('E-mail'),
      firstName: optional(field.text('First name')),
      lastName: optional(field.text('Last name')),
    },
    // The pattern asks for an @ with something on both sides and no blanks, so “a@b” passes. Names
    // left out keep what the person of that address has.
    run: ({ people }, { email, firstName, lastName }) => {
      if (!/^\S+@\S+$/.test(email)) throw new WrongInput(`"${email}" is no e-mail address`);
      const known = people.ofEmail(email);
      return people.update(known.id, { firstName: firstName ?? known.firstName, lastName: lastName ?? known.lastName });
    },
  }),
  tokenFor: control({
    title: 'Give a token',
    about: 'With it, any client is this person to the boxes and the cloud.',
    fields: { person: field.person() },
    run: (world, { person }) => world.tokenFor(person),
  }),
  readResetMails: control({
    title: 'List the e-mails for a new password',
    fields: {},
    run: (world) => [...world.state(resetMails)],
  }),
  expireTokens: control({
    title: 'Expire all tokens',
    about: 'The next call is refused; a refresh brings a new token.',
    fields: {},
    run: ({ tokens }) => tokens.void('access'),
  }),
  revokeTokens: control({
    title: 'Revoke all tokens',
    about: 'Only a new sign-in helps.',
    fields: {},
    // Both kinds must go: with a refresh token left, a client could fetch a new access token, as
    // after expireTokens.
    run: ({ tokens }) => {
      tokens.void('access');
      tokens.void('refresh');
    },
  }),
};
