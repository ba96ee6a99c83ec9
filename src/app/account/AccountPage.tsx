/*
 * Shows the signed-in person's account and starts each change to it. The user, the connection and
 * the running requests come from the store, and the page itself keeps only which name is being
 * edited. Tapping a name row sets that field, which mounts `NameDialog`. The dialog keeps what is
 * typed as a draft, and on confirming it dispatches the new name and closes. Signing out and
 * deleting the account ask first, and offline the picture and name rows explain why they can't be
 * changed.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { openURL } from '@/components/links/openURL';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { withUploadWarning } from '@/components/prompts/deviceAlerts';
import { showAlert } from '@/components/prompts/showAlert';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { RowArrow, useRowStyle } from '@/components/settings/Row';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { Label, SmallLabel } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import {
  AUTH0_PATH,
  DELETE_ACCOUNT_URL,
  LASTNAME_FIRSTNAME_LANGUAGES,
  LASTNAME_FIRSTNAME_LENGTH,
} from '@/config/constants';
import { column, Group } from '@/features/settings/lists';
import { useLanguage } from '@/i18n/currentLanguage';
import { withoutRegion } from '@/i18n/languages';
import { type TextKey, t } from '@/i18n/t';
import { pop } from '@/navigation/nav';
import { store } from '@/store/access';
import { resetPasswordAction, session } from '@/store/actions/app/session';
import { drafts } from '@/store/actions/content/drafts';
import { getIsOnline, getOnGoingRequests, getUser } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UserRecord } from '@/store/state/app/users';
import { useActions } from '@/store/useActions';
import { useDraft } from '@/store/useDraft';

/**
 * The keys are the fields of `user_metadata`, so one key finds the value, its texts and the field
 * to update. `label` is also the dialog's placeholder, and `title` the row's test id.
 */
const NAMES = {
  first_name: { label: 'first-name', title: 'edit-first-name', offline: 'offline-alert-edit-first-name' },
  last_name: { label: 'Last-Name', title: 'edit-last-name', offline: 'offline-alert-edit-last-name' },
} as const;

type NameField = keyof typeof NAMES;

/**
 * Only the order on the page depends on the language. The region is removed before the lookup, so
 * the list needs languages without one.
 */
const nameFieldsIn = (language: string): readonly NameField[] =>
  LASTNAME_FIRSTNAME_LANGUAGES.includes(withoutRegion(language))
    ? ['last_name', 'first_name']
    : ['first_name', 'last_name'];

/** The star marks a field that must be filled in, which means nothing on a row. */
const withoutMark = (label: string) => label.replace('*', '');

/**
 * Running requests are keyed by path, so the key's presence alone tells that a reset is under way.
 * The row stays disabled meanwhile, which prevents a second request.
 */
const getIsResettingPassword = (state: RootState) => AUTH0_PATH in getOnGoingRequests(state);

/** The account is deleted on a web page, and not by the app. */
const askToDeleteAccount = () =>
  showAlert({
    title: t('delete-account-title'),
    message: t('delete-account-message'),
    approveLabel: t('proceed'),
    // Runs only once the person has approved. Until then nothing is opened.
    action: () => openURL(DELETE_ACCOUNT_URL),
  });

/** The picture, name and password of the person who is signed in, and the way to sign out. */
export function AccountPage() {
  const { onLogout } = useActions(session);
  const { onCallResetPasswordAuth0WithEmail } = useActions(resetPasswordAction);
  const user = useSelector(getUser);
  const isOnline = useSelector(getIsOnline);
  const isResetting = useSelector(getIsResettingPassword);
  // Read through a hook, so the rows change their order when the language changes.
  const nameFields = nameFieldsIn(useLanguage());
  const { bgClr } = useTheme();
  // The field whose dialog is open, or undefined when there is none.
  const [edited, setEdited] = useState<NameField>();

  // Chooses the handler while rendering, not when the row is tapped. `isOnline` comes from the
  // store, so a lost connection renders the page again and swaps in the refusal. A dialog that is
  // already open stays open.
  const whenOnline = (act: () => void, refusal: TextKey) =>
    isOnline ? act : () => showAlert({ title: t('offline-toast-header'), message: t(refusal), noCancelButton: true });

  // The message is put together at the tap and not while rendering, so `withUploadWarning` is
  // called anew each time.
  const askToSignOut = () =>
    showAlert({
      title: t('confirm-changes'),
      message: withUploadWarning(t('sign-out-confirm')),
      approveLabel: t('sign-out-no-dots'),
      cancelable: true,
      action: () => onLogout(),
    });

  // `NameDialog` exists only while a field is chosen. Closing it sets `edited` back to undefined
  // and unmounts it, so the next opening starts with new state.
  return (
    <Page edges={OPEN_BOTTOM}>
      <NavigationBar defaultLeft title={t('tabs-account')} leftOnPress={leading(() => pop())} />
      {!isOnline && <ToastInternetConnection />}
      <ScrollView style={bgClr.tertiary} contentContainerStyle={column}>
        <Group>
          <PictureRow
            user={user}
            onPress={whenOnline(() => showOverflowSheet('accountPage'), 'offline-alert-change-profile-photo')}
          />
          {nameFields.map((field) => (
            <ValueRow
              key={field}
              label={withoutMark(t(NAMES[field].label))}
              value={user.user_metadata?.[field]}
              testID={NAMES[field].title}
              onPress={whenOnline(() => setEdited(field), NAMES[field].offline)}
            />
          ))}
          <ValueRow label={t('sign-in-email-address')} value={user.email} testID="user-email" />
        </Group>
        <Group>
          <SettingPageItem
            heading={t('reset-password')}
            testID="link-to-change-password-page"
            disabled={isResetting}
            onPress={leading(() => onCallResetPasswordAuth0WithEmail())}
          />
        </Group>
        <Group>
          <SettingPageItem
            heading={t('delete-account-title')}
            testID="delete-account-btn"
            onPress={askToDeleteAccount}
          />
        </Group>
        <Group>
          <SettingPageItem heading={t('sign-out')} testID="sign-out" onPress={askToSignOut} />
        </Group>
      </ScrollView>
      {edited && <NameDialog field={edited} name={user.user_metadata?.[edited]} close={() => setEdited(undefined)} />}
    </Page>
  );
}

