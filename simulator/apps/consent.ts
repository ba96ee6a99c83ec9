// The pages on which a person lets a box into their account at another cloud.
import { randomUUID } from 'node:crypto';
import type { Call } from '../http/call';
import { html } from '../http/html';
import { isSameServer } from '../http/origins';
import { page, Refusal, redirect } from '../http/reply';
import type { Routes } from '../http/routes';
import { type AuthorizationRequest, faultOf, readRequest } from '../identity/authorization';
import type { World } from '../world/world';

const GOOGLE = '/o/oauth2/v2/auth';
const DROPBOX = '/oauth2/authorize';

/** Each with the scope without which nothing can be imported. */
export const providers = {
  googlePhotos: {
    name: 'Google Photos',
    path: GOOGLE,
    scope: 'https://www.googleapis.com/auth/photoslibrary.readonly',
  },
  googleDrive: { name: 'Google Drive', path: GOOGLE, scope: 'https://www.googleapis.com/auth/drive.readonly' },
  dropbox: { name: 'Dropbox', path: DROPBOX, scope: 'files.content.read' },
};
export type Provider = keyof typeof providers;
export const providerKeys = Object.keys(providers) as Provider[];

/** What was granted, by the code that can be redeemed for it once. */
export const grants = () => new Map<string, AuthorizationRequest & { readonly provider: Provider }>();

const refuse = (reason: string) => new Refusal(page(html`<p>${reason}</p>`.text, 400));

function readAsking(world: World, { path, query }: Call) {
  const request = readRequest(query);
  const { clientId, redirectUri, state, scope } = request;
  const provider = providerKeys.find(
    (key) => path.endsWith(providers[key].path) && scope.split(' ').includes(providers[key].scope),
  );
  // A code goes to a page of this server, or to an app by a scheme in the form of its package's name.
  const leadsToApp = isSameServer(redirectUri, world.url) || /^\w+(\.[\w-]+)+:\/\//.test(redirectUri);
  const fault = faultOf(query);
  if (fault) throw refuse(fault);
  if (!provider) throw refuse('The scope names nothing to import');
  if (!clientId || !state || !leadsToApp) throw refuse('A client, a state and a link back to the app are needed');
  return { ...request, provider };
}

const STYLE = `body { margin: 0; min-height: 100vh; display: grid; place-items: center; font: 16px/1.5 system-ui, sans-serif; color: #16202c; background: #eef2f6 }
  form { display: grid; gap: 10px; max-width: 340px; margin: 16px; padding: 28px; border-radius: 20px; background: #fff }
  h1 { margin: 0; font-size: 24px } p { margin: 0 0 12px; color: #5b6776 }
  button { height: 48px; font: inherit; font-weight: 600; border: 1px solid #d5dce4; border-radius: 12px; background: #fff; cursor: pointer }
  button[value=allow] { color: #fff; background: #16202c }`;

function ask(world: World, call: Call) {
  const { name } = providers[readAsking(world, call).provider];
  const consent = html`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${name}</title><style>${STYLE}</style>
<form method="post"><h1>${name}</h1>
<p>Your ${world.edition.productName} would like to read your files. This is the simulator: no real account is touched.</p>
<button name="answer" value="allow">Allow</button>
<button name="answer" value="partly">Allow, but not my files</button>
<button name="answer" value="deny">Deny</button></form>`;
  return page(consent.text);
}

async function takeAnswer(world: World, call: Call) {
  const asking = readAsking(world, call);
  const answer = new URLSearchParams(await call.text()).get('answer');
  const back = (result: Record<string, string>) => {
    const pairs = Object.entries({ state: asking.state, ...result }).map((pair) =>
      pair.map(encodeURIComponent).join('='),
    );
    return redirect(`${asking.redirectUri}?${pairs.join('&')}`);
  };
  if (answer !== 'allow' && answer !== 'partly') return back({ error: 'access_denied' });

  const { path, scope: needed } = providers[asking.provider];
  const scope = asking.scope
    .split(' ')
    .filter((one) => answer === 'allow' || one !== needed)
    .join(' ');
  const code = `4/${randomUUID()}`;
  world.state(grants).set(code, { ...asking, scope });
  return back(path === GOOGLE ? { code, scope } : { code });
}

export const consentRoutes = (world: World): Routes =>
  Object.fromEntries(
    [GOOGLE, DROPBOX].flatMap((path) => [
      [`GET ${path}`, (call: Call) => ask(world, call)],
      [`POST ${path}`, (call: Call) => takeAnswer(world, call)],
    ]),
  );
