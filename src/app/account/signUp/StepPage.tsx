// What the pages before the first sign-in are made of.
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { leading } from '@/components/button/leading';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { NavigationBarUlo } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BusyVeil } from '@/components/page/Spinner';
import { BaseText, type BaseTextProps } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';
import { pop } from '@/navigation/nav';
import { getIsOffline } from '@/store/selectors';

/**
 * One function for all pages. The arrow keeps the press event from reaching `pop` as an argument.
 */
export const goBack = leading(() => pop());

interface StepPageProps {
  /**
   * Shown as the page's heading inside the scrolled column, not in the navigation bar.
   */
  readonly title: string;
  /**
   * Without it the bar shows no back button, though it is still handed the handler.
   */
  readonly hasWayBack?: boolean;
  /**
   * Lays the veil over the page and takes the back handler away, so that nobody leaves through the
   * bar while a request is running.
   */
  readonly isBusy?: boolean;
  /** The page goes on without the network, so it does not tell that there is none. */
  readonly worksOffline?: boolean;
  readonly children: ReactNode;
}

/**
 * Stacks the notice, the bar, the scrolled column and the veil. Taps that a child handles get
 * through while the keyboard is up, so a button below a field works at the first press instead of
 * only closing the keyboard.
 */
export function StepPage({ title, hasWayBack, isBusy, worksOffline, children }: StepPageProps) {
  const { textClr } = useTheme();
  const isOffline = useSelector(getIsOffline);
  return (
    <Page>
      {isOffline && !worksOffline && <ToastInternetConnection />}
      <NavigationBarUlo noBorder backButton={hasWayBack} leftOnPress={isBusy ? undefined : goBack} />
      <ScrollView
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.column}
      >
        <BaseText role="heading" text={title} style={[textStyles.headerTitle, styles.title, textClr.primary]} />
        {children}
      </ScrollView>
      {isBusy && <BusyVeil />}
    </Page>
  );
}

/**
 * The caller's style comes last and wins: a `fontSize` of 14 passed in replaces the 16 from here,
 * and what is not passed stays.
 */
export function StepText({ style, ...text }: BaseTextProps) {
  const { textClr } = useTheme();
  return <BaseText {...text} style={[styles.text, textClr.quaternary, style]} />;
}

/** A link inside a `StepText`. */
export function StepLink(link: Pick<BaseTextProps, 'text' | 'onPress'>) {
  const { textClr } = useTheme();
  return <BaseText {...link} style={[styles.link, textClr.primary]} />;
}

/** Takes the room that the texts leave, which moves the button to the foot of the page. */
export const StepPicture = ({ children }: { readonly children?: ReactNode }) => (
  <View style={styles.picture}>{children}</View>
);

/**
 * The label for screen readers is left out because the button derives it from its text.
 */
type StepButtonProps = Omit<ComponentProps<typeof Button>, 'accessibilityLabel'>;

/**
 * Shows the text in capitals but gives screen readers the original, since they may spell capitals
 * out letter by letter. Other props follow the defaults and can override them, `largeButton` for
 * example.
 */
export const StepButton = ({ text, ...button }: StepButtonProps) => (
  <Button largeButton text={upperCase(text)} accessibilityLabel={text} {...button} />
);

/**
 * `column` grows to at least the height of the screen, which gives `picture` free room to fill.
 * Where the content is higher than the screen, that room is zero and the page scrolls. On wide
 * screens the column stops at 520 and is centred.
 */
const styles = StyleSheet.create({
  column: { flexGrow: 1, alignSelf: 'center', width: '100%', maxWidth: 520, gap: space[2], padding: space[3] },
  title: { textAlign: 'left' },
  text: { fontSize: 16, lineHeight: 23 },
  link: { fontWeight: '600', textDecorationLine: 'underline' },
  picture: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: space[2] },
});
