// Where the menus of what the person shares differ from the explorer's: each item has a right of its own, none can be
// moved, and its people can be shown.
import * as explorer from '@/features/files/explorer/menus';

const { offered } = explorer;

function itemSheet(facts: explorer.Facts) {
  const { isMedia, isFolder, isWritable } = facts;
  return offered([
    ['info', facts.hasFileInfo],
    ['select', true],
    ['addToAlbum', facts.hasAlbums && isMedia],
    [explorer.sharingEntry(facts), isWritable],
    ['deleteLink', isWritable && facts.hasLink],
    ['openIn', !isFolder],
    ['people', !!facts.hasPeople],
    ['save', facts.isSavable],
    ['rename', isWritable],
    ['delete', isWritable],
  ]);
}

/** The first row that fits the selection decides. */
function footerButtons(facts: explorer.SelectionFacts) {
  const { isMedia, isReadOnly } = facts;
  const isOne = facts.count === 1;
  const forAlbum = facts.hasAlbums && isMedia;
  const save = offered([['saveToCamera', facts.isSavable]]);

  const rows: explorer.Table<readonly explorer.FooterButton[]> = [
    [['addToAlbum', 'deleteSelected', 'sharePhotoVideo', 'more'], forAlbum && isOne && !isReadOnly],
    [['addToAlbum', ...save, 'openIn'], forAlbum && isOne],
    [['deleteSelected', 'renameSelected', 'sharePhotoVideo', 'more'], isMedia && isOne && !isReadOnly],
    [[...save, 'openIn'], isMedia && isOne],
    [['addToAlbum'], forAlbum && isReadOnly],
    [['shareGeneric', 'deleteSelected', 'renameSelected'], isOne && facts.isFolder],
    [[], !isOne && isReadOnly],
    [['shareGeneric', 'deleteSelected'], !isOne],
    [['openIn'], isReadOnly],
    [['shareGeneric', 'deleteSelected', 'renameSelected', 'more'], true],
  ];
  return offered(rows)[0] ?? [];
}

export const menus: explorer.Menus = {
  itemSheet,
  footerButtons,
  moreSheet: (facts) => explorer.moreSheet(facts).filter((entry) => entry !== 'move'),
};
