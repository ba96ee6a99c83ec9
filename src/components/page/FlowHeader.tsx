/*
 * Draws a centred heading with an optional smaller line below it, and passes the heading's text to
 * `useStepName` as it renders. The caller's styles come last in each list, so they win over the
 * built-in ones; `MainHeader.tsx` adds its padding that way.
 */
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { useStepName } from '../dialogs/layers';
import { Label } from '../text/Label';
import { textStyles } from '../text/textStyles';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';

export interface HeaderProps {
  readonly topLabel?: string;
  readonly topLabelStyle?: StyleProp<TextStyle>;
  readonly bottomLabel?: string;
  readonly bottomLabelStyle?: StyleProp<TextStyle>;
  readonly style?: StyleProp<ViewStyle>;
}

/** The large heading of a page in a set-up flow. It brings no room above or below. */
export function MainHeaderComponent(props: HeaderProps & { readonly linesNumber?: number }) {
  // Without a `topLabel` the hook still gets a string and the first `Label` is still drawn, but it
  // loses its heading role, so no empty heading is announced. `linesNumber` limits this label
  // alone.
  const { topLabel = '', bottomLabel } = props;
  const { textClr } = useTheme();
  useStepName(topLabel);
  return (
    <View style={[styleAtoms.itemsCenter, styleAtoms.ph3, props.style]}>
      <Label
        role={topLabel ? 'heading' : undefined}
        text={topLabel}
        linesNumber={props.linesNumber}
        style={[textStyles.headerTitle, styleAtoms.pb1, textClr.primary, props.topLabelStyle]}
      />
      {bottomLabel ? (
        <Label text={bottomLabel} style={[textStyles.subHeader, textClr.quaternary, props.bottomLabelStyle]} />
      ) : null}
    </View>
  );
}
