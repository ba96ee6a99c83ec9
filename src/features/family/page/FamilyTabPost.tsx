import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { Spinner } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { SmallLabel } from '@/components/text/Label';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { sceneKeys } from '@/config/sceneKeys';
import { Conversation } from '@/features/interactions/Conversation';
import { upperCase } from '@/i18n/currentLanguage';
import { dayjs, getCalendarDate, getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { getAvatarSource } from '@/store/people/avatars';
import { getPostsCreatorsInfo, isInteractionsAvailable } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PostRecord } from '@/store/state/content/records';
import { openTalk, react, showPostMenu } from './commands';
import { CARD_MARGINS, cardDimensions, DESCRIPTION_HEIGHT, HEADER_HEIGHT } from './geometry';
import { PostThumbnails } from './PostThumbnails';
import { isUploaded, type ShownPost } from './selectors';

interface Props {
  readonly post: ShownPost;
  readonly width: number;
  /** The box knows descriptions. */
  readonly hasDescription: boolean;
  readonly isActive: boolean;
}

/** One post of the feed. While its files are uploading, nothing on it can be pressed. */
export const FamilyTabPost = memo(function FamilyTabPost({ post, width, hasDescription, isActive }: Props) {
  const { bgClr } = useTheme();
  const { id, files, count = 0 } = post;
  const { height, thumbnailsHeight } = cardDimensions(width, count, hasDescription);
  return (
    <View
      role="article"
      testID="family-post"
      style={[styles.card, styleAtoms.activityCardsShadow, bgClr.secondary, { width, height }]}
    >
      <Header post={post} />
      <PostThumbnails
        postId={id}
        files={files}
        count={count}
        width={width}
        height={thumbnailsHeight}
        isUploaded={isUploaded(post)}
        isActive={isActive}
      />
      {hasDescription && <Description post={post} />}
      {hasDescription && isUploaded(post) && <Icons post={post} />}
    </View>
  );
});

const dateTextOf = (time: string) =>
  dayjs(time).isSame(dayjs(), 'year') ? getCalendarDate(time) : getDateFormatted(time, 'FAMILY_TAB');

/** The day and the time zone. */
const getCalendar = () => `${new Date().toDateString()} ${new Date().getTimezoneOffset()}`;

function Header({ post }: Pick<Props, 'post'>) {
  const { textClr } = useTheme();
  // The feed may stay open for days, or through a flight, and its dates speak of today.
  useSelector(getCalendar);
  const creator = useSelector((state: RootState) => getPostsCreatorsInfo(state)[post.creatorEntity?.id ?? '']);
  const uri = creator && getAvatarSource(creator);
  return (
    <View style={styles.header}>
      {/* The creator may stay unknown, as their account may have been deleted. */}
      <UserAvatar source={{ uri }} style={styles.avatar} />
      <View style={styles.titles}>
        <BaseText text={creator?.user_metadata?.first_name} truncate style={[styles.name, textClr.primary]} />
        {post.cTime && <SmallLabel text={dateTextOf(post.cTime)} truncate style={textClr.quaternary} />}
      </View>
      {isUploaded(post) ? (
        <IconButton
          name="more"
          accessibilityLabel={t('family-tab.post-options')}
          onPress={() => showPostMenu(post.id)}
        />
      ) : (
        <Spinner size="small" style={styles.waiting} />
      )}
    </View>
  );
}

function Description({ post }: Pick<Props, 'post'>) {
  const { textClr } = useTheme();
  const isReady = isUploaded(post);
  const placeholder = t(isReady ? 'description-add-title' : 'cirrova-extension.uploading');
  return (
    <Touchable
      testID="description-text-input-a11y"
      disabled={!isReady}
      onPress={() => openTalk(post.id, false)}
      style={styles.description}
    >
      <BaseText
        text={post.description || placeholder}
        linesNumber={2}
        style={[styles.text, post.description ? textClr.primary : textClr.quaternary]}
      />
    </Touchable>
  );
}

function Icons({ post }: { readonly post: PostRecord }) {
  const { textClr } = useTheme();
  if (!useSelector(isInteractionsAvailable)) return null;
  return (
    <View style={styles.icons}>
      <Conversation
        startsWithReactions
        item={post}
        color={textClr.primary.color}
        onComments={() => openTalk(post.id, true)}
        onReaction={(name) => react(post, name)}
      />
    </View>
  );
}

/** The question before a post is removed. */
export const RemoveMemoryModal = ({ params }: ScreenProps) => (
  <ModalDialog
    warningModal
    title={t('family-tab.remove-memory-modal-header')}
    infoDescription={t('family-tab.remove-memory-modal-description')}
    confirmText={upperCase(t('private-share-remove-shared-items-remove-button'))}
    cancelText={t('cancel')}
    confirmAction={params.onConfirm as () => void}
    cancelAction={() => close(sceneKeys.removeMemoryModal)}
  />
);

const INSET = 12;

const styles = StyleSheet.create({
  card: { ...CARD_MARGINS, alignSelf: 'center', borderRadius: 12 },
  header: { flexDirection: 'row', alignItems: 'center', gap: INSET, height: HEADER_HEIGHT, paddingLeft: INSET },
  avatar: { width: 32, height: 32 },
  titles: { flex: 1, gap: 1 },
  name: { fontSize: 15, fontWeight: '600' },
  waiting: { width: MIN_TOUCH_SIZE },
  description: { justifyContent: 'center', height: DESCRIPTION_HEIGHT, paddingTop: 8, paddingHorizontal: INSET },
  icons: { flexDirection: 'row', alignSelf: 'flex-start', paddingHorizontal: 2 },
  text: { fontSize: 15, lineHeight: 21 },
});
