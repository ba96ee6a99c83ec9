import { type ReactNode, useContext } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Touchable, type TouchableProps } from '@/components/button/Touchable';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { useThemeName } from '@/components/theme/useTheme';
import { IS_ULO } from '@/config/flags';

interface SharingPageProps {
  readonly title: string;
  readonly left?: ReactNode;
  readonly right: ReactNode;
  readonly children: ReactNode;
}

/** The pages about sharing stand under a bar in the edition's colour. */
export function SharingPage({ children, ...bar }: SharingPageProps) {
  const themeName = useThemeName();
  const paddingTop = useContext(SafeAreaInsetsContext)?.top;
  const backgroundColor = IS_ULO && themeName !== 'dark' ? colors[themeName] : colors.default;
  return (
    <Page edges={['left', 'right', 'bottom']}>
      <StatusBar barStyle="light-content" />
      <View style={{ backgroundColor, paddingTop }}>
        <NavigationBar {...bar} noBorder titleStyles={styles.white} style={{ backgroundColor }} />
      </View>
      {children}
    </Page>
  );
}

export const BarWord = ({ text, ...touchable }: TouchableProps & { readonly text: string }) => (
  <Touchable {...touchable} style={[styles.word, touchable.disabled && styles.disabled]}>
    <BaseText text={text} truncate style={[styles.wordText, styles.white]} />
  </Touchable>
);

const styles = StyleSheet.create({
  white: { color: colors.white },
  word: { minHeight: MIN_TOUCH_SIZE, justifyContent: 'center', paddingHorizontal: 12 },
  wordText: { fontSize: 16, fontWeight: '600' },
  disabled: { opacity: 0.5 },
});
