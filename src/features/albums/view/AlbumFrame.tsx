import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { Offline } from '@/components/connection/screens';
import { ListState, type ListStateProps } from '@/components/list/ListState';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { useOnChange } from '@/components/useOnChange';
import { t } from '@/i18n/t';
import { getInteractionsViewVisibilitySharedAlbumPage, getIsDeviceMigrating, getIsOffline } from '@/store/selectors';
import { useDeviceStateBody } from '../deviceState';
import { ViewBar } from './AlbumBar';

interface Failure extends Pick<ListStateProps, 'loading' | 'refreshing' | 'onRefresh'> {
  readonly albumCreationError?: boolean;
}

interface Props {
  readonly hasFiles?: boolean;
  /** The state of the selected box then says nothing about the album. */
  readonly isOnOtherBox?: boolean;
  readonly failure?: Failure | false;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

/** The page around an album. It shows its content while it can, and else why it cannot. */
export function AlbumFrame({ hasFiles = false, isOnOtherBox, failure, onClose, children }: Props) {
  const isOffline = useSelector(getIsOffline);
  const ofSelectedBox = useDeviceStateBody(hasFiles);
  // It lies within the page, and on an iPhone it outlives a moment without a network.
  const isTalkedAbout = useSelector(getInteractionsViewVisibilitySharedAlbumPage);
  const deviceState = isOnOtherBox ? isOffline && !isTalkedAbout && <Offline /> : ofSelectedBox;
  const isMigrating = useSelector(getIsDeviceMigrating) && !isOnOtherBox;
  useOnChange(isOffline, () => isOffline && dismissOverflowSheet());

  const obstacle = (isMigrating && <Offline />) || deviceState || (failure && <ListStateErrored {...failure} />);
  return (
    <Page edges={OPEN_BOTTOM}>
      {obstacle && <ViewBar testID="album-page" onClose={onClose} />}
      {obstacle || children}
    </Page>
  );
}

const ListStateErrored = ({ albumCreationError, ...state }: Failure) => (
  <ListState
    errored
    headerText={t(albumCreationError ? 'album-creation-error-header' : 'media-list.error-list-header')}
    bodyText={t(albumCreationError ? 'album-creation-error-body' : 'media-list.error-list-body')}
    {...state}
  />
);
