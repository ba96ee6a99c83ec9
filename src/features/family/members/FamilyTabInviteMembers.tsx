import { type ReactNode, type Ref, useCallback, useEffect, useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  Pressable,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
} from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { KEEPS_FOCUS, Touchable } from '@/components/button/Touchable';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { Icon } from '@/components/icons/Icon';
import { useBackButton } from '@/components/page/backButton';
import { Page } from '@/components/page/Page';
import { Spinner } from '@/components/page/Spinner';
import { fontOf } from '@/components/text/fonts';
import { Label, SmallLabel } from '@/components/text/Label';
import { LiveRegion } from '@/components/text/LiveRegion';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { left, typed } from '@/features/sharing/form/address';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getCurrentScene, pop } from '@/navigation/nav';
import { localytics } from '@/store/actions/app/diagnostics';
import { familyTab } from '@/store/actions/content/family';
import { parseMultipleEmailsPrivateShare } from '@/store/people/emails';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { newMembersOf } from '@/store/state/content/drafts';
import type { PhoneContactRecord } from '@/store/state/content/people';
import { useActions } from '@/store/useActions';
import { useDraft } from '@/store/useDraft';
import { INVITING } from '../state/invite';
import { EMPTY_FIELD, isSendable, picked, unpicked } from './addressField';
import { FamilyTabContactsList } from './FamilyTabContactsList';

/** The introduction to the feed shows this screen as its last step. */
interface Props {
  readonly kinfoldOnboarding?: boolean;
  readonly heading?: ReactNode;
  readonly goToAllDonePage?: () => void;
  readonly closeInviteScreen?: () => void;
}

const isOnShow = () => [sceneKeys.familyTabInvite, sceneKeys.ftue].some((scene) => scene === getCurrentScene());

