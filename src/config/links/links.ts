/*
 * Gathers the web, mail and store addresses that the app opens or calls, built from one table of
 * hosts. Small helpers turn an article's number or name into an address, and byEdition picks the
 * column of the running edition. Everything is worked out once, on import, from the build's
 * settings and the phone's system, so a link cannot change while the app runs. Some exports are
 * complete addresses; others are beginnings to which the user of the link adds a path, a language
 * or an id.
 */
import { buildConfig } from '../build';
import { isAndroid } from '../checks';
import { byEdition, IS_STREVON, PROJECT_ENV } from '../flags';
import { VALID_APP_LOCALES } from '../languages/languages';

/** Placeholders. The hosts of the maker and of its partners go here, and nowhere else. */
const HOSTS = {
  family: 'cirrova.example.com',
  maker: 'maker.example.com',
  legal: 'legal.example.com',
  accounts: 'accounts.example.com',
  support: 'support.example.com',
  supportUlo: 'support-ulo.example.com',
  supportJapan: 'support-japan.example.com',
  knowledgeBase: 'knowledge.example.com',
  manuals: 'manuals.example.com',
  helpDeskUlo: 'help-ulo.example.com',
  helpPvo: 'help-pvo.example.com',
  landingUlo: 'landing-ulo.example.com',
  releasesCrh: 'releases-crh.example.com',
  releasesPvo: 'releases-pvo.example.com',
  releasesStrevon: 'releases-strevon.example.com',
  avatars: 'avatars.example.com',
  push: 'push.example.com',
  printers: 'printers.example.com',
  appStore: 'apps.example.com',
  playStore: 'play.example.com',
  shop: 'shop.example.com',
  arbitration: 'arbitration.example.com',
  phoneSupport: 'phone-support.example.com',
};

/**
 * First the edition picks a column, then the environment picks the host in it. In production PVO
 * shares its host with the help pages, so changing HOSTS.helpPvo moves the web client too. The
 * nine hosts must differ, as links.test.ts checks.
 */
const WEB_CLIENT_HOST = byEdition({
  ulo: { dev1: 'dev-web-ulo.example.com', staging: 'test-web-ulo.example.com', prod: 'web-ulo.example.com' },
  crh: { dev1: 'dev-web-crh.example.com', staging: 'test-web-crh.example.com', prod: 'web-crh.example.com' },
  pvo: { dev1: 'dev-web-pvo.example.com', staging: 'test-web-pvo.example.com', prod: HOSTS.helpPvo },
})[PROJECT_ENV];

/** Pages of the web client append their path. */
export const CURRENT_WEB_CLIENT_URL = `https://${WEB_CLIENT_HOST}`;

/**
 * Has no slash at the end, because whatever is appended brings its own.
 */
const SUPPORT_ULO = `https://${HOSTS.supportUlo}`;
/**
 * Serves the CRH and PVO editions alike, and also stands in where they have no page for a topic.
 */
const CONTACT = `https://${HOSTS.knowledgeBase}/contact.aspx`;

const article = (id: number) => `https://${HOSTS.support}/app/answers/detail/a_id/${id}`;
/**
 * Differs from article only in "detailweb" in the path; the host and the numbering by id are the
 * same.
 */
const wideArticle = (id: number) => `https://${HOSTS.support}/app/answers/detailweb/a_id/${id}`;
/**
 * The same path as article, but on the ULO support host, so an id must come from that site.
 */
const uloArticle = (id: number) => `${SUPPORT_ULO}/app/answers/detail/a_id/${id}`;
/**
 * The id is a query parameter, so anything added must be joined with "&", as SERVICES_LINK does.
 */
const knowledge = (id: number) => `https://${HOSTS.knowledgeBase}/knowledgebase/answer.aspx?ID=${id}`;
/**
 * Takes the name of a page, such as "offline", where the other helpers take a number.
 */
const uloHelp = (name: string) => `https://${HOSTS.helpDeskUlo}/article/${name}`;

/** The addresses that stand in the licence agreement and in the terms of service. */
export const LEGAL_LINKS = {
  privacy: `https://${HOSTS.family}/privacy`,
  conduct: `https://${HOSTS.family}/conduct`,
  security: `https://${HOSTS.family}/security`,
  securityMail: `mailto:security@${HOSTS.family}`,
  privacyStatement: `https://${HOSTS.maker}/about-hv/legal/privacy-statement.html`,
  copyright: `https://${HOSTS.maker}/about-hv/legal/copyright.html`,
  arbitration: `https://${HOSTS.arbitration}`,
  support: `https://${HOSTS.support}`,
};

export const CUSTOMER_SUPPORT_LINK = byEdition({ ulo: SUPPORT_ULO, crh: CONTACT, pvo: CONTACT });
/**
 * Only ULO has an article on this; the other two lead to the contact page.
 */
