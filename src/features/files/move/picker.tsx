// What the screens have in common on which a folder or some files are picked.
import type { ReactNode } from 'react';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { asBar, OPEN_BOTTOM, Page } from '@/components/page/Page';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useThemeName } from '@/components/theme/useTheme';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';

export function useAccent() {
  const themeName = useThemeName();
  return { backgroundColor: IS_ULO && themeName !== 'dark' ? colors[themeName] : colors.default };
}

interface PickerBarProps {
  readonly title?: string;
  /** The title is a sentence that ends with a name. It is cut in its middle. */
  readonly isWide?: boolean;
  readonly left?: ReactNode;
  readonly onCancel: () => void;
}

export function PickerBar({ title, isWide, left, onCancel }: PickerBarProps) {
  const accent = useAccent();
  return (
    <Page edges={OPEN_BOTTOM} style={[asBar, accent]}>
      <LightStatusBar />
      <NavigationBar
        title={title}
        ellipsizeMode={isWide ? 'middle' : 'tail'}
        titleStyles={styleAtoms.white}
        left={left}
        right={<BarTextButton text={t('cancel')} color={colors.white} onPress={() => onCancel()} />}
        style={accent}
        noBorder
      />
    </Page>
  );
}
