// The box and the lines that the cards of the side menu are made of.
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';

interface CardProps {
  readonly children: ReactNode;
  readonly onPress: () => void;
  /** A press leads somewhere. Otherwise keyboards and screen readers go straight to what the card holds. */
  readonly isButton: boolean;
  readonly style?: StyleProp<ViewStyle>;
}

export function Card({ children, onPress, isButton, style }: CardProps) {
  const { bgClr, borderClr } = useTheme();
  const border = useThemeName() === 'dark' ? borderClr.transparent : borderClr.quaternary;
  const box = { children, onPress, style: [styles.card, bgClr.secondary, border, style] };
  return isButton ? <Touchable activeOpacity={1} {...box} /> : <Pressable accessible={false} tabIndex={-1} {...box} />;
}

export type Sign = IconName | 'spinner';

interface CardLineProps {
  readonly sign: Sign;
  readonly text: string;
  /** A second line, which tells what a press does. */
  readonly offer?: string;
}

export function CardLine({ sign, text, offer }: CardLineProps) {
  const { textClr, tintClr } = useTheme();
  const signColors: { readonly [Name in Sign]?: string } = {
    done: colors.greenSuccess,
    error: tintClr.error.tintColor,
  };
  const color = signColors[sign] ?? tintClr.quaternary.tintColor;
  return (
    <View style={styles.line}>
      <View aria-hidden style={styles.sign}>
        {sign === 'spinner' ? <Spinner size="small" color={color} /> : <Icon name={sign} color={color} />}
      </View>
      <View style={styleAtoms.flx1}>
        <Label text={text} style={[styleAtoms.font15, textClr.primary]} />
        {offer ? <Label text={offer} style={[styles.offer, textClr.primary]} /> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    justifyContent: 'center',
    minHeight: 62,
    marginHorizontal: 9,
    marginTop: 4,
    marginBottom: 12,
    borderWidth: 1,
    borderRadius: 14,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.06)',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 12 },
  sign: { width: 24, alignItems: 'center' },
  offer: { marginTop: 2, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
