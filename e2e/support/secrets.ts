// No token, passcode or password may stand in the clear in storage, the console, the history or a record that was sent.
import { type BrowserContext, expect, type Page } from '@playwright/test';
import { type Receiver, receivers } from '../../simulator/collector';
import type { Controls } from '../../simulator/controls/table';
import { anyOf, type Entry, findIn, readStorage } from './storage';

type Kind = 'token' | 'passcode' | 'Wi-Fi password' | 'PDF password';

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
  const heard: Entry[] = [];
  const reading: Promise<unknown>[] = [];

  const hear = (place: string, text: string) => void heard.push({ place, text });
  function learnTokens(text: string) {
    for (const [, token = ''] of text.matchAll(TOKENS)) secrets.set(token, 'token');
  }
  /** A page may close before it has told. */
  const whenRead = (text: Promise<string>, take: (text: string) => void) => reading.push(text.then(take, () => {}));
  const visit = (address: string) => APP_PAGE.test(address) || hear('history', address);
  const follow = (page: Page) => {
    visit(page.url());
    page.on('framenavigated', (frame) => visit(frame.url()));
  };

  context.pages().forEach(follow);
  context.on('page', follow);
  context.on('request', (request) => learnTokens(`${request.url()} ${request.headers().authorization}`));
  context.on('response', (reply) => reply.url().includes('/oauth/token') && whenRead(reply.text(), learnTokens));
  context.on('weberror', (thrown) => hear('console', `${thrown.error().message} ${thrown.error().stack}`));
  context.on('console', (message) => {
    hear('console', message.text());
    // The text shows only the top of an object.
    const values = Promise.all(message.args().map((value) => value.jsonValue()));
    whenRead(values.then(JSON.stringify), (text) => hear('console', text));
  });

  async function findLeaks(page: Page) {
    const stored = await readStorage(page);
    for (const { text } of stored) learnTokens(text);
    hear('history', await page.evaluate(() => `${document.title} ${JSON.stringify(history.state)}`));
    await Promise.all(reading);
    const all = [...stored, ...heard, ...(await readSent(controls))];
    const leaks = [...secrets].flatMap(([secret, kind]) => {
      const elsewhere = all.filter(({ place, isSealed }) => !(isSealed && HOMES[kind]?.test(place)));
      return findIn(elsewhere, patternOf(kind, secret)).map((where) => `${kind} in ${where}`);
    });
    return [...new Set(leaks)];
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

/** Raises an error that nothing catches. Its message holds an address with a token, as those of libraries do. */
export const crash = (page: Page) =>
  page.evaluate(() => {
    const error = new Error('Could not load https://box.example.com/file?access_token=secret');
    dispatchEvent(new ErrorEvent('error', { error, message: error.message }));
  });
