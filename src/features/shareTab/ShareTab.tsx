import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { ProgressBar } from '@/components/page/ProgressBar';
import { IS_PVO } from '@/config/flags';
import { ChromecastRemote } from '@/features/casting/ChromecastRemote';
import type { Bookmarks } from '@/features/files/list/FileExplorerListHolder';
import { setSelectMode } from '@/features/files/selectMode';
import { UploadProgressBar } from '@/features/uploads/queue/UploadProgressBar';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SharedByMe } from './byMe/SharedByMe';
import { isListing } from './byMe/selectors';
import { ChoiceRow, getIsSelecting, getShowsSharedByMe, ShareTabBar } from './ShareTabBar';
import { SharedWithMe } from './withMe/SharedWithMe';
import { isLoading } from './withMe/selectors';

const SILENT = '.refreshUnderTheHood';

const getIsRefreshingSilently = (state: RootState) => IS_PVO && (isListing(SILENT)(state) || isLoading(SILENT)(state));

/** What others share with the person. On pvo a switcher leads to what the person shares, and each list keeps its path. */
export function ShareTab() {
  const trouble = useSelector(select.getConnectionTrouble);
  const isOffline = useSelector(select.getIsOffline);
  const showsSharedByMe = useSelector(getShowsSharedByMe);
  const isSelecting = useSelector(getIsSelecting);
  const isRefreshingSilently = useSelector(getIsRefreshingSilently);
  const [bookmarks] = useState<Readonly<Record<'byMe' | 'withMe', Bookmarks>>>(() => ({
    byMe: new Map(),
    withMe: new Map(),
  }));

  useEffect(() => {
    if (isOffline && isSelecting) setSelectMode('files', false);
  }, [isOffline, isSelecting]);

  return (
    <Page edges={OPEN_BOTTOM}>
      <ShareTabBar />
      <View>{isRefreshingSilently && <ProgressBar height={3} top={0} />}</View>
      {!isSelecting && <ChromecastRemote />}
      <UploadProgressBar />
      {trouble && (trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />)}
      {IS_PVO && !trouble && !isSelecting && <ChoiceRow />}
      {!trouble &&
        (showsSharedByMe ? <SharedByMe bookmarks={bookmarks.byMe} /> : <SharedWithMe bookmarks={bookmarks.withMe} />)}
    </Page>
  );
}
