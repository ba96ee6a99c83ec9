// One reading of an app, whichever of the two catalogues it comes from.
import { APPS_FLAGS, APPS_FLAGS_V2, APPS_SUPPORTED_DEVICES_V2 } from '@/config/constants';
import { t } from '@/i18n/t';
import type { AppRecord, CloudAppRecord, DeviceAppRecord } from '@/store/state/box/deviceApps';

/** The `lastError` that has an alert of its own. */
export const INSUFFICIENT_STORAGE = 'insufficient storage';

/** A box of this type lists its apps itself. */
export const isAppCatalogV2 = (deviceType: string) => APPS_SUPPORTED_DEVICES_V2.includes(deviceType);

export const isCloudApp = (app: AppRecord): app is CloudAppRecord => 'appId' in app;

export const idOf = (app: AppRecord) => (isCloudApp(app) ? app.appId : app.id);

export const isChanging = (state: DeviceAppRecord['state']) =>
  state === APPS_FLAGS_V2.INSTALLING || state === APPS_FLAGS_V2.UNINSTALLING;

export interface AppFacts {
  readonly name?: string;
  readonly icon?: string;
  readonly summary?: string;
  readonly description?: string;
  readonly company?: string;
  readonly version?: string;
  readonly updated?: string;
  readonly website?: string;
  readonly support?: string;
  readonly releaseNotes?: string;
  /** It does not run on the box: all that it has is a site. */
  readonly isOutside: boolean;
  readonly site?: string;
  readonly canBeEnabled: boolean;
  /** What is said of it while it is being enabled or disabled. */
  readonly progress?: string;
  readonly lastError?: string;
}

export function factsOf(app: AppRecord): AppFacts {
  if (isCloudApp(app)) {
    return {
      name: app.title,
      icon: app.iconUrl,
      summary: app.shortDescription,
      description: app.longDescription,
      company: app.companyName,
      version: app.version,
      updated: app.updated,
      website: app.companyWebsiteUrl,
      support: app.supportEmail,
      releaseNotes: app.releaseNoteUrl,
      isOutside: app.action === APPS_FLAGS.LAUNCH,
      site: app.launchUrl,
      canBeEnabled: app.action === APPS_FLAGS.INSTALL,
      progress: app.progress,
    };
  }
  const { info = {}, state } = app;
  return {
    name: info.name,
    icon: info.iconURL,
    summary: info.shortDescription,
    description: info.longDescription,
    company: info.companyName,
    version: app.version || info.availableVersion,
    website: info.companyURL,
    support: info.supportEmail,
    releaseNotes: info.releaseNotes,
    isOutside: info.type === APPS_FLAGS_V2.OFFDEVICEAPP,
    site: info.externalURL,
    canBeEnabled: state === APPS_FLAGS_V2.UNINSTALLED || state === APPS_FLAGS_V2.ERROR,
    progress: app.progress || (isChanging(state) ? t(`app-${state}`) : undefined),
    lastError: app.lastError,
  };
}

/** The app draws a button of its own over a promotion, so those of the HTML go. */
export const withoutButtons = (html: string) => html.replace(/<button.*<\/button>/g, '');

/** Where a website or a support address leads. */
export const targetOf = (link: string) => (link.indexOf('@') > 0 ? `mailto:${link}` : link);
