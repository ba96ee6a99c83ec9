// What all screens of the wizard are laid out with.
import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { useStepName } from '@/components/dialogs/layers';
import { Illustration, type IllustrationName } from '@/components/list/Illustration';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { upperCase } from '@/i18n/currentLanguage';
import { close } from '@/navigation/nav';

export const leave = () => close('dd');

interface Action {
  readonly text: string;
  /** What a screen reader says in place of the text. */
  readonly label?: string;
  readonly onPress: () => void;
  readonly disabled?: boolean;
  readonly isBusy?: boolean;
}

interface BarProps {
  readonly title?: string;
  /** Stands above the content of a page without a title. */
  readonly heading?: string;
  /** Without it, the bar's button is a cross that leaves the wizard. */
  readonly onBack?: () => void;
  readonly children?: ReactNode;
}

/** A page whose content scrolls by itself, or not at all. Without a title it has no bar. */
export function BarPage({ title, heading, onBack, children }: BarProps) {
  useStepName(title ?? heading);
  return (
    <Page>
      {title && (
        <NavigationBar noBorder defaultLeft closeButton={!onBack} leftOnPress={onBack ?? leave} title={title} />
      )}
      {children}
    </Page>
  );
}

interface FrameProps extends BarProps {
  /** The content stands in the middle of the page, and not at its top. */
  readonly isCentred?: boolean;
  /** The first is the main one. */
  readonly actions?: readonly Action[];
}

/** Content that scrolls over large buttons that stay. */
export const Frame = ({ isCentred, actions = [], children, ...bar }: FrameProps) => (
  <BarPage {...bar}>
    <ScrollView contentContainerStyle={[styleAtoms.tabletLandscapeWidth, styles.content, isCentred && styles.centred]}>
      {bar.heading && <Heading text={bar.heading} />}
      {children}
    </ScrollView>
    <View style={[styleAtoms.tabletLandscapeWidth, styles.actions]}>
      {actions.map(({ text, label = text, isBusy, disabled, onPress }, at) => (
        <Button
          key={text}
          largeButton
          primary={at === 0}
          text={upperCase(text)}
          accessibilityLabel={label}
          testID={at === 0 ? 'dd-primary' : 'dd-secondary'}
          disabled={disabled || isBusy}
          onPress={() => onPress()}
        >
          {isBusy && <Spinner size="small" color={IS_ULO ? undefined : colors.white} />}
        </Button>
      ))}
    </View>
  </BarPage>
);

export const Picture = ({ name }: { readonly name: IllustrationName }) => (
  <View style={styles.picture}>
    <Illustration name={name} size={IS_PVO ? 72 : 176} />
  </View>
);

export function Heading({ text }: { readonly text: string }) {
  const { textClr } = useTheme();
  return <BaseText role="heading" text={text} style={[textStyles.headerTitle, styles.inset, textClr.primary]} />;
}

interface ParagraphProps {
  readonly isCentred?: boolean;
  /** Set back, as a note beside what matters. */
  readonly isFaint?: boolean;
  readonly style?: StyleProp<TextStyle>;
  readonly children: ReactNode;
}

export function Paragraph({ isCentred, isFaint, style, children }: ParagraphProps) {
  const { textClr } = useTheme();
  const color = isFaint ? textClr.quaternary : textClr.primary;
  return (
    <BaseText style={[styles.text, isCentred ? styles.centredText : styles.inset, color, style]}>{children}</BaseText>
  );
}

/** Stands out within a paragraph. */
export function Strong({ text }: { readonly text?: string }) {
  const { textClr } = useTheme();
  return <BaseText text={text} style={[styleAtoms.bold, textClr.primary]} />;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: space[2], paddingVertical: space[2] },
  centred: { justifyContent: 'center' },
  actions: { gap: space[1], padding: space[2] },
  picture: { alignItems: 'center', paddingVertical: space[1] },
  inset: { paddingHorizontal: space[2] },
  text: { fontSize: 16, lineHeight: 23 },
  centredText: { alignSelf: 'center', maxWidth: 480, paddingHorizontal: space[3], textAlign: 'center' },
});
