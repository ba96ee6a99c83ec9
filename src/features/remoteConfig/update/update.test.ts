/*
 * Checks the version rules directly, then the whole path from the remote file to the store. The
 * `check` helper starts the app signed out, prepares the answer for `force-update.json`, signs in
 * and returns the resulting state. Expected versions are built from the running one, and times are
 * counted from a fixed `NOW`, so neither a version bump nor the real date changes the results. The
 * remaining cases start the app with a stored offer and no prepared file.
 */
import { describe, expect, test, vi } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { buildConfig } from '@/config/build';
import { forceUpdate } from '@/store/actions/app/configuration';
import {
  getCurrentAvailableVersion,
  getIsUpdateAvailableBreadcrumbsSet,
  getIsUpdateAvailableCardVisible,
} from '@/store/selectors';
import { initialState } from '@/store/state';
import type { ForceUpdateState } from '@/store/state/app/configuration';
import { areNotesDue, isNewerVersion } from './versions';

/**
 * The flag defaults to true because `isNewerVersion` refuses any record without it, whatever its
 * numbers are.
 */
const version = (major: number, minor: number, patch: number, showForceUpdate = true) => ({
  showForceUpdate,
  major,
  minor,
  patch,
});

// The first part that differs decides. 3.99.99 loses at the major part, 3 - 4 = -1, so its high
// minor and patch are never looked at. Equal versions run through all three parts and count as not
// newer.
test.each([
  [version(4, 30, 3), true],
  [version(4, 31, 0), true],
  [version(5, 0, 0), true],
  [version(4, 30, 2), false],
  [version(4, 29, 9), false],
  [version(3, 99, 99), false],
  [version(5, 0, 0, false), false],
  [null, false],
])('%j is newer than 4.30.2: %s', (offered, expected) => {
  expect(isNewerVersion(offered, '4.30.2')).toBe(expected);
});

const notes = { en: { releaseHeaderDescription: 'New albums' }, de: { releaseHeaderDescription: 'Neue Alben' } };
/**
 * "4.30" is the start of "4.30.2", so the unchanged release is due. The iOS flag is missing on
 * purpose for the last row below, which shows that the Android flag is the one read here.
 */
const release = { showWhatsNew: true, showWhatsNewAndroid: true, releaseVersion: '4.30', notes };

test.each([
  [{}, true],
  [{ releaseVersion: '4.3' }, true],
  [{ releaseVersion: '4.30.2.1' }, true],
  [{ releaseVersion: '4.31' }, false],
  [{ releaseVersion: undefined }, false],
  [{ showWhatsNew: false }, false],
  [{ showWhatsNewAndroid: false, showWhatsNewIOS: true }, false],
])('the notes of a release with %j are due in 4.30.2: %s', (change, expected) => {
  expect(areNotesDue({ ...release, ...change }, '4.30.2')).toBe(expected);
  // Once the running version has been read, even a release that is otherwise due stays closed.
  expect(areNotesDue({ ...release, ...change }, '4.30.2', '4.30.2')).toBe(false);
});

const NOW = Date.UTC(2026, 0, 10, 12);
const MINUTE = 60_000;

/**
 * If the app were 4.30.2, `newer` would be 4.31.0: the raised minor part wins before the patch is
 * compared.
 */
const [major = 0, minor = 0, patch = 0] = buildConfig.APP_VERSION.split('.').map(Number);
const newer = version(major, minor + 1, 0);
const pages = { playMarketUrl: 'market://details?id=app' };

/** The state once somebody has signed in, which is when the file is read. */
async function check(file: unknown, stored: Partial<ForceUpdateState> = {}, locale = 'en-US') {
  // Stored values are laid over the initial slice, so a test names only the fields it cares about.
  const state = { forceUpdate: { ...initialState.forceUpdate, ...stored } };
  const app = await startApp({ person: null, device: { locale }, state });
  app.box.answer('force-update.json', file);
  // The clock starts 100 ms early and the wait below brings it to `NOW`, the exact stamp expected
  // when the card is hidden.
  vi.setSystemTime(NOW - 100);
  await app.signIn();
  await app.advance(100);
  return app.state;
}

describe('with the file', () => {
  const file = { appVersion: { android: newer, appUrls: pages } };

  // The limit is inclusive: closed exactly 60 minutes ago, the card is left untouched, at 61 it
  // returns. The distance is taken without its sign, so a stamp 61 minutes in the future also lets
  // it show instead of blocking it until the clock catches up.
  test.each([
    ['never closed', null, true],
    ['closed an hour ago', NOW - 60 * MINUTE, null],
    ['closed longer ago', NOW - 61 * MINUTE, true],
    ['closed while the clock was ahead', NOW + 61 * MINUTE, true],
  ])('a newer version is offered on the card, %s', async (_, skipUpdateTime, updateAvailableCardVisible) => {
    // The whole slice is compared, so a change to any other field fails the test too.
    expect((await check(file, { skipUpdateTime })).forceUpdate).toEqual({
      ...initialState.forceUpdate,
      appUrls: pages,
      availableAppVersion: newer,
      skipUpdateTime,
      updateAvailableBreadcrumbs: true,
      updateAvailableCardVisible,
    });
  });

  // All four rows end in the branch where no newer version is found. In the third, the stored
  // `appUrls` also have to outlive the file's own address, which is not a web page.
  test.each([
    ['no file', undefined],
    ['a page', '<html>'],
    ['a file without versions', { appVersion: { android: 'the newest', appUrls: { appStoreUrl: 'file:///etc' } } }],
    ['nothing newer', { appVersion: { android: version(major, minor, patch) } }],
  ])('%s: the known version is forgotten and the card goes for an hour', async (_, bad) => {
    const known = {
      appUrls: pages,
      availableAppVersion: newer,
      updateAvailableBreadcrumbs: true,
      updateAvailableCardVisible: true,
    };
    // `skipUpdateTime` becomes `NOW` because the reducer stamps the time whenever the card is set
    // to hidden, not just when a person closes it. That is what keeps it away for an hour.
    expect((await check(bad, known)).forceUpdate).toEqual({
      ...initialState.forceUpdate,
      appUrls: pages,
      availableAppVersion: null,
      skipUpdateTime: NOW,
      updateAvailableBreadcrumbs: false,
      updateAvailableCardVisible: false,
    });
  });
});

