import { expect, test } from 'vitest';
import { deleteWording } from './confirmations';
import { footerButtons, itemShareMenu, itemSheet, moreSheet, type SelectionFacts, selectionShareSheet } from './menus';
import { getAutoSearchGroupsLength, type Search, viewOfSearch } from './searchState';

const DOCUMENT: SelectionFacts = {
  isUlo: false,
  hasFileInfo: true,
  hasAlbums: true,
  hasPrivateSharing: true,
  isSearch: false,
  isWritable: true,
  isMedia: false,
  isFolder: false,
  hasLink: false,
  isOnUsb: false,
  isSavable: false,
  count: 1,
  isReadOnly: false,
};
const photo = { isMedia: true, isSavable: true };
const folder = { isFolder: true };
const readOnlyShare = { isWritable: false, isOnUsb: true };
const readOnlyResult = { isSearch: true, isWritable: false, isReadOnly: true };
type Case = readonly [Partial<SelectionFacts>, string];

test.each<Case>([
  [{ hasLink: true }, 'info select sendLink deleteLink openIn rename move delete'],
  [photo, 'info select shareMenu addToAlbum openIn save rename move delete'],
  [{ ...photo, isSearch: true }, 'info select addToAlbum shareMenu openIn save rename move delete'],
  [folder, 'info select shareMenu rename move delete'],
  [{ ...folder, hasPrivateSharing: false }, 'info select sendLink rename move delete'],
  [{ isOnUsb: true, hasLink: true }, 'info select openIn rename move delete'],
  [{ ...photo, ...readOnlyShare }, 'info addToAlbum openIn save'],
  [readOnlyResult, 'info select openIn'],
])('the sheet of an item with %o', (facts, entries) => {
  expect(itemSheet({ ...DOCUMENT, ...facts }).join(' ')).toBe(entries);
});

test.each<Case>([
  [{ ...photo, ...readOnlyResult }, 'addToAlbum saveToCamera openIn'],
  [photo, 'sharePhotoVideo addToAlbum deleteSelected more'],
  [{ ...photo, isOnUsb: true }, 'openIn addToAlbum deleteSelected more'],
  [{ ...photo, ...readOnlyResult, count: 2 }, 'addToAlbum'],
  [{ ...photo, count: 2 }, 'sharePhotoVideo addToAlbum deleteSelected moveSelected'],
  [{ isMedia: true, ...readOnlyResult, hasAlbums: false }, 'openIn'],
  [{ ...photo, hasAlbums: false, isUlo: true, count: 2 }, 'sharePhotoVideo deleteSelected renameSelected more'],
  [folder, 'shareGeneric deleteSelected renameSelected moveSelected'],
  [{ ...readOnlyShare, count: 2 }, ''],
  [{ ...readOnlyResult, count: 2 }, ''],
  [{ count: 2, isOnUsb: true }, 'deleteSelected moveSelected'],
  [{ isSearch: true, isWritable: false }, 'shareGeneric deleteSelected renameSelected more'],
  [readOnlyResult, 'openIn'],
])('the footer for a selection with %o', (facts, buttons) => {
  expect(footerButtons({ ...DOCUMENT, ...facts }).join(' ')).toBe(buttons);
});

test.each([
  [itemShareMenu, { ...photo, isUlo: true }, 'sendLink post'],
  [itemShareMenu, folder, 'sendLink invite'],
  [selectionShareSheet, { ...photo, isUlo: true }, 'sendLink post sendCopy'],
  [selectionShareSheet, folder, 'sendLink invite'],
  [selectionShareSheet, { ...folder, count: 2, hasLink: true }, 'sendLink deleteLink'],
  [moreSheet, photo, 'rename openIn save move'],
  [moreSheet, { ...photo, isSearch: true, isOnUsb: true }, 'save'],
  [moreSheet, { ...photo, count: 2 }, 'move'],
])('%o with %o', (sheet, facts, entries) => {
  expect(sheet({ ...DOCUMENT, ...facts }).join(' ')).toBe(entries);
});

test.each([
  [1, false, false, 'Delete 1 item?', /^$/],
  [3, false, true, 'Delete 3 items?', /all conversations/],
  [1, true, true, 'Delete shared item?', /comments and likes/],
  [2, true, false, 'Delete shared files?', /^$/],
])('deleting %i, shared: %s, media: %s', (count, isShared, isMedia, title, addition) => {
  const warning = deleteWording({ count, isShared, isMedia });
  expect(warning).toMatchObject({ title, additionalDescription: expect.stringMatching(addition) });
});

const SENT: Search = {
  text: 'sea',
  isTooShort: false,
  hasGroups: true,
  isAsking: false,
  isSuggesting: false,
  suggestions: 0,
  hasFailed: false,
  results: 2,
};

test.each<readonly [Partial<Search>, string]>([
  [{}, 'results'],
  [{ text: '海' }, 'results'],
  [{ text: '', isTooShort: true }, 'tooShort'],
  [{ text: '' }, 'groups'],
  [{ text: 'se' }, 'noCollections'],
  [{ text: 'se', suggestions: 1 }, 'suggestions'],
  [{ text: 'se', hasGroups: false }, 'initial'],
  [{ isSuggesting: true, hasGroups: false }, 'initial'],
  [{ text: '海', isSuggesting: true, hasGroups: false }, 'pressSearch'],
  [{ isAsking: true, hasFailed: true }, 'loading'],
  [{ results: undefined }, 'loading'],
  [{ results: undefined, hasFailed: true }, 'errored'],
  [{ results: 0 }, 'noResults'],
])('a search with %o shows %s', (search, view) => {
  expect(viewOfSearch({ ...SENT, ...search })).toBe(view);
});

test('tags and places are suggested whatever their case and accents, and headings are not', () => {
  const group = { fileCount: 1, files: [] };
  const groups = [
    { title: 'Seasons' },
    { ...group, name: 'Sea' },
    { ...group, city: 'Swansea', province: '', country: '' },
    { ...group, name: 'Séance' },
  ];
  expect(getAutoSearchGroupsLength(groups, 'SEA')).toBe(3);
});
