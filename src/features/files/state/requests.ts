// The phases of the explorer's requests, with what each carries.
import { ROOT_FOLDER } from '@/config/constants';
import type { BatchResults } from '@/net/batch';
import { isSuccess } from '@/net/http';
import type { RequestMeta } from '@/store/actions/app/requests';
import type { Told } from '@/store/lists/rules';
import { carrying } from '@/store/match';
import type { FileRecord } from '@/store/state/content/records';
import { FILES } from '@/store/types/content/files';

export interface Listing {
  readonly files?: readonly FileRecord[];
  readonly pageToken?: string;
}

export interface ListingMeta extends Told {
  readonly folderId: string;
  readonly isSorted?: boolean;
  /** With a listing of "root": its id as far as it is known, since an empty reply does not tell it. */
  readonly rootId?: string;
}

export const listing = (types: string | readonly string[], folderId?: string) =>
  carrying<Listing, ListingMeta>(types, ({ meta }) => !!meta && (folderId ?? meta.folderId) === meta.folderId);

export const MOVING = { activity: FILES.MOVE_FILES, path: 'moveFiles' };

/** What the box has moved, of all that it was asked to. */
export const movedWith = (answer: BatchResults | undefined, { filesToMove = [] }: RequestMeta) =>
  (filesToMove as readonly string[]).filter((_, part) => isSuccess(answer?.results[part]?._status ?? 0));

export const described = carrying<unknown, { readonly fileID: string; readonly description?: string }>;

export const FETCHED = [FILES.FETCH_FILE_SUCCEEDED, FILES.FETCH_FILES_SUCCEEDED];

/** The folder that a reply lists. The box accepts "root" for its root folder, whose real id is the parent of its items. */
export const folderListed = ({ files }: Listing, { folderId, rootId }: ListingMeta): string =>
  folderId === ROOT_FOLDER ? (files?.[0]?.parentID ?? rootId ?? folderId) : folderId;

export const rootIdReceived = carrying<{ readonly id?: string } | undefined>(FILES.GET_ROOT_ID_SUCCEEDED);
