/*
 * Offers people for the address field: a list narrowed by the word being typed, and a link that
 * opens the phone's contacts. No choice is kept here. It goes up through one callback, and the
 * caller's new text comes back as a prop, from which the list is worked out again. A tapped row
 * hands over its address with the word and the name, an address from the contacts comes alone.
 */
import { useMemo, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { BaseText } from '@/components/text/BaseText';
import { MarkedText } from '@/components/text/MarkedText';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { _zwj, DEFAULT_DEVICE_NAME } from '@/config/constants';
import { getPersonName } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { ui } from '@/store/actions/app/ui';
import { getAvatarSource } from '@/store/people/avatars';
import type { SuggestionRecord } from '@/store/state/content/sharing';
import { useActions } from '@/store/useActions';
import { pickEmail } from '../emails';
import { Heading } from '../people/PeopleList';
import { matching } from './address';

/**
 * Used for the style of a row and for the layout sums of the list. The two must agree, or the list
 * would scroll to wrong places.
 */
const ROW_HEIGHT = 55;
/** Android's keyboard covers the end of the list. */
const ROOM_FOR_KEYBOARD = 165;

/**
 * Lets the list place rows without measuring them: row 3 starts at 55 * 3 = 165. A header or
 * separators inside the list would have to be added to the offset.
 */
const getItemLayout = (_: unknown, index: number) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index });

interface Props {
  readonly suggestedContacts: readonly SuggestionRecord[];
  /**
   * Narrows the list and is marked in the rows.
   */
  readonly searchValue: string;
  /** The field's whole text. */
  readonly selectedEmails: string;
  /** With the word that found the address and whose it is, unless that was picked from the phone's contacts. */
  readonly onSelectSuggestion: (address: string, foundBy?: string, name?: string) => void;
}

/** The panel under the address field. */
export function PrivateShareSuggestions({ suggestedContacts, searchValue, selectedEmails, onSelectSuggestion }: Props) {
  const { textClr } = useTheme();
  const { onInviteUsersDialogVisible } = useActions(ui);
  // A ref and not a state, because it changes at once: a second tap that comes before the next
  // rendering already sees it.
  const isPicking = useRef(false);
  // Filters again only when one of the three inputs changes, not at each rendering.
  const entries = useMemo(
    () => matching(suggestedContacts, selectedEmails, searchValue),
    [suggestedContacts, selectedEmails, searchValue],
  );

  // Ignores taps while a pick is under way.
  async function pick() {
    if (isPicking.current) return;
    isPicking.current = true;
    // Set before the wait and cleared after it, so the store knows of the dialog for as long as it
    // is open.
    onInviteUsersDialogVisible(true);
    const whyAccess = t('private-share-invite-contacts-not-granted-msg', { productName: DEFAULT_DEVICE_NAME });
    // The wrapper passes on the address alone, so `foundBy` and `name` stay undefined, as the
    // callback's contract says for contacts.
    await pickEmail((address) => onSelectSuggestion(address), whyAccess);
    isPicking.current = false;
    onInviteUsersDialogVisible(false);
  }

  return (
    <View testID="share-suggestions" style={styles.panel}>
      <View style={styles.header}>
        <Heading text={t('suggestions')} />
        <Touchable onPress={pick} style={styles.link}>
          <BaseText text={t('select-contacts')} style={[styles.linkText, textClr.default]} />
        </Touchable>
      </View>
      {/* In this list a tap chooses at once. In `Rows` it would only close the keyboard. */}
      <FlatList
        data={entries}
        keyExtractor={(_, index) => String(index)}
        getItemLayout={getItemLayout}
        windowSize={3}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={!isIOS && styles.aboveKeyboard}
        renderItem={({ item }) => <Suggestion entry={item} word={searchValue} onPress={onSelectSuggestion} />}
        ListEmptyComponent={<BaseText text={t('no-suggestions-found')} style={[styles.nothing, textClr.quaternary]} />}
      />
    </View>
  );
}

interface SuggestionProps {
  readonly entry: SuggestionRecord;
  readonly word: string;
  /**
   * Taken from the panel's own props, so the two signatures cannot drift apart.
   */
  readonly onPress: Props['onSelectSuggestion'];
}

function Suggestion({ entry, word, onPress }: SuggestionProps) {
  const { borderClr, textClr } = useTheme();
  const { email = '', showEmail } = entry;
  // May be empty. The address then stands in the place and style of the name, and the label for
  // screen readers is trimmed to it.
  const name = getPersonName(entry);
  // During a search the match may lie in the address alone, so it has to be visible. A named
  // person without `showEmail` shows only the name while the word is empty, and both from the
  // first letter on.
  const showsEmail = showEmail || !name || !!word;
  return (
    <Touchable
      accessibilityLabel={`${name} ${email}`.trim()}
      onPress={() => onPress(email, word, name)}
      style={[styles.row, styleAtoms.borderBHL, borderClr.quaternary]}
    >
      <UserAvatar source={{ uri: getAvatarSource(entry) }} />
      <View style={styles.texts}>
        {name ? <MarkedText text={name} word={word} joiner={_zwj} style={[styles.name, textClr.primary]} /> : null}
        {showsEmail && (
          <MarkedText
            text={email}
            word={word}
            joiner={_zwj}
            style={name ? [styles.email, textClr.quaternary] : [styles.name, textClr.primary]}
          />
        )}
      </View>
    </Touchable>
  );
}

/**
 * The height of `row` includes its border, as React Native counts borders within it, so each row
 * takes up exactly `ROW_HEIGHT`. Vertical margins or a gap between rows would break the sums in
 * `getItemLayout`.
 */
const styles = StyleSheet.create({
  panel: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  link: { flexShrink: 1, minHeight: MIN_TOUCH_SIZE, justifyContent: 'center', paddingHorizontal: space[2] },
  linkText: { fontSize: 14, fontWeight: '600', textAlign: 'right' },
  aboveKeyboard: { paddingBottom: ROOM_FOR_KEYBOARD },
  nothing: { padding: space[2], fontSize: 15 },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: space[2], marginHorizontal: space[2] },
  texts: { flex: 1 },
  name: { fontSize: 15 },
  email: { fontSize: 13 },
});
