import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { fade } from '@/components/motion/fade';
import { Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { IS_ULO } from '@/config/flags';
import { HAS_DARK_MODE, isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { getColorScheme } from '@/platform/appearance';
import { getUserName } from '@/storage/person';
import { getAutoDarkMode } from '@/store/selectors';

/** Narrow screens break the line before the product's name, not within it. */
const productName = DEFAULT_DEVICE_NAME.replaceAll(' ', '\u00a0');

const greet = (userName: string | null) => (userName ? t('hello', { userName }) : t('welcome-to-ulo', { productName }));

/** Greets the person while the app starts, by name if the phone knows it. The start route takes the screen's place. */
export function SplashScreen() {
  const [greeting, setGreeting] = useState('');
  const opacity = useRef(new Animated.Value(0)).current;
  const isDark = useSelector(getAutoDarkMode) && HAS_DARK_MODE && getColorScheme() === 'dark';

  useEffect(() => {
    getUserName().then((name) => setGreeting(greet(name)));
  }, []);

  useEffect(() => {
    if (!greeting) return undefined;
    const animation = Animated.sequence([fade(opacity, 1, 1300), Animated.delay(200), fade(opacity, 0, 500)]);
    animation.start();
    return () => animation.stop();
  }, [greeting, opacity]);

  return (
    <Page style={[styles.page, isDark && styles.darkPage]}>
      <Animated.View style={{ opacity }}>
        <BaseText role="heading" text={greeting} style={[styles.greeting, isDark && styles.darkGreeting]} />
      </Animated.View>
    </Page>
  );
}

const phoneSize = IS_ULO ? 30 : 27;

const styles = StyleSheet.create({
  page: { justifyContent: 'center', backgroundColor: colors.white },
  darkPage: { backgroundColor: colors.lighterBlack },
  greeting: {
    marginHorizontal: 8,
    color: colors.black,
    fontSize: isTablet ? 48 : phoneSize,
    fontWeight: '700',
    textAlign: 'center',
  },
  darkGreeting: { color: colors.white },
});
