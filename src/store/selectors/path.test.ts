/*
 * Pins down what selectors yield when slices or records are missing or null, and that a request's
 * dotted name is read as a single key.
 */
import { expect, test } from 'vitest';
import { initialState, type RootState } from '../state';
import {
  getAlbumsByGroup,
  getBasicSearchInProgress,
  getMediaFiles,
  getMTG,
  getPreSessionToken,
  getThemeColor,
  getToken,
} from '.';

// Each row's slices replace whole top-level slices of the initial state, not single fields within
// them.
test.each<[what: string, selector: (state: RootState) => unknown, slices: object, expected: unknown]>([
  ['a record that is not there yet', getToken, {}, undefined],
  ['a record that is null', getPreSessionToken, { createAccountA0: { preSession: null } }, undefined],
  ['a slice that an older stored state lacks', getToken, { session: undefined }, undefined],
  ['a list beside a slice that is missing', getAlbumsByGroup, { albums: undefined }, null],
  ['photos that have not come yet', getMediaFiles, {}, null],
  ['months that have not come yet', getMTG, {}, null],
  ['a theme that got lost', getThemeColor, { themeColor: { themeColor: null } }, 'black'],
  [
    'a request whose path has dots, which is one key',
    getBasicSearchInProgress,
    { requests: { onGoing: { 'fileExplorer.folders.search': 'FILES_SEARCH', fileExplorer: { folders: {} } } } },
    'FILES_SEARCH',
  ],
])('reads %s', (_, selector, slices, expected) => {
  // toBe compares by identity, so a selector that gives undefined where null is expected fails.
  expect(selector({ ...initialState, ...slices })).toBe(expected);
});
