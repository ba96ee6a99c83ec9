import { Pressable, type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Button } from '@/components/button/Button';
import { groundTap } from '@/components/button/leading';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { t } from '@/i18n/t';
import { FileIcon } from '../icons/FileIcon';
import type { TypeIcon } from '../icons/fileTypes';

interface OpenInOfferProps {
  readonly icon: TypeIcon;
  /** The button's text for a file that has an app of its own. Such a file is not called unsupported. */
  readonly appText?: string;
  /** Why the app cannot show it, where that is not its type. */
  readonly reason?: string;
  readonly testID: string;
  /** Anywhere beside the button. */
  readonly onTap: () => void;
  readonly onOpenIn: () => void;
  readonly style?: StyleProp<ViewStyle>;
}

/** Stands in for a file that the app cannot show, and offers it to the phone's other apps. */
export function OpenInOffer({ icon, appText, reason, testID, onTap, onOpenIn, style }: OpenInOfferProps) {
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const text = appText ?? t('open-in');
  const note = reason ?? (isLandscape || appText ? undefined : t('file-type-is-not-supported'));

  return (
    <View style={[styles.page, style, isLandscape && styles.sideBySide]}>
      <Pressable accessible={false} tabIndex={-1} onPress={groundTap(onTap)} style={styles.ground} />
      <View style={styles.telling}>
        <FileIcon icon={icon} size={Math.min(height / 4, 144)} />
        {note && <BaseText text={note} style={styles.label} />}
      </View>
      <Button
        largeButton
        primary={false}
        text={text}
        accessibilityLabel={text}
        testID={testID}
        onPress={onOpenIn}
        style={styles.button}
        textStyles={styles.buttonText}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', gap: space[3] },
  sideBySide: { flexDirection: 'row' },
  ground: { position: 'absolute', inset: 0, backgroundColor: colors.black, cursor: 'auto' },
  telling: { maxWidth: '55%', alignItems: 'center', gap: space[2], pointerEvents: 'none' },
  label: { color: colors.lightGray, fontSize: 16, textAlign: 'center' },
  button: { alignSelf: 'center', width: '55%', maxWidth: 200, backgroundColor: colors.darkGray },
  buttonText: { color: colors.lightGrayEC },
});
