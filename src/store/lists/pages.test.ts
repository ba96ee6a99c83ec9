/*
 * Runs the paging workflows against a small simulated box whose answers are held back until a test
 * releases them. A workflow calls `load`, which queues a request in `waiting`; answering it reads
 * the box as it is at that moment and joins the result into `held`. Tests can thus change the box,
 * fail a request or answer out of order while pages are on their way. The state is shared by the
 * tests, so it is set up anew before each one.
 */
import { runSaga } from 'redux-saga';
import { call } from 'typed-redux-saga';
import { beforeEach, expect, test } from 'vitest';
import type { RootState } from '../state';
import { createPages, readPages } from './pages';
import { type Ask, joined, type Listed } from './rules';

type Letter = { readonly id: string };
type Answer = { readonly letters: readonly Letter[]; readonly pageToken: string };

const SIZE = 3;
const ALPHABET = 'abcdefghij';

/** What the box holds, what the phone has loaded, and the requests that wait for their answer. */
let box: string;
let held: Listed<Letter> | undefined;
let waiting: { readonly ask: Ask; answer(hasFailed?: boolean): Promise<void> }[];

const pageOf = async (pageToken?: string): Promise<Answer> => {
  // A token is the index of the page's first letter. Token '3' gives 'def' and the next token '6';
  // from 9 only 'j' is left, and the empty token marks the end.
  const from = Number(pageToken ?? 0);
  const letters = [...box.slice(from, from + SIZE)].map((id) => ({ id }));
  return { letters, pageToken: from + SIZE < box.length ? `${from + SIZE}` : '' };
};

const pages = createPages({
  heldBy: () => held,
  isCounted: true,
  *load(_, ask) {
    const answer = yield* call(
      () =>
        new Promise<Answer | undefined>((resolve) => {
          const settle = async (hasFailed = false) => {
            // Taken out before it resolves, so that what remains in `waiting` is still unanswered,
            // including any request that the workflow adds next.
            waiting = waiting.filter((each) => each.ask !== ask);
            resolve(hasFailed ? undefined : await readPages('letters', ask, pageOf));
            await rest();
          };
          waiting.push({ ask, answer: settle });
        }),
    );
    // A failed answer leaves `held` as it was, and the false returned below reports the failure.
    if (answer) held = joined(held, { items: answer.letters, pageToken: answer.pageToken }, ask);
    return !!answer;
  },
});

/**
 * A timer fires after the pending promise steps, so the workflow has by then handled its answer or
 * queued its next request.
 */
const rest = () => new Promise((resolve) => setTimeout(resolve));
const run = (steps: () => Generator) => {
  runSaga({ getState: () => ({}) as RootState, dispatch: () => {} }, steps);
  return rest();
};
const answerAll = async () => {
  // Reads the first entry afresh each time, since an answer can lead to another request.
  while (waiting[0]) await waiting[0].answer();
};
const shown = () => held?.items.map(({ id }) => id).join('');

beforeEach(async () => {
  [box, held, waiting] = [ALPHABET, undefined, []];
  // `pages` outlives a single test, so work left over from the last one is cancelled before the
  // first page is loaded.
  await run(() => pages.cancel());
  await run(() => pages.next('list'));
  await answerAll();
  expect(shown()).toBe('abc');
});

test('each page is asked for once, and none after the last', async () => {
  for (const expected of ['abcdef', 'abcdefghi', ALPHABET, ALPHABET]) {
    await run(() => pages.next('list'));
    await run(() => pages.next('list'));
    // Two calls in a row may leave one request at most; in the last round the list is complete and
    // there may be none.
    expect(waiting.length).toBeLessThan(2);
    await answerAll();
    expect(shown()).toBe(expected);
  }
});

test('a page that failed takes nothing away, and can be asked for again', async () => {
  await run(() => pages.next('list'));
  await waiting[0]?.answer(true);
  expect(shown()).toBe('abc');
  await run(() => pages.next('list'));
  await answerAll();
  expect(shown()).toBe('abcdef');
});

test('a page that failed comes with the next refresh, as whoever is at the end does not reach it again', async () => {
  await run(() => pages.next('list'));
  await waiting[0]?.answer(true);
  await run(() => pages.refresh('list'));
  await answerAll();
  expect(shown()).toBe('abcdef');
  await run(() => pages.refresh('list'));
  await answerAll();
  expect(shown()).toBe('abcdef');
});

test('a refresh keeps the page that is on its way', async () => {
  await run(() => pages.next('list'));
  await run(() => pages.refresh('list'));
  // Index 1 is the refresh, answered here before the older request for the next page.
  await waiting[1]?.answer();
  await answerAll();
  expect(shown()).toBe('abcdef');
});

test.each([1, 2])(
  'a list that starts anew %i times drops the page that is on its way, and asks again',
  async (times) => {
    await run(() => pages.next('list'));
    box = [...ALPHABET].reverse().join('');
    for (let time = 0; time < times; time++) await run(() => pages.restart('list'));
    await answerAll();
    // Two pages of the reversed box: the new beginning, and the next page asked for again. Old
    // 'def' must not be joined to 'jih'.
    expect(shown()).toBe('jihgfe');
  },
);

