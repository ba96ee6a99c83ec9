// The rows of the toolbar above its buttons.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { Link } from '@/components/text/Link';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { sceneKeys } from '@/config/sceneKeys';
import { Conversation } from '@/features/interactions/Conversation';
import { t } from '@/i18n/t';
import { formatTime } from '@/net/endpoints/content/bytes/video';
import { videoPlayer } from '@/store/actions/content/viewer';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { openInteractionsView, react } from '../actions/conversation';
import { searchByTag } from '../leaving';
import type { OnShow } from '../state/onShow';

export function HdRow({ file }: { readonly file: FileRecord }) {
  const { onVideoToggleHD } = useActions(videoPlayer);
  const isHD = useSelector(select.getVideoHDSet);
  const duration = file.video?.duration;
  return (
    <View style={styles.row}>
      <BaseText truncate text={duration ? formatTime(Math.floor(duration)) : ''} style={[styles.text, styles.rest]} />
      <IconButton
        name="hd"
        size={28}
        role="switch"
        aria-checked={isHD}
        accessibilityLabel="HD"
        color={isHD ? colors.white : colors.gray999}
        onPress={() => onVideoToggleHD(!isHD)}
      />
    </View>
  );
}

const getIsPlayingHere = (state: RootState) => select.getPlayVideoState(state) && !select.getChromecastConnected(state);

export function DescriptionRow({ onShow, isShareSection }: { onShow: OnShow; isShareSection: boolean }) {
  const { file, target, isImage, isVideo } = onShow;
  const hasDescriptions = useSelector(select.isDescriptionsAvailable);
  const hasInteractions = useSelector(select.isInteractionsAvailable);
  const isPlaying = useSelector(getIsPlayingHere);

  // A post of one item has the description of the post.
  const descriptionVisible = !onShow.isInImportedAlbum && !onShow.isWholePost && (isImage || (isVideo && !isPlaying));
  const mayOpen = isShareSection || onShow.isWritable;
  if (!hasDescriptions || !descriptionVisible || !(mayOpen || file.description)) return null;
  const isTalkedAbout = isShareSection ? target === sceneKeys.sharedAlbumPage : onShow.isInAlbum || onShow.isInPost;

  return (
    <View style={styles.row}>
      <Touchable
        accessibilityLabel={[t('description-text-input-a11y'), file.description].filter(Boolean).join(': ')}
        disabled={!mayOpen}
        onPress={() => openInteractionsView(onShow)}
        style={[styles.description, !mayOpen && styles.dimmed]}
      >
        <BaseText linesNumber={2} text={file.description || t('description-add-title')} style={styles.text} />
      </Touchable>
      {hasInteractions && isTalkedAbout && (
        <Conversation
          item={file}
          color={colors.white}
          onComments={() => openInteractionsView(onShow, true)}
          onReaction={(name) => react(onShow, name)}
        />
      )}
    </View>
  );
}

const onTagPressed = leading((tag: string) => whenOnline(() => searchByTag(tag), 'offline-alert-tag-search-text'));

export function Tags({ tags = [] }: { readonly tags?: readonly string[] }) {
  const [showTags, setShowTags] = useState(false);
  if (tags.length === 0) return null;
  return (
    <View style={styles.tags}>
      <IconButton
        name="tag"
        color={colors.white}
        aria-expanded={showTags}
        accessibilityLabel={t('search-by-tag')}
        testID={t('search-by-tag')}
        onPress={() => setShowTags(!showTags)}
      />
      {showTags &&
        tags.map((tag) => (
          <Link
            key={tag}
            text={tag === tags.at(-1) ? tag : `${tag},`}
            accessibilityLabel={tag}
            testID={tag}
            onPress={() => onTagPressed(tag)}
            textStyles={styles.white}
          />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: space[1] },
  rest: { flex: 1, paddingHorizontal: space[1] },
  text: { color: colors.lightGrayEC, fontSize: 16 },
  white: { color: colors.white, fontSize: 16 },
  description: { flex: 1, justifyContent: 'center', minHeight: 60, paddingHorizontal: space[1], borderRadius: 12 },
  dimmed: { opacity: 0.7 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, paddingHorizontal: space[1] },
});