test.each([
  ['a newer version, an hour after it was closed', newer, NOW - 61 * MINUTE, true],
  ['a newer version, closed just now', newer, NOW - MINUTE, false],
])(
  'without the file, what is known is offered again: %s',
  async (_, availableAppVersion, skipUpdateTime, isOffered) => {
    // The card starts hidden, so only a real offer can turn it to true.
    const known = {
      ...initialState.forceUpdate,
      availableAppVersion,
      skipUpdateTime,
      updateAvailableCardVisible: false,
    };
    const app = await startApp({ person: null, now: NOW, state: { forceUpdate: known } });
    await app.dispatch(forceUpdate.onCheckUpdateAvailable());
    // The stamp stays in both rows: showing the card keeps it, and a refused offer dispatches
    // nothing.
    expect(app.state.forceUpdate).toEqual({ ...known, updateAvailableCardVisible: isOffered });
  },
);

test('who has just updated is told of no update, even where the file cannot be had', async () => {
  // The stored offer equals the running version, so `endOffer` finds nothing newer and clears the
  // version and both flags. Nobody signs in, so this does not wait for the file.
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    state: {
      forceUpdate: {
        ...initialState.forceUpdate,
        availableAppVersion: version(major, minor, patch),
        updateAvailableBreadcrumbs: true,
        updateAvailableCardVisible: true,
      },
    },
    person: null,
  });
  expect(app.select(getIsUpdateAvailableCardVisible)).toBe(false);
  expect(app.select(getCurrentAvailableVersion)).toBeNull();
  expect(app.select(getIsUpdateAvailableBreadcrumbsSet)).toBe(false);
});

describe('the notes of the running release', () => {
  // The release version is the running one, which makes the notes due whatever version the app
  // has.
  const facts = {
    showWhatsNew: true,
    showWhatsNewAndroid: true,
    releaseVersion: buildConfig.APP_VERSION,
    releaseDate: '2026-01-05T09:30',
  };
  const link = { text: 'More', link: 'https://example.com' };
  // One item of each kind to be tried: plain text, a web link beside a script link, a picture from
  // a local path, and a type the app does not know.
  const en = {
    features: [
      {
        featureName: 'Albums',
        featureBody: [
          { type: 0, text: 'Choose a cover.' },
          { type: 4, texts: [link, { text: 'Or not', link: 'javascript:alert(1)' }] },
          { type: 3, url: 'file:///etc/passwd' },
          { type: 9, text: 'Of a later app' },
        ],
      },
    ],
  };

  test('open by themselves, with what the app can show of them', async () => {
    const { whatsNew } = await check({ whatsNew: { ...facts, en } });
    // The script link loses its address but keeps its words, while the local picture and the
    // unknown type are dropped whole.
    const featureBody = [
      { type: 0, text: 'Choose a cover.' },
      { type: 4, texts: [link, { text: 'Or not' }] },
    ];
    expect(whatsNew).toEqual({
      showWhatsNewPopUp: true,
      whatsNewBody: {
        whatsNew: { features: [{ featureName: 'Albums', featureBody }] },
        releaseDate: 'January 5, 2026 9:30 AM',
        releaseVersion: buildConfig.APP_VERSION,
      },
    });
  });

  // A bare day and a midnight in UTC both give the day alone, so the date does not shift with the
  // phone's time zone. A real time of day is kept, and a text that is no date gives undefined.
  test.each([
    ['2026-01-05', 'January 5, 2026'],
    ['2026-01-05T00:00:00.000Z', 'January 5, 2026'],
    ['January 5, 2026', 'January 5, 2026'],
    ['15 January 2026', 'January 15, 2026'],
    ['January 5, 2026 9:30 AM', 'January 5, 2026 9:30 AM'],
    ['2026-01-05T09:30', 'January 5, 2026 9:30 AM'],
    ['soon', undefined],
  ])('are dated as the maker dates them: %s', async (releaseDate, shown) => {
    const { whatsNew } = await check({ whatsNew: { ...facts, releaseDate, en } });
    expect(whatsNew.whatsNewBody?.releaseDate).toBe(shown);
  });

  test('stay away when there are none in the language of the app', async () => {
    // `ownTextsOf` has no fallback to English, so a German app finds no notes and nothing is
    // dispatched.
    expect((await check({ whatsNew: { ...facts, en } }, {}, 'de-DE')).whatsNew).toEqual(initialState.whatsNew);
  });

  test('hold up no update when they do not say which release they are of', async () => {
    // Without a release version `areNotesDue` is false and `showNotes` returns early, but the
    // check goes on to the version and offers the card.
    const file = { appVersion: { android: newer }, whatsNew: { ...facts, releaseVersion: undefined, en } };
    const { forceUpdate, whatsNew } = await check(file);
    expect(whatsNew).toEqual(initialState.whatsNew);
    expect(forceUpdate.updateAvailableCardVisible).toBe(true);
  });
});
