/*
 * Checks which address a whole picture gets from getOriginalURI for each mode and size.
 */
import { expect, test } from 'vitest';
import { getOriginalURI } from './media';

// Without a size 10000 applies, above 200, so allowTemporary=false is sent; 199.5 rounds up to
// exactly 200, which leaves it out.
test.each([
  [true, undefined, 'https://box/sdk/v3/files/7/content?access_token=t'],
  [
    false,
    undefined,
    'https://box/sdk/v2/files/7/content?allowTemporary=false&allowOriginal=true&minWidth=10000&minHeight=10000',
  ],
  [false, 199.5, 'https://box/sdk/v2/files/7/content?allowOriginal=true&minWidth=200&minHeight=200'],
])('the address of a whole picture, with fixed sizes %s and size %s', (hasFixedSizes, size, uri) => {
  expect(getOriginalURI('https://box', 't', hasFixedSizes, '7', size)).toEqual({
    uri,
    baseImageUri: 'https://box/sdk/v3/files/7/content',
    baseVideoUri: 'https://box/sdk/v2/files/7/content/1',
  });
});
