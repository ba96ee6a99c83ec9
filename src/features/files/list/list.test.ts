/*
 * Checks the pure rules behind the list of files: which picture an item gets, how a found name is
 * cut, what a listing shows, and when scrolling moves the controls. They are plain functions
 * called with literal values, so nothing is rendered and no case depends on another.
 */
import { expect, test } from 'vitest';
import type { FileRecord } from '@/store/state/content/records';
import { iconFromExtension, iconFromMimeType, iconOf } from '../icons/fileTypes';
import { stateOfListing } from './FileExplorerListHolder';
import { splitLine } from './splitLine';
import { controlsAt, IN_VIEW } from './useCollapse';

const FOLDER = 'application/x.hv.dir';

// Case matters in a MIME type (image/JPEG is a plain file) but not in an extension or a special
// folder's name, which counts only at the root. "constructor" is there because plain objects
// inherit that key, so a careless lookup would find it.
test.each([
  [{ mimeType: 'image/x-nikon-nrw' }, false, 'image'],
  [{ mimeType: 'image/JPEG' }, false, 'file'],
  [{ mimeType: 'application/vnd.ms-excel.sheet.binary.macroEnabled.12' }, false, 'spreadsheet'],
  [{ mimeType: 'application/zip', extension: '.KEY' }, false, 'keynote'],
  [{ mimeType: FOLDER, name: 'GOOGLE Photos' }, true, 'google-photos'],
  [{ mimeType: FOLDER, name: 'Google Photos' }, false, 'folder'],
  [{ mimeType: FOLDER, name: 'Sync from desktop (laptop)' }, true, 'syncDesktop'],
  [{ mimeType: FOLDER, name: 'constructor' }, true, 'folder'],
  [{}, true, 'file'],
])('the picture of %o, at the root: %s', (file, isRoot, family) => {
  expect(iconOf(file, { isRoot }).family).toBe(family);
});

test('folders and albums have one picture for every size, and a usual extension has none of its own', () => {
  const types = [FOLDER, `${FOLDER}/dropbox`, 'application/x.hv.filegroup', 'application/pdf'];
  expect(types.map((type) => iconFromMimeType(type, true).isLarge)).toEqual([false, false, false, true]);
  expect(iconFromExtension('.txt')).toBe('');
});

// A match keeps the case of the name, and signs such as ( and + are taken literally. A long start
// is cut to its end behind dots; without a match there are no pieces.
test.each([
  ['holiday-photos-from-the-summer-2019.jpg', 'summer', ['...from-the-', 'summer', '-2019.jpg']],
  ['Banana, final.txt', 'AN', ['B', 'an', 'ana, final.txt']],
  ['a (1)+.txt', '(1)+', ['a ', '(1)+', '.txt']],
  ['notes.txt', 'tag', undefined],
  [`a${'x'.repeat(26)}b`, 'x'.repeat(26), ['...', 'x'.repeat(26), '...']],
])('%s, found by %s', (name, searched, pieces) => {
  expect(splitLine(name, searched)).toEqual(pieces);
});

const rows = [{ id: 'a' } as FileRecord];

// Rows win over loading and over an error, unless the rights are unknown; shares that are null
// count as loading even when there are rows.
test.each([
  [{ filesAndFolders: rows, loading: true }, 'items'],
  [{ loading: true }, 'loading'],
  [{ loading: true, errored: true }, 'errored'],
  [{ filesAndFolders: [] }, 'empty'],
  [{ filesAndFolders: rows, shares: null }, 'loading'],
  [{ filesAndFolders: rows, errored: true }, 'items'],
  [{ filesAndFolders: rows, errored: true, knowsRights: false }, 'errored'],
  [{ shares: [] }, 'noShares'],
])('a listing with %o', (listing, state) => {
  expect(stateOfListing({ filesAndFolders: null, loading: false, errored: false, knowsRights: true, ...listing })).toBe(
    state,
  );
});

// Offsets are fed in one after another, so a case tests a path. Going back from 300 to 249 returns
// the tab bar, from 400 to 370 does not. With 5000 high content the end is at 4200, so settling
// there from 4300 is no scrolling back.
test.each([
  [5000, [10, 60], true, true],
  [5000, [10, 400, 370], true, true],
  [5000, [10, 60, 300, 249], true, false],
  [5000, [10, 60, 300, 249, 49], false, false],
  [1100, [0, 60, 290], false, false],
  [5000, [0, 4100, 4300, 4200], true, true],
  [5000, [0, 4100, 4000, 4300, 4110], true, false],
  [5000, [2000, 1990, 1960], false, false],
  [5000, [540.6, 541], false, false],
])('in a list %i high, after the offsets %o', (contentHeight, offsets, isButtonSmall, isTabBarHidden) => {
  const controls = offsets.reduce(
    (before, offset) => controlsAt(before, { offset, height: 800, contentHeight }),
    IN_VIEW,
  );
  expect(controls).toMatchObject({ isButtonSmall, isTabBarHidden });
});
