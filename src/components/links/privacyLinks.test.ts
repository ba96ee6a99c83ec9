/*
 * Checks which address a language leads to, for the statement and for the policy, and that an
 * unknown one ends at English.
 */
import { expect, test } from 'vitest';
import { getCrhUpdatedPrivacyPolicyLink, getPrivacyPolicyLink } from './privacyLinks';

test.each([
  ['de-AT', 'de-de'],
  ['pt-PT', 'pt-br'],
  ['zh-TW', 'zh-tw'],
  ['zh-HK', 'en-us'],
  ['sv-SE', 'en-us'],
  [undefined, 'en-us'],
])('the privacy statement for %s is that in %s', (language, locale) => {
  // Compares only the ending that the code appends, whatever stands before it.
  expect(getCrhUpdatedPrivacyPolicyLink(language).split('privacy-statement.')[1]).toBe(locale);
});

test('a language without a privacy policy of its own reads the English one', () => {
  expect(getPrivacyPolicyLink('de')).toMatch(/\/de$/);
  expect(getPrivacyPolicyLink('xx')).toMatch(/\/en$/);
});
