/*
 * Builds the icon, name and small text of an app once, then wraps that content either in a plain
 * view or in a bordered row with a chevron. Whether onPush is given settles the differences
 * between the two: the heading role and size, the summary or the company, and what can be pressed.
 * The block selects nothing from the store and dispatches nothing itself, so its callers decide
 * what a press does.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Breadcrumb } from '@/components/kit/marks';
import { BaseText } from '@/components/text/BaseText';
import { SmallLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import type { AppFacts } from './records';

interface AppsItemBlockProps {
  /**
   * Just these four facts are asked for, so a caller without an app record can pass a plain
   * object, as the import row of the apps page does with a name and a summary.
   */
  readonly app: Pick<AppFacts, 'name' | 'icon' | 'summary' | 'company'>;
  /** Stands in place of the app's icon. */
  readonly picture?: ReactNode;
  readonly showBreadcrumb?: boolean;
  /** With it the block is a row of the list, and without it the head of the app's page. */
  readonly onPush?: () => void;
}

export function AppsItemBlock({ app, picture, showBreadcrumb, onPush }: AppsItemBlockProps) {
  const { textClr, tintClr, borderClr } = useTheme();
  // A missing or empty address gives the grid glyph. The image is laid absolutely over its box, so
  // it takes its size from styles.icon and has none of its own.
  const icon = app.icon ? (
    <Image source={{ uri: app.icon }} aria-hidden style={StyleSheet.absoluteFill} />
  ) : (
    <Icon name="grid" size={28} color={colors.gray999} />
  );
  // A picture wins over the icon through ??, so the icon is drawn only when the picture is null or
  // undefined.
  const content = (
    <>
      <View style={styles.icon}>{picture ?? icon}</View>
      <View style={styles.texts}>
        <BaseText
          role={onPush ? undefined : 'heading'}
          text={app.name}
          style={[styles.name, !onPush && styles.heading, textClr.primary]}
        />
        <SmallLabel
          text={onPush ? app.summary : app.company}
          linesNumber={3}
          style={[styles.line, textClr.quaternary]}
        />
        {showBreadcrumb && <Breadcrumb position={styles.dot} />}
      </View>
    </>
  );
  if (!onPush) return <View style={styles.block}>{content}</View>;

  // The chevron stands beside the Touchable and not inside it, which makes it a button with its
  // own spoken label. Both call the same onPush.
  return (
    <View style={[styles.row, styleAtoms.borderBHL, borderClr.quaternary]}>
      <Touchable activeOpacity={0.2} onPress={onPush} style={[styles.block, styles.pressable]}>
        {content}
      </Touchable>
      <IconButton
        name="chevron"
        size={20}
        iconStyle={tintClr.quaternary}
        accessibilityLabel={t('app-detailed-view-a11y')}
        onPress={onPush}
      />
    </View>
  );
}

/**
 * The name keeps 20 free on its right so that a long one does not run under the dot, which sits at
 * the right edge of the texts. The hidden overflow cuts a square icon to the rounded corners.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: 4 },
  block: { flexDirection: 'row', alignItems: 'center', gap: space[2] },
  pressable: { flex: 1, paddingVertical: 12, paddingLeft: space[2] },
  // Icons are made for a light ground.
  icon: {
    width: space[4],
    height: space[4],
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, fontWeight: '600', paddingRight: 20 },
  heading: { fontSize: 20 },
  line: { lineHeight: 18 },
  dot: { top: 4, right: 0 },
});
