import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { colors } from '@/components/theme/colors';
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
      <LightStatusBar />
      <View style={{ backgroundColor, paddingTop }}>
        <NavigationBar {...bar} noBorder titleStyles={styles.white} style={{ backgroundColor }} />
      </View>
      {children}
    </Page>
  );
}

const styles = StyleSheet.create({ white: { color: colors.white } });
