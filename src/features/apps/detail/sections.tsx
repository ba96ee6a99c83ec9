/*
 * Lays out the titled parts of an app's page below its head: texts that fold, and a table of
 * facts. Section gives both the same heading and top border. FoldedSection keeps no state; it
 * reports the wanted state through onToggle and changes when isUnfolded comes back from its
 * parent. Information prepares a value for each row first and then skips the rows that have none.
 */
import type { ReactNode } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { openURL } from '@/components/links/openURL';
import { BaseText } from '@/components/text/BaseText';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { IS_ULO } from '@/config/flags';
import { capitalize, dayjs, getFormattedDate } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { type AppFacts, targetOf } from '../records';

/** A text of more characters than this may not fit its lines. */
const SURELY_FITS = Math.floor(Dimensions.get('window').width / 10);

function Section({ title, children }: { readonly title: string; readonly children: ReactNode }) {
  const { textClr, borderClr } = useTheme();
  return (
    <View style={[styles.section, borderClr.quaternary]}>
      <BaseText role="heading" text={title} style={[styles.title, textClr.primary]} />
      {children}
    </View>
  );
}

interface FoldedSectionProps {
  readonly title: string;
  readonly text?: string;
  /** How many show while it is folded. */
  readonly lines: number;
  readonly isUnfolded: boolean;
  /**
   * Receives the state to change to, not the present one.
   */
  readonly onToggle: (isUnfolded: boolean) => void;
}

export function FoldedSection({ title, text = '', lines, isUnfolded, onToggle }: FoldedSectionProps) {
  const { textClr } = useTheme();
  // The limit is a tenth of the window's width, taken once when the module loads. At a width of
  // 390 it is 39, so 39 characters show without a toggle and 40 get one. It ignores the number of
  // lines, so a text just above the limit may have a toggle although it fits.
  const isLong = text.length > SURELY_FITS;
  return (
    <Section title={title}>
      <Label
        text={text}
        linesNumber={isLong && !isUnfolded ? lines : undefined}
        style={[styles.text, textClr.secondary]}
      />
      {isLong && (
        <Touchable aria-expanded={isUnfolded} onPress={() => onToggle(!isUnfolded)} style={styles.toggle}>
          <Label text={t(isUnfolded ? 'show-less' : 'read-more')} style={IS_ULO ? textClr.theme : textClr.default} />
        </Touchable>
      )}
    </Section>
  );
}

export function Information({ facts }: { readonly facts: AppFacts }) {
  const { textClr } = useTheme();
  const { company, version, updated, website, support } = facts;
  // A missing or unreadable date ends up falsy here, so its row is dropped instead of showing a
  // badly formatted date.
  const date = updated && dayjs(updated).isValid() && capitalize(getFormattedDate('servicesAppDateFormat', updated));
  // The double negation turns an empty string into false, so that no bare string is left as a
  // child of a View.
  const plain = (text?: string | false) => !!text && <Label text={text} style={textClr.primary} />;
  // The order here is the order on the page. The const assertion keeps each pair a tuple with a
  // literal label, which serves as the text key and as the React key.
  const rows = [
    ['company', plain(company)],
    ['app-version', plain(version)],
    ['last-update', plain(date)],
    ['app-website', !!website && <CustomLink key="website" text={website} />],
    ['app-email', !!support && <CustomLink key="support" text={support} />],
  ] as const;

  // If no fact has a value, the title still stands alone. Labels and values share the width one to
  // two.
  return (
    <Section title={t('information')}>
      {rows.map(
        ([label, value]) =>
          value && (
            <View key={label} style={styles.row}>
              <Label text={t(label)} style={[styles.label, textClr.quaternary]} />
              <View style={styles.value}>{value}</View>
            </View>
          ),
      )}
    </Section>
  );
}

/** A website, or an address to write to. */
function CustomLink({ text }: { readonly text: string }) {
  // The text is shown as it came, and targetOf works out what to open only at the press.
  const { textClr } = useTheme();
  return <Label text={text} onPress={() => openURL(targetOf(text))} style={[styles.link, textClr.theme]} />;
}

/**
 * The toggle is at least 40 high to be easy to hit. Its negative margin takes back the section's
 * gap of the same size, so the text above stays close.
 */
const styles = StyleSheet.create({
  section: { gap: space[1], paddingVertical: space[2], borderTopWidth: StyleSheet.hairlineWidth },
  title: { ...styleAtoms.font18, fontWeight: '600' },
  text: { lineHeight: 24 },
  toggle: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 40, marginVertical: -space[1] },
  row: { flexDirection: 'row', gap: space[2], paddingVertical: 2 },
  label: { flex: 1, textAlign: 'right' },
  value: { flex: 2 },
  link: { textDecorationLine: 'underline' },
});
