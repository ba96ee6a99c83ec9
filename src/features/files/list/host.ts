// What a screen hands to its list of files, and what a press on a row leads to.
import type { Place } from '@/components/rows/types';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { navToScene } from '@/navigation/nav';
import { feelTap } from '@/platform/haptics';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { detailView } from '@/store/actions/content/viewer';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import type { PageToken } from '@/store/lists/rules';
import { typeFromMimeTypeAnalytics } from '@/store/mediaKinds';
import { getIsPipEnabled, isFolder } from '@/store/selectors';
import type { FileSystemRecord } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import { getItemMimeType } from '../icons/fileTypes';
import { setSelectMode } from '../selectMode';
import { isPlayableAudio, isViewable } from '../selectors';
import type { RowHandlers } from './FileExplorerRow';
import { dateOf } from './ItemRow';

export interface FolderListProps {
  readonly folderId: string;
  /** Nothing while the folder has not been listed. */
  readonly filesAndFolders: readonly FileRecord[] | null;
  /** The network shares, given where they are listed in place of a folder. */
  readonly shares?: readonly FileSystemRecord[] | null;
  readonly isRoot: boolean;
  readonly loading: boolean;
  readonly refreshing: boolean;
  readonly paginationInProcess: boolean;
  /** Of the folder's next page: nothing before the first one, and empty after the last. */
  readonly pageToken: PageToken;
  /** The last page that was asked for did not come. */
  readonly hasFailed: boolean;
  readonly selectModeVisible: boolean;
  readonly selected: { readonly size: number; has(id: string): boolean };
  /** Given while the items are the results of a search. */
  readonly searched?: string;
  /** The share tab has its own sort picker and its own word for an empty list, and mixes items of several shares. */
  readonly isSharedByMe?: boolean;
  /** The add button floats over the end of the list. */
  readonly actionButtonVisible?: boolean;

  /** A list that is sliding away, or lies under another scene, takes no presses. */
  isOnShow(): boolean;
  onFolderSelected(id: string): void;
  onRowSelected(id: string): void;
  onFilesSelectAll(ids: readonly string[]): void;
  /** Whether the rest of the folder is being read after "Select all". Whatever is done now would be done without it. */
  onReadingAll(isReading: boolean): void;
  showActionSheet(item: FileRecord): void;
  onRefresh(folderId: string, isManualRefresh: boolean): void;
  onScrollThresholdReached(folderId: string): void;
  onSelectFileSystem?(share: FileSystemRecord): void;
  onScroll?(place: Place): void;
}

export function tagEvent(name: string, attributes: Record<string, string> = {}) {
  if (getIsPipEnabled(store.getState())) localyticsEventTagWithPayload(name, attributes);
}

export function openFile(selectedFile: FileRecord) {
  if (isPlayableAudio(selectedFile)) {
    store.dispatch(detailView.onAudioSelected());
    navToScene('audioPlayer', { selectedFile });
  } else if (isViewable(selectedFile)) {
    store.dispatch(detailView.onItemSelectedById(selectedFile.id));
  } else {
    store.dispatch(detailView.onOpenDocumentView({ selectedFile }));
  }
}

/** They ask for the list as it stands at the press, so that the same handlers serve for as long as it lives. */
export const createRowHandlers = (getList: () => FolderListProps): RowHandlers => ({
  onPress(item) {
    const list = getList();
    if (!list.isOnShow()) return;
    if (list.searched !== undefined) {
      tagEvent(EVENT.notification_search_result_clicked, {
        type: typeFromMimeTypeAnalytics(item.mimeType) ?? 'others',
      });
    }
    if (list.selectModeVisible) list.onRowSelected(item.id);
    else if (isFolder(item.mimeType)) list.onFolderSelected(item.id);
    else openFile(item);
  },
  onLongPress(item, isSelectable) {
    feelTap();
    setSelectMode('files', true);
    if (isSelectable) getList().onRowSelected(item.id);
  },
  onOverflow(item) {
    const list = getList();
    if (!list.isOnShow()) return;
    const mimeType = getItemMimeType(item.name, item.mimeType, list.isRoot);
    store.dispatch(ui.onOverflowPressed(item.id, dateOf(item), mimeType, item, { files: [item] }));
    list.showActionSheet(item);
  },
});
