/*
 * Plays the creation of an album as plain function calls: a string such as 'name pick go' is split
 * into answers, each is fed to `advance` with the draft that the one before returned, and the
 * steps passed are compared with a second string. `needsNetwork` is checked on pairs of steps
 * alone.
 */
import { expect, test } from 'vitest';
import { type Answer, advance, type Circumstances, type Draft, NEW_DRAFT, needsNetwork } from './flow';

const ANSWERS = {
  name: { type: 'named', name: 'Lake' },
  pick: { type: 'picked', pickedId: 'b' },
  go: { type: 'continued' },
  text: { type: 'described', description: 'June' },
  cancel: { type: 'cancelled' },
} satisfies Record<string, Answer>;

const USUAL = { itemCount: 3, hasDescriptions: true, hasSeenTip: true };

/**
 * Gives one draft for each answer and leaves out the starting one, so both strings of a case need
 * the same number of words.
 */
function draftsAfter(answers: string, circumstances: Partial<Circumstances> = {}) {
  let draft = NEW_DRAFT;
  return answers.split(' ').map((key) => {
    draft = advance(draft, ANSWERS[key as keyof typeof ANSWERS], { ...USUAL, ...circumstances });
    return draft;
  });
}

// In 'answers out of turn', `go` and `text` lead nowhere from naming, so it stays twice; the first
// `name` leads to the cover, where the second `name` and `text` lead nowhere again.
test.each<[string, Partial<Circumstances>, string, string]>([
  ['the whole way', {}, 'name pick go go text', 'cover cover descriptionOffer describing sent'],
  ['a first album', { hasSeenTip: false }, 'name go go', 'coverTip cover descriptionOffer'],
  ['a single picture is its own cover', { itemCount: 1, hasSeenTip: false }, 'name text', 'descriptionOffer sent'],
  ['an old box takes no description', { itemCount: 1, hasDescriptions: false }, 'name go', 'cover sent'],
  ['answers out of turn', {}, 'go text name name text', 'naming naming cover cover cover'],
  ['what is sent stays sent', { hasDescriptions: false }, 'name go cancel', 'cover sent sent'],
  ['what is given up stays so', {}, 'cancel name', 'cancelled cancelled'],
])('%s', (_, circumstances, answers, steps) => {
  expect(draftsAfter(answers, circumstances).map(({ step }) => step)).toEqual(steps.split(' '));
});

test('a draft gathers its name, its cover and its description', () => {
  const sent = { step: 'sent', name: 'Lake', pickedId: 'b', description: 'June' };
  expect(draftsAfter('name pick go go text').at(-1)).toEqual(sent);
});

test.each<[Draft['step'], Draft['step'], boolean]>([
  ['cover', 'cover', false],
  ['cover', 'cancelled', false],
  ['cover', 'descriptionOffer', true],
  ['descriptionOffer', 'describing', false],
  ['describing', 'sent', true],
])('from %s to %s needs a network: %s', (from, to, needs) => {
  expect(needsNetwork({ step: from }, { step: to })).toBe(needs);
});
