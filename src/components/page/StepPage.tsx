// What the pages that lead through a set-up, one step at a time, are made of.
import { type ComponentProps, createContext, type ReactNode, useContext, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { isIPhone55sSE, isSmallAndroid, isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { getIsOffline } from '@/store/selectors';
import { Button } from '../button/Button';
import { ToastInternetConnection } from '../connection/toasts';
import { useStepName } from '../dialogs/layers';
import { Illustration, type IllustrationName } from '../list/Illustration';
import { BaseText, type BaseTextProps } from '../text/BaseText';
import { textStyles } from '../text/textStyles';
import { colors } from '../theme/colors';
import { space } from '../theme/metrics';
import { useTheme } from '../theme/useTheme';
import { NavigationBar } from './NavigationBar';
import { Page } from './Page';
import { BusyVeil, Spinner } from './Spinner';

/** Out of everything that the pages lead through. Their back buttons do this, unless they know a page before them. */
export const WayOutContext = createContext<(() => void) | undefined>(undefined);

interface StepPageProps {
  readonly title?: string;
  /** Without it, and without a way out around the page, the bar has no back button. */
  readonly onBack?: () => void;
  /** Stands at the other end of the bar. */
  readonly right?: ReactNode;
  readonly noNavBar?: boolean;
  readonly isBusy?: boolean;
  /** The page goes on without the network, so it does not tell that there is none. */
  readonly worksOffline?: boolean;
  /** Stays in view below what scrolls. */
  readonly foot?: ReactNode;
  readonly children: ReactNode;
}

export function StepPage({ title, onBack, right, noNavBar, isBusy, worksOffline, foot, children }: StepPageProps) {
  const { textClr, borderClr } = useTheme();
  const isOffline = useSelector(getIsOffline);
  const wayOut = useContext(WayOutContext);
  const back = onBack ?? wayOut;
  const [room, setRoom] = useState(0);
  const [bodyHeight, setBodyHeight] = useState(0);
  // A line sets the foot apart only where something scrolls beneath it. Heights may be off by a rounding.
  const scrolls = bodyHeight > room + 1;
  useStepName(title);
  return (
    <Page>
      {isOffline && !worksOffline && <ToastInternetConnection />}
      {!noNavBar && (
        <NavigationBar noBorder defaultLeft={!!back} leftOnPress={isBusy ? undefined : back} right={right} />
      )}
      <ScrollView
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
        // The keys can scroll only what takes the focus, and a page with a foot may hold nothing else that does.
        tabIndex={scrolls && foot ? 0 : undefined}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
        onContentSizeChange={(_, height) => setBodyHeight(height)}
        contentContainerStyle={[styles.column, styles.body, !!foot && styles.aboveFoot]}
      >
        {title && (
          <BaseText role="heading" text={title} style={[textStyles.headerTitle, styles.title, textClr.primary]} />
        )}
        {children}
      </ScrollView>
      {foot && (
        <View style={[styles.footEdge, scrolls ? borderClr.quaternary : styles.noEdge]}>
          <View style={[styles.column, styles.foot]}>{foot}</View>
        </View>
      )}
      {isBusy && <BusyVeil />}
    </Page>
  );
}

/** For a page of another build among those that lead through something. */
export function WayOutBar({ onBack }: Pick<StepPageProps, 'onBack'>) {
  const wayOut = useContext(WayOutContext);
  const back = onBack ?? wayOut;
  return <NavigationBar noBorder defaultLeft={!!back} leftOnPress={back} />;
}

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

const SIZE_ON_PHONES = isSmallAndroid || isIPhone55sSE ? 160 : 200;
export const STEP_PICTURE_SIZE = isTablet ? 280 : SIZE_ON_PHONES;
/** pvo shows a line icon in place of each drawing. */
const ICON_SIZE = 96;

/** On a small tablet held sideways a picture of full size would push the buttons out of sight. */
const LARGEST_SHARE = 0.35;

export function StepDrawing({ name }: { readonly name: IllustrationName }) {
  const { height } = useWindowDimensions();
  return <Illustration name={name} size={IS_PVO ? ICON_SIZE : Math.min(STEP_PICTURE_SIZE, height * LARGEST_SHARE)} />;
}

interface StepButtonProps extends Omit<ComponentProps<typeof Button>, 'accessibilityLabel'> {
  /** In place of the text. */
  readonly accessibilityLabel?: string;
  /** What it has started is still under way. */
  readonly isBusy?: boolean;
}

export function StepButton({ text, accessibilityLabel = text, isBusy, children, ...button }: StepButtonProps) {
  const { bgClr, textClr } = useTheme();
  const isPlain = button.primary === false;
  return (
    <Button
      largeButton
      text={upperCase(text)}
      accessibilityLabel={accessibilityLabel}
      disabledStyles={isBusy && styles.busy}
      {...button}
      style={[
        isTablet && !button.smallButton && styles.onTablet,
        isPlain && [bgClr.transparent, styles.plain],
        button.style,
      ]}
    >
      {children}
      {isBusy && (
        <Spinner
          size="small"
          color={isPlain || IS_ULO ? textClr.theme.color : colors.white}
          style={button.smallButton ? styles.spinnerBeside : styles.spinner}
        />
      )}
    </Button>
  );
}

/** The buttons stand in one place on every page, whether they scroll with it or are its foot. */
export const BELOW_BUTTONS = 24;

const styles = StyleSheet.create({
  column: { alignSelf: 'center', width: '100%', maxWidth: 520, paddingHorizontal: space[3] },
  body: { flexGrow: 1, gap: space[2], paddingTop: space[3], paddingBottom: BELOW_BUTTONS },
  aboveFoot: { paddingBottom: space[1] },
  footEdge: { borderTopWidth: StyleSheet.hairlineWidth },
  noEdge: { borderColor: 'transparent' },
  foot: { gap: space[2], paddingTop: space[2], paddingBottom: BELOW_BUTTONS },
  // The column is narrow already, and a share of it would break the labels.
  onTablet: { width: '100%' },
  plain: { minHeight: 48 },
  busy: { opacity: 1 },
  spinnerBeside: { marginRight: 10 },
  spinner: { position: 'absolute', right: 20 },
  title: { textAlign: 'left' },
  text: { fontSize: 16, lineHeight: 23 },
  link: { fontWeight: '600', textDecorationLine: 'underline' },
  picture: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
