import { Pressable, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { CHROMECAST_FEATURE_FLAG } from '@/config/flags';
import { getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { getValidDate } from '@/store/mediaDates';
import { getFullScreenOpen } from '@/store/selectors';
import { closeViewer } from '../leaving';
import { places } from '../places';
import type { OnShow } from '../state/onShow';
import { Bar, TOP_BAR_HEIGHT } from './Bar';
import { toggleBars } from './toggleBars';

/** The way out, and when and where the picture was taken. */
export function TopBar({ onShow }: { readonly onShow?: OnShow }) {
  const isPlayerOpen = useSelector(getFullScreenOpen);
  const { file, isVideo } = onShow ?? {};
  const date = file && getValidDate(file);
  const place = [file?.image?.city, file?.image?.province].filter(Boolean).join(', ');
  const closeText = t('link-to-close-detail-view-a11y');

  return (
    <Bar edge="top">
      <View style={styles.row}>
        <IconButton
          name="close"
          color={colors.white}
          accessibilityLabel={closeText}
          testID={closeText}
          disabled={isPlayerOpen}
          onPress={closeViewer}
        />
        <Pressable accessible={false} tabIndex={-1} onPress={() => isVideo || toggleBars()} style={styles.texts}>
          {!!date && (
            <BaseText
              linesNumber={2}
              testID="detailed-view-date"
              text={getDateFormatted(date, 'SIV')}
              style={styles.date}
            />
          )}
          {!!place && <BaseText truncate testID="detailed-view-location" text={place} style={styles.place} />}
        </Pressable>
        {CHROMECAST_FEATURE_FLAG && isVideo && places.CastButton && <places.CastButton />}
      </View>
    </Bar>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    minHeight: TOP_BAR_HEIGHT,
    paddingHorizontal: space[1],
  },
  texts: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', gap: 2, cursor: 'auto' },
  date: { color: colors.white, fontSize: 16, fontWeight: '600' },
  place: { color: colors.lightGrayEC, fontSize: 13 },
});
