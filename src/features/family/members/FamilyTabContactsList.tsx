import { memo, useCallback, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { Rows } from '@/components/rows/Rows';
import type { RowsHandle } from '@/components/rows/types';
import { Label } from '@/components/text/Label';
import { MarkedText, searchable } from '@/components/text/MarkedText';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { EMAILS_SEPARATOR } from '@/config/constants';
import { withWord } from '@/features/sharing/form/address';
import { t } from '@/i18n/t';
import { getAvatarSource } from '@/store/people/avatars';
import type { PhoneContactRecord } from '@/store/state/content/people';

const ROW_HEIGHT = 64;

interface Row {
  readonly key: string;
  readonly contact: PhoneContactRecord;
  /** What a typed word is looked for in, made once and not at every typed letter. */
  readonly searched: string;
}

const rowOf = (contact: PhoneContactRecord, index: number): Row => ({
  key: `${contact.recordID}-${index}`,
  contact,
  searched: searchable(`${contact.userFullName}\n${contact.email}`),
});
const keyOf = ({ key }: Row) => key;
const heightOf = () => ROW_HEIGHT;

interface Props {
  readonly contacts: readonly PhoneContactRecord[];
  readonly searchValue: string;
  /** The text of the address field. */
  readonly selectedEmails: string;
  readonly onToggle: (contact: PhoneContactRecord, isSelected: boolean) => void;
}

/** The phone's contacts that match what is being typed. Those whose address stands in the field are ticked. */
export function FamilyTabContactsList({ contacts, searchValue, selectedEmails, onToggle }: Props) {
  const { textClr } = useTheme();
  const list = useRef<RowsHandle<Row>>(null);
  const all = useMemo(() => contacts.map(rowOf), [contacts]);
  const rows = useMemo(
    () => withWord(all, ({ searched }) => searched, selectedEmails, searchValue),
    [all, selectedEmails, searchValue],
  );
  useEffect(() => list.current?.scrollTo({}), [searchValue]);

  const renderRow = useCallback(
    ({ contact }: Row) => {
      const isSelected = selectedEmails.split(EMAILS_SEPARATOR).includes(contact.email);
      return <Contact contact={contact} search={searchValue} isSelected={isSelected} onToggle={onToggle} />;
    },
    [searchValue, selectedEmails, onToggle],
  );

  if (rows.length === 0) return <Label text={t('no-suggestions-found')} style={[styles.none, textClr.secondary]} />;
  return (
    <Rows
      ref={list}
      testID="family-contacts"
      rows={rows}
      keyOf={keyOf}
      heightOf={heightOf}
      renderRow={renderRow}
      staysAtTop
    />
  );
}

interface ContactProps extends Pick<Props, 'onToggle'> {
  readonly contact: PhoneContactRecord;
  readonly search: string;
  readonly isSelected: boolean;
}

const Contact = memo(function Contact({ contact, search, isSelected, onToggle }: ContactProps) {
  const { textClr, tintClr } = useTheme();
  const { email, userFullName } = contact;
  return (
    <Touchable
      role="checkbox"
      aria-checked={isSelected}
      onPress={() => onToggle(contact, isSelected)}
      style={styles.row}
    >
      <UserAvatar source={{ uri: getAvatarSource(contact) }} />
      <View style={styles.texts}>
        {!!userFullName && <MarkedText text={userFullName} word={search} style={[styles.name, textClr.primary]} />}
        <MarkedText text={email} word={search} style={[styles.address, textClr.quaternary]} />
      </View>
      {isSelected && <Icon name="check" size={18} bold style={tintClr.theme} />}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  none: { padding: 20, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: space[2], height: ROW_HEIGHT, paddingHorizontal: 20 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16 },
  address: { fontSize: 14 },
});
