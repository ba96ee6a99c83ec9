// The box's side of its apps.

import type { Box } from '../box/box';
import { acrossOrigins, type BoxCall, type BoxRoutes, forMembers } from '../box/gate';
import { done, found, readList, refusal } from '../box/sdk/ask';
import { pick } from '../box/sdk/records';
import type { Call } from '../http/call';
import { html } from '../http/html';
import { hangUp, json, page, type Reply } from '../http/reply';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import {
  appsOn,
  descriptionOf,
  type Installation,
  iconOf,
  listsItsApps,
  NEWEST_VERSION,
  paces,
  RELEASE_NOTES,
  siteOf,
  supportOf,
} from './apps';

/** An older box is asked without a pause while it installs. That it takes its time to answer is assumed. */
const SLOW_ANSWER = 250;

function recordOf(world: World, box: Box, installation: Installation) {
  const { app, state } = installation;
  // The simulator has one port, so an app that serves the home network lies there under a path of its own.
  const page = app.isLocalOnly
    ? { port: Number(new URL(world.url).port || 80), configURL: `/ports/${box.id}/${app.id}` }
    : { port: 8100, configURL: '/settings' };
  return {
    id: app.id,
    state,
    version: installation.version,
    lastError: installation.lastError,
    localAccessOnly: !!app.isLocalOnly,
    ...(state === 'installed' && page),
    info: {
      name: app.name,
      availableVersion: NEWEST_VERSION,
      shortDescription: app.summary,
      longDescription: descriptionOf(app),
      iconURL: iconOf(world, app),
      supportEmail: supportOf(app),
      companyName: app.company,
      companyURL: siteOf(app),
      releaseNotes: RELEASE_NOTES,
      type: app.isOutside ? 'offDevice' : 'onDevice',
      ...(app.isOutside && { externalURL: siteOf(app) }),
    },
  };
}

const installationOn = (world: World, box: Box, id?: string) =>
  found(
    appsOn(world, box).find(({ app }) => app.id === id),
    'app',
  );

function list(call: BoxCall) {
  const { world, box } = call;
  const records = appsOn(world, box).map((installation) => recordOf(world, box, installation));
  const fields = readList(call, 'fields');
  const inner = fields?.map((name) => name.replace(/^info\./, ''));
  return json({ apps: records.map((record) => ({ ...pick(record, fields), info: pick(record.info, inner) })) });
}

/** An older box knows no failed apps: it is assumed to forget them. */
async function describe({ world, box, params }: BoxCall) {
  const installation = installationOn(world, box, params.id);
  if (!listsItsApps(box)) {
    await world.faults.wait(SLOW_ANSWER);
    if (installation.state === 'error') throw refusal(404, 'notFound', 'The app is not installed');
  }
  return json(recordOf(world, box, installation));
}

function change({ world, box, params, method }: BoxCall) {
  const installation = installationOn(world, box, params.id);
  if (installation.app.isOutside) throw refusal(400, 'badRequest', 'This app does not run on a box');
  if (appsOn(world, box).some(({ isChanging }) => isChanging))
    throw refusal(409, 'conflict', 'Another app is being changed');
  const pace = world.state(paces).app;
  if (method === 'PUT') installation.install(box, pace);
  else installation.uninstall(pace);
  return done;
}

/** The app's own page. It reads the token from its address, and is not up yet when it is first asked. */
function pageOf(world: World, box: Box, call: Call): Reply {
  const installation = installationOn(world, box, call.params.id);
  const caller = world.callerOf(call.query.get('access_token') ?? '');
  if (!caller || !box.admits(caller.id)) return page('<p>Sign in first.</p>', 401);
  if (installation.state !== 'installed') return page('<p>This app is not installed.</p>', 404);
  const { app, isStarting, pageStatus } = installation;
  installation.isStarting = false;
  if (isStarting) return page('<p>The app is starting.</p>', 502);
  const settings = html`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${app.name}</title><body style="margin:0;font:16px/1.5 system-ui,sans-serif">
<h1 style="margin:0;padding:48px 24px 24px;color:#fff;background:${app.colour}">${app.name}</h1>
<p style="margin:24px">Version ${installation.version} is running on ${box.name}, for ${caller.email}.</p>`;
  return page(settings.text, pageStatus);
}

export const appRoutes: BoxRoutes = forMembers({
  'GET /sdk/v1/apps': list,
  'GET /sdk/v1/apps/:id': describe,
  'PUT /sdk/v1/apps/:id': change,
  'DELETE /sdk/v1/apps/:id': change,
  'GET /sdk/v1/apps/:id/proxy*': (call) => pageOf(call.world, call.box, call),
});

/** The pages that are served on the home network only. To a browser they lie at another origin than the app. */
export const portRoutes = (world: World): Routes => ({
  'OPTIONS /:boxId/:id': (call) => ({ ...done, headers: acrossOrigins(call) }),
  'GET /:boxId/:id'(call) {
    const box = world.boxes.get(call.params.boxId as string);
    if (!box?.isPlugged || !box.isAtHome || world.phones.calling(call)?.isAtHome === false) return hangUp;
    const reply = pageOf(world, box, call);
    return { ...reply, headers: { ...reply.headers, ...acrossOrigins(call) } };
  },
});