/** Invites people to the box, by addresses that are typed or picked from the phone's contacts. */
export function FamilyTabInviteMembers({ kinfoldOnboarding, heading, goToAllDonePage, closeInviteScreen }: Props) {
  const { textClr } = useTheme();
  const actions = useActions(familyTab);
  const { onKinfoldOnboardingSendInfo } = useActions(localytics);
  const contacts = useSelector(select.getFamilyTabPhoneContacts);
  const areContactsRead = useSelector(select.getAreFamilyTabContactsRead);
  const mayReadContacts = useSelector(select.getContactsPermissions) === 'authorized';
  const isAlone = useSelector((state: RootState) => select.getFDetailsUsers(state).length <= 1);
  const isSending = useSelector((state: RootState) => !!select.getOnGoingRequests(state)[INVITING.path]);
  const isOnline = useSelector(select.getIsOnline);
  const [draft, type] = useDraft(newMembersOf(useSelector(select.getCurrentDeviceID)));
  const [field, setField] = useState(() => left({ ...EMPTY_FIELD, value: draft?.text ?? '' }));
  /** The field as it is at this moment. A busy phone may not have drawn the last letter yet when the button is pressed. */
  const latest = useRef(field);
  const change = useCallback((edit: (now: typeof field) => typeof field) => {
    latest.current = edit(latest.current);
    setField(latest.current);
  }, []);
  const [isAsking, setIsAsking] = useState(false);
  const input = useRef<TextInput>(null);

  useEffect(() => {
    actions.onFamilyTabInviteMembersInit();
    return () => void actions.onClearInviteMembers();
  }, [actions]);

  useEffect(() => type(field.value || undefined), [type, field.value]);

  const finish = kinfoldOnboarding ? goToAllDonePage : undefined;
  useSent(finish ?? pop);

  function send() {
    setIsAsking(false);
    actions.onSetInviteEmails(latest.current.value);
  }

  function invite() {
    if (!isSendable(latest.current)) return;
    if (!isAlone && !finish) return setIsAsking(true);
    send();
    if (isAlone) return;
    onKinfoldOnboardingSendInfo(EVENT.notification_kinfold_invite, {
      'Contacts enabled': mayReadContacts,
      'Total number of invites': parseMultipleEmailsPrivateShare(latest.current.value).length,
      'Invites selected': latest.current.selectedFromContactsCount,
    });
  }

  const toggle = useCallback(
    ({ email, userFullName }: PhoneContactRecord, isSelected: boolean) =>
      change((now) => (isSelected ? unpicked(now, email) : picked(now, email, userFullName))),
    [change],
  );
  const goBack = () => (kinfoldOnboarding && closeInviteScreen ? closeInviteScreen() : pop());
  useBackButton(goBack);
  const addMembers = upperCase(t(`invite-reminder-title.${PROJECT_TYPE}`));

  return (
    <Page>
      <KeyboardAvoidingView
        behavior="padding"
        enabled={isIOS}
        style={[styles.column, isTablet && styleAtoms.tabletLandscapeWidth]}
      >
        {heading}
        <View style={styles.top}>
          <IconButton
            name="back"
            accessibilityLabel={t('back')}
            testID="button-back"
            onPress={leading(goBack)}
            style={styles.back}
          />
          <FamilyTabTextInput
            ref={input}
            value={field.value}
            error={field.error}
            onChangeText={(text) => change((now) => typed(now, text))}
            onFocus={() => change((now) => ({ ...now, error: false }))}
            onBlur={() => change(left)}
          />
        </View>
        <View style={styles.contacts} {...KEEPS_FOCUS}>
          <Pressable accessible={false} tabIndex={-1} onPressIn={() => input.current?.blur()} style={styles.ground} />
          {!mayReadContacts && !areContactsRead && (
            <Touchable onPress={() => actions.onFamilyTabGetContactsFromPhone()} style={styles.showContacts}>
              <Icon name="contacts" />
              <Label text={t('family-tab.show-contacts')} style={[styles.grow, textClr.primary]} />
            </Touchable>
          )}
          {areContactsRead && (
            <FamilyTabContactsList
              contacts={contacts}
              searchValue={field.searchValue}
              selectedEmails={field.value}
              onToggle={toggle}
            />
          )}
        </View>
        <View style={styles.foot}>
          <Button
            primary
            largeButton
            text={addMembers}
            accessibilityLabel={t('family-tab.invite')}
            testID="family-tab-invite-member"
            disabled={!isSendable(field) || isSending || !isOnline}
            onPress={invite}
            style={styles.button}
          >
            {isSending && <Spinner size="small" />}
          </Button>
        </View>
      </KeyboardAvoidingView>
      {isAsking && (
        <ModalDialog
          warningModal
          title={t(`invite-reminder-modal-title.${PROJECT_TYPE}`)}
          infoDescription={t(`invite-reminder-modal-description.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME })}
          confirmText={addMembers}
          cancelText={t('cancel')}
          confirmAction={send}
          cancelAction={() => setIsAsking(false)}
        />
      )}
    </Page>
  );
}

/** Tells that the invitations are sent, but not of some that were before the screen opened. What is refused stays typed. */
function useSent(onSent: () => void) {
  const result = useSelector(select.getInviteEmailsStatus);
  const before = useRef(result);
  useEffect(() => {
    if (before.current === null && result && isOnShow()) onSent();
    before.current = result;
  });
}

type FieldProps = TextInputProps & { readonly error: boolean; readonly ref: Ref<TextInput> };

function FamilyTabTextInput({ error, ...input }: FieldProps) {
  const { borderClr, textClr } = useTheme();
  const hint = t('share-add-email-placeholder');
  return (
    <View style={styles.grow}>
      <TextInput
        {...input}
        aria-label={hint}
        aria-invalid={error}
        placeholder={hint}
        placeholderTextColor={textClr.quaternary.color}
        autoFocus={isOnShow()}
        // A browser's field for an address drops the blanks that separate several.
        inputMode={Platform.OS === 'web' ? 'text' : 'email'}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        maxLength={1000}
        allowFontScaling={false}
        style={[styles.input, fontOf(undefined), textClr.primary, error ? borderClr.error : borderClr.quaternary]}
      />
      <View style={styles.errorLine}>
        {error && (
          <LiveRegion role="alert" text={t('invalid-email-2')}>
            <SmallLabel text={t('invalid-email-2')} style={textClr.error} />
          </LiveRegion>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignSelf: 'center', width: '100%' },
  grow: { flex: 1 },
  top: { flexDirection: 'row', gap: space[1], paddingTop: 10, paddingLeft: 4, paddingRight: 20 },
  back: { marginTop: 2 },
  input: { height: 48, padding: 0, borderBottomWidth: 1, fontSize: 16, outlineStyle: 'solid', outlineWidth: 0 },
  errorLine: { justifyContent: 'center', minHeight: 30 },
  contacts: { flex: 1 },
  ground: { position: 'absolute', inset: 0, cursor: 'auto' },
  showContacts: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[2],
    minHeight: MIN_TOUCH_SIZE + 4,
    paddingHorizontal: 20,
  },
  foot: { padding: space[2] },
  button: { width: '100%' },
});
