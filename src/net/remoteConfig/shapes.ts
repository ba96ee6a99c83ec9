// What the app reads of the files that the maker publishes. Whatever is not of this shape, and every address that may
// not leave the app, ends here.
import type {
  AppUrls,
  AppVersionRecord,
  RemotePopUpContent,
  WhatsNewContent,
  WhatsNewItem,
} from '@/store/state/app/configuration';
import type { SciProviderBanner } from '@/store/state/box/deviceApps';
import { address, byName, either, flag, listOf, number, oneOf, partial, type Reader, record, text } from '../readers';

/** What a reader makes of a value that it can read. */
type Shape<R extends Reader<unknown>> = NonNullable<ReturnType<R>>;

export type ByLanguage<Texts> = Readonly<Record<string, Texts>>;

const appVersion: Reader<AppVersionRecord> = record(
  { major: number, minor: number, patch: number },
  { showForceUpdate: flag },
);

const appUrls: Reader<AppUrls> = either(
  record({ appStoreUrl: address }, { playMarketUrl: address }),
  record({ playMarketUrl: address }),
);

const item: Reader<WhatsNewItem> = either(
  record({ type: oneOf(0), text }),
  record({ type: oneOf(1, 2, 3), url: address }, { imageDescription: text }),
  record({ type: oneOf(4), texts: listOf(record({ text }, { link: address })) }),
);

const releaseNotes: Reader<WhatsNewContent> = partial({
  releaseHeaderDescription: text,
  features: listOf(record({ featureName: either(text, () => ''), featureBody: listOf(item) })),
});

const releaseFacts = partial({
  showWhatsNew: flag,
  showWhatsNewAndroid: flag,
  showWhatsNewIOS: flag,
  releaseVersion: text,
  releaseDate: text,
});

/** The notes stand beside the facts, each under its language. */
const release = (value: unknown) => {
  const facts = releaseFacts(value);
  return facts && { ...facts, notes: byName(releaseNotes)(value) ?? {} };
};

export const forceUpdateFile = partial({
  appVersion: partial({ android: appVersion, ios: appVersion, appUrls, strevonAppUrls: appUrls }),
  minAvgRssi: number,
  minRssiAlertTimeout: number,
  minCheckDeviceFwTimeout: number,
  isCheckDeviceFwEnabled: flag,
  whatsNew: release,
});

export type Release = Shape<typeof release>;
export type ForceUpdateFile = Shape<typeof forceUpdateFile>;

const popUp: Reader<RemotePopUpContent> = partial({
  title: text,
  headerDescription: text,
  list: partial({ listHeader: text, listItems: listOf(listOf(record({ text }, { isBold: flag }))) }),
  footerText: text,
  actionButton: record({ title: text, url: address }),
});

const eolTexts = partial({ eolCard: partial({ title: text, text }), eolPopUp: popUp });

const eolStage = partial({ showEndOfLife: flag, isEndOfSupport: flag });

/** The texts stand beside the stage, each under its language. */
export const eolFile = (value: unknown) => {
  const stage = eolStage(value);
  return stage && { ...stage, texts: byName(eolTexts)(value) ?? {} };
};

const message = partial({
  showRemoteMessageCard: flag,
  remoteMessageCard: record(
    { data: byName(partial({ title: text, text, url: address, popup: popUp })) },
    { id: either(text, number), clickAction: text, dismissible: flag },
  ),
});

/** By the version of the app that a message is for. */
export const remoteMessageFile = byName(message);

const day = record({ month: number, date: number });
const theme = record({ config: partial({ start: day, end: day }) }, { theme: text });

/** Of the themes in the file only the first counts. */
export const appThemeFile = (value: unknown) => (Array.isArray(value) ? theme(value[0]) : undefined);

export type SeasonalTheme = Shape<typeof theme>;
export type Season = SeasonalTheme['config'];

const banner: Reader<SciProviderBanner> = partial({
  payload: partial({ text: partial({ description: byName(text) }), custom: byName(flag) }),
});

export const popUpsFile = partial({
  'social-and-cloud-import-googlePhotos-banner': banner,
  'social-and-cloud-import-googleDrive-banner': banner,
  'social-and-cloud-import-dropbox-banner': banner,
});
