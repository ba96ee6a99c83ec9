// Canned answers for work without a box, a cloud or the simulator. They pass by tokens, logs and the mapping of errors.
import { SUPPORTED_DEVICE_TYPES } from '@/config/constants';
import { requestError } from './errors';
import type { HandledOptions } from './fetchLogger';

/**
 * Every time below derives from this one constant, so each run gives the same times and order.
 */
const TIME = Date.UTC(2024, 4, 1, 12);
/**
 * Ties the answers together: the token info names this user, and the reply for shares gives the
 * same one as owner.
 */
const USER_ID = 'auth0|mock-user';
const DEVICE_ID = 'mock-device';
/**
 * The `.invalid` domain is reserved and never resolves, so a call to such a host that no pattern
 * catches fails in `fetch` and reaches no server.
 */
const host = (name: string) => `${name}.mock.invalid`;

// biome-ignore format: a list
const SERVICES = [
  'auth', 'device', 'logdump', 'das', 'config', 'communication', 'tsm', 'share', 'portal', 'notification',
  'appcatalog', 'feebackservice', 'auth0', 'swupdate', 'client',
];

/**
 * Each name in `SERVICES` becomes a key and a host of its own: 'device' gives
 * `service.device.url`.
 */
const configuration = {
  error: null,
  data: {
    name: 'default',
    modelId: '0',
    modifiedOn: TIME,
    createdOn: TIME,
    componentMap: {
      'cloud.service.urls': {
        ...Object.fromEntries(SERVICES.map((name) => [`service.${name}.url`, `https://${host(name)}`])),
        'analytics.url': `https://${host('analytics')}/receiver/v1/http/${'A'.repeat(118)}==`,
        'service.communication.ws.url': `wss://${host('communication')}`,
      },
      'mock.logs': { level: 'debug' },
      'mock.updates': { enabled: false },
      'mock.uploads': { parallel: 1 },
      'mock.sharing': { enabled: true },
    },
    configId: 'global_default',
  },
};

const delegation = { token_type: 'Bearer', expires_in: 3600, id_token: 'test' };

const tokenInfo = {
  email: 'mock@example.com',
  name: 'Mock User',
  picture: `https://${host('pictures')}/user.png`,
  nickname: 'mock',
  scope: 'openid',
  email_verified: true,
  clientID: 'mock'.padEnd(32, '0'),
  updated_at: new Date(TIME).toISOString(),
  user_id: USER_ID,
  identities: [{ user_id: 'mock-user', provider: 'auth0', connection: 'database', isSocial: false }],
  created_at: new Date(TIME).toISOString(),
  global_client_id: 'mock'.padEnd(32, '1'),
};

const userInfo = { ...tokenInfo, user_metadata: { first_name: 'Mock', last_name: 'User' } };

/**
 * The relay address is the tunnel base plus `DEVICE_ID`, and the internal one repeats the local
 * IP. Both IPs lie in ranges reserved for documentation.
 */
const deviceList = {
  error: null,
  data: [
    {
      deviceId: DEVICE_ID,
      modelId: '0',
      name: 'Mock box',
      mac: '02:00:00:00:00:01',
      type: SUPPORTED_DEVICE_TYPES[0],
      cloudConnected: true,
      createdOn: TIME,
      attachedStatus: 'APPROVED',
      configuration: { wisb: 'global_default' },
      firmware: { wisb: '8.12.0', wiri: '8.12.0' },
      network: {
        localIpAddress: '192.0.2.10',
        externalIpAddress: '198.51.100.10',
        internalDNSName: host('local'),
        connectionType: 'ethernet',
        httpPort: 80,
        tunnelId: 'mock-tunnel',
        externalURI: `https://${host('relay')}/${DEVICE_ID}`,
        internalURI: 'http://192.0.2.10',
        tunnelBaseURI: `https://${host('relay')}`,
      },
    },
  ],
};

const IMAGE = { mimeType: 'image/jpeg', image: { width: 4032, height: 3024, orientation: 1 } };
const VIDEO = { mimeType: 'video/mp4', video: { width: 1920, height: 1080, duration: 12 } };

/**
 * The index sets id, name and age: index 0 is "Sample 1.jpg" at `TIME`, index 7 is "Sample 8.mp4"
 * seven hours earlier, so the list runs from newest to oldest. `kind === IMAGE` compares identity,
 * so a copy of `IMAGE` in the list would be named mp4.
 */
const files = [IMAGE, IMAGE, IMAGE, VIDEO, VIDEO, VIDEO, VIDEO, VIDEO].map((kind, index) => ({
  id: `${index + 1}`,
  parentID: 'mock-folder',
  eTag: `"${index + 1}"`,
  size: 2_000_000,
  name: `Sample ${index + 1}.${kind === IMAGE ? 'jpg' : 'mp4'}`,
  mTime: new Date(TIME - index * 3_600_000).toISOString(),
  storageType: 'local',
  ...kind,
  publiclyShared: false,
  privatelyShared: false,
}));

/**
 * Filters by a part of the MIME type: 'image' keeps files 1 to 3, 'video' files 4 to 8.
 */
const page = (kind = '') => ({ pageToken: '', files: files.filter(({ mimeType }) => mimeType.includes(kind)) });

/** The first that fits decides. A query's comma arrives encoded. */
const ANSWERS: readonly (readonly [RegExp, unknown])[] = [
  [/config\/[a-z]\d\/config/, configuration],
  [/\/delegation/, delegation],
  [/\/tokeninfo/, tokenInfo],
  [/\/userinfo/, userInfo],
  [/device\/[a-z]\d\/user/, deviceList],
  [/filesSearch\/mediaTime\?(.*&)?mimeGroups=image(,|%2C)video/, page()],
  [/filesSearch\/mediaTime\?(.*&)?mimeGroups=image/, page('image')],
  [/filesSearch\/mediaTime\?(.*&)?mimeGroups=video/, page('video')],
  [/filesSearch\/parents/, page()],
  [/\/shares/, { ownerId: USER_ID, deviceId: DEVICE_ID, fileIds: ['fake_share_id'] }],
];

/** What has no canned answer is sent for real, and its reply takes the form that the endpoint gives it. */
export async function mockFetch<Body>(
  url: string,
  { method, headers, body, shape }: HandledOptions<Body>,
): Promise<unknown> {
  // Only the URL is compared, not the method or body. `mimeGroups=image%2Cvideo` fits the image
  // pattern too, so the combined one has to stand before it.
  const canned = ANSWERS.find(([pattern]) => pattern.test(url));
  // Handed out without passing through `shape`, and the same object each time: a caller that
  // changed it would change later answers.
  if (canned) return canned[1];
  const reply = await fetch(url, { method, headers, body });
  const { status } = reply;
  // Stricter than `isSuccess`: a 201 or 204 fails here as well. The body can be read only once, as
  // text here or as JSON below.
  if (status !== 200) throw new Error(`Network error with code ${status} and body ${await reply.text()}`);
  const answer = await reply.json();
  const result = shape ? shape(answer, { headers: reply.headers, body: answer, status, size: 0 }) : answer;
  // Parsed JSON is never undefined, so only a `shape` that made nothing of the answer leads here.
  // Null, 0 and false count as results.
  if (result === undefined) throw requestError(answer, status);
  return result;
}
