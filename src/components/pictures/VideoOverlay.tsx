import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { colors } from '../theme/colors';

/** The play mark in the middle of a video's picture. On a large preview it takes a smaller share. */
export const VideoOverlay = ({ forceTouchPreview = false }: { readonly forceTouchPreview?: boolean }) => (
  <View style={[StyleSheet.absoluteFill, styles.overlay]}>
    <View style={[styles.mark, { width: forceTouchPreview ? '25%' : '40%' }]}>
      <Icon name="play" size={forceTouchPreview ? 32 : 20} color={colors.white} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: 88,
    aspectRatio: 1,
    borderRadius: 44,
    backgroundColor: colors.opBlack,
  },
});
