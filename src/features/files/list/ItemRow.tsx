import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Touchable, type TouchableProps } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { SmallLabel } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { COMPONENT, FILE_EXPLORER_ROW_HEIGHT } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';
import { splitLine } from './splitLine';

export const PICTURE_SIZE = isTablet ? 60 : 48;

// What `Rows` needs to know of these rows.
export const heightOfRow = () => FILE_EXPLORER_ROW_HEIGHT;
export const keyOfRow = ({ id }: { readonly id: string }) => id;

export const dateOf = ({ mTime }: FileRecord) => (mTime ? getDateFormatted(mTime, COMPONENT.FILE_EXPLORER) : '');

interface ItemRowProps
  extends Pick<
    TouchableProps,
    'onPress' | 'onLongPress' | 'disabled' | 'role' | 'aria-checked' | 'accessibilityLabel' | 'spokenNote'
  > {
  readonly picture: ReactNode;
  readonly name?: string;
  /** The part of the name that a search has found. */
  readonly highlight?: string;
  /** The second line; on a tablet it stands at the end of the first, if the window has the room. */
  readonly note?: string;
  readonly isShared?: boolean;
  readonly isDimmed?: boolean;
  /** A sign at the end of the row, which is pressed with it. */
  readonly mark?: ReactNode;
  /** A control of its own at the end of the row. */
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
}

/** A file, a folder or a network share as one line of a list. */
export function ItemRow(props: ItemRowProps) {
  const { picture, name = '', highlight, note, isShared, isDimmed, mark, children, style, ...presses } = props;
  const { borderClr, textClr, tintClr } = useTheme();
  return (
    <View style={[styles.row, style]}>
      <Touchable
        accessibilityLabel={t('link-to-open-file-or-folder-a11y', { fileOrFolder: name })}
        spokenNote={note ?? ''}
        {...presses}
        testID={`link-to-open-${name}`}
        activeOpacity={0.4}
        style={[styles.item, !!children && styles.beforeControl, isDimmed && styles.dimmed]}
      >
        {picture}
        <View style={styles.texts}>
          <Name name={name} highlight={highlight} style={[styles.name, textClr.primary]} />
          {(!!note || isShared) && (
            <View style={styles.note}>
              {isShared && (
                <View testID="icon-share">
                  <Icon name="shared" size={16} style={tintClr.quaternary} />
                </View>
              )}
              <SmallLabel text={note} truncate style={[styles.shrinking, textClr.quaternary]} />
            </View>
          )}
        </View>
        {mark}
      </Touchable>
      {children && <View style={styles.control}>{children}</View>}
      <View style={[styles.separator, styleAtoms.borderBHL, borderClr.quaternary]} />
    </View>
  );
}

interface OptionsButtonProps {
  readonly fileName: string;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

/** The control that opens a row's menu. */
export const OptionsButton = ({ fileName, ...press }: OptionsButtonProps) => (
  <IconButton
    name="more"
    size={20}
    iconStyle={useTheme().tintClr.quaternary}
    accessibilityLabel={t('button-to-open-options-for-file', { fileName })}
    testID={`button-to-open-options-for-${fileName}`}
    {...press}
  />
);

/** A row's picture, with a spinner over it while the item is being deleted. */
export function RowPicture({ trashed, children }: { readonly trashed?: boolean; readonly children: ReactNode }) {
  const { tintClr } = useTheme();
  return (
    <View>
      {children}
      {trashed && <Spinner size="small" color={tintClr.primary.tintColor} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

function Name({ name, highlight, style }: { name: string; highlight?: string; style: StyleProp<TextStyle> }) {
  const pieces = highlight ? splitLine(name, highlight) : undefined;
  // Android measures a line too short, and would cut into its last letter.
  if (!pieces) return <BaseText text={isAndroid ? `${name}  ` : name} truncate ellipsizeMode="middle" style={style} />;
  const [before, match, after] = pieces;
  return (
    <BaseText truncate style={style}>
      {before}
      <BaseText text={match} style={[style, styleAtoms.bold]} />
      {after}
    </BaseText>
  );
}

const CONTROL_WIDTH = 56;

const styles = StyleSheet.create({
  row: { flex: 1 },
  item: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space[2], paddingHorizontal: space[2] },
  beforeControl: { paddingRight: CONTROL_WIDTH + (isTablet ? space[3] : 0) },
  dimmed: { opacity: 0.5 },
  texts: isTablet
    ? { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space[2], rowGap: 3 }
    : { flex: 1, gap: 3 },
  name: { flexShrink: 1, fontSize: 16, ...(isTablet && { flexGrow: 1, flexBasis: 240, fontSize: 18 }) },
  note: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrinking: { flexShrink: 1 },
  control: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: CONTROL_WIDTH,
    justifyContent: 'center',
    alignItems: 'center',
  },
  separator: { position: 'absolute', left: PICTURE_SIZE + 2 * space[2], right: 0, bottom: 0 },
});
