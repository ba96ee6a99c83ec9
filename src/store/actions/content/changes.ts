import type { ChangeRecord } from '../../state/content/changes';
import type { FileRecord } from '../../state/content/records';
import type { MediaType } from '../../state/content/timeline';
import { CHANGES } from '../../types/content/changes';
import { action } from '../action';

interface PermissionChanges {
  readonly add: readonly ChangeRecord[];
  readonly remove: readonly ChangeRecord[];
}

/** Changes in folders that others share with the person. */
export interface SharedChanges {
  readonly add: readonly { readonly id: string; readonly file: ChangeRecord; readonly folder: string }[];
  readonly remove: readonly { readonly id: string; readonly folder: string }[];
}

/** Decides which of the changed photos and videos the timeline shows. */
export interface MediaCheck {
  readonly selectedMediaType: MediaType;
  readonly currentUserID: string;
}

export const changes = {
  onAddFiles: (files: readonly FileRecord[]) => action(CHANGES.ADD_FILES, files),
  onChangesGetDelta: (payload?: unknown) => action(CHANGES.GET_DELTA, payload),
  onClearPageToken: () => action(CHANGES.CLEAR_PAGE_TOKEN),
  onFilesUpdated: (entries: readonly ChangeRecord[]) => action(CHANGES.FILES_UPDATED, entries),
  /** Null forgets all of them. */
  onManagePermissions: (permissions: PermissionChanges | null) => action(CHANGES.MANAGE_PERMISSIONS, permissions),
  onMTGAdd: (payload?: unknown) => action(CHANGES.ADD_MTG, payload),
  onMTGCheck: (files: readonly FileRecord[], meta: MediaCheck) => action(CHANGES.CHECK_MTG, files, meta),
  onRestorePageToken: (pageToken: string) => action(CHANGES.RESTORE_PAGE_TOKEN, pageToken),
  onSharedTabUpdate: (shared: SharedChanges) => action(CHANGES.SHARED_TAB_UPDATED, shared),
};
