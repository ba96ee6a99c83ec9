import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Spinner } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { cancelEntry } from '@/components/prompts/menus';
import { whenOnline } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { getPersonName } from '@/i18n/currentLanguage';
import { getCalendarDate } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import { getPostsCreatorsInfo, getUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ShownComment } from '@/store/state/content/interactions';
import { FAINT_TEXT } from './Field';

interface Props {
  readonly commentData: ShownComment;
  readonly onEditComment: (comment: ShownComment) => void;
  readonly onDeleteComment: (comment: ShownComment) => void;
}

function dateLine({ cTime, mTime }: ShownComment) {
  if (!cTime) return '';
  const isEdited = !!mTime && Date.parse(mTime) > Date.parse(cTime);
  return isEdited ? `${getCalendarDate(cTime)} ${t('edited')}` : getCalendarDate(cTime);
}

function showMenu({ commentData, onEditComment, onDeleteComment }: Props) {
  const confirm = () =>
    showOverflowSheet('interactionsCommentDelete', [
      { text: t('delete-comment-btn'), action: () => onDeleteComment(commentData) },
      cancelEntry(),
    ]);
  showOverflowSheet('interactionsComment', [
    { text: t('edit-comment'), action: () => onEditComment(commentData) },
    { text: t('delete-comment'), action: confirm },
    cancelEntry(),
  ]);
}

export const Comment = memo((props: Props) => {
  const { text, processing, creatorEntity } = props.commentData;
  const author = useSelector((state: RootState) => getPostsCreatorsInfo(state)[creatorEntity?.id]);
  const isOwn = useSelector(getUserId) === creatorEntity?.id;
  const uri = author && getAvatarSource(author);
  // Only the picture tells who speaks, so it carries the name for a screen reader.
  const name = getPersonName(author) || author?.email;

  return (
    <View testID="comment" aria-busy={!!processing} style={[styles.row, processing && styles.pending]}>
      <View {...(name && { accessible: true, role: 'img', 'aria-label': name })} style={styles.cell}>
        {/* Of an account that has been deleted nothing will come. */}
        <UserAvatar source={{ uri }} style={styles.avatar} />
      </View>
      <View style={styles.words}>
        <BaseText text={dateLine(props.commentData)} style={styles.date} />
        <BaseText text={text} style={styles.text} />
      </View>
      <View style={styles.cell}>
        {processing && <Spinner size="small" color={colors.white} />}
        {!processing && isOwn && (
          <IconButton
            name="more"
            color={colors.white}
            accessibilityLabel={t('comment-option-menu-a11y')}
            onPress={() => whenOnline(() => showMenu(props), 'offline-alert-comment-3dot-text')}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingTop: 14, paddingLeft: space[2], paddingRight: space[1] },
  pending: { opacity: 0.55 },
  cell: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  avatar: { width: 48, height: 48 },
  words: { flex: 1, marginLeft: 12 },
  date: { minHeight: 24, lineHeight: 24, fontSize: 13, color: FAINT_TEXT },
  text: { fontSize: 16, lineHeight: 22, color: colors.white },
});
