import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { files } from '@/store/actions/content/files';
import { getFolderPageToken, getHasListingFailed, getOnGoingRequests, isAnyOf } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { statusPathOf } from '../workflows/listing';

/** Lists a folder to its end for a picker: what matters there may be on any page, whether or not it is a row. */
export function useWholeFolder(folderId: string) {
  const { onScrollThresholdReached } = useActions(files);
  const path = statusPathOf(folderId);
  const isLoading = useSelector((state: RootState) => isAnyOf(getOnGoingRequests(state), path, `${path}.pagination`));
  const pageToken = useSelector((state: RootState) => getFolderPageToken(state, folderId));
  const hasFailed = useSelector((state: RootState) => getHasListingFailed(state, folderId));

  useEffect(() => {
    if (folderId && pageToken !== '' && !hasFailed) onScrollThresholdReached(folderId);
  }, [folderId, pageToken, hasFailed, onScrollThresholdReached]);
  return { isLoading, isWhole: pageToken === '', hasFailed, onRetry: () => onScrollThresholdReached(folderId) };
}
