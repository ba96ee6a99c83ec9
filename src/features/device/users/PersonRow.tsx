import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { PRESSED_OPACITY, RowArrow, useRowStyle } from '@/components/settings/Row';
import { Label, SmallLabel } from '@/components/text/Label';
import { useTheme } from '@/components/theme/useTheme';
import { localNumber } from '@/i18n/numbers';
import { t } from '@/i18n/t';
import type { getDeviceUsersSorted } from '@/store/selectors';

export type Member = ReturnType<typeof getDeviceUsersSorted>[number];

/** Older boxes do not tell what each person stores, others may fail to, and "0 B" would be untrue. */
export function storageLineOf({ storageUsed, storageUsedString, storageUsedPercent }: Member, total: string) {
  if (storageUsed === undefined) return undefined;
  return t('used-of-total-user', {
    used: localNumber(storageUsedString),
    ratio: localNumber(storageUsedPercent),
    total,
  });
}

interface PersonRowProps {
  readonly name: string;
  readonly picture?: string | null;
  /** The second line. */
  readonly note?: string;
  /** A spinner stands in place of the second line. */
  readonly isNoteLoading?: boolean;
  /** Shows a cross in place of the arrow. */
  readonly removes?: boolean;
  readonly accessibilityLabel?: string;
  readonly testID?: string;
  /** Without it the row only tells. */
  readonly onPress?: () => void;
}

/** A member of the box, somebody who asks to become one, or an address that was invited. */
export function PersonRow({ name, picture, note, isNoteLoading, removes, onPress, ...named }: PersonRowProps) {
  const { textClr, tintClr } = useTheme();
  const style = useRowStyle();
  const person = (
    <>
      <UserAvatar source={{ uri: picture }} style={styles.avatar} />
      <View style={styles.texts}>
        <Label text={name} truncate style={textClr.primary} />
        {isNoteLoading && <Spinner size="small" style={styles.spinner} />}
        {note && !isNoteLoading ? <SmallLabel text={note} linesNumber={2} style={textClr.quaternary} /> : null}
      </View>
    </>
  );
  if (!onPress)
    return (
      <View testID={named.testID} style={style}>
        {person}
      </View>
    );
  return (
    <Touchable {...named} spokenNote={note ?? ''} activeOpacity={PRESSED_OPACITY} onPress={onPress} style={style}>
      {person}
      {removes ? <Icon name="close" size={20} style={tintClr.quaternary} /> : <RowArrow />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 44, height: 44, marginRight: 4 },
  texts: { flex: 1, gap: 2 },
  spinner: { alignSelf: 'flex-start' },
});
