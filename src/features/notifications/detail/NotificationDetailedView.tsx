// The item of a tapped notification about a comment or a like, above whatever scene is open.
import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { createSelector } from 'reselect';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { INTERACTIONS_SOURCE } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { sceneKeys } from '@/config/sceneKeys';
import { toggleReaction } from '@/features/interactions/toggleReaction';
import { FAINT_TEXT } from '@/features/interactions/view/Field';
import { type Manner, TalkView } from '@/features/interactions/view/TalkView';
import { t } from '@/i18n/t';
import { getOriginalURI, getThumbnailSource } from '@/net/endpoints/content/bytes/sources';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord, ItemRecord } from '@/store/state/content/records';

const MANNER: Manner = {
  isOverlay: true,
  isNarrow: false,
  isHeaderPressable: false,
  description: { isTrimmed: false, endsOnReturn: true, isLockedWhenCollapsed: true },
  reactions: { avatarSlot: 42, maxCounter: '+99', nobodyColor: FAINT_TEXT },
};

const getView = (state: RootState) => state.notificationsCenter.notificationDetailedView;
type View = ReturnType<typeof getView>;

const PICTURE_SIZE = isTablet ? 720 : 480;
/** The other box's firmware is not known, so it is asked in the form that every box understands. */
const PICTURE = { hasFixedSizes: false, width: PICTURE_SIZE, height: PICTURE_SIZE };

const getRelayAddresses = createSelector(
  [(state: RootState) => select.getActiveSharedAlbumData(state)?.network.proxyURL, select.getToken],
  (relay, token = ''): AddressBuilders | undefined =>
    relay
      ? {
          getThumbnailSource: (id) => getThumbnailSource(relay, token, id, PICTURE),
          getThumbnailOriginalSource: (id) => getOriginalURI(relay, token, id, { hasFixedSizes: false }),
        }
      : undefined,
);

const sceneOf = ({ isAlbum }: View) => (isAlbum ? sceneKeys.albumPage : sceneKeys.activity);

function describing(view: View, text: string, isShared: boolean) {
  const { fileIDInFileGroup: fileID, isPost } = view;
  const groupId = view.fileGroupID ?? '';
  const item = view.itemData ?? undefined;
  if (fileID) {
    const create = isShared ? interactions.onSetSharedFileDescription : interactions.onSetFileDescription;
    return create(fileID, text, sceneOf(view), item);
  }
  if (isShared) return interactions.onSetSharedFileGroupDescription(groupId, text, item);
  const source = isPost ? INTERACTIONS_SOURCE.FAB : INTERACTIONS_SOURCE.ALBUMS;
  return interactions.onSetFileGroupDescription(groupId, text, item, source);
}

const hide = () => void store.dispatch(interactions.onNotificationDetailedViewHide());

export function NotificationDetailedView() {
  const view = useSelector(getView);
  const addresses = useSelector(getRelayAddresses);
  const isSignedIn = !!useSelector(select.getUserId);
  const { fileGroupID, fileIDInFileGroup: fileID, itemData } = view;
  const source = sceneOf(view);
  // Its comments can be read and written before the item itself has come.
  const item = useMemo(
    () => ({ ...itemData, id: fileID || fileGroupID, source, fromNotification: true }) as ItemRecord,
    [itemData, fileID, fileGroupID, source],
  );
  if (!isSignedIn) return null;

  const picture = fileID ? (itemData as FileRecord | null) : (itemData?.previewFile ?? itemData?.files?.[0]);
  return (
    <ModalLayer isPage label={t('conversation')} onEscape={hide}>
      <TalkView
        manner={MANNER}
        title={t('conversation')}
        itemInfo={item}
        isDescriptionUnknown={!itemData}
        reactions={itemData ? (item.reactions ?? []) : undefined}
        mediaType={t(`mediaType.${view.mediaType || 'null'}`)}
        backgroundImage={picture ?? undefined}
        addresses={addresses}
        sourceFromNotification={source}
        onDescriptionSet={(text) => store.dispatch(describing(view, text, !!addresses))}
        onReaction={(name) => toggleReaction({ item, groupId: fileID && fileGroupID, path: source }, name)}
        onClose={hide}
      />
    </ModalLayer>
  );
}