export const BACKUP_PROGRESS_LEARN_MORE_LINK = byEdition({ ulo: uloArticle(21571), crh: CONTACT, pvo: CONTACT });
/** What the phone's maker says of photos that lie only in its cloud. */
export const CLOUD_PHOTOS_HELP_URL = `https://${HOSTS.phoneSupport}/cloud-photos`;
/**
 * The flavour matters in the PVO column only: article 30137 for Strevon, 29489 otherwise. The ULO
 * address ends in a slash, unlike the other uses of uloArticle.
 */
export const CONNECTION_TYPE_INFO_ICON = byEdition({
  ulo: `${uloArticle(21350)}/`,
  crh: knowledge(18978),
  pvo: article(IS_STREVON ? 30137 : 29489),
});
export const SERVICES_LINK = byEdition({
  ulo: wideArticle(47489),
  crh: `${knowledge(20915)}&s=`,
  pvo: `${knowledge(20915)}&s=`,
});
/**
 * Null means that the edition has no such page, so whoever shows the link must be ready to leave
 * it out. The same holds for the other links typed with null.
 */
export const SCI_CHANGES_LINK = byEdition<string | null>({
  ulo: uloHelp('app-changes'),
  crh: article(40001),
  pvo: null,
});
export const SCI_HELP_LINK = byEdition<string | null>({ ulo: uloHelp('cloud-import'), crh: article(40002), pvo: null });
export const HELP_PAGE_FAQ_LINK = byEdition({
  ulo: SUPPORT_ULO,
  crh: wideArticle(21182),
  pvo: `http://${HOSTS.helpPvo}/#/`,
});
export const HELP_FREE_SPACE_ON_DEVICE_LINK = byEdition<string | null>({
  ulo: uloHelp('free-space'),
  crh: `https://${HOSTS.knowledgeBase}/knowledgebase/free-space`,
  pvo: null,
});

/** The release notes of the box, by edition. */
export const SOFTWARE_VERSION_LINKS: { readonly ulo?: string; readonly crh: string; readonly pvo: string } = {
  crh: `https://${HOSTS.releasesCrh}`,
  pvo: `https://${IS_STREVON ? HOSTS.releasesStrevon : HOSTS.releasesPvo}`,
};

// Help
export const HELP_CENTER_LINK = CONTACT;
/**
 * This and the other links ending in STREVON stand beside their plain counterparts. Nothing here
 * chooses between them, unlike in the tables that test IS_STREVON themselves.
 */
export const HELP_CENTER_LINK_PVO_STREVON = `https://${HOSTS.supportJapan}/app/products/product-detail/p/126`;
/**
 * Built on the web client of the running edition and environment, so it leads to PVO's client only
 * in a PVO build. What follows the "#" stays in the browser and is not sent to the server.
 */
export const PVO_COMMON_QUESTIONS_LINK = `${CURRENT_WEB_CLIENT_URL}/#/common-questions`;
export const PVO_COMMON_QUESTIONS_LINK_STREVON = `https://${HOSTS.supportJapan}`;
export const PVO_USER_MANUAL_LINK = `https://${HOSTS.manuals}/cirrova-tarnis`;
export const PVO_USER_MANUAL_LINK_STREVON = `https://${HOSTS.manuals}/?product=strevon`;
export const ULO_HELP_SCOUTDOCS_URL = `https://${HOSTS.helpDeskUlo}`;
export const ULO_LANDING_PAGE_LINK = `http://${HOSTS.landingUlo}`;
export const TROUBLESHOOTING_GUIDE_LINK_ULO = uloHelp('offline');
/**
 * Within PVO the flavour changes the host and leaves the path as it is.
 */
export const DEVICE_MIGRATING_LINK = byEdition({
  ulo: uloHelp('upgrading'),
  crh: `https://${HOSTS.support}/upgrading`,
  pvo: `https://${IS_STREVON ? HOSTS.supportJapan : HOSTS.helpPvo}/upgrading`,
});
/**
 * This and the uloArticle links below do not go by edition: they lead to the ULO support site in
 * whichever build uses them.
 */
export const OPEN_NETWORK_TROUBLESHOOTING_LINK = uloArticle(21398);
export const ADVANCED_TROUBLESHOOTING_LINK = uloArticle(21351);
export const LEARN_MORE_ABOUT_KINFOLD = uloArticle(21368);
export const SPROCKET_GUIDE_LINK = uloArticle(22574);
/**
 * From here to VOLUME_DEGRADED_FAQ the articles lie on the general support host, whatever the
 * edition.
 */
export const COMPATIBLE_HV_NAS_PRODUCTS = article(29230);
export const ACCOUNT_CREATING_ERROR_HELP_LINK = article(31760);
export const SUPPORT_LINK_JBOD_RAID = article(16591);
export const VOLUME_DEGRADED_FAQ = wideArticle(21272);
export const TAGS_INFO_LINK = `https://${HOSTS.maker}`;

// Feedback and registration. The language follows at the end.
export const CIRROVA_FEEDBACK_LINK = `https://${HOSTS.family}/#/cirrovafeedback`;
export const FEEDBACK_LINK_CRH = `https://${HOSTS.family}/#/crhfeedback`;
export const FEEDBACK_LINK_ULO = `${SUPPORT_ULO}/app/feedback`;
export const REGISTER_PRODUCT_LINK_ULO = `${SUPPORT_ULO}/app/account/prodreg/alist`;
export const REGISTER_PRODUCT_LINK_CRH = `https://${HOSTS.knowledgeBase}/support/productregistration.aspx`;
/**
 * Typed as boolean and not left as the literal false, so that code testing it is checked for both
 * values.
 */
