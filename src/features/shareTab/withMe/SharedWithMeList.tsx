import { useCallback } from 'react';
import { ListState } from '@/components/list/ListState';
import { Rows } from '@/components/rows/Rows';
import type { Place } from '@/components/rows/types';
import { PRIVATE_SHARE_ROW_HEIGHT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { AskToDelete } from '@/features/files/explorer/confirmations';
import { FolderEnd } from '@/features/files/list/FileExplorerList';
import { type Bookmarks, Notice, useBookmark } from '@/features/files/list/FileExplorerListHolder';
import { ListStateEmpty as EmptyExplorerFolder } from '@/features/files/list/listStates';
import { t } from '@/i18n/t';
import { getCurrentScene } from '@/navigation/nav';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { shownOf } from '@/store/lists/rules';
import { useActions } from '@/store/useActions';
import { showAddSheet } from './commands';
import { idOf, type Row } from './items';
import { SharedWithMeRow } from './SharedWithMeRow';
import type { PageInputs } from './selectors';

const heightOf = () => PRIVATE_SHARE_ROW_HEIGHT;

interface Props extends PageInputs {
  readonly askToDelete: AskToDelete;
  readonly bookmarks: Bookmarks;
  readonly onScroll: (place: Place) => void;
}

/** The rows of the folder on show, or what stands in for them. Each folder is a list of its own. */
export function SharedWithMeList(props: Props) {
  const { folder, folderID, isRoot, refreshing, pageToken, hasFailed, bookmarks, askToDelete } = props;
  const { onRefreshShareTabFolder, onScrollThresholdReachedShareTab: loadMore } = useActions(sharedWithMe);
  const bookmark = useBookmark(bookmarks, folderID, props.history.length);
  const isStale = props.currentFolderIsUpdating || (isRoot && refreshing);
  const renderRow = useCallback(
    (row: Row) => <SharedWithMeRow {...{ row, isStale, askToDelete }} />,
    [isStale, askToDelete],
  );

  const onRefresh = () => onRefreshShareTabFolder(folderID, true);
  const onRetry = () => (pageToken ? loadMore(folderID) : onRefreshShareTabFolder(folderID));

  if (!folder) return <NoItems {...props} onRefresh={onRefresh} />;
  return (
    <Rows
      key={folderID}
      testID="shared-with-me-list"
      rows={folder}
      bookmark={bookmark}
      staysAtTop
      heightOf={heightOf}
      keyOf={idOf}
      renderRow={renderRow}
      nearEnd={1}
      onNearEnd={() => getCurrentScene() === 'shareTab' && loadMore(folderID)}
      onScroll={IS_PVO && !isRoot ? props.onScroll : undefined}
      refreshing={refreshing}
      onRefresh={onRefresh}
      footer={
        <FolderEnd
          paginationInProcess={props.paginationInProcess}
          actionButtonVisible={props.isEditingAllowed}
          {...{ hasFailed, onRetry }}
        />
      }
    />
  );
}

function NoItems({
  isRoot,
  hasFailed,
  pageToken,
  refreshing,
  onRefresh,
  ...inputs
}: PageInputs & { readonly onRefresh: () => void }) {
  const pullable = { refreshing, onRefresh };
  const shown = shownOf({ items: [], pageToken }, hasFailed);
  if (inputs.currentFolderIsUpdating || shown === 'loading') return <ListState loading />;
  if (shown === 'failure') {
    const texts = { headerText: t('media-list.error-list-header'), bodyText: t('media-list.error-list-body') };
    return <ListState errored {...texts} {...pullable} />;
  }
  if (isRoot) return <ShareTabEmptyList {...pullable} />;
  if (IS_PVO) return <EmptyExplorerFolder {...pullable} />;
  return (
    <ListState
      fileExplorerEmpty
      hasCTA
      headerText={t('media-list.empty-list-header')}
      ctaOnPress={showAddSheet}
      {...pullable}
    />
  );
}

const ShareTabEmptyList = (pullable: { readonly refreshing: boolean; readonly onRefresh: () => void }) =>
  IS_PVO ? (
    <Notice lines={['shared-with-me-list-empty']} {...pullable} />
  ) : (
    <ListState
      defaultImage
      headerText={t('share-with-me-tab-empty-list-title')}
      bodyText={t('share-with-me-tab-empty-list-body')}
      {...pullable}
    />
  );
