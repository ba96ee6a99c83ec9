// What a person has begun to change about an album, and the questions that come before a change.
import { useMemo, useState } from 'react';
import { type Confirmation, removalFromAlbum } from '@/features/viewer/actions/removal';
import { type TextKey, t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';

interface Edit {
  readonly mode: 'view' | 'select' | 'cover';
  /** The selection in the order of pressing, or the one file that is picked as the cover. */
  readonly ids: ReadonlySet<string>;
  readonly question?: Confirmation;
  readonly isRenaming?: boolean;
}

const VIEWING: Edit = { mode: 'view', ids: new Set() };

function pressed(edit: Edit, id: string): Edit {
  const ids = new Set(edit.mode === 'select' ? edit.ids : []);
  if (!ids.delete(id)) ids.add(id);
  return { ...edit, ids };
}

/** The modes and dialogs of one album's page. Its menus open them, and `AlbumView` shows them. */
export function useEditing(files: readonly FileRecord[]) {
  const [edit, setEdit] = useState(VIEWING);
  const isEditing = edit.mode !== 'view';
  const byId = useMemo(() => new Map(isEditing ? files.map((file) => [file.id, file]) : []), [files, isEditing]);
  // A file that has left the album meanwhile is no longer chosen.
  const chosen = useMemo(() => [...edit.ids].flatMap((id) => byId.get(id) ?? []), [edit.ids, byId]);
  return {
    ...edit,
    chosen,
    select: (id?: string) => setEdit({ mode: 'select', ids: new Set(id ? [id] : []) }),
    pickCover: () => setEdit({ ...VIEWING, mode: 'cover' }),
    rename: () => setEdit({ ...VIEWING, isRenaming: true }),
    press: (id: string) => setEdit((before) => pressed(before, id)),
    ask: (question?: Confirmation) => setEdit((before) => ({ ...before, question })),
    leave: () => setEdit(VIEWING),
  };
}

export type Editing = ReturnType<typeof useEditing>;

export const albumDeletion = (message: TextKey, onDelete: () => void): Confirmation => ({
  title: t('remove-album-title'),
  infoDescription: t(message),
  confirmText: t('remove-album-btn'),
  steps: [onDelete],
});

export interface Removal {
  /** How many files the album holds, once all of them are loaded. */
  readonly total?: number;
  readonly isCreator: boolean;
  readonly onRemove: (ids: readonly string[]) => void;
  /** The album goes with these, if nothing else is in it by then. */
  readonly onDelete: (ids: readonly string[]) => void;
}

/** An album cannot be empty, so whoever removes all of its files is asked about the album itself. */
export function removalOf(leaving: readonly FileRecord[], removal: Removal, onDone: () => void): Confirmation {
  const { total, isCreator, onRemove, onDelete } = removal;
  const ids = leaving.map(({ id }) => id);
  if (leaving.length === total) {
    const message = isCreator ? 'remove-album-description-2' : 'remove-album-description-shared';
    return albumDeletion(message, () => onDelete(ids));
  }
  return removalFromAlbum(leaving, [() => onRemove(ids), onDone]);
}