test('a new beginning that failed is made up for when the end is reached', async () => {
  box = [...ALPHABET].reverse().join('');
  await run(() => pages.restart('list'));
  await waiting[0]?.answer(true);
  expect(shown()).toBe('abc');
  await run(() => pages.next('list'));
  await answerAll();
  // The end was reached on the old list, yet the first page replaces 'abc' instead of a second
  // page being added to it.
  expect(shown()).toBe('jih');
});

test('where a refresh no longer meets what was loaded, the late page is asked for again', async () => {
  await run(() => pages.next('list'));
  const late = waiting[0];
  // Six new letters push 'abc' out of the first page, so the refreshed 'uvw' shares nothing with
  // what is held.
  box = `uvwxyz${ALPHABET}`;
  await run(() => pages.refresh('list'));
  await waiting[1]?.answer();
  expect(shown()).toBe('uvw');
  await late?.answer();
  await answerAll();
  expect(shown()).toBe('uvwxyz');
});

const remove = (letter: string) => {
  box = box.replace(letter, '');
  held = held && { ...held, items: held.items.filter(({ id }) => id !== letter) };
};

test('after removals nothing is skipped', async () => {
  remove('a');
  await run(() => pages.next('list'));
  await answerAll();
  // With 'a' gone, 'd' moves to index 2, while the old token '3' points to 'e'. Going by the token
  // alone would skip 'd'.
  expect(shown()).toBe('bcdefg');
});

test.each([1, 2, 3])('what is removed while page %i is on its way keeps no other away', async (page) => {
  for (let asked = 1; asked <= 4; asked++) {
    await run(() => pages.next('list'));
    // The request is already out but unanswered, so its token was chosen before the letter went.
    if (asked === page) remove('b');
    await answerAll();
  }
  expect(shown()).toBe('acdefghij');
});

test('what is removed after a page has come during a refresh keeps no other away', async () => {
  await run(() => pages.refresh('list'));
  await run(() => pages.next('list'));
  await waiting[1]?.answer();
  expect(shown()).toBe('abcdef');
  // The page came with token '6', but 'g' now sits at index 5 and would be missed from there.
  remove('b');
  await answerAll();
  await run(() => pages.next('list'));
  await answerAll();
  expect(shown()).toBe('acdefghij');
});

test('what has changed is read again as far as it was loaded', async () => {
  await run(() => pages.next('list'));
  await answerAll();
  box = 'acdefghijb';
  await run(() => pages.again('list'));
  await answerAll();
  // Two pages were loaded, so two are read again. The moved 'b' is now at index 9, beyond them.
  expect(shown()).toBe('acdefg');
  await run(() => pages.next('list'));
  await answerAll();
  expect(shown()).toBe('acdefghij');
});

test('what was to be read again is, though only the first page was asked for meanwhile', async () => {
  await run(() => pages.next('list'));
  await answerAll();
  box = 'abcdfghij';
  await run(() => pages.again('list'));
  await run(() => pages.refresh('list'));
  await answerAll();
  // Had the refresh replaced the wider reading, the vanished 'e' of the second page would still
  // show.
  expect(shown()).toBe('abcdfg');
});

test('what is shown is found behind thousands of pages of hidden files', async () => {
  const hiding = createPages({
    heldBy: () => held,
    *load(_, { pageToken }) {
      // The first token comes from the list loaded in `beforeEach`; without one the sum would be
      // NaN and page 10,000 would never be reached. A single `next` has to go through all the
      // empty pages.
      const page = yield* call(async () => Number(pageToken) + 1);
      held = { items: page === 10_000 ? [{ id: 'z' }] : [], pageToken: `${page}` };
      return true;
    },
  });
  await run(() => hiding.next('list'));
  expect(shown()).toBe('z');
});

test.each([
  ['behind two empty first pages are found', 2, 3, 1],
  ['behind empty pages without end are not looked for without end', Number.POSITIVE_INFINITY, 11, 0],
])('letters %s', async (_, empty, calls, found) => {
  let asked = 0;
  const read = async () => {
    // Makes endless asking fail the test instead of hanging it.
    if (asked++ > 20) throw new Error('Asked without end');
    // `asked` is already raised here: with two empty pages, the third call is the first to give a
    // letter.
    return { letters: asked > empty ? [{ id: 'a' }] : [], pageToken: `${asked}` };
  };
  const { letters } = await readPages('letters', {}, read);
  expect([asked, letters.length]).toEqual([calls, found]);
});

test('a box that takes no token for a list is asked once too often, and the page that it gives counts once', async () => {
  const asked: (string | undefined)[] = [];
  const read = async (pageToken?: string) => {
    if (asked.push(pageToken) > 3) throw new Error('Asked without end');
    // The token is ignored, so both calls give 'abc' and token '3'. The repeated token ends the
    // reading, and the letters are not counted twice.
    return pageOf();
  };
  expect((await readPages('letters', { reach: Number.POSITIVE_INFINITY }, read)).letters).toHaveLength(SIZE);
  expect(asked).toEqual([undefined, '3']);
});
