/*
 * Checks the addresses built for thumbnails, whole pictures, documents and videos, and the words
 * that the players show. Most tests pass a made-up state to a function of the bound module, which
 * takes token, box and firmware from it and returns a builder that needs little more than the
 * file's id. The streams of videos also depend on the platform and on the connection in the
 * running store, so that test starts the app.
 */
import { expect, test } from 'vitest';
import { startCalls } from '@/app/testing/starts/startCalls';
import { action } from '@/store/actions/action';
import { HYDRATE } from '@/store/rootReducer';
import { initialState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import * as bound from '../../../bound';
import { getThumbnailURL } from './sources';
import { formatResolution, formatTime, getInitialResolution, getTranscodedURL, getVideoDirectUri } from './video';

/**
 * A state with a single box, which is also the current one, so that the firmware is all that
 * differs between two such states.
 */
const withFirmware = (wiri: string) => ({
  ...initialState,
  session: {
    ...initialState.session,
    token: { ...initialState.session.token, idToken: 't' },
    currentDeviceID: 'box',
    devices: [{ deviceId: 'box', firmware: { wiri }, network: { proxyURL: 'https://box' } } as DeviceRecord],
  },
});
/**
 * With the first, thumbnails are asked at v3 by a named size. With the second, they are asked at
 * v2 by the least width and height.
 */
const [recent, old] = [withFirmware('9.6.0-104'), withFirmware('2.0.0-100')];

const V2 = 'https://box/sdk/v2/files/7/content';
const V3 = 'https://box/sdk/v3/files/7/content';
/**
 * The addresses without token or query that come along with a whole picture. They are the same for
 * both firmwares.
 */
const bare = { baseImageUri: V3, baseVideoUri: `${V2}/1` };

// biome-ignore format: a table
test.each([
  [recent, {}, `${V3}?size=200c&tempSizeMax=50`],
  [recent, { size: '720h', previewHeight: 600 }, `${V3}?size=480h&tempSizeMax=500`],
  [recent, { size: '480h', previewHeight: 150 }, `${V3}?size=480h&tempSizeMax=300`],
  [recent, { size: '1080h', withToken: true }, `${V3}?size=1080h&tempSizeMax=1000&access_token=t`],
  [old, {}, `${V2}?minWidth=200&minHeight=200`],
  [old, { width: 200.5, height: 200 }, `${V2}?minWidth=201&minHeight=200`],
  [old, { width: 300, height: 200.5, size: '720h', previewHeight: 600, withToken: true }, `${V2}?allowTemporary=false&minWidth=300&minHeight=201`],
] as const)('the address of a thumbnail, case %#', (state, options, uri) => {
  // With the recent firmware a preview height can lower the size: "720h" at a height of 600 is
  // asked as "480h". With the old one the width and height count, and 200.5 becomes 201.
  expect(bound.getGetThumbnailSource(state)('7', options)).toEqual({ uri });
});

// A tempSizeMax that is handed in stays as it is, even at a height of 900, where the row without
// one has none in its address.
test.each([
  [undefined, undefined, undefined, false, 'size=200c&tempSizeMax=50'],
  ['1080h', 500, undefined, false, 'size=480h'],
  ['480h', 150, undefined, false, 'size=480h&tempSizeMax=50'],
  [undefined, 900, undefined, false, 'size=200c'],
  ['720h', 900, 50, true, 'size=720h&tempSizeMax=50&access_token=t'],
] as const)(
  'a thumbnail on another box, of size %s and height %s',
  (size, previewHeight, tempSizeMax, withToken, query) => {
    const getThumbnail = bound.getGetShareTabThumbnailSource(recent);
    expect(getThumbnail('https://box', '7', { size, previewHeight, tempSizeMax, withToken }).uri).toBe(
      `${V3}?${query}`,
    );
  },
);

test.each([
  [recent, undefined, `${V3}?access_token=t`],
  [old, undefined, `${V2}?allowTemporary=false&allowOriginal=true&minWidth=10000&minHeight=10000`],
  [old, 199.5, `${V2}?allowOriginal=true&minWidth=200&minHeight=200`],
])('the address of a whole picture, case %#', (state, size, uri) => {
  expect(bound.getGetOriginalSource(state)('7', { size })).toEqual({ uri, ...bare });
});

// Here the purpose decides on the version, not the firmware: shared files are at v3 even with the
// old one, and the person's own document is at v2 even with the recent one.
test('the addresses that other apps and players are handed', () => {
  const [own, shared] = [`${V2}?access_token=t`, `${V3}?access_token=t`];
  expect(bound.getGetOriginalDocumentSource(recent)('7')).toBe(own);
  expect(bound.getGetMediaSource(recent)('7')).toEqual({ uri: own });
  expect(bound.getDownloadContentV3(recent)('7')).toEqual({ uri: `${V3}?download=true&access_token=t` });
  expect(bound.getOpenInVideo(old)('7')).toEqual({ uri: shared });
  expect(getVideoDirectUri(bound.getGetVideoSource(recent)('7'))).toBe(own);
  expect(getVideoDirectUri(bound.getGetShareTabVideoSource(recent)('https://box', '7'))).toBe(own);
  expect(bound.getGetSharedContentURI(old)('https://box', '7')).toBe(shared);
  expect(bound.getGetSharedVideo(old)('https://box', '7')).toEqual({ uri: shared });
  expect(bound.getGetSharedFileOriginalURI(old)('https://box', '7')).toEqual({ uri: shared, ...bare });
  expect(getThumbnailURL('https://box', '7', { minWidth: 9 })).toBe(`${V2}?minWidth=9`);
  expect(getTranscodedURL('https://box', '7', { a: 1 })).toBe('https://box/sdk/v2/files/7/video?a=1');
});

// Slashes and question marks are encoded, so an id stays one piece of the path. Encoding leaves
// dots alone, and ".." would still climb a directory, so that id becomes an empty piece.
test.each([
  ['../../v1/device?', '..%2F..%2Fv1%2Fdevice%3F'],
  ['..', ''],
])('the id %s neither leaves the files nor breaks a screen', (id, piece) => {
  expect(bound.getGetOriginalDocumentSource(recent)(id)).toBe(
    `https://box/sdk/v2/files/${piece}/content?access_token=t`,
  );
});

test('a list keeps its builder of thumbnails until the firmware asks for other addresses', () => {
  const first = bound.getGetThumbnailSource(recent);
  // The copy is a new object with the same contents, so a builder remembered by the identity of
  // the whole state would fail here.
  expect(bound.getGetThumbnailSource({ ...recent })).toBe(first);
  expect(bound.getGetThumbnailSource(old)).not.toBe(first);
});

test.each([
  ['android', 'matroska', 'video'],
  ['ios', 'mpegTS', 'video/playlist'],
] as const)('the streams of a video on %s', async (os, container, path) => {
  const { app, video } = await startCalls({ os });
  const source = { baseUrl: 'https://box', token: 't', id: '7' };
  const details = { width: 1920, height: 1080, frameRate: 29.97, bitRate: 0.4 };
  // The offset is handed over as 2.5 and asked for as 2500.
  const query = `videoCodec=h264&container=${container}&audioCodec=aac&access_token=t&startOffset=2500`;

  // The same 720 is "high" over internalURL but "medium" over portForwardURL. For 1440 the video's
  // own width and height are sent instead of a name, with the frame rate of 29.97 rounded to 30.
  for (const [urlType, resolution, quality] of [
    ['internalURL', 720, 'resolution=720p-high'],
    ['portForwardURL', 720, 'resolution=720p-medium'],
    ['proxyURL', 480, 'resolution=480p-low'],
    ['internalDNSName', 360, 'resolution=360p'],
    ['proxyURL', 'optimized', 'resolution=optimized'],
    ['proxyURL', 1440, 'width=1920&height=1080&frameRate=30'],
  ] as const) {
    const { store } = await import('@/store/access');
    // Only the urlType changes, and the rest of the network state is kept from the running app.
    store.dispatch(action(HYDRATE, { network: { ...app.state.network, urlType } }));
    expect(video.getVideoUri(source, details, 2.5, resolution)).toBe(
      `https://box/sdk/v2/files/7/${path}?${query}&${quality}`,
    );
  }
  // A mere check goes to "video" on iOS too, not to the playlist, and without details no quality
  // is added.
  expect(video.getVideoUri(source, null, 2.5, 1440, true)).toBe(
    `https://box/sdk/v2/files/7/video?${query}&checkOnly=true`,
  );
});

test('the words of the players', () => {
  // Hours appear only once there are some, and then the minutes get two digits: 3725 is one hour,
  // two minutes and five seconds, thus "1:02:05".
  expect([0, 59, 65, 600, 3600, 3725].map(formatTime)).toEqual(['0:00', '0:59', '1:05', '10:00', '1:00:00', '1:02:05']);
  expect((['original', 'optimized', 720, 1440] as const).map(formatResolution)).toEqual([
    'HD',
    'auto',
    '720p',
    undefined,
  ]);
  // A player starts 360 as it is, but 1080 at 480.
  expect([360, 1080].map(getInitialResolution)).toEqual([360, 480]);
});
