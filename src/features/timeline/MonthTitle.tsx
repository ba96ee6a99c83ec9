import { StyleSheet } from 'react-native';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

const format = new Intl.DateTimeFormat('en', { month: 'long', year: 'numeric', timeZone: 'UTC' });

/** `month` is written as "2026-12", and empty for files without a date. */
export function MonthTitle({ month }: { month: string }) {
  const { textClr } = useTheme();
  const title = month ? format.format(new Date(`${month}-01`)) : t('no-date');
  return <Label text={title} style={[styles.title, textClr.primary]} />;
}

const styles = StyleSheet.create({
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', paddingHorizontal: 16, paddingTop: 22 },
});
