import { type ReactNode, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Keyboard,
  KeyboardAvoidingView,
  Platform,
  StyleSheet,
  type TextInput,
  useWindowDimensions,
  View,
} from 'react-native';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { leading, ownTap } from '@/components/button/leading';
import { KEEPS_FOCUS } from '@/components/button/Touchable';
import { BarTextButton } from '@/components/page/NavigationBar';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import { getDraft } from '@/store/selectors';
import type { Draft, DraftName } from '@/store/state/content/drafts';
import type { SuggestionRecord } from '@/store/state/content/sharing';
import { useDraft } from '@/store/useDraft';
import { SharingPage } from '../people/SharingPage';
import { chosen, hasInvalidEntry, left, NO_ADDRESSES, typed } from './address';
import { PrivateShareSuggestions } from './PrivateShareSuggestions';
import { PrivateShareTextInput } from './PrivateShareTextInput';

interface ShareFormProps {
  /** Under which the addresses are kept until they are invited. */
  readonly draftName: DraftName;
  readonly exit: { readonly accessibilityLabel: string; readonly testID: string; readonly onPress: () => void };
  /** What is being shared. */
  readonly item: ReactNode;
  readonly description: string;
  readonly aboveField?: ReactNode;
  readonly suggestedContacts: readonly SuggestionRecord[];
  /** The page has loaded what it needs for sending. */
  readonly isReady: boolean;
  readonly onSend: (addresses: string) => void;
  /** Reads anew who has access, after some were invited. */
  readonly onReload: () => void;
  /** Who has access already. */
  readonly children: ReactNode;
  readonly dialog: ReactNode;
}

/**
 * Whether the addresses are on their way. The page closes once they are invited, and else keeps them. Those that were typed
 * meanwhile stay alone: `onRest` gets them.
 */
function useSending(draftName: DraftName, onRest: (addresses: string) => void) {
  const [draft] = useDraft(draftName);
  const isSending = draft?.sent !== undefined;
  const isInFront = useIsFocused();
  const sent = useRef<Draft>(undefined);
  useEffect(() => {
    const before = sent.current;
    if (!draft && before && isInFront) return pop();
    if (!draft) return;
    sent.current = isSending ? draft : undefined;
    if (before && !isSending && draft.text !== before.text) onRest(draft.text);
  }, [draft, isSending, isInFront, onRest]);
  return isSending;
}

/** On so small a phone the keyboard and the description would leave no room for the people who are suggested. */
const LOW = 700;

/** The page on which people are invited to a folder or an album. A toast tells the outcome. */
export function ShareForm(props: ShareFormProps) {
  const { draftName, exit, suggestedContacts, onReload } = props;
  const { textClr } = useTheme();
  const { height } = useWindowDimensions();
  const [draft, type] = useDraft(draftName);
  const [field, setField] = useState(() => ({ ...left({ ...NO_ADDRESSES, value: draft?.text ?? '' }), active: false }));
  const onRest = useCallback(
    (value: string) => {
      setField((before) => ({ ...before, value }));
      onReload();
    },
    [onReload],
  );
  const isSending = useSending(draftName, onRest);
  const input = useRef<TextInput>(null);
  const editor = useRef<View>(null);

  const showsPanel = field.active && suggestedContacts.length > 0;
  const disabled = !props.isReady || !field.value.trim() || field.error || field.active || isSending;
  const invite = t(`invite.${PROJECT_TYPE}`);

  const leave = () => setField((before) => ({ ...left(before), active: false }));

  function finish() {
    input.current?.blur();
    leave();
  }

  /** Android keeps the focus in the field. Below a search word the suggestions stay, which may be what the person wants to see. */
  const onKeyboardHidden = useEffectEvent(() => {
    if (!field.active || !field.value.trim() || hasInvalidEntry(field.value)) return;
    finish();
  });
  useEffect(() => {
    const hidden = Keyboard.addListener('keyboardDidHide', () => onKeyboardHidden());
    return () => hidden.remove();
  }, []);

  function onBlur({ nativeEvent }: { readonly nativeEvent: object }) {
    // With a keyboard the focus moves on into the panel, and editing goes on.
    const next = (nativeEvent as { relatedTarget?: View }).relatedTarget;
    if (next && editor.current?.contains(next)) return;
    leave();
  }

  function onSelectSuggestion(address: string, foundBy?: string, name?: string) {
    // The chosen row goes, and a focus that was on it would be lost.
    input.current?.focus();
    setField((before) => chosen(before, address, foundBy, name));
    // Android brings no keyboard back to a field that has kept the focus, so nothing else would end the typing.
    if (Platform.OS === 'android' && !Keyboard.isVisible()) finish();
  }

  useEffect(() => {
    // Whoever empties the field still waits for the answer.
    const isWaiting = getDraft(store.getState(), draftName)?.sent !== undefined;
    type(field.value || (isWaiting ? '' : undefined));
  }, [type, field.value, draftName]);

  function send() {
    store.dispatch(drafts.onSend(draftName, field.value));
    props.onSend(field.value);
  }

  return (
    <SharingPage
      title={t('invite-to-collaborate')}
      left={<IconButton {...exit} name="back" color={colors.white} onPress={leading(exit.onPress)} />}
      right={<BarTextButton color={colors.white} text={t('send')} disabled={disabled} onPress={ownTap(send)} />}
    >
      <KeyboardAvoidingView behavior="padding" enabled={isIOS} style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
        <View onTouchStart={() => input.current?.blur()}>
          {props.item}
          {!(showsPanel && height < LOW) && (
            <BaseText text={props.description} style={[styles.description, textClr.quaternary]} />
          )}
          {props.aboveField}
        </View>
        <View ref={editor} onBlur={onBlur} style={showsPanel && styles.fill}>
          <PrivateShareTextInput
            ref={input}
            value={field.value}
            error={field.error}
            onFocus={() => setField((before) => ({ ...before, active: true, error: false }))}
            onChangeText={(text) => setField((before) => typed(before, text))}
            onBlur={onBlur}
          />
          {showsPanel && (
            <View {...KEEPS_FOCUS} style={styles.fill}>
              <PrivateShareSuggestions
                suggestedContacts={suggestedContacts}
                searchValue={field.searchValue}
                selectedEmails={field.value}
                onSelectSuggestion={onSelectSuggestion}
              />
            </View>
          )}
        </View>
        {!showsPanel && (
          <>
            <View style={styles.fill}>{props.children}</View>
            <View style={[styles.foot, isTablet && styles.footOnTablet]}>
              <Button
                largeButton
                text={upperCase(invite)}
                accessibilityLabel={invite}
                testID="share-button"
                disabled={disabled}
                onPress={send}
                style={styles.invite}
              >
                {isSending && <Spinner size="small" color={colors.white} />}
              </Button>
            </View>
          </>
        )}
      </KeyboardAvoidingView>
      {props.dialog}
    </SharingPage>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  description: { padding: space[2], paddingTop: space[1], fontSize: 14, lineHeight: 20 },
  foot: { padding: space[2] },
  invite: { width: '100%' },
  footOnTablet: { alignSelf: 'flex-end', width: 340, maxWidth: '100%' },
});
