import { type ComponentProps, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, type TextInput, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { KEEPS_FOCUS } from '@/components/button/Touchable';
import { ToastNoInternet } from '@/components/connection/toasts';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isIOS } from '@/config/checks';
import { INTERACTIONS_INPUT_MAX_LENGTH, MAX_COUNTER, REACTIONS, SIZE_480_H, SIZE_720_H } from '@/config/constants';
import { isTablet } from '@/config/phone';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { isLocked } from '@/navigation/nav';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import * as select from '@/store/selectors';
import type { FileRecord, ItemRecord, ReactionRecord } from '@/store/state/content/records';
import { Comments } from './Comments';
import { type DescriptionManner, useDescription } from './description';
import { FAINT_TEXT, Field } from './Field';
import { Reactions, type ReactionsManner } from './Reactions';

/** In what the view that a notification opens differs from that of a scene. */
export interface Manner {
  /** It lies over the whole app, and not in a scene. */
  readonly isOverlay: boolean;
  /** On a wide screen it keeps to the middle. */
  readonly isNarrow: boolean;
  /** A press on the header leaves the fields. */
  readonly isHeaderPressable: boolean;
  readonly description: DescriptionManner;
  readonly reactions: ReactionsManner;
}

const IN_A_SCENE: Manner = {
  isOverlay: false,
  isNarrow: true,
  isHeaderPressable: true,
  description: { isTrimmed: true, endsOnReturn: false, isLockedWhenCollapsed: false },
  reactions: { avatarSlot: 46, maxCounter: MAX_COUNTER, nobodyColor: colors.white },
};

