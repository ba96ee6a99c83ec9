// The view of the active item, as the feed, the album pages and the viewer open it.
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { PATH } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import * as select from '@/store/selectors';
import type { ItemRecord } from '@/store/state/content/records';
import { toggleReaction } from '../toggleReaction';
import { TalkView, type TalkViewProps } from './TalkView';

interface HostProps {
  readonly itemInfo: ItemRecord;
  readonly onCloseInteractionsView: () => void;
  readonly onDescriptionSet: (text: string) => void;
}

interface Props extends HostProps, Pick<TalkViewProps, 'backgroundImage' | 'addresses'> {
  readonly title?: string;
  /** The scene of an album or a post. The viewer, whose item is a file, gives none. */
  readonly path?: SceneKey;
}

/** The files of these scenes lie in no album or post, so there is only their description. */
const OF_SINGLE_FILES: readonly unknown[] = [
  sceneKeys.mediaView,
  sceneKeys.fileExplorer,
  sceneKeys.filesByGroupListView,
  ...(IS_ULO ? [] : [sceneKeys.activity]),
];

export function InteractionsView({ title, path, onCloseInteractionsView, ...view }: Props) {
  const viewerOrigin = useSelector(select.getFileSliderTargetScene);
  const groupId = useSelector(select.getActiveFileGroupID);
  const reactions = useSelector(select.getReactions);
  const mediaType = useSelector(select.getActiveFileMediaType) || t('mediaType.null');
  const isForComments = useSelector(select.getIsInteractionsOpenedFromCommentButton);
  const item = view.itemInfo;
  const heading = title || t(!path && OF_SINGLE_FILES.includes(viewerOrigin) ? 'description' : 'conversation');

  // A link can take the scene away with its view open, which the next item would then open under.
  const onGone = useEffectEvent(() => {
    const areOpen = Object.values(select.getInteractionsViewVisibility(store.getState()));
    if (areOpen.includes(true)) onCloseInteractionsView();
  });
  useEffect(() => () => onGone(), []);

  return (
    <ModalLayer isPage label={heading} onEscape={onCloseInteractionsView}>
      <TalkView
        {...view}
        {...{ reactions, mediaType }}
        title={heading}
        isSheer={!path}
        startsDescribing={!isForComments && !item.description}
        onReaction={(name) => toggleReaction(path ? { item, path } : { item, groupId, path: viewerOrigin }, name)}
        onClose={onCloseInteractionsView}
      />
    </ModalLayer>
  );
}

export const PostInteractionsView = (props: HostProps) => (
  <InteractionsView {...props} path={PATH.familyPosts} backgroundImage={props.itemInfo.files?.[0]} />
);

export function AlbumInteractionsView(props: HostProps) {
  const { name, previewFile } = props.itemInfo;
  return (
    <InteractionsView {...props} path={PATH.albums} title={select.shownName(name)} backgroundImage={previewFile} />
  );
}
