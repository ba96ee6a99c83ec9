import { useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { useUsedUp } from '@/components/list/useUsedUp';
import { Scroller } from '@/components/rows/Scroller';
import type { Bookmark } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { FS_ROOT, PULL_TO_REFRESH_TOAST_FILES, SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isLowResolutionTablet, isTablet } from '@/config/phone';
import { type TextKey, t } from '@/i18n/t';
import { ui } from '@/store/actions/app/ui';
import { shownOf } from '@/store/lists/rules';
import {
  getFilesHistory,
  getIsCurrentFolderReadOnly,
  getIsCurrentItemFileShare,
  getMultiSortOrderByOnFileExplorer,
  getMultiSortOrderOnFileExplorer,
  getPullToRefreshToastVisibilityFiles,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { FileExplorerList, FileSystemList } from './FileExplorerList';
import type { FolderListProps } from './host';
import { ListStateEmpty, ListStateErrored, ListStateLoading } from './listStates';

interface HolderProps extends FolderListProps {
  /** The network shares could not be asked for, so nobody knows what may be done with an item. */
  readonly lacksRights?: boolean;
  /** How deep the folder lies. When it shrinks, the person has come back. */
  readonly historySize: number;
  readonly bookmarks: Bookmarks;
}

type Listing = Pick<HolderProps, 'filesAndFolders' | 'shares' | 'loading'> & {
  readonly errored: boolean;
  readonly knowsRights: boolean;
};

/** Rows that are there stay on show while their folder is listed anew, and also when that fails, as long as their rights are known. */
export function stateOfListing({ filesAndFolders, shares, loading, errored, knowsRights }: Listing) {
  if (errored && !knowsRights) return 'errored';
  if (shares?.length) return 'shares';
  if (shares !== undefined) return loading || !shares ? 'loading' : 'noShares';
  if (filesAndFolders?.length) return 'items';
  if (errored) return 'errored';
  return loading ? 'loading' : 'empty';
}

/** Where each folder on the way was left. The page keeps them, because without a network it draws no list. */
export type Bookmarks = Map<string, Bookmark>;

const getOrder = (state: RootState) =>
  [getMultiSortOrderByOnFileExplorer(state), getMultiSortOrderOnFileExplorer(state)].join(' ');

/** Whoever searches for the same once more begins at the top. */
function forgetResults(bookmarks: Bookmarks, key: string) {
  for (const other of bookmarks.keys()) {
    if (other !== key && other.startsWith(SEARCH_FOLDER_ID)) bookmarks.delete(other);
  }
}

/** A folder that is entered, or has another order, opens at its top. */
export function useBookmark(bookmarks: Bookmarks, folderId: string, historySize: number) {
  const key = `${folderId} ${useSelector(getOrder)}`;
  const last = useRef({ folderId, historySize });
  const isEntered = folderId !== last.current.folderId && historySize >= last.current.historySize;
  last.current = { folderId, historySize };
  // From a folder that was found one comes back to the results.
  const isBelowResults = useSelector(getFilesHistory).includes(SEARCH_FOLDER_ID) && !key.startsWith(SEARCH_FOLDER_ID);
  if (!isBelowResults) forgetResults(bookmarks, key);
  if (!bookmarks.has(key) || (isEntered && folderId !== FS_ROOT)) bookmarks.set(key, {});
  return bookmarks.get(key);
}

/** A folder's list, or what stands in for it while it loads, is empty or has failed. */
export function FileExplorerListHolder(props: HolderProps) {
  const { folderId, filesAndFolders, shares, bookmarks, refreshing, onScrollThresholdReached } = props;
  const { pageToken, hasFailed, lacksRights = false } = props;
  const { onPullToRefreshToastClose } = useActions(ui);
  const { width, height } = useWindowDimensions();
  const hasHint = useSelector(getPullToRefreshToastVisibilityFiles);
  const isReadOnly = useSelector(getIsCurrentFolderReadOnly);
  const isTopOfShare = useSelector(getIsCurrentItemFileShare);
  // The results of another text are another list, and open at their top.
  const listed = props.searched === undefined ? folderId : `${folderId} ${props.searched}`;
  const bookmark = useBookmark(bookmarks, listed, props.historySize);

  const reload = (isManualRefresh: boolean) => {
    if (hasHint) onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_FILES);
    props.onRefresh(folderId, isManualRefresh);
  };
  const onPull = () => reload(true);
  const onRetry = () => (pageToken ? onScrollThresholdReached(folderId) : reload(false));
  const list = { ...props, bookmark, onPull, onRetry };
  const lacksAnswer = shares === undefined && shownOf({ items: filesAndFolders, pageToken }, hasFailed) === 'loading';
  const isUsedUp = lacksAnswer && !!pageToken && !props.loading && !props.paginationInProcess;
  useUsedUp(isUsedUp, () => onScrollThresholdReached(folderId));

  const pullable = { refreshing, onRefresh: onPull };
  const squeezeImage = isAndroid && isTablet && isLowResolutionTablet(height, width);

  const state = stateOfListing({
    filesAndFolders,
    shares,
    loading: props.loading || lacksAnswer,
    errored: hasFailed || lacksRights,
    knowsRights: !lacksRights,
  });
  switch (state) {
    case 'items':
      return <FileExplorerList key={folderId} {...list} />;
    case 'shares':
      return <FileSystemList {...list} />;
    case 'loading':
      return <ListStateLoading />;
    case 'errored':
      return <ListStateErrored refreshing={refreshing} onRefresh={() => reload(false)} squeezeImage={squeezeImage} />;
    case 'noShares':
      return <Notice {...pullable} lines={['empty-file-systems.first-line', 'empty-file-systems.second-line']} />;
    case 'empty':
      if (IS_PVO && props.isSharedByMe) return <Notice {...pullable} lines={['shared-by-me-list-empty']} />;
      if (!isReadOnly) return <ListStateEmpty {...pullable} squeezeImage={squeezeImage} />;
      return (
        <Notice {...pullable} lines={[`empty-file-systems.${isTopOfShare ? 'empty-file-share' : 'empty-folder'}`]} />
      );
  }
}

interface NoticeProps {
  readonly lines: readonly TextKey[];
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
}

/** For an empty list to which the person can add nothing. */
export function Notice({ lines, ...pullable }: NoticeProps) {
  const { textClr } = useTheme();
  return (
    <Scroller {...pullable} contentContainerStyle={styles.notice}>
      {lines.map((line) => (
        <Label key={line} text={t(line)} style={[styles.line, textClr.quaternary]} />
      ))}
    </Scroller>
  );
}

const styles = StyleSheet.create({
  notice: { flexGrow: 1, paddingTop: 38, paddingHorizontal: 38 },
  line: { marginTop: 30, textAlign: 'center' },
});