interface Pressed {
  /**
   * Optional, since a row may be there only to be read.
   */
  readonly onPress?: () => void;
}

/**
 * The picture in `profile_picture_data` goes before the account's `picture`. Because of `||`, an
 * empty string falls through to the second as well. The other props, here `onPress`, go on to
 * `Touchable`.
 */
function PictureRow({ user, ...pressed }: Pressed & { readonly user: UserRecord }) {
  const { textClr } = useTheme();
  return (
    <Touchable
      {...pressed}
      accessibilityLabel={t('picture-text')}
      testID="user-avatar"
      style={[useRowStyle(), styles.pictureRow]}
    >
      <View style={styles.picture}>
        <UserAvatar source={{ uri: user.user_metadata?.profile_picture_data || user.picture }} style={styles.avatar} />
        <Label text={t('edit')} style={[styles.edit, textClr.theme]} />
      </View>
      <SmallLabel text={t('picture-text')} style={[styles.filling, textClr.quaternary]} />
    </Touchable>
  );
}

interface ValueRowProps extends Pressed {
  readonly label: string;
  /**
   * A missing value becomes an empty text, and the style's minimum height of 20 keeps the row from
   * shrinking.
   */
  readonly value?: string;
  readonly testID: string;
}

/** Without `onPress` it is only read, and no stop for the keyboard. */
function ValueRow({ label, value = '', testID, ...pressed }: ValueRowProps) {
  const { textClr } = useTheme();
  const rowStyle = useRowStyle();
  // Made once for both branches below, so a row looks the same whether or not it can be tapped,
  // apart from the arrow.
  const texts = (
    <View style={styles.filling}>
      <SmallLabel text={label} style={textClr.quaternary} />
      <Label text={value} truncate style={[styles.value, textClr.primary]} />
    </View>
  );
  // The email row passes no `onPress` and becomes a plain `View`. The name rows get one even
  // offline, where it shows the refusal.
  return pressed.onPress ? (
    <Touchable {...pressed} testID={testID} style={rowStyle}>
      {texts}
      <RowArrow />
    </Touchable>
  ) : (
    <View testID={testID} style={rowStyle}>
      {texts}
    </View>
  );
}

interface NameDialogProps {
  readonly field: NameField;
  /**
   * The saved name, which the dialog starts from. It is missing when the account has none.
   */
  readonly name?: string;
  readonly close: () => void;
}

/**
 * Edits one name. Each change goes to the draft through `type`, and the account is touched only by
 * `save`.
 */
function NameDialog({ field, name = '', close }: NameDialogProps) {
  const { onAccountChanged, onUpdateUserAccount } = useActions(session);
  // Each field has a draft of its own, such as `name first_name`, so a half-typed first name never
  // turns up as the last name.
  const draftName = `name ${field}` as const;
  const [draft, type] = useDraft(draftName);
  // Only the first name must be filled in. Three spaces trim to an empty text, so they are refused
  // as a first name but saved as an empty last name.
  const isRequired = field === 'first_name';
  const isValid = (text: string) => !isRequired || text.trim() !== '';
  const save = (text: string) => {
    // Checks again before anything is dispatched, so an invalid name leaves the draft and the
    // account alone and the dialog open.
    if (!isValid(text)) return;
    // The draft is told first that its text is being sent, then the account is changed and the
    // update is requested. All three get the same trimmed text: ` Ada ` goes out as `Ada`. The
    // dialog closes without waiting for the update to finish.
    store.dispatch(drafts.onSend(draftName, text.trim()));
    onAccountChanged(field, text.trim());
    onUpdateUserAccount(field, text.trim());
    close();
  };
  // Calls `type` without a text before closing, and dispatches no change to the account.
  const cancel = () => {
    type();
    close();
  };

  // The saved name and the draft are handed over separately, so the dialog can tell unfinished
  // text from the stored value. `enablesReturnKeyAutomatically` is off for the last name, because
  // an empty one is a valid answer there.
  return (
    <ModalDialog
      inputModal
      title={t(NAMES[field].title)}
      placeholder={t(NAMES[field].label)}
      initialValue={name}
      draft={draft?.text}
      inputOnChange={type}
      maxLength={LASTNAME_FIRSTNAME_LENGTH}
      enablesReturnKeyAutomatically={isRequired}
      validate={isValid}
      confirmText={t('confirm')}
      confirmAction={save}
      cancelAction={cancel}
    />
  );
}

/**
 * `filling` takes the width that is left in a row, which pushes the arrow to its end.
 */
const styles = StyleSheet.create({
  pictureRow: { gap: space[3], paddingVertical: space[2] },
  picture: { alignItems: 'center', gap: space[1] },
  avatar: { width: 80, height: 80 },
  edit: { fontWeight: '600' },
  filling: { flex: 1, gap: 2 },
  value: { minHeight: 20 },
});
