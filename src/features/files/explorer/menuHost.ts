// The explorer's sheets and footer also serve the list of what the person shares. A host tells them which list they are for.
import { IS_FILE_INFO, IS_ULO } from '@/config/flags';
import type { ActionRecord } from '@/store/actions/action';
import { files } from '@/store/actions/content/files';
import { typeFromMimeType } from '@/store/mediaKinds';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { footerButtons, itemSheet, type Menus, moreSheet, type SelectionFacts } from './menus';
import { isExplorerScene } from './scene';

export interface MenuHost {
  readonly scene: 'fileExplorer' | 'shareTab';
  readonly menus: Menus;
  readonly isOnShow: () => boolean;
  readonly getFolderId: (state: RootState) => string;
  readonly getSelectedIds: (state: RootState) => readonly string[];
  /** Those of the selection that have a link. */
  readonly getLinkedIds: (state: RootState) => readonly string[];
  /** What the item's record does not settle. */
  readonly getItemFacts: (
    state: RootState,
    item: FileRecord,
  ) => Record<'isSearch' | 'isWritable' | 'isShared', boolean>;
  /** All but whether the first item can be saved, which the phone has to be asked. */
  readonly getSelectionFacts: (state: RootState) => Omit<SelectionFacts, 'isSavable'>;
  /** What the question before the deletion of the selection goes by. */
  readonly getDoomed: (state: RootState) => Record<'isShared' | 'isMedia', boolean>;
  readonly onSelect: (item: FileRecord) => ActionRecord;
  readonly onDelete: (state: RootState, item: FileRecord) => ActionRecord;
}

export const isMediaFile = ({ mimeType }: FileRecord) => ['image', 'video'].includes(typeFromMimeType(mimeType) ?? '');

/** What the edition and the box can do. */
export const getAbilities = (state: RootState) => ({
  isUlo: IS_ULO,
  hasFileInfo: IS_FILE_INFO,
  hasAlbums: !!select.getAlbumsAvailable(state),
  hasPrivateSharing: select.isPrivateShareAvailable(state),
});

const getFolderFacts = (state: RootState) => ({
  isSearch: select.getSearchActiveState(state),
  isWritable: select.getIsCurrentFolderPermWrite(state),
});

export const explorerHost: MenuHost = {
  scene: 'fileExplorer',
  menus: { itemSheet, moreSheet, footerButtons },
  isOnShow: isExplorerScene,
  getFolderId: select.getSelectedFolder,
  getSelectedIds: select.getSelectedFileIdsAsJS,
  getLinkedIds: select.getSelectedItemsIDPubliclyShared,
  getItemFacts: (state, item) => ({
    ...getFolderFacts(state),
    isShared: select.isShared(item),
  }),
  getSelectionFacts: (state) => ({
    ...getAbilities(state),
    ...getFolderFacts(state),
    count: select.getNumberOfSelectedFiles(state),
    isMedia: select.getSelectedFilesAreImageOrVideo(state),
    isFolder: select.isFolder(select.getSelectModeSingleFileSelected(state).mimeType),
    hasLink: select.getSelectedItemsIDPubliclyShared(state).length > 0,
    isOnUsb: select.getIsCurrentFolderInUSBFileSystem(state),
    isReadOnly: select.getSomeSelectedFilesAreReadOnly(state),
  }),
  getDoomed: (state) => ({
    isShared: select.getItemsAreShared(state),
    isMedia: select.getSomeSelectedFilesAreImageOrVideo(state),
  }),
  onSelect: (item) => files.onRowSelected(item.id, { selectedFileIds: [], files: [item] }),
  onDelete: (_, { id, parentID }) => files.onDeleteSelected(id, parentID),
};
