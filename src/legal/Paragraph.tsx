import { StyleSheet } from 'react-native';
import { BaseText } from '@/components/text/BaseText';
import { useTheme } from '@/components/theme/useTheme';
import type { LegalParagraph } from './wording';

/** How a document sets its paragraphs. */
export interface Setting {
  readonly isLarge?: boolean;
  /** Where the title stands in a document that has no item of the kind "center". */
  readonly titlePosition?: number;
  readonly openLink: (text: string) => void;
}

interface ParagraphProps extends Setting {
  readonly paragraph: LegalParagraph;
  readonly position: number;
}

/** Several items are one run of text; a single one is a block. */
export function Paragraph({ paragraph, position, titlePosition, isLarge, openLink }: ParagraphProps) {
  const { textClr } = useTheme();
  const body = [styles.body, isLarge && styles.large, textClr.quaternary];
  const items = Object.entries(paragraph);
  const isRun = items.length > 1;

  const shown = items.map(([key, text]) => {
    if (key.endsWith('center'))
      return <BaseText key={key} role="heading" text={text} style={[styles.heading, textClr.primary]} />;
    if (key.endsWith('strong')) return <BaseText key={key} text={text} style={[body, styles.bold]} />;
    if (key.endsWith('link'))
      return (
        <BaseText key={key} text={text} style={[body, styles.link, textClr.default]} onPress={() => openLink(text)} />
      );
    if (!isRun && position === titlePosition)
      return <BaseText key={key} role="heading" text={text} style={[body, styles.bold, styles.centred]} />;
    return <BaseText key={key} text={text} style={body} />;
  });
  return isRun ? <BaseText style={body}>{shown}</BaseText> : shown;
}

const styles = StyleSheet.create({
  body: { marginTop: 16, fontSize: 15, lineHeight: 20 },
  large: { fontSize: 18, lineHeight: 24 },
  heading: { marginTop: 16, paddingHorizontal: 16, fontSize: 20, fontWeight: '700', textAlign: 'center' },
  bold: { fontWeight: '700' },
  centred: { textAlign: 'center' },
  link: { fontWeight: '600' },
});
