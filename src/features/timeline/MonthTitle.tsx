import { StyleSheet } from 'react-native';
import { Label } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';

/** `month` is written as "2026-12", and empty for files without a date. */
export function MonthTitle({ month }: { month: string }) {
  const { textClr } = useTheme();
  const title = month ? getDateFormatted(month, 'PHOTOS_TAB') : t('no-date');
  return <Label text={title} style={[styles.title, textClr.primary]} />;
}

const styles = StyleSheet.create({
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', paddingHorizontal: 16, paddingTop: 22 },
});
