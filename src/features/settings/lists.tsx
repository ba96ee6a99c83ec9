// What the pages of the settings are laid out with.
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { Spinner } from '@/components/page/Spinner';
import { Scroller } from '@/components/rows/Scroller';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';

interface ListPageProps {
  readonly title: string;
  readonly onBack: () => void;
  readonly closeButton?: boolean;
  /** Without the darker ground that sets groups of rows apart. */
  readonly isPlain?: boolean;
  /** With it the column can be pulled down. */
  readonly onRefresh?: () => void;
  readonly refreshing?: boolean;
  readonly children: ReactNode;
}

/** A bar over a column of rows. */
export function ListPage({ title, onBack, closeButton, isPlain, onRefresh, refreshing, children }: ListPageProps) {
  const { bgClr } = useTheme();
  return (
    <Page edges={OPEN_BOTTOM}>
      <NavigationBar defaultLeft closeButton={closeButton} leftOnPress={onBack} title={title} />
      <View style={[styleAtoms.flx1, !isPlain && bgClr.tertiary]}>
        {onRefresh ? (
          <Scroller refreshing={refreshing} onRefresh={() => onRefresh()} contentContainerStyle={column}>
            {children}
          </Scroller>
        ) : (
          <ScrollView contentContainerStyle={column}>{children}</ScrollView>
        )}
      </View>
    </Page>
  );
}

/** The heading of a section. */
export function ListSeparator({ title, spinner }: { readonly title: string; readonly spinner?: boolean }) {
  const { textClr } = useTheme();
  return (
    <View style={styles.separator}>
      <BaseText role="heading" text={upperCase(title)} style={[styles.title, textClr.quaternary]} />
      {spinner && <Spinner size="small" />}
    </View>
  );
}

interface GroupProps {
  readonly title?: string;
  /** Stands between the heading and the rows. */
  readonly about?: string;
  readonly children: ReactNode;
}

/** Rows that belong together, under a heading or else after a gap. */
export function Group({ title, about, children }: GroupProps) {
  const { bgClr, borderClr, textClr } = useTheme();
  return (
    <>
      {title ? <ListSeparator title={title} /> : null}
      {about ? <BaseText text={about} style={[styles.about, textClr.quaternary]} /> : null}
      <View style={[styles.group, !title && styles.apart, bgClr.secondary, borderClr.quaternary]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({
  /** Ends clear of the phone's own buttons, over which the ground goes on. */
  end: { paddingBottom: space[4] },
  separator: { flexDirection: 'row', alignItems: 'center', paddingTop: 26, paddingBottom: 8, paddingHorizontal: 16 },
  title: { flex: 1, fontSize: 12, lineHeight: 16, letterSpacing: 0.4 },
  about: { paddingHorizontal: 16, paddingBottom: 12, fontSize: 13, lineHeight: 18 },
  group: { borderTopWidth: StyleSheet.hairlineWidth },
  apart: { marginTop: 24 },
});

export const column = [styleAtoms.tabletLandscapeWidth, styles.end];
