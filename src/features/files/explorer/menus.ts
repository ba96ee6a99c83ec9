// Which entries the explorer's sheets and its footer hold. What an entry does is in `commands.ts`.

export type Table<Entry> = readonly (readonly [Entry, boolean])[];

export const offered = <const Entry>(table: Table<Entry>) => table.flatMap(([entry, holds]) => (holds ? [entry] : []));

/** What holds for all that is listed. */
interface Surroundings {
  readonly isUlo: boolean;
  readonly hasFileInfo: boolean;
  readonly hasAlbums: boolean;
  readonly hasPrivateSharing: boolean;
  readonly isSearch: boolean;
  /** The folder on show takes changes. */
  readonly isWritable: boolean;
}

/** Of one item, or of a selection. */
export interface Facts extends Surroundings {
  /** Nothing but photos and videos. */
  readonly isMedia: boolean;
  /** The item is a folder, or the first of the selection is. */
  readonly isFolder: boolean;
  readonly hasLink: boolean;
  /** It is shared with named people. */
  readonly hasPeople?: boolean;
  /** On a USB drive, or on a network share that can only be read. Neither can be shared from. */
  readonly isOnUsb: boolean;
  /** The phone's photo library would take it. */
  readonly isSavable: boolean;
}

export interface SelectionFacts extends Facts {
  readonly count: number;
  /** Some of the search results that are selected can only be read. */
  readonly isReadOnly: boolean;
}

/** A menu where there is more than one way to share the item. */
export const sharingEntry = ({ isMedia, isFolder, hasPrivateSharing }: Facts): 'shareMenu' | 'sendLink' =>
  isMedia || (isFolder && hasPrivateSharing) ? 'shareMenu' : 'sendLink';

export function itemSheet(facts: Facts) {
  const { isMedia, isFolder, isSearch, isWritable } = facts;
  const canShare = isWritable && !facts.isOnUsb;
  const sharing = sharingEntry(facts);
  return offered([
    ['info', facts.hasFileInfo],
    ['select', isWritable || isSearch],
    [sharing, canShare && !isSearch],
    ['addToAlbum', facts.hasAlbums && isMedia],
    [sharing, canShare && isSearch],
    ['deleteLink', canShare && facts.hasLink],
    ['openIn', !isFolder],
    ['save', facts.isSavable],
    ['rename', isWritable],
    ['move', isWritable],
    ['delete', isWritable],
  ]);
}

export const itemShareMenu = ({ isMedia, isFolder, isUlo, hasPrivateSharing }: Facts) =>
  offered([
    ['sendLink', true],
    ['post', isMedia && isUlo],
    ['invite', isFolder && hasPrivateSharing],
  ]);

export const selectionShareSheet = ({ count, isFolder, ...facts }: SelectionFacts) =>
  offered([
    ['sendLink', true],
    ['deleteLink', facts.hasLink],
    ['invite', count <= 1 && isFolder && facts.hasPrivateSharing],
    ['post', facts.isUlo && facts.isMedia],
    ['sendCopy', count === 1 && !isFolder],
  ]);

/** What did not fit into the footer. */
export const moreSheet = ({ count, isSearch, ...facts }: SelectionFacts) =>
  offered([
    ['rename', count === 1 && !isSearch && facts.isMedia && facts.hasAlbums],
    ['openIn', count === 1 && !facts.isOnUsb && !facts.isFolder],
    ['save', count === 1 && facts.isSavable],
    ['move', !isSearch],
  ]);

export type FooterButton =
  | 'sharePhotoVideo'
  | 'shareGeneric'
  | 'addToAlbum'
  | 'deleteSelected'
  | 'more'
  | 'moveSelected'
  | 'renameSelected'
  | 'saveToCamera'
  | 'openIn';

/** The first row that fits the selection decides. */
export function footerButtons(facts: SelectionFacts): readonly FooterButton[] {
  const { isMedia, isOnUsb, isReadOnly } = facts;
  const isOne = facts.count === 1;
  const forAlbum = facts.hasAlbums && isMedia;
  const isChangeable = (facts.isWritable || facts.isSearch) && !isReadOnly;
  const save = offered([['saveToCamera', facts.isSavable]]);
  const shareMedia = offered([['sharePhotoVideo', !isOnUsb]]);
  const share = offered([['shareGeneric', !isOnUsb]]);

  const rows: Table<readonly FooterButton[]> = [
    [['addToAlbum', ...save, 'openIn'], forAlbum && isOne && isReadOnly],
    [[isOnUsb ? 'openIn' : 'sharePhotoVideo', 'addToAlbum', 'deleteSelected', 'more'], forAlbum && isOne],
    [['addToAlbum'], forAlbum && isReadOnly],
    [[...shareMedia, 'addToAlbum', 'deleteSelected', 'moveSelected'], forAlbum],
    [[...save, 'openIn'], isMedia && isOne && isReadOnly],
    [[...shareMedia, 'deleteSelected', 'renameSelected', 'more'], isMedia && facts.isUlo],
    [[...share, 'deleteSelected', 'renameSelected', 'moveSelected'], isOne && facts.isFolder],
    [[], !isOne && !isChangeable],
    [[...share, 'deleteSelected', 'moveSelected'], !isOne],
    [[...share, 'deleteSelected', 'renameSelected', 'more'], isChangeable],
  ];
  return offered(rows)[0] ?? ['openIn'];
}

/** The menus in which one list of files differs from another. */
export interface Menus {
  readonly itemSheet: (facts: Facts) => readonly (ReturnType<typeof itemSheet>[number] | 'people')[];
  readonly moreSheet: typeof moreSheet;
  readonly footerButtons: typeof footerButtons;
}
