// No token, passcode or password may stand in the clear in storage, the console, the history or a record that was sent.
// What only the home may know, such as the names of files, may stand in no record of a `prod` build.
import { type BrowserContext, expect, type Page, type Request } from '@playwright/test';
import { type Receiver, receivers } from '../../simulator/collector';
import type { Controls } from '../../simulator/controls/table';
import { radioIdOf } from '../../simulator/wifi/peripheral';
import { anyOf, type Entry, findIn, readStorage } from './storage';

type Kind = 'token' | 'passcode' | 'Wi-Fi password' | 'PDF password';

/** Each is found in the answers of the boxes and of their registry. */
const PRIVATE = {
  'local address': /"(?:internalURL|internalDNSName|portForwardURL)":"(http[^"]+)"/g,
  'Bluetooth id': /"deviceId":"([^"]+)"/g,
  'file name': /"name":"([^"\\]+\.\w{2,5})"/g,
};
type PrivateKind = keyof typeof PRIVATE;

const formsOf = (kind: PrivateKind, text: string) =>
  kind === 'Bluetooth id' ? [radioIdOf(text)] : [text, encodeURIComponent(text)];

/** A record may hold the last eight characters of a token. */
const TOKEN_TAIL = 9;
const TOKENS = /(?:Bearer |(?:(?:access|refresh|id)_token|idToken|refreshToken)(?:=|\\*":\\*"))([\w.~-]{16,})/g;

/** The one sealed entry in which a kind of secret belongs. The passwords belong in none. */
const HOMES: Partial<Record<Kind, RegExp>> = { token: /\/vault:tokens$/, passcode: /\/vault:passcode_/ };

/** The page of an app on the box opens in the phone's browser, and takes the token in its address only. */
const APP_PAGE = /\/sdk\/v1\/apps\/[^/]+\/proxy|\/ports\//;

/** Four digits occur in many an id, number and picture. They count only when they stand alone, as a text or a list. */
const NEIGHBOUR = String.raw`[\w.+/\uFFFD-]`;
const COMMA = String.raw`(\\*"?,\\*"?)?`;

function patternOf(kind: Kind, secret: string) {
  if (kind === 'token') return anyOf(secret.slice(-TOKEN_TAIL));
  if (kind === 'passcode') return new RegExp(`(?<!${NEIGHBOUR})${[...secret].join(COMMA)}(?!${NEIGHBOUR})`);
  return anyOf(secret, encodeURIComponent(secret), btoa(secret).replace(/=+$/, ''));
}

/** All that has reached the log collector, analytics and the crash reports. */
export async function readSent(controls: Controls): Promise<Entry[]> {
  const read = async (place: Receiver) =>
    (await controls.readReceived({ receiver: place })).map(({ headers, text }) => ({
      place,
      text: `${JSON.stringify(headers)} ${text}`,
    }));
  return (await Promise.all(receivers.map(read))).flat();
}

export type Secrets = ReturnType<typeof watchSecrets>;

/** Listens to all pages of a browser from now on. It learns the tokens by itself, and is told what a test types. */
export function watchSecrets(context: BrowserContext, controls: Controls) {
  const secrets = new Map<string, Kind>();
  const privateTexts = new Map<string, PrivateKind>();
  const heard: Entry[] = [];
  const reading: Promise<unknown>[] = [];

  const hear = (place: string, text: string) => void heard.push({ place, text });
  function learnTokens(text: string) {
    for (const [, token = ''] of text.matchAll(TOKENS)) secrets.set(token, 'token');
  }
  function learnPrivate(text: string) {
    for (const [kind, pattern] of Object.entries(PRIVATE) as [PrivateKind, RegExp][])
      for (const [, found = ''] of text.matchAll(pattern))
        for (const form of formsOf(kind, found)) privateTexts.set(form, kind);
  }
  /** Only of a request that has finished: a body that broke off would be awaited for ever. */
  async function learnFrom(request: Request) {
    const reply = await request.response();
    if (request.url().includes('/oauth/token')) learnTokens((await reply?.text()) ?? '');
    if (/\/(sdk|device)\//.test(request.url()) && reply?.headers()['content-type']?.includes('json'))
      learnPrivate(await reply.text());
  }
  const visit = (address: string) => APP_PAGE.test(address) || hear('history', address);
  const follow = (page: Page) => {
    visit(page.url());
    page.on('framenavigated', (frame) => visit(frame.url()));
  };

  context.pages().forEach(follow);
  context.on('page', follow);
  context.on('request', (request) => learnTokens(`${request.url()} ${request.headers().authorization}`));
  context.on('requestfinished', (request) => reading.push(learnFrom(request).catch(() => {})));
  context.on('weberror', (thrown) => hear('console', `${thrown.error().message} ${thrown.error().stack}`));
  context.on('console', (message) => {
    hear('console', message.text());
    // The text shows only the top of an object.
    const values = Promise.all(message.args().map((value) => value.jsonValue()));
    // A page may close before it has told.
    reading.push(values.then((told) => hear('console', JSON.stringify(told))).catch(() => {}));
  });

  async function findLeaks(page: Page) {
    const stored = await readStorage(page);
    for (const { text } of stored) learnTokens(text);
    hear('history', await page.evaluate(() => `${document.title} ${JSON.stringify(history.state)}`));
    await Promise.all(reading);
    const sent = await readSent(controls);
    const all = [...stored, ...heard, ...sent];
    const leaks = [...secrets].flatMap(([secret, kind]) => {
      const elsewhere = all.filter(({ place, isSealed }) => !(isSealed && HOMES[kind]?.test(place)));
      return findIn(elsewhere, patternOf(kind, secret)).map((where) => `${kind} in ${where}`);
    });
    const told = (Object.keys(PRIVATE) as PrivateKind[]).flatMap((kind) => {
      const texts = [...privateTexts].flatMap(([text, its]) => (its === kind ? [text] : []));
      return texts.length ? findIn(sent, anyOf(...texts)).map((where) => `${kind} in ${where}`) : [];
    });
    return [...new Set([...leaks, ...told])];
  }

  return {
    /** Gives the secret back, to be typed. A passcode should begin with 0, as no number in a record does. */
    add(kind: Kind, secret: string) {
      secrets.set(secret, kind);
      return secret;
    },
    findLeaks,
    /** Storage is read as it is now, all else since the start. The page has to be one of the app. */
    async expectNoLeak(page: Page) {
      expect(await findLeaks(page)).toEqual([]);
      expect([...secrets.values()], 'the kinds that were looked for').toContain('token');
    },
  };
}

/**
 * Raises an error that nothing catches, whose message holds an address with a token, as those of libraries do. Something
 * else than an error is rejected as well.
 */
export const crash = (page: Page) =>
  page.evaluate(() => {
    const error = new Error('Could not load https://box.example.com/file?access_token=secret');
    dispatchEvent(new ErrorEvent('error', { error, message: error.message }));
    const reason = { name: 'Locked.pdf' };
    dispatchEvent(new PromiseRejectionEvent('unhandledrejection', { promise: Promise.resolve(), reason }));
  });
