import { StyleSheet } from 'react-native';
import { openURL } from '@/components/links/openURL';
import { BaseText } from '@/components/text/BaseText';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import type { LegalParagraph } from '../legalText';

const TITLE_POSITION = 1;

interface LicenceParagraphProps {
  readonly paragraph: LegalParagraph;
  readonly position: number;
}

/** Several items are one run of text; a single one is a block, and the title if it stands where the title does. */
export function LicenceParagraph({ paragraph, position }: LicenceParagraphProps) {
  const { textClr } = useTheme();
  const items = Object.entries(paragraph);
  const isRun = items.length > 1;

  const shown = items.map(([key, text]) => (
    <Item key={key} itemKey={key} text={text} isTitle={!isRun && position === TITLE_POSITION} />
  ));
  return isRun ? <BaseText style={[styles.body, textClr.quaternary]}>{shown}</BaseText> : shown;
}

interface ItemProps {
  readonly itemKey: string;
  readonly text: string;
  readonly isTitle: boolean;
}

/** The first kind found in the key decides, and the title's place comes before "text" and "link". */
function Item({ itemKey, text, isTitle }: ItemProps) {
  const { textClr } = useTheme();
  const body = [styles.body, textClr.quaternary];

  if (itemKey.includes('center')) {
    return <BaseText role="heading" text={text} style={[styles.heading, textClr.primary]} />;
  }
  if (itemKey.includes('strong')) return <Label text={text} style={[body, styles.bold]} />;
  if (isTitle) return <Label role="heading" text={text} style={[body, styles.bold, styles.centred]} />;
  if (itemKey.includes('text')) return <Label text={text} style={body} />;
  if (itemKey.includes('link')) {
    return <Label text={text} style={[body, styles.link, textClr.default]} onPress={() => openLink(text)} />;
  }
  return null;
}

const isEmail = (address: string) => /^[^\s@/]+@[^\s@/]+$/.test(address);

/** Some addresses are written in capitals, like the notice around them. */
function openLink(text: string) {
  const address = text.toLowerCase();
  openURL(isEmail(address) ? `mailto:${address}` : address);
}

const styles = StyleSheet.create({
  body: { marginTop: 16, fontSize: 15, lineHeight: 20 },
  heading: { paddingHorizontal: 16, fontSize: 20, fontWeight: '700', textAlign: 'center' },
  bold: { fontWeight: '700' },
  centred: { textAlign: 'center' },
  link: { fontWeight: '600' },
});
