/*
 * Draws the search field and decides what typing, submitting and clearing do. The text lives in
 * the store, not in the component, so every keystroke goes out as an action and comes back as
 * `value`. With groups available, typing dispatches only the suggestion action and the search key
 * starts the file search; without them, each change goes straight to the file search. The parent
 * learns through `onTooShort` whether to show its message.
 */
import { useEffect, useRef } from 'react';
import { Platform, StyleSheet, TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Icon } from '@/components/icons/Icon';
import { fontOf } from '@/components/text/fonts';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { roomFor } from '@/components/useTyped';
import { isAndroid } from '@/config/checks';
import { IS_PVO } from '@/config/flags';
import { isNarrowPhone } from '@/config/phone';
import { canBeSent } from '@/features/files/explorer/searchState';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { files } from '@/store/actions/content/files';
import { search } from '@/store/actions/content/search';
import { getSearchString, isTagLocationGroupsAvailable } from '@/store/selectors';
import { useActions } from '@/store/useActions';

const LONGEST_TEXT = 30;
/**
 * Half of this is the bar's corner radius, 24, which gives it fully round ends.
 */
const HEIGHT = 48;

/** Android's keyboard for addresses corrects nothing. In a browser such a field would drop the blanks around its text. */
const KEYBOARD = isAndroid && Platform.OS !== 'web' ? 'email-address' : 'default';

/**
 * An empty or blank field is not called too short, so no message appears before anything has been
 * typed.
 */
const isTooShort = (text: string) => !!text.trim() && !canBeSent(text);

/** The field of the search. Where the box has groups, typing suggests them and only the search key looks for files. */
export function Search({ onTooShort }: { readonly onTooShort: (isTooShort: boolean) => void }) {
  const { bgClr, textClr, tintClr } = useTheme();
  const { onSearchStringChanged } = useActions(files);
  const { onAutoSearchStringChanged } = useActions(search);
  const text = useSelector(getSearchString);
  const hasGroups = useSelector(isTagLocationGroupsAvailable);
  const field = useFocusWhenEmptied(text);
  const placeholder = t(IS_PVO ? 'search-area-pvo' : 'search-area');

  const change = (typed: string) => {
    // With groups the message is always withdrawn while typing, since nothing is sent to the file
    // search yet; it can come back on submit.
    onTooShort(!hasGroups && isTooShort(typed));
    if (hasGroups) onAutoSearchStringChanged(typed);
    else onSearchStringChanged(typed);
  };
  const submit = () => {
    // The last letter may not have been drawn yet.
    const text = getSearchString(store.getState());
    // Both checks use the text just read from the store, so the message and the search agree. A
    // text that cannot be sent starts no search.
    onTooShort(isTooShort(text));
    if (canBeSent(text)) onSearchStringChanged(text);
  };
  // Clearing uses the file search action even where there are groups, and takes the message away
  // with the text. The emptied text then brings the focus back through `useFocusWhenEmptied`.
  const clear = () => {
    onTooShort(false);
    onSearchStringChanged('');
  };

  return (
    <View style={[styleAtoms.tabletLandscapeWidth, styles.frame]}>
      <View style={[styles.bar, bgClr.quaternary]}>
        <Icon name="search" size={24} style={tintClr.secondary} />
        <TextInput
          ref={field}
          testID="search-input"
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={textClr.secondary.color}
          value={text}
          onChangeText={change}
          onSubmitEditing={submit}
          maxLength={roomFor({ value: text, maxLength: LONGEST_TEXT })}
          allowFontScaling={false}
          autoCapitalize="none"
          autoComplete="off"
          autoCorrect={false}
          disableFullscreenUI
          enablesReturnKeyAutomatically
          keyboardType={KEYBOARD}
          returnKeyType="search"
          style={[styles.field, textClr.primary]}
        />
        {text ? (
          <IconButton
            name="close"
            size={20}
            accessibilityLabel={t('clear-search-button')}
            testID="clear-search-button"
            onPress={clear}
          />
        ) : null}
      </View>
    </View>
  );
}

/** The keyboard opens with the empty field, and after the text has been cleared, but not over another screen. */
function useFocusWhenEmptied(text: string) {
  const field = useRef<TextInput>(null);
  // Starts as true, so a field that is empty when first shown in front is focused as if it had
  // just been cleared.
  const hadText = useRef(true);
  const isInFront = useIsFocused();
  useEffect(() => {
    // Focus is given on the change from text to empty, not whenever the field is empty, so coming
    // back to an empty field does not reopen the keyboard.
    if (hadText.current && !text && isInFront) field.current?.focus();
    // Has to come after the check, which needs the value of the previous run. Set before it, the
    // flag would be false for every empty text and the field would never be focused.
    hadText.current = !!text;
  }, [text, isInFront]);
  return field;
}

const styles = StyleSheet.create({
  frame: { paddingHorizontal: space[2], paddingTop: 4, paddingBottom: 20 },
  bar: {
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: space[2],
    paddingRight: 4,
    borderRadius: HEIGHT / 2,
  },
  field: {
    ...fontOf('400'),
    flex: 1,
    minWidth: 0,
    height: HEIGHT,
    paddingVertical: 0,
    paddingHorizontal: isNarrowPhone ? 8 : 12,
    fontSize: isNarrowPhone ? 14 : 16,
    // The caret shows where the keyboard is.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
