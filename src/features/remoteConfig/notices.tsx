// What the maker's notices are drawn with: a card at the top of a list, and the page behind it.
import type { ReactNode } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BaseText, type BaseTextProps } from '@/components/text/BaseText';
import { shadows } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { logoImage, TABLET_MAX_WIDTH } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import type { RemotePopUpContent } from '@/store/state/app/configuration';

interface NoticeCardProps {
  /**
   * Stands before the texts in the same row.
   */
  readonly picture?: ReactNode;
  readonly title?: string;
  readonly text?: string;
  /** After how many lines each text is cut, for a card that leads to the whole. */
  readonly linesNumber?: number;
  /**
   * Makes the body of the card pressable, all but the cross.
   */
  readonly onPress?: () => void;
  /**
   * Adds the cross; without it the card offers no way to be dismissed.
   */
  readonly onDismiss?: () => void;
}

/**
 * The cross is a sibling of the body and not a child, so pressing it dismisses the card without
 * also setting off onPress. It is positioned over the card, which is why the body gets extra
 * padding on the right whenever there is a cross.
 */
export function NoticeCard({ picture, title, text, linesNumber, onPress, onDismiss }: NoticeCardProps) {
  const { bgClr, borderClr, textClr } = useTheme();
  // In the dark theme the border is only made transparent; it keeps its width, so the card
  // measures the same in both themes.
  const border = useThemeName() === 'dark' ? borderClr.transparent : borderClr.quaternary;
  // A plain View has no onPress, so the prop is spread in below only when there is one.
  const Body = onPress ? Touchable : View;
  return (
    <View style={[styles.margin, bgClr.primary]}>
      <View style={[styles.card, shadows.lightShadow, bgClr.secondary, border]}>
        <Body {...(onPress && { onPress })} style={[styles.cardBody, onDismiss && styles.besideCross]}>
          {picture}
          <View style={styles.cardTexts}>
            {title ? <Paragraph text={title} {...{ linesNumber }} style={[styles.bold, textClr.theme]} /> : null}
            {text ? <Paragraph text={text} {...{ linesNumber }} style={textClr.tertiary} /> : null}
          </View>
        </Body>
        {onDismiss && (
          <IconButton
            name="close"
            size={20}
            accessibilityLabel={t('cancel')}
            onPress={onDismiss}
            style={styles.cross}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The caller's style comes last and therefore wins over the size and colour set here, as the card
 * does with the colour of its text.
 */
export function Paragraph({ style, ...props }: BaseTextProps) {
  const { textClr } = useTheme();
  return <BaseText {...props} style={[styles.paragraph, textClr.primary, style]} />;
}

interface Run {
  readonly text: string;
  readonly isBold?: boolean;
  /**
   * Also underlines the run, so a link can be told from plain text.
   */
  readonly onPress?: () => void;
}

/** One paragraph out of pieces, some of them bold or links. */
export const Runs = ({ runs }: { readonly runs: readonly Run[] }) => (
  <Paragraph style={styles.runs}>
    {runs.map(({ text, isBold, onPress }, at) => (
      <Paragraph key={at} text={text} onPress={onPress} style={[isBold && styles.bold, onPress && styles.link]} />
    ))}
  </Paragraph>
);

interface NoticePageProps {
  readonly title?: string;
  readonly closeIcon: 'back' | 'close';
  /** Without it the page cannot be left. */
  readonly onClose?: () => void;
  /** What the back button does, if it is not the same. */
  readonly onBack?: () => void;
  /**
   * The title is shown in upper case but given to screen readers as written.
   */
  readonly button?: { readonly title: string; readonly testID: string; readonly onPress: () => void };
  readonly children: ReactNode;
}

/**
 * Leaving out onClose removes the button in the bar, and since onBack falls back to it, the escape
 * handler as well. A caller that passes onBack alone still gets that handler, but no button.
 */
export const NoticePage = ({ title, closeIcon, onClose, onBack = onClose, button, children }: NoticePageProps) => (
  <ModalLayer isPage label={title} onEscape={onBack}>
    <Page>
      <NavigationBar
        noBorder
        title={title}
        left={
          onClose && (
            <IconButton name={closeIcon} accessibilityLabel={t('back')} testID="button-close" onPress={onClose} />
          )
        }
      />
      <ScrollView tabIndex={0} contentContainerStyle={styles.page}>
        {children}
        {button && (
          <Button
            largeButton
            text={upperCase(button.title)}
            accessibilityLabel={button.title}
            testID={button.testID}
            onPress={button.onPress}
            style={styles.button}
          />
        )}
      </ScrollView>
    </Page>
  </ModalLayer>
);

/**
 * Numbers its lines from 1, so the item at index 0 begins with "1.". The index also serves as key,
 * which suits lines that hold no state of their own.
 */
const BulletList = ({ items }: { readonly items: readonly (readonly Run[])[] }) =>
  items.map((runs, at) => (
    <View key={at} style={styles.line}>
      <Paragraph text={`${at + 1}.`} style={styles.number} />
      <Runs runs={runs} />
    </View>
  ));

interface RemoteNoticeProps {
  readonly content?: RemotePopUpContent;
  readonly buttonTestID: string;
  /**
   * Receives the url of the content's button, and is called only if there is one.
   */
  readonly onAction: (url: string) => void;
  /**
   * Left out when the notice must stay, as at the end of support.
   */
  readonly onClose?: () => void;
}

/**
 * Each part is drawn only if the content has it, so a notice may consist of a title alone. The
 * defaults stand in for undefined but not for null: a content or actionButton that is null would
 * throw when it is taken apart.
 */
export function RemoteNotice({ content = {}, buttonTestID, onAction, onClose }: RemoteNoticeProps) {
  const { headerDescription, list, footerText, actionButton: { title, url } = {} } = content;
  // A title without a url, or a url without a title, gives no button.
  const button = title && url ? { title, testID: buttonTestID, onPress: () => onAction(url) } : undefined;
  return (
    <NoticePage title={content.title} closeIcon="back" onClose={onClose} button={button}>
      <Image aria-hidden source={logoImage[PROJECT_TYPE]} resizeMode="contain" style={styles.logo} />
      {headerDescription ? <Paragraph text={headerDescription} /> : null}
      {list?.listHeader ? <Paragraph text={list.listHeader} style={styles.bold} /> : null}
      <BulletList items={list?.listItems ?? []} />
      {footerText ? <Paragraph text={footerText} /> : null}
    </NoticePage>
  );
}

/**
 * Some numbers depend on each other. The body's radius of 11 is the card's 12 less the border of
 * 1, so the corners run parallel. The 52 beside the cross replaces the padding of 16 on the right
 * only, and must grow if the cross does. The runs may shrink, so that a long line wraps next to
 * its number instead of running out of the row.
 */
const styles = StyleSheet.create({
  margin: { paddingHorizontal: 16, paddingVertical: 8 },
  card: { borderWidth: 1, borderRadius: 12 },
  cardBody: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16, borderRadius: 11 },
  cardTexts: { flex: 1, gap: 2 },
  besideCross: { paddingRight: 52 },
  cross: { position: 'absolute', top: 6, right: 4 },
  paragraph: { fontSize: 16, lineHeight: 24 },
  bold: { fontWeight: '700' },
  link: { textDecorationLine: 'underline' },
  runs: { flexShrink: 1 },
  page: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', gap: 16, padding: 24, paddingTop: 16 },
  button: { marginTop: 16 },
  logo: { width: 80, height: 80, alignSelf: 'center', marginBottom: 16 },
  line: { flexDirection: 'row', gap: 8 },
  number: { minWidth: 20 },
});
