// The comments of the active item, newest at the bottom, and the field in which they are written.
import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  FlatList,
  Platform,
  Pressable,
  RefreshControl,
  ScrollView,
  StyleSheet,
  type TextInput,
  type TextInputProps,
  View,
} from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { ownTap } from '@/components/button/leading';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { LateSpinner } from '@/components/page/Spinner';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isIOS } from '@/config/checks';
import { COMMENTS_INPUT_MAX_LENGTH } from '@/config/constants';
import { IS_ANIMATE_COMMENTS_LIST } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import { getCurrentScene } from '@/store/scenes';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ShownComment } from '@/store/state/content/interactions';
import type { ItemRecord } from '@/store/state/content/records';
import { getActiveItem } from '../workflows/item';
import { Comment } from './Comment';
import { useCommentDraft } from './commentDraft';
import { FAINT_LINE, Field } from './Field';

interface Props {
  readonly itemInfo: ItemRecord;
  readonly sourceFromNotification?: SceneKey;
  readonly field: RefObject<TextInput | null>;
  readonly isCommentInputEditable: boolean;
  readonly onWriting: (isWriting: boolean) => void;
  readonly onTapCommentsSection: () => void;
}

const activeItem = () => getActiveItem(store.getState());

const getHasPageFailed = (state: RootState) => !!select.getCommentsPageFailures(state)[select.getActiveItemKey(state)];

export function Comments(props: Props) {
  const { itemInfo, sourceFromNotification, field, onWriting } = props;
  const comments = useSelector(select.getShownComments);
  const isOffline = useSelector(select.getIsOffline);
  const hasPageFailed = useSelector(getHasPageFailed);
  const draft = useCommentDraft(useSelector(select.getActiveItemKey));
  const { editedId, getLatest, edit, throwAway } = draft;
  const list = useRef<FlatList<ShownComment>>(null);
  /** An iPhone's field takes nothing while the description is being written. Whoever wants the field leaves that first. */
  const isClosed = isIOS && !props.isCommentInputEditable;
  const [isWanted, setIsWanted] = useState(false);
  const openField = useEffectEvent(() => {
    if (isClosed) return props.onTapCommentsSection();
    field.current?.focus();
    setIsWanted(false);
  });
  useEffect(() => {
    if (isWanted) openField();
  }, [isWanted, isClosed]);

  const shownCount = useRef(comments?.length);
  if (IS_ANIMATE_COMMENTS_LIST && shownCount.current !== comments?.length) configureNextLayoutAnimation(200, 'opacity');
  shownCount.current = comments?.length;

  const onEditComment = useCallback(
    (comment: ShownComment) => {
      edit(comment);
      setIsWanted(true);
    },
    [edit],
  );

  const onDeleteComment = useCallback(
    ({ id, cTime: cTimeComment }: ShownComment) => {
      const pathForSliderItem = select.getFileSliderTargetScene(store.getState());
      const info = {
        ...itemInfo,
        cTimeComment,
        pathForSliderItem,
        source: sourceFromNotification ?? getCurrentScene(),
      };
      if (id) store.dispatch(interactions.onDeleteComment(id, info));
      if (id === editedId) throwAway();
    },
    [itemInfo, sourceFromNotification, editedId, throwAway],
  );

  function send() {
    const latest = getLatest();
    const newComment = latest?.text.trim();
    throwAway();
    setIsWanted(true);
    if (!newComment) return;
    store.dispatch(
      latest?.commentID
        ? interactions.onChangeComment(latest.commentID, newComment, itemInfo)
        : interactions.onCreateComment({ ...activeItem(), newComment, itemInfo, sourceFromNotification }),
    );
    // Whoever has read older ones would not see that theirs is there.
    if (!latest?.commentID) list.current?.scrollToOffset({ offset: 0 });
  }

  function leaveField() {
    if (!getLatest()?.text.trim()) throwAway();
    onWriting(false);
  }

  function loadOlder() {
    const state = store.getState();
    const hasMore = !!select.getCommentsPageTokens(state)[select.getActiveItemKey(state)];
    if (hasMore && !isOffline) store.dispatch(interactions.onCommentThresholdReached(activeItem()));
  }

  if (comments === null) return <CommentsErroredState />;
  return (
    <>
      <View style={styles.list}>
        <Pressable accessible={false} tabIndex={-1} onPress={props.onTapCommentsSection} style={styles.rest} />
        {!comments && !(isIOS && isOffline) && <LateSpinner size="small" color={colors.white} />}
        {!!comments?.length && (
          <FlatList
            ref={list}
            inverted
            data={comments}
            keyExtractor={({ id }, index) => id ?? String(index)}
            renderItem={({ item }) => <Comment commentData={item} {...{ onEditComment, onDeleteComment }} />}
            // The offer to try again changes the length of the list, which counts as reaching its end anew.
            onEndReached={hasPageFailed ? undefined : loadOlder}
            onEndReachedThreshold={3}
            ListFooterComponent={hasPageFailed ? <Failure onRetry={loadOlder} /> : undefined}
            scrollEventThrottle={200}
            keyboardShouldPersistTaps="handled"
            indicatorStyle="white"
            tabIndex={0}
            style={styles.rows}
          />
        )}
      </View>
      <AddComment
        ref={field}
        value={draft.text}
        readOnly={!comments || isClosed}
        onPress={comments && isClosed ? () => setIsWanted(true) : undefined}
        onChangeText={draft.change}
        onFocus={() => onWriting(true)}
        onBlur={leaveField}
        onSend={() => whenOnline(send, 'offline-alert-comment-press-text')}
      />
    </>
  );
}

