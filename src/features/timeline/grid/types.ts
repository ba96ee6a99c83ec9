import type { ReactNode } from 'react';
import type { Preview } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import type { FileRecord } from '@/store/state/content/records';

interface MonthSelection {
  /** All of the month's files are selected. */
  readonly selected: boolean;
  /** The month has no file left that could be selected. */
  readonly isAllFilesRemoved: boolean;
}

/** The selection of a grid in select mode. Its host keeps it, and hands over a new record at every change. */
export interface GridSelection {
  readonly isSelected: (id: string) => boolean;
  /** Months are named as "2026-12", the keys of `filesByMonth`. */
  readonly ofMonth: (month: string) => MonthSelection;
  readonly onSelectItem: (file: FileRecord) => void;
  readonly onSelectMonth: (month: string) => void;
  readonly isSelectAllDisabled?: boolean;
}

/** What a host puts above the first month, to scroll away with it. */
export interface Lead {
  readonly content: ReactNode;
  readonly height: number;
}

/** What a grid's host does with a cell, and where its picture comes from when that is not the selected box. */
export interface CellHandlers extends Partial<AddressBuilders> {
  /** A press outside select mode. */
  readonly onItemSelected?: (id: string) => void;
  readonly onLongPress?: (preview: Preview) => void;
  readonly onLongPressOut?: () => void;
}
