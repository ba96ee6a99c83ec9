// The parts of a list of people with access, for folders and albums alike.

import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { Icon } from '@/components/icons/Icon';
import { Illustration } from '@/components/list/Illustration';
import { Spinner, useIsLate } from '@/components/page/Spinner';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { Rows } from '@/components/rows/Rows';
import { BaseText } from '@/components/text/BaseText';
import { LiveRegion } from '@/components/text/LiveRegion';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { GET_PERMISSION } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { getPersonName, upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getNonGeneratedAvatar } from '@/store/people/avatars';
import type { Person } from '@/store/people/names';
import { getIsPasscodeVisible } from '@/store/selectors';

const ROW_HEIGHT = 70;
const heightOf = () => ROW_HEIGHT;
const keyOf = ({ id }: { readonly id: string }) => id;

export function Heading({ text }: { readonly text: string }) {
  const { textClr } = useTheme();
  return <BaseText role="heading" text={upperCase(text)} style={[styles.heading, textClr.quaternary]} />;
}

/** The picture and the name of what is shared. */
export function SharedItem({ name, children }: { readonly name?: string; readonly children: ReactNode }) {
  const { textClr } = useTheme();
  return (
    <View style={styles.item}>
      <View style={styles.itemPicture}>{children}</View>
      {name ? (
        <BaseText text={name} truncate ellipsizeMode="middle" style={[styles.itemName, textClr.primary]} />
      ) : null}
    </View>
  );
}

interface PeopleListProps<Row> {
  readonly rows: readonly Row[];
  readonly renderRow: (row: Row) => ReactNode;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
  readonly error: ReactNode;
  readonly noHeading?: boolean;
}

export function PeopleList<Row extends { readonly id: string }>(props: PeopleListProps<Row>) {
  const { error, noHeading, refreshing, ...list } = props;
  const isLate = useIsLate();
  return (
    <>
      {!noHeading && <Heading text={t('people-with-access')} />}
      <Rows
        {...list}
        refreshing={refreshing && isLate}
        testID="people-with-access"
        staysAtTop
        keyOf={keyOf}
        heightOf={heightOf}
        header={error || undefined}
      />
    </>
  );
}

interface PersonRowProps {
  readonly person: Person & { readonly permissionRemoved?: boolean };
  /** Stands behind the name: "(you)", "(owner)". */
  readonly tag?: string;
  /** A last line: through which folder the person has access. */
  readonly note?: string;
  readonly onRemove?: () => void;
  readonly children?: ReactNode;
}

export function PersonRow({ person, tag, note, onRemove, children }: PersonRowProps) {
  const { borderClr, textClr } = useTheme();
  const { email, permissionRemoved } = person;
  const name = getPersonName(person);
  const dimmed = permissionRemoved && styles.dimmed;
  const small = [styles.small, textClr.quaternary];
  const remove = t('private-share-delete-btn');
  return (
    <View testID={`person-${email}`} style={[styles.row, styleAtoms.borderBHL, borderClr.quaternary]}>
      <View>
        <UserAvatar source={{ uri: getNonGeneratedAvatar(person) }} style={dimmed} />
        {permissionRemoved && <Spinner size="small" color={textClr.primary.color} style={StyleSheet.absoluteFill} />}
      </View>
      <View style={[styles.texts, dimmed]}>
        <View style={styles.firstLine}>
          <BaseText text={name || email} truncate style={[styles.name, textClr.primary]} />
          {tag ? <BaseText text={tag} style={small} /> : null}
        </View>
        {name ? <BaseText text={email} truncate style={small} /> : null}
        {note ? <BaseText text={note} truncate style={small} /> : null}
      </View>
      {children}
      {onRemove && (
        <IconButton
          name="close"
          size={18}
          accessibilityLabel={remove}
          testID={remove}
          disabled={permissionRemoved}
          onPress={onRemove}
          style={dimmed}
        />
      )}
    </View>
  );
}

/** "You" wins where both hold. */
export function roleOf(isSelf: boolean, isOwner: boolean) {
  if (isSelf) return t('people-with-access-you');
  return isOwner ? t('owner') : undefined;
}

export const inBrackets = (text?: string) => text && `(${text})`;

export function LevelIcon({ value, isInactive }: { readonly value?: string; readonly isInactive?: boolean }) {
  const { textClr } = useTheme();
  const canEdit = GET_PERMISSION.IS_WRITE_AND_READ(value);
  if (!canEdit && !GET_PERMISSION.IS_READ_ONLY(value)) return null;
  const { color } = isInactive ? textClr.quaternary : textClr.primary;
  return (
    <View role="img" aria-label={t(canEdit ? 'can-edit' : 'can-view-only')}>
      <Icon name={canEdit ? 'rename' : 'show'} size={17} color={color} />
    </View>
  );
}

interface LoadingErrorProps {
  readonly texts: 'private-share-init-error' | 'people-with-access-error';
  readonly children?: ReactNode;
}

export function LoadingError({ texts, children }: LoadingErrorProps) {
  const { textClr } = useTheme();
  const [fault, advice] = [t(`${texts}-1`), t(`${texts}-2`)];
  return (
    <LiveRegion role="alert" text={`${fault}. ${advice}`} style={styles.error}>
      <Illustration name="error" size={100} />
      <BaseText text={fault} style={[styles.name, styles.centred, textClr.primary]} />
      <BaseText text={advice} style={[styles.small, styles.centred, textClr.quaternary]} />
      {children}
    </LiveRegion>
  );
}

/** Asks before access is taken away. The question waits behind the passcode lock. */
export function useRemoval<Row>(remove: (row: Row) => void) {
  const [row, ask] = useState<Row>();
  const isLocked = useSelector(getIsPasscodeVisible);
  const dialog = row && !isLocked && (
    <ModalDialog
      promptModal
      warningModal={!IS_ULO}
      title={t('remove-access-msg-title')}
      infoDescription={t('remove-access-msg-body')}
      confirmText={t('remove-access-primary-btn')}
      cancelText={t('cancel')}
      cancelAction={() => ask(undefined)}
      confirmAction={() => {
        ask(undefined);
        remove(row);
      }}
    />
  );
  return { ask, dialog };
}

const styles = StyleSheet.create({
  heading: {
    paddingHorizontal: space[2],
    paddingVertical: space[1],
    fontSize: 12,
    fontWeight: '600',
    letterSpacing: 0.5,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: space[2], padding: space[2], paddingBottom: space[1] },
  itemPicture: { borderRadius: 6, overflow: 'hidden' },
  itemName: { flex: 1, fontSize: 17, fontWeight: '600' },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', marginHorizontal: space[2] },
  texts: { flex: 1, marginLeft: space[2], marginRight: space[1] },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  name: { flexShrink: 1, fontSize: 15, fontWeight: '500' },
  small: { fontSize: 13 },
  dimmed: { opacity: 0.3 },
  error: { alignItems: 'center', gap: space[1], padding: space[2] },
  centred: { textAlign: 'center' },
});
