// What stands above the files of an album: its cover with name and dates, and its description.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { usePageName } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { shadingFrom } from '@/components/pictures/shading';
import type { AddressBuilders } from '@/components/pictures/thumbnailSource';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { SIZE_480_H, SIZE_1080_H } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { Conversation } from '@/features/interactions/Conversation';
import { formatDateInterval } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { isInteractionsAvailable } from '@/store/selectors';
import type { FileGroupRecord } from '@/store/state/content/records';
import type { AlbumItem } from './AlbumGrid';

export const heroShotHeight = isTablet ? 430 : 320;

/** When the pictures were taken and how many they are, as far as either is known. */
export function subheaderOf({ count, files, minTime, maxTime }: Partial<FileGroupRecord>) {
  const items = count || files?.length;
  const span = minTime && maxTime && formatDateInterval(minTime, maxTime);
  return [span, items && `${items} ${t(items > 1 ? 'items' : 'item')}`].filter(Boolean).join(' · ');
}

interface CoverProps {
  readonly cover?: AlbumItem;
  readonly width: number;
  readonly thumbnails?: AddressBuilders;
}

interface HeaderProps extends CoverProps {
  readonly title: string;
  readonly subheader?: string;
  /** Stands beside the title. */
  readonly people?: ReactNode;
}

export function AlbumHeader({ title, subheader, people, ...cover }: HeaderProps) {
  usePageName(title);
  return (
    <View style={styles.header}>
      <AlbumCover {...cover} />
      <View style={styles.veil}>
        <View style={styles.titles}>
          {!!title && <BaseText role="heading" text={title} linesNumber={2} style={[styles.onCover, styles.title]} />}
          {!!subheader && <BaseText text={subheader} truncate style={styles.onCover} />}
        </View>
        {people}
      </View>
    </View>
  );
}

function AlbumCover({ cover, width, thumbnails }: CoverProps) {
  const { bgClr, tintClr } = useTheme();
  const empty = (
    <View testID="album-empty-cover" style={[StyleSheet.absoluteFill, styles.empty, bgClr.quaternary]}>
      <Icon name="albums" size={96} style={tintClr.primary} />
    </View>
  );
  if (!cover) return empty;
  return (
    <View testID="album-cover" style={StyleSheet.absoluteFill}>
      <MediaFileThumbnails
        {...thumbnails}
        albumThumbnail
        file={cover}
        width={width}
        height={heroShotHeight}
        expectedImageSize={isTablet ? SIZE_1080_H : SIZE_480_H}
        onErrorSource={empty}
      />
    </View>
  );
}

export interface Talk {
  /** Shows until the album has a description of its own. */
  readonly pendingDescription?: string;
  readonly onOpen: (isFromCommentBtn?: boolean) => void;
  readonly onReaction: (name: string) => void;
}

/** Without `talk` the bar is empty, but keeps its room so that the files stay where they are. */
export function DescriptionBar({ album, talk }: { readonly album: Partial<FileGroupRecord>; readonly talk?: Talk }) {
  const { textClr, tintClr } = useTheme();
  const hasInteractions = useSelector(isInteractionsAvailable);
  if (!talk) return <View style={styles.bar} />;
  return (
    <View style={styles.bar}>
      <Touchable onPress={() => talk.onOpen()} style={styles.description}>
        <BaseText
          linesNumber={2}
          text={album.description || talk.pendingDescription || t('description-add-title')}
          style={[styles.descriptionText, album.description ? textClr.primary : textClr.quaternary]}
        />
      </Touchable>
      {hasInteractions && (
        <Conversation
          item={album}
          color={tintClr.primary.tintColor}
          onComments={() => talk.onOpen(true)}
          onReaction={talk.onReaction}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: heroShotHeight },
  empty: { alignItems: 'center', justifyContent: 'center' },
  veil: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: space[1],
    padding: space[2],
    backgroundColor: colors.opGray,
    // Above the text the photo keeps its light.
    ...shadingFrom(40),
  },
  titles: { flex: 1, gap: 4 },
  onCover: { color: colors.white, fontSize: 16, fontWeight: '600' },
  title: { fontSize: 24, lineHeight: 30 },
  bar: { height: 54, flexDirection: 'row', alignItems: 'center', paddingHorizontal: space[1] },
  description: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingHorizontal: space[1],
    borderRadius: 12,
  },
  descriptionText: { fontSize: 16, lineHeight: 20 },
});
