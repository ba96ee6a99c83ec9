// The three clouds from which a box imports, and how each of them wants to be asked.
import { buildConfig } from '@/config/build';
import { isIOS } from '@/config/checks';
import type { Operation } from '@/config/constants';
import { PLATFORM_PACKAGE_NAME } from '@/config/flags';
import type { AddOperation } from '@/net/endpoints/cloudImports';
import { type Query, toQueryString } from '@/net/http';
import { redirectLink } from '@/platform/web-login';
import type { CloudProvider } from '@/store/state/box/deviceApps';
import { SCI } from '@/store/types/box/deviceApps';

export const CLOUD_PROVIDERS = {
  GOOGLE_PHOTOS: 'googlePhotos',
  GOOGLE_DRIVE: 'googleDrive',
  DROPBOX: 'dropbox',
} as const;

export const PROVIDER_LABEL: Readonly<Record<CloudProvider, string>> = {
  googlePhotos: 'Google Photos',
  googleDrive: 'Google Drive',
  dropbox: 'Dropbox',
};

interface Authorization {
  /** Where the provider's page comes back to. `app.config.ts` declares the schemes. */
  readonly deepLink: string;
  /** The provider's page, for a state and a challenge of the box. */
  readonly pageOf: (state: string, challenge: string) => string;
  /** What the box is told of the link that came back. */
  readonly queryOf: (returned: string) => Query;
}

interface Provider extends Authorization {
  readonly add: readonly [AddOperation, msgid: string];
  readonly remove: readonly [Operation, msgid: string];
}

/** The values stay encoded, and end at a second "=": the box expects them so. */
function parametersOf(returned: string, deepLink: string): Record<string, string | undefined> | undefined {
  const query = returned.split(`${deepLink}?`)[1];
  return query === undefined ? undefined : Object.fromEntries(query.split('&').map((pair) => pair.split('=')));
}

function getQueryObjectGoogle(returned: string, deepLink: string) {
  const found = parametersOf(returned, deepLink);
  return found?.scope ? { ...found, scope: decodeURIComponent(decodeURIComponent(found.scope)) } : found;
}

function getQueryObject(returned: string, deepLink: string) {
  const found = parametersOf(returned, deepLink);
  if (!found) throw new Error('The link that came back has no parameters');
  return found;
}

const NEW_SOURCE = { action: 'add_source', storageID: 'root' };

function google(ids: { ios: string; android: string }, digit: number, access: string): Authorization {
  const clientID = `${isIOS ? ids.ios : ids.android}.apps.googleusercontent.com`;
  const deepLink = redirectLink(
    `${isIOS ? `com.googleusercontent.apps.${ids.ios}` : PLATFORM_PACKAGE_NAME + digit}://`,
  );
  const scopes = [access, 'userinfo.email', 'userinfo.profile'].map(
    (name) => `https://www.googleapis.com/auth/${name}`,
  );
  const first = { redirectURI: deepLink };
  return {
    deepLink,
    pageOf: (state, challenge) =>
      `${buildConfig.GOOGLE_AUTHORIZATION_URL}?${toQueryString({
        client_id: clientID,
        response_type: 'code',
        code_challenge_method: 'S256',
        access_type: 'offline',
        prompt: 'select_account consent',
        state,
        code_challenge: challenge,
        redirect_uri: deepLink,
        scope: ['email profile openid', ...scopes].join(' '),
        flowName: 'GeneralOAuthFlow',
      })}`,
    // Named twice, the redirect link keeps both its place and its value, whatever came back.
    queryOf: (returned) => ({
      ...first,
      ...getQueryObjectGoogle(returned, deepLink),
      ...first,
      ...NEW_SOURCE,
      clientID,
    }),
  };
}

function dropbox(): Authorization {
  const deepLink = redirectLink(`${PLATFORM_PACKAGE_NAME}.dropbox://open`);
  return {
    deepLink,
    pageOf: (state, challenge) =>
      `${buildConfig.DROPBOX_AUTHORIZATION_URL}?${toQueryString({
        client_id: buildConfig.DROPBOX_CLIENT_ID,
        code_challenge: challenge,
        code_challenge_method: 'S256',
        response_type: 'code',
        force_reapprove: true,
        force_reauthentication: false,
        include_granted_scopes: 'user',
        max_age: '',
        prompt: '',
        redirect_uri: deepLink,
        scope: 'account_info.read files.metadata.read files.content.read',
        state,
        token_access_type: 'offline',
      })}`,
    queryOf: (returned) => ({ ...getQueryObject(returned, deepLink), redirectURI: deepLink, ...NEW_SOURCE }),
  };
}

const PHOTOS_IDS = {
  ios: buildConfig.GOOGLE_PHOTOS_CLIENT_ID_IOS,
  android: buildConfig.GOOGLE_PHOTOS_CLIENT_ID_ANDROID,
};
const DRIVE_IDS = { ios: buildConfig.GOOGLE_DRIVE_CLIENT_ID_IOS, android: buildConfig.GOOGLE_DRIVE_CLIENT_ID_ANDROID };

export const PROVIDERS: Readonly<Record<CloudProvider, Provider>> = {
  googlePhotos: {
    ...google(PHOTOS_IDS, 1, 'photoslibrary.readonly'),
    add: ['addGooglePhotos', SCI.ADD_GOOGLE_PHOTOS],
    remove: ['deleteGooglePhotos', SCI.DELETE_GOOGLE_PHOTOS],
  },
  googleDrive: {
    ...google(DRIVE_IDS, 2, 'drive.readonly'),
    add: ['addGoogleDrive', SCI.ADD_GOOGLE_DRIVE],
    remove: ['deleteGoogleDrive', SCI.DELETE_GOOGLE_DRIVE],
  },
  dropbox: {
    ...dropbox(),
    add: ['addDropbox', SCI.ADD_DROPBOX],
    remove: ['deleteDropbox', SCI.DELETE_DROPBOX],
  },
};
