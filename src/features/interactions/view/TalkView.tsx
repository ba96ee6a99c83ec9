import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  StatusBar,
  StyleSheet,
  type TextInput,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { ToastNoInternet } from '@/components/connection/toasts';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { Page } from '@/components/page/Page';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { INTERACTIONS_INPUT_MAX_LENGTH, REACTIONS, SIZE_480_H, SIZE_720_H } from '@/config/constants';
import { isTablet } from '@/config/phone';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import * as select from '@/store/selectors';
import type { FileRecord, ItemRecord, ReactionRecord } from '@/store/state/content/records';
import { Comments } from './Comments';
import { FAINT_TEXT, Field } from './Field';
import { Reactions } from './Reactions';

export interface TalkViewProps {
  readonly title: string;
  /** Its description and the person's own reactions are shown. */
  readonly itemInfo: ItemRecord;
  /** Absent until they have been loaded. */
  readonly reactions?: readonly ReactionRecord[];
  /** What the item is called in a sentence. */
  readonly mediaType: string;
  readonly backgroundImage?: FileRecord;
  /** For the picture of an item on another box. */
  readonly addresses?: Partial<AddressBuilders>;
  /** What lies beneath shows through, as the picture in the viewer does. */
  readonly isSheer?: boolean;
  readonly startsDescribing?: boolean;
  readonly sourceFromNotification?: SceneKey;
  readonly onDescriptionSet: (text: string) => void;
  readonly onReaction: (name: string) => void;
  readonly onClose: () => void;
}

/** The description, the reactions and the comments of an item, over the whole screen. */
export function TalkView(props: TalkViewProps) {
  const { itemInfo, reactions, mediaType, onReaction, onClose } = props;
  const { width, height } = useWindowDimensions();
  const isOffline = useSelector(select.getIsOffline);
  const isInGroup = useSelector(select.isCommentsBlockVisible);
  const hasTalk = useSelector(select.isInteractionsAvailable) && isInGroup;
  const lovers = usePeople(reactions);
  const description = useDescription(itemInfo.description ?? '', props.onDescriptionSet);
  const [descriptionField, commentField] = [useRef<TextInput>(null), useRef<TextInput>(null)];
  const [writing, setWriting] = useState<'description' | 'comment'>();
  const [showsAll, setShowsAll] = useState(false);

  const focusOn = (field: typeof writing) => {
    configureNextLayoutAnimation();
    setWriting(field);
  };
  function leaveFields() {
    description.confirm();
    descriptionField.current?.blur();
    commentField.current?.blur();
  }
  function done() {
    description.confirm();
    onClose();
  }
  function showAll() {
    leaveFields();
    setShowsAll(true);
  }

  const hearts = { reactions, myReactions: itemInfo.myReactions, lovers, mediaType, onReaction };
  const landscapeShare = isTablet ? 0.35 : 0.3;
  const maxHeight = writing === 'comment' ? COLLAPSED_HEIGHT : height * (width > height ? landscapeShare : 0.45);

  return (
    <View
      testID="interactions-view"
      role="dialog"
      aria-modal
      aria-label={props.title}
      style={[styles.layer, !props.isSheer && styles.solid]}
    >
      <StatusBar barStyle="light-content" />
      {props.backgroundImage && (
        <View aria-hidden style={styles.layer}>
          <MediaFileThumbnails
            {...props.addresses}
            {...{ width, height }}
            albumThumbnail
            file={props.backgroundImage}
            expectedImageSize={isTablet && !props.addresses ? SIZE_720_H : SIZE_480_H}
            tempSizeMax={50}
          />
        </View>
      )}
      <KeyboardAvoidingView behavior="padding" style={styles.veil}>
        <Page background="transparent" style={styles.column}>
          {showsAll && (
            <>
              <Header
                title={t('interactions.who-loves-this-photo', { mediaType })}
                left={
                  <IconButton
                    name="back"
                    color={colors.white}
                    accessibilityLabel={t('back')}
                    testID="button-back-who-loves-this-photo"
                    onPress={() => setShowsAll(false)}
                  />
                }
              />
              <Reactions {...hearts} />
            </>
          )}
          <View style={[styles.main, showsAll && styles.hidden]}>
            <Pressable accessible={false} tabIndex={-1} onPress={leaveFields} style={styles.plain}>
              <Header
                title={props.title}
                right={
                  <Touchable accessibilityLabel={t('done')} onPress={done} style={styles.done}>
                    <BaseText text={t('done')} style={styles.doneText} />
                  </Touchable>
                }
              />
            </Pressable>
            {isOffline && <ToastNoInternet />}
            <Field
              ref={descriptionField}
              value={description.value}
              aria-label={t('input-for-item-description-a11y')}
              testID="input-for-item-description"
              placeholder={t('description-add-title')}
              maxLength={INTERACTIONS_INPUT_MAX_LENGTH}
              autoFocus={props.startsDescribing}
              readOnly={isOffline}
              onChangeText={description.change}
              onFocus={() => focusOn('description')}
              onBlur={() => {
                focusOn(undefined);
                description.confirm();
              }}
              style={[styles.description, { maxHeight }, writing === 'comment' && styles.collapsed]}
            />
            {hasTalk && (
              <>
                <Pressable accessible={false} tabIndex={-1} onPress={leaveFields} style={styles.plain}>
                  <Reactions {...hearts} onShowAll={showAll} />
                </Pressable>
                <Comments
                  itemInfo={itemInfo}
                  sourceFromNotification={props.sourceFromNotification}
                  field={commentField}
                  isCommentInputEditable={writing !== 'description'}
                  onWriting={(isWriting) => focusOn(isWriting ? 'comment' : undefined)}
                  onTapCommentsSection={leaveFields}
                />
              </>
            )}
          </View>
        </Page>
      </KeyboardAvoidingView>
    </View>
  );
}

