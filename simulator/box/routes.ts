import { family } from '../family';
import type { Call } from '../http/call';
import { json } from '../http/reply';
import type { Answer, Routes } from '../http/routes';
import { bearer, type Claims, type Tokens } from '../identity/tokens';
import type { Box } from './box';
import { readContent } from './content';
import { readFile, readFolder } from './files';
import { readList, refusal } from './query';
import { pick } from './records';
import { readMediaPage, readTimeGroups } from './timeline';

type UserHandler = (call: Call, user: Claims) => Answer | Promise<Answer>;

const readDevice = (box: Box) => async (call: Call) => json(pick(await box.ownRecord(), readList(call, 'fields')));

/** What the box answers to everyone who may use it. */
const calls = (box: Box): Readonly<Record<string, UserHandler>> => ({
  'GET /sdk/v1/device': readDevice(box),
  'GET /sdk/v1/mediaTimeGroups': readTimeGroups(box),
  'GET /sdk/v2/filesSearch/mediaTime': readMediaPage(box),
  'GET /sdk/v2/filesSearch/parents': readFolder(box),
  'GET /sdk/v2/files/:id': readFile(box),
});

/** Players and links cannot send headers, so these addresses may carry the token themselves. */
const contents = (box: Box): Readonly<Record<string, UserHandler>> => ({
  'GET /sdk/v2/files/:id/content': readContent(box),
  'GET /sdk/v3/files/:id/content': readContent(box),
});

/** Lets only the family in, each handler knowing who calls. */
function forFamily(
  handlers: Readonly<Record<string, UserHandler>>,
  tokens: Tokens,
  tokenOf: (call: Call) => string,
): Routes {
  const identify = (call: Call): Claims => {
    const user = tokens.read('access', tokenOf(call));
    if (!user) throw refusal(401, 'unauthorized', 'Sign in first');
    if (!family.some(({ id }) => id === user.sub)) throw refusal(403, 'forbidden', 'This box belongs to others');
    return user;
  };
  return Object.fromEntries(
    Object.entries(handlers).map(([route, handler]) => [route, (call: Call) => handler(call, identify(call))]),
  );
}

export const boxRoutes = (box: Box, tokens: Tokens): Routes => ({
  ...forFamily(calls(box), tokens, bearer),
  ...forFamily(contents(box), tokens, (call) => bearer(call) || (call.query.get('access_token') ?? '')),
});
