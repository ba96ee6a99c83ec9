import type { Edition } from './editions';
import { json } from './http/reply';
import type { Routes } from './http/routes';
import type { World } from './world/world';

/** The newest version in the stores, where that is not the one that runs. */
export const publishedApp = (): { version?: string } => ({});

/** What the maker has to say about providers of imports, by the key of each notice. */
export const importNotices = (): Record<string, unknown> => ({});

const paragraph = (text: string) => ({ type: 0, text });

/** There are notes on the newest version, but they do not open by themselves. */
function forceUpdate({ productName, website }: Edition, version: string) {
  const [major, minor, patch] = version.split('.').map(Number);
  const newest = { showForceUpdate: true, major, minor, patch };
  const appUrls = {
    appStoreUrl: `https://${website}/app-store`,
    playMarketUrl: `https://${website}/play-store`,
  };
  return {
    appVersion: { android: newest, ios: newest, appUrls, strevonAppUrls: appUrls },
    minAvgRssi: -70,
    minRssiAlertTimeout: 86_400_000,
    minCheckDeviceFwTimeout: 3_600_000,
    isCheckDeviceFwEnabled: true,
    whatsNew: {
      showWhatsNew: false,
      showWhatsNewAndroid: true,
      showWhatsNewIOS: true,
      releaseVersion: `${major}.${minor}`,
      releaseDate: '2025-09-01',
      en: {
        releaseHeaderDescription: `New in the ${productName} app`,
        features: [
          { featureName: 'Albums', featureBody: [paragraph('Choose the cover of an album yourself.')] },
          { featureName: 'Backup', featureBody: [paragraph('See at a glance how many photos are still to come.')] },
        ],
      },
      de: {
        releaseHeaderDescription: `Neu in der ${productName}-App`,
        features: [
          { featureName: 'Alben', featureBody: [paragraph('Wähle das Titelbild eines Albums selbst.')] },
          { featureName: 'Sicherung', featureBody: [paragraph('Sieh auf einen Blick, wie viele Fotos noch fehlen.')] },
        ],
      },
    },
  };
}

/** What is to be said once the product's life ends, which is not yet. */
const endOfLife = ({ productName, website }: Edition) => ({
  showEndOfLife: false,
  isEndOfSupport: false,
  en: {
    eolCard: { title: `${productName} is retiring`, text: 'Tap to learn what this means for you.' },
    eolPopUp: {
      title: `${productName} is retiring`,
      headerDescription: 'Your photos stay on your device. Please copy them to another place.',
      actionButton: { title: 'Learn more', url: `https://${website}/retiring` },
    },
  },
});

const remoteMessage = (version: string) => ({ [version]: { showRemoteMessageCard: false } });

const day = (month: number, date: number) => ({ month, date });
const themes = [{ theme: 'fathers-day', config: { start: day(5, 15), end: day(5, 29) } }];

/** The files that the maker publishes for the app. They have nothing to tell until a test makes them answer otherwise. */
export function remoteConfigRoutes(world: World): Routes {
  const { edition } = world;
  const version = edition.appVersion;
  const file = (content: unknown) => () => json(content);
  return {
    [`GET /${edition.key}/force-update.json`]: () =>
      json(forceUpdate(edition, world.state(publishedApp).version ?? version)),
    [`GET /${edition.key}/eol.json`]: file(endOfLife(edition)),
    [`GET /${edition.key}/remote-message.json`]: file(remoteMessage(version)),
    [`GET /${edition.key}/sci.json`]: () => json(world.state(importNotices)),
    'GET /m_whatsnew/:environment/app-theme.config.json': file(themes),
  };
}