export const DISABLE_REGISTER_ULO: boolean = false;

// Account and privacy
export const DELETE_ACCOUNT_URL = `https://${HOSTS.accounts}/delete`;
/** A full stop and the code of a language follow. */
export const CRH_PRIVACY_STATEMENT_LINK = `https://${HOSTS.legal}/legal/privacy-statement`;
/** By language. Any other reads the English page. */
export const PRIVACY_POLICY_LINKS = Object.fromEntries(
  VALID_APP_LOCALES.map((code) => [code, `https://${HOSTS.legal}/privacy-policy/${code}`]),
) as { readonly en: string; readonly [language: string]: string };
/** The letters of a name follow, and ".png". */
export const AUTH0_AVATAR_URL = buildConfig.INITIALS_URL ?? `https://${HOSTS.avatars}/initials/`;

/**
 * A build may replace scheme and host, but the path is always added. Its setting should therefore
 * end without a slash, and the default host serves only when the setting is missing.
 */
export const ONESIGNAL_PUSH_NOTIFICATION_URL = `${buildConfig.PUSH_SERVICE_URL ?? `https://${HOSTS.push}`}/api/v1/notifications`;

// Other apps
const playStore = (packageName: string) => `market://details?id=${packageName}`;
/**
 * Takes the store's number for an app and puts "id" before it: 1132331237 ends the address as
 * "/app/id1132331237".
 */
const appStore = (id: number) => `itms-apps://${HOSTS.appStore}/app/id${id}`;

/**
 * Uses the store's own scheme, which isOpenable has to list for the link to open; the Play Store's
 * page below is an ordinary web address.
 */
export const APP_STORE_FRONT_PAGE = `itms-apps://${HOSTS.appStore}`;
export const PLAY_STORE_FRONT_PAGE = `https://${HOSTS.playStore}/store/apps`;

// Ratings and reviews. The two store links count only where the remote configuration names none.
export const APP_STORE_RATING_LINK = `itms-apps://${HOSTS.appStore}/us/app/`;
/**
 * Names no app yet, whereas playStore builds the whole address with the package's name.
 */
export const PLAY_STORE_RATING_LINK = 'market://details';

/** Placeholders: the ids under which the online shops sell the box. */
const SOLD_AS = {
  northAmerica: 'BOX0000001',
  mexico: 'BOX0000002',
  northernEurope: 'BOX0000003',
  southernEurope: 'BOX0000004',
};
/**
 * The country becomes the first part of the shop's host and the product id goes into the query.
 * Both must fit together: Mexico has an id of its own, while the United States and Canada share
 * one.
 */
const reviewPage = (country: string, productId: string) =>
  `https://${country}.${HOSTS.shop}/review/create-review/?channel=glance-detail&asin=${productId}`;

/** By the region of the person's account. */
export const AmazonLinks: Readonly<Record<string, string>> = {
  'United States': reviewPage('us', SOLD_AS.northAmerica),
  Canada: reviewPage('ca', SOLD_AS.northAmerica),
  Mexico: reviewPage('mx', SOLD_AS.mexico),
  'United Kingdom': reviewPage('uk', SOLD_AS.northernEurope),
  Germany: reviewPage('de', SOLD_AS.northernEurope),
  France: reviewPage('fr', SOLD_AS.southernEurope),
  Spain: reviewPage('es', SOLD_AS.southernEurope),
  Italy: reviewPage('it', SOLD_AS.southernEurope),
  Turkey: reviewPage('tr', SOLD_AS.southernEurope),
};

/**
 * Decided once on import; any system other than Android gets the App Store addresses. The keys are
 * those of MS_OFFICE_URLS, so one name finds both the check for an app and the place to install
 * it.
 */
export const INSTALL_OFFICE_LINKS = isAndroid
  ? {
      excel: playStore('com.microsoft.office.excel'),
      powerpoint: playStore('com.microsoft.office.powerpoint'),
      word: playStore('com.microsoft.office.word'),
    }
  : { excel: appStore(586683407), powerpoint: appStore(586449534), word: appStore(586447913) };
/** By these the phone tells whether the app is there. */
export const MS_OFFICE_URLS = {
  excel: 'ms-excel:ofe|u|file://',
  powerpoint: 'ms-powerpoint:ofe|u|file://',
  word: 'ms-word:ofe|u|file://',
} as const;

/**
 * Holds both systems side by side, unlike the Office links, so the choice is left to whoever uses
 * it.
 */
export const INSTALL_SPROCKET_LINKS = {
  android: playStore('com.hp.impulse.sprocket'),
  ios: appStore(1132331237),
} as const;
export const SPROCKET_WEBSITE_LINK = `https://${HOSTS.printers}/sprocket`;
