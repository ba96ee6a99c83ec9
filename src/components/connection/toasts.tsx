// The banners that tell that the phone is offline. A screen draws one for as long as that lasts.
import { useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { t } from '@/i18n/t';
import { useFadeIn } from '../dialogs/ModalLayer';
import { Icon } from '../icons/Icon';
import { Label } from '../text/Label';
import { colors } from '../theme/colors';
import { useTheme } from '../theme/useTheme';

const FADE = 1000;

/** The plain strip, for the pages around signing in and setting up. */
export function ToastInternetConnection({ customText }: { readonly customText?: string }) {
  const [text] = useState(() => customText ?? t('app-offline'));
  return (
    <Animated.View role="status" style={[styles.strip, { opacity: useFadeIn(FADE) }]}>
      <Label text={text} style={styles.stripText} />
    </Animated.View>
  );
}

/** The themed banner, for pages that still show what is stored on the phone. */
export function ToastNoInternet() {
  const { bgClr, textClr } = useTheme();
  return (
    <Animated.View role="status" style={[styles.banner, bgClr.toast, { opacity: useFadeIn(FADE) }]}>
      <Icon name="offline" size={28} style={styles.icon} />
      <Label
        text={`${t('offline-toast-header')} ${t('offline-toast-text')}`}
        style={[styles.bannerText, textClr.primary]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: { paddingHorizontal: 16, paddingVertical: 12, backgroundColor: colors.lightBlack },
  stripText: { color: colors.opWhite, textAlign: 'center' },
  banner: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8, paddingLeft: 8, paddingRight: 16 },
  icon: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  bannerText: { flex: 1, fontSize: 16, lineHeight: 22 },
});
