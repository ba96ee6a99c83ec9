// The maker's side: the catalogue for the older boxes, the icons, and the mail with the app for computers.
import { pngOf } from '../cloud/avatars';
import { answer, badRequest, type CloudRoutes, isEmail, isTexts, membersBox, notFound, self } from '../cloud/service';
import { readFields } from '../http/call';
import { serve } from '../http/content';
import { html } from '../http/html';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import {
  type App,
  apps,
  appsOn,
  descriptionOf,
  type Installation,
  iconOf,
  NEWEST_VERSION,
  RELEASE_NOTES,
  siteOf,
  supportOf,
} from './apps';

const promotionOf = ({ name, summary, colour }: App) =>
  html`<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><title>${name}</title>
<body style="margin:0;height:100vh;text-align:center;font-family:system-ui,sans-serif;color:#fff;background:linear-gradient(135deg,${colour},#2b2350)">
<h1 style="margin:0;padding:32px 24px 8px;font-size:28px">${name}</h1><p style="margin:0 32px;line-height:1.4">${summary}</p>
<button>Get it now</button>
</body></html>`.text;

function actionOf({ app, state, version }: Installation) {
  if (app.isOutside) return 'LAUNCH';
  if (state !== 'installed') return 'INSTALL';
  return version === NEWEST_VERSION ? 'DELETE' : 'UPDATE';
}

function recordOf(world: World, installation: Installation) {
  const { app } = installation;
  return {
    appId: app.id,
    title: app.name,
    shortDescription: app.summary,
    longDescription: descriptionOf(app),
    companyName: app.company,
    companyWebsiteUrl: siteOf(app),
    supportEmail: supportOf(app),
    iconUrl: iconOf(world, app),
    version: NEWEST_VERSION,
    updated: '2026-03-12T12:00:00Z',
    releaseNoteUrl: RELEASE_NOTES,
    action: actionOf(installation),
    ...(app.isOutside && { launchUrl: siteOf(app) }),
    ...(app.isPromoted && { promotedApp: true, promo: { templateHtml: promotionOf(app) } }),
  };
}

/** The mails that the cloud was asked to send. None leaves the simulator. */
export const clientMails = (): unknown[] => [];

export const catalogueRoutes: CloudRoutes = {
  'GET /appcatalog/v2/applications/:userId/:deviceId'(call) {
    self(call);
    return answer(appsOn(call.world, membersBox(call)).map((installation) => recordOf(call.world, installation)));
  },
  async 'POST /client/v2/client/notification'(call) {
    const mail = await readFields(call);
    const { emailIds, eventType } = mail;
    if (!isTexts(emailIds) || !emailIds.every(isEmail) || !eventType)
      throw badRequest('Addresses and an event are needed');
    call.world.state(clientMails).push(mail);
    return answer({});
  },
};

export const iconRoutes: Routes = {
  async 'GET /appcatalog/icons/:id'(call) {
    const app = apps.find(({ id }) => id === call.params.id);
    if (!app) throw notFound('app');
    const lines = 'fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"';
    return serve(
      call,
      await pngOf(`<rect width="96" height="96" fill="${app.colour}"/><path d="${app.sign}" ${lines}/>`),
    );
  },
};