type AddCommentProps = TextInputProps & { readonly ref: Props['field']; readonly onSend: () => void };

function AddComment({ onSend, ...input }: AddCommentProps) {
  const isEmpty = !input.value?.trim();

  // In a browser, Enter in a field of several lines submits nothing by itself.
  const sendOnEnter: TextInputProps['onKeyPress'] = (event) => {
    const { key, shiftKey, isComposing } = event.nativeEvent as {
      key: string;
      shiftKey?: boolean;
      isComposing?: boolean;
    };
    if (key !== 'Enter' || shiftKey || isComposing) return;
    event.preventDefault();
    onSend();
  };

  return (
    <View style={styles.editor}>
      <Field
        {...input}
        aria-label={t('comment-text-field-a11y')}
        placeholder={t('add-a-comment-placeholder')}
        maxLength={COMMENTS_INPUT_MAX_LENGTH}
        enterKeyHint="send"
        submitBehavior="submit"
        onSubmitEditing={onSend}
        onKeyPress={Platform.OS === 'web' ? sendOnEnter : undefined}
        style={styles.input}
      />
      <IconButton
        name="send"
        color={colors.white}
        accessibilityLabel={t('send-btn-a11y')}
        disabled={isEmpty}
        onPress={ownTap(onSend)}
        iconStyle={isEmpty && styles.dimmed}
        style={styles.send}
      />
    </View>
  );
}

const refresh = () => void store.dispatch(interactions.onRefreshComments(activeItem()));

const CommentsErroredState = () => (
  <ScrollView
    contentContainerStyle={styles.page}
    refreshControl={<RefreshControl refreshing={false} onRefresh={refresh} />}
  >
    <Failure onRetry={refresh} />
  </ScrollView>
);

const Failure = ({ onRetry }: { readonly onRetry: () => void }) => (
  <View style={styles.failure}>
    <BaseText text={t('family-tab.error-list-body')} style={styles.failureText} />
    <Button testID="comments-retry" text={t('zeph.retry')} accessibilityLabel={t('zeph.retry')} onPress={onRetry} />
  </View>
);

const styles = StyleSheet.create({
  list: { flex: 1 },
  rest: { flex: 1, cursor: 'auto' },
  rows: { flexGrow: 0, flexShrink: 1 },
  // A long text scrolls in what the keyboard leaves, or its end and the button would lie beneath it.
  editor: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    padding: space[2],
    paddingRight: space[1],
    gap: 4,
  },
  input: {
    flex: 1,
    alignSelf: 'stretch',
    minHeight: 48,
    maxHeight: 500,
    paddingHorizontal: space[2],
    borderWidth: 1,
    borderRadius: 24,
    borderColor: FAINT_LINE,
  },
  send: { width: 48, height: 48 },
  dimmed: { opacity: 0.5 },
  page: { flexGrow: 1 },
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space[2], padding: space[3] },
  failureText: { color: colors.white, fontSize: 16, fontWeight: '700', textAlign: 'center' },
});