export interface TalkViewProps {
  readonly manner?: Manner;
  readonly title: string;
  /** Its description and the person's own reactions are shown. */
  readonly itemInfo: ItemRecord;
  /** Nobody shall describe anew what has a description that is still to come. */
  readonly isDescriptionUnknown?: boolean;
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

/** The description, the reactions and the comments of an item. It fills the `ModalLayer` that it is put on. */
export function TalkView(props: TalkViewProps) {
  const { manner = IN_A_SCENE, itemInfo, reactions, mediaType, onReaction, onClose } = props;
  const { width, height } = useWindowDimensions();
  const isOffline = useSelector(select.getIsOffline);
  const isInGroup = useSelector(select.isCommentsBlockVisible);
  const hasTalk = useSelector(select.isInteractionsAvailable) && isInGroup;
  const lovers = usePeople(reactions);
  const description = useDescription(
    itemInfo.id,
    itemInfo.description ?? '',
    props.onDescriptionSet,
    manner.description,
  );
  const [descriptionField, commentField] = [useRef<TextInput>(null), useRef<TextInput>(null)];
  const [writing, setWriting] = useState<'description' | 'comment'>();
  const [showsAll, setShowsAll] = useState(false);
  const layer = useRef<View>(null);
  const [top, setTop] = useState(0);
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  useLayoutEffect(() => {
    if (isIOS) layer.current?.measureInWindow((_, y) => setTop(y));
  });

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

  const hearts = { ...manner.reactions, reactions, myReactions: itemInfo.myReactions, lovers, mediaType, onReaction };
  const landscapeShare = isTablet ? 0.35 : 0.3;
  const isCommenting = writing === 'comment';
  const maxHeight = isCommenting ? COLLAPSED_HEIGHT : height * (width > height ? landscapeShare : 0.45);
  const givesWay = isCommenting && height < LOW && styles.hidden;

  return (
    <View ref={layer} testID="interactions-view" style={[styles.layer, !props.isSheer && styles.solid]}>
      <LightStatusBar />
      {props.backgroundImage && (
        <View aria-hidden style={styles.layer}>
          <MediaFileThumbnails
            {...props.addresses}
            {...{ width, height }}
            albumThumbnail
            file={props.backgroundImage}
            expectedImageSize={isTablet && (manner.isOverlay || !props.addresses) ? SIZE_720_H : SIZE_480_H}
            tempSizeMax={50}
          />
        </View>
      )}
      <KeyboardAvoidingView
        behavior="padding"
        enabled={isIOS}
        // It takes its place in this view for that on the screen, and the page within keeps clear of the phone's own bar.
        keyboardVerticalOffset={top - bottom}
        style={styles.veil}
      >
        <Page background="transparent" style={manner.isNarrow && styles.column}>
          {showsAll && <AllLovers {...hearts} onClose={() => setShowsAll(false)} />}
          <View collapsable={false} style={[styles.main, showsAll && styles.hidden]}>
            <Pressable
              accessible={false}
              tabIndex={-1}
              onPress={manner.isHeaderPressable ? leaveFields : undefined}
              style={styles.plain}
            >
              <NavigationBar
                {...SEE_THROUGH}
                title={props.title}
                right={
                  <BarTextButton text={t('done')} accessibilityLabel={t('done')} color={colors.white} onPress={done} />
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
              readOnly={
                isOffline || props.isDescriptionUnknown || (isCommenting && manner.description.isLockedWhenCollapsed)
              }
              {...(manner.description.endsOnReturn && {
                enterKeyHint: 'done',
                blurOnSubmit: true,
                onSubmitEditing: leaveFields,
              })}
              onChangeText={description.change}
              onFocus={() => focusOn('description')}
              onBlur={() => {
                focusOn(undefined);
                // The lock takes the keyboard away in the middle of a sentence.
                if (!isLocked()) description.confirm();
              }}
              style={[styles.description, { maxHeight }, isCommenting && styles.collapsed, givesWay]}
            />
            {hasTalk && (
              <>
                <Pressable
                  {...KEEPS_FOCUS}
                  accessible={false}
                  tabIndex={-1}
                  onPress={leaveFields}
                  style={[styles.plain, givesWay]}
                >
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

/** All people who like the item, on a page over its description and comments. */
function AllLovers({ onClose, ...hearts }: ComponentProps<typeof Reactions> & { readonly onClose: () => void }) {
  const title = t('interactions.who-loves-this-photo', { mediaType: hearts.mediaType });
  const back = (
    <IconButton
      name="back"
      color={colors.white}
      accessibilityLabel={t('back')}
      testID="button-back-who-loves-this-photo"
      onPress={onClose}
    />
  );
  return (
    <ModalLayer isPage label={title} onEscape={onClose}>
      <Page background="transparent">
        <NavigationBar {...SEE_THROUGH} title={title} left={back} />
        <Reactions {...hearts} />
      </Page>
    </ModalLayer>
  );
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
  // Each poll brings the reactions anew. Whoever is still unknown is then looked up again, as the first time may have failed.
  useEffect(() => {
    if (wanted) store.dispatch(interactions.onGetCommentsCreatorInfoByAuth0Id(wanted.split(',')));
  }, [wanted, reactions]);
  return lovers;
}

/** A phone that is turned has room above its keyboard for the field of the comment alone. */
const LOW = 480;
/** One line and the padding above it. Padding below would show half of the next line. */
const COLLAPSED_HEIGHT = 34;

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, overflow: 'hidden' },
  solid: { backgroundColor: colors.black },
  veil: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  column: { width: '100%', maxWidth: 806, alignSelf: 'center' },
  main: { flex: 1 },
  hidden: { display: 'none' },
  plain: { cursor: 'auto' },
  bar: { minHeight: 64, backgroundColor: 'transparent' },
  title: { color: colors.white },
  description: { marginHorizontal: space[1], marginBottom: space[1], paddingHorizontal: space[1], borderRadius: 12 },
  collapsed: { color: FAINT_TEXT, paddingBottom: 0, marginBottom: space[1] + 12, overflow: 'hidden' },
});

const SEE_THROUGH = { noBorder: true, style: styles.bar, titleStyles: styles.title };