function useDescription(stored: string, onSet: (text: string) => void) {
  const [edited, setEdited] = useState<string>();
  // One press can both leave the field and close the view, before the stored text has come back here.
  const known = useRef(stored);
  known.current = stored;
  return {
    value: edited ?? stored,
    change: (text: string) => setEdited(text === stored ? undefined : text),
    confirm() {
      const text = edited?.trim();
      setEdited(text);
      if (text === undefined || text === known.current) return;
      known.current = text;
      onSet(text);
    },
  };
}

/** Gives the known people who like the item, and looks up those of them and of the comments' authors who are unknown. */
function usePeople(reactions: TalkViewProps['reactions']) {
  const users = useSelector(select.getFDHeaderUsers);
  const authors = useSelector(select.getPostsCreatorsInfo);
  const comments = useSelector(select.getShownComments);
  const loverIds = new Set(reactions?.find(({ name }) => name === REACTIONS.LOVE)?.entities?.map(({ id }) => id));
  const lovers = users.filter(({ user_id = '' }) => loverIds.has(user_id));

  // All in one look-up, because a second one is dropped while the first runs.
  const unknown = new Set([
    ...[...loverIds].filter((id) => !lovers.some(({ user_id }) => user_id === id)),
    ...(comments ?? []).map(({ creatorEntity }) => creatorEntity?.id).filter((id) => !authors[id]),
  ]);
  const wanted = [...unknown].filter(Boolean).join();
  useEffect(() => {
    if (wanted) store.dispatch(interactions.onGetCommentsCreatorInfoByAuth0Id(wanted.split(',')));
  }, [wanted]);
  return lovers;
}

const Header = ({
  title,
  left,
  right,
}: {
  readonly title: string;
  readonly left?: ReactNode;
  readonly right?: ReactNode;
}) => (
  <View style={styles.header}>
    <View style={styles.end}>{left}</View>
    <BaseText role="heading" truncate text={title} style={styles.title} />
    <View style={[styles.end, styles.right]}>{right}</View>
  </View>
);

const COLLAPSED_HEIGHT = 46;

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, overflow: 'hidden' },
  solid: { backgroundColor: colors.black },
  veil: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  column: { width: '100%', maxWidth: 806, alignSelf: 'center' },
  main: { flex: 1 },
  hidden: { display: 'none' },
  plain: { cursor: 'auto' },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 64, paddingHorizontal: space[1] },
  end: { flexGrow: 1, flexBasis: 0, minWidth: 72 },
  right: { alignItems: 'flex-end' },
  title: { flexShrink: 1, color: colors.white, fontSize: 20, fontWeight: '600' },
  done: { minHeight: MIN_TOUCH_SIZE, justifyContent: 'center', paddingHorizontal: space[1], borderRadius: 12 },
  doneText: { color: colors.white, fontSize: 16, fontWeight: '600' },
  description: { marginHorizontal: space[1], marginBottom: space[1], paddingHorizontal: space[1], borderRadius: 12 },
  collapsed: { color: FAINT_TEXT },
});
