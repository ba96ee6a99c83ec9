import { useEffect, useRef } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { t } from '@/i18n/t';
import { fade } from '../motion/fade';
import { Label } from '../text/Label';
import { colors } from '../theme/colors';

/** The strip that tells that the phone is offline. A screen shows it for as long as that lasts. */
export function OfflineToast({ customText }: { readonly customText?: string }) {
  const opacity = useRef(new Animated.Value(0)).current;
  useEffect(() => fade(opacity, 1, 1000).start(), [opacity]);

  return (
    <Animated.View role="status" style={[styles.strip, { opacity }]}>
      <Label text={customText ?? t('app-offline')} style={styles.text} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: { paddingHorizontal: 16, paddingVertical: 12, backgroundColor: colors.lightBlack },
  text: { color: colors.opWhite, textAlign: 'center' },
});
